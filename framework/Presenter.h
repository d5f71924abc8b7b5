#pragma once

#include "framework/FrameworkBehaviour.h"

#include <memory>
#include <typeinfo>

class PresenterBase : public std::enable_shared_from_this<PresenterBase> {
  public:
    PresenterBase() = default;
    PresenterBase(const PresenterBase&) = delete;
    PresenterBase& operator=(const PresenterBase&) = delete;
    virtual ~PresenterBase() = default;

    virtual void SetView(FrameworkBehaviour& view) = 0;
    virtual void Initialize() = 0;
    void Release(); // undoes Initialize, which may then run again
    void Dispose();

    Signal<PresenterBase*> Disposed;

  protected:
    virtual void OnDispose() {} // undoes what Initialize did besides subscribing
    virtual void OnAfterDispose() {}

    // For the holders other presenters share: present.Add(Shared<ISceneCharacter>(this))
    template <class T> std::shared_ptr<T> Shared(T* self) { return {shared_from_this(), self}; }

    Bag Subscriptions; // everything Initialize listens to, and timers; emptied by Release and Dispose

    void watch(FrameworkBehaviour& view); // it is disposed with its view
    [[noreturn]] void rejectView(const FrameworkBehaviour& view, const std::type_info& expected) const;

  private:
    Subscription viewDestroyed_;
};

// Decides what a view does. The container makes it, its constructor names the services it needs:
//   struct TitlePresenter : Presenter<TitleView> {
//       TitlePresenter(ISaveService&, sig::NewGameStarted&);
//       void Initialize() override { Subscriptions += View->NewGameClicked.AddListener([this] { … }); }
//   };
template <class TView> class Presenter : public PresenterBase {
  public:
    void SetView(FrameworkBehaviour& view) final {
        auto* typed = dynamic_cast<TView*>(&view);
        if (!typed) rejectView(view, typeid(TView));
        View = typed;
        watch(view);
    }

  protected:
    TView* View = nullptr; // valid until the presenter itself is gone
};
