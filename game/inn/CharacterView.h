#pragma once

#include "engine/anim/Tweens.h"
#include "engine/render/Renderer.h"
#include "framework/Presenter.h"
#include "framework/SharedValue.h"
#include "game/evening/ISceneCharacter.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/InnSignals.h"

// Somebody in the room, drawn in parts that come and go as one picture.
class CharacterView : public FrameworkBehaviour {
  public:
    std::string Id;
    bool SkipNextFade = false;         // was there before the screen opened
    Ref<engine::Transform> RootTarget; // what SetRootPosition moves; may be empty

    virtual void Initialize() { FadeIn(); }
    void FadeIn();
    virtual void FadeOut(std::function<void()> done);
    void SetRootPosition(Vec3 place) {
        if (RootTarget) RootTarget->setPosition(place);
    }
    void SetAnchorLocalPosition(Vec3 place) {
        if (anchor_) anchor_->setLocalPosition(place);
    }
    Vec3 AnchorPosition() const { return (anchor_ ? *anchor_ : transform()).position(); }

  protected:
    Tween fadeTo(bool shown, float seconds); // instead of the fade before
    Color hiddenColour_{1, 1, 1, 0}, shownColour_;

  private:
    Ref<Transform> anchor_;
    Ref<SortingGroup> figure_;
    float fadeDuration_ = 0.5f;
    Tween fade_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &CharacterView::Id, &CharacterView::SkipNextFade, &CharacterView::RootTarget,
               &CharacterView::anchor_, &CharacterView::figure_, &CharacterView::fadeDuration_,
               &CharacterView::hiddenColour_, &CharacterView::shownColour_>();
};

// What all characters share: they are listed while they are in the room, and leave when they are told to.
template <class TView> class CharacterPresenter : public Presenter<TView>, public ISceneCharacter {
  public:
    CharacterPresenter(SharedList<ISceneCharacter>& present, sig::LeaveSignal& leave, sig::LeftSignal& left)
        : present_(present), leave_(leave), left_(left) {}

    void Initialize() override {
        id_ = this->View->Id;
        present_.Add(this->template Shared<ISceneCharacter>(this));
        this->View->Initialize();
        this->Subscriptions += leave_.AddListener([this](const std::string& id) {
            if (id == id_) this->View->FadeOut([this] { onLeft(); });
        });
    }

    const std::string& Id() const final { return id_; }
    Vec3 Position() const final { return isHere() ? this->View->transform().position() : Vec3(); }
    Vec3 AnchorPosition() const final { return isHere() ? this->View->AnchorPosition() : Vec3(); }

  protected:
    virtual void onLeft() {
        this->Dispose(); // their picture may be kept for when they return
        left_.Fire(id_);
    }
    void OnDispose() override { present_.Remove(this); }
    bool isHere() const { return this->View->alive(); }

    SharedList<ISceneCharacter>& present_;

  private:
    std::string id_;
    sig::LeaveSignal& leave_;
    sig::LeftSignal& left_;
};

// One that only sits there.
class StaticCharacterPresenter : public CharacterPresenter<CharacterView> {
  public:
    StaticCharacterPresenter(sig::LeaveSignal& leave, SharedList<ISceneCharacter>& present,
                             sig::VisitorStateSignal& pose, sig::LeftSignal& left)
        : CharacterPresenter(present, leave, left), pose_(pose) {}
    void Initialize() override;
    void Focus() override {}

  private:
    sig::VisitorStateSignal& pose_;
};
