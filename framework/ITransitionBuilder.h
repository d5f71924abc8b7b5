#pragma once

#include "framework/CallOperation.h"
#include "framework/IInstaller.h"
#include "framework/internal/ActionOperation.h"
#include "framework/internal/FireSignalOperation.h"
#include "framework/internal/TaskOperation.h"

#include <concepts>

// Rules are written as they are read; each runs its operations one after another when its signal fires:
//   On<sig::BoardRequested>()
//       .Then<WaitOperation>(0.5f)
//       .ThenFire<sig::BlankCoverRequested>()
//       .ThenChangeState<RumorBoardInstaller>();
class ITransitionBuilder {
  public:
    using Condition = std::function<bool(const SignalBase&)>;

    template <class TSignal> ITransitionBuilder& On() {
        return on([](Container& container) -> SignalBase& { return container.resolve<TSignal>(); }, typeid(TSignal));
    }

    // Only when this holds, for instance lastIs(ScreenId::Inn); a second If replaces the first.
    virtual ITransitionBuilder& If(Condition condition) = 0;
    ITransitionBuilder& If(std::function<bool()> condition) {
        return If([condition = std::move(condition)](const SignalBase&) { return condition(); });
    }
    // Only when the signal's last argument of this type is this value, besides If.
    template <class T> ITransitionBuilder& WithArgument(T value) {
        return ifArgument([value = std::move(value)](const SignalBase& s) { return s.GetLastArgument<T>() == value; });
    }

    // An operation: its services come from the container, its arguments from here.
    template <std::derived_from<OneShotOperation> TOperation, class... Arguments>
    ITransitionBuilder& Then(Arguments&&... arguments) {
        auto make = [](Container& container) { return container.make<TOperation, OneShotOperation>(); };
        constexpr size_t taken = std::tuple_size_v<decltype(TOperation::kArgs)>;
        auto& operation = static_cast<TOperation&>(appendNew(make, taken ? takeListedArguments<TOperation> : nullptr));
        operation.Init(std::forward<Arguments>(arguments)...);
        return *this;
    }
    template <auto method, class... Arguments> ITransitionBuilder& Then(Arguments&&... arguments) {
        return Then<CallOperation<method>>(std::forward<Arguments>(arguments)...);
    }
    // A callback. It may take arguments of the signal; one that returns a Task<void> is waited for.
    template <class Callback>
    requires(!std::derived_from<Callback, OneShotOperation>) ITransitionBuilder& Then(Callback callback) {
        return call(std::function(std::move(callback)));
    }

    template <class TSignal> ITransitionBuilder& ThenFire() {
        return fire([](Container& container, const std::string& rule) -> EventSignal& {
            if (TSignal* signal = container.tryResolve<TSignal>()) return *signal;
            throw TypeNamedException<TSignal>(rule);
        });
    }
    template <class TState> ITransitionBuilder& ThenChangeState() {
        return forNode([](IInstaller& node) { node.ChangeState<TState>(); });
    }
    template <class TView> ITransitionBuilder& ThenCreateView() {
        return forBinder([](IViewBinder& node) { node.CreateView<TView>(); });
    }
    template <class TView> ITransitionBuilder& ThenDestroyView() {
        return forBinder([](IViewBinder& node) { node.DestroySingle<TView>(); });
    }
    ITransitionBuilder& ThenDispose() {
        return forNode([](IInstaller& node) { node.Dispose(); });
    }
    // Cancels what the node's other rules and the states below are running: every leave rule begins with it.
    virtual ITransitionBuilder& ThenCancelOthers() = 0;

  protected:
    ~ITransitionBuilder() = default;
    using Make = std::unique_ptr<OneShotOperation> (*)(Container&);
    virtual ITransitionBuilder& on(SignalBase& (*resolve)(Container&), const std::type_info& type) = 0;
    virtual ITransitionBuilder& ifArgument(Condition condition) = 0;
    virtual ITransitionBuilder& append(std::unique_ptr<OneShotOperation> operation, TakeArguments take = nullptr) = 0;
    virtual OneShotOperation& appendNew(Make make, TakeArguments take) = 0;
    virtual ITransitionBuilder& forNode(void (*change)(IInstaller&)) = 0;
    virtual ITransitionBuilder& forBinder(void (*change)(IViewBinder&)) = 0;
    virtual ITransitionBuilder& fire(FireSignalOperation::Find find) = 0;

  private:
    template <class R, class... A> ITransitionBuilder& call(std::function<R(A...)> callback) {
        using Action = ActionOperation<std::decay_t<A>...>;
        return append(std::make_unique<Action>(std::move(callback)), sizeof...(A) ? Action::TakeArguments : nullptr);
    }
    ITransitionBuilder& call(TaskOperation::Function work) {
        return append(std::make_unique<TaskOperation>(std::move(work)));
    }
};

// Conditions on the value a signal was fired with.
template <class T> auto lastIs(T value) {
    return [value = std::move(value)](const SignalBase& signal) { return signal.GetLastArgument<T>() == value; };
}
template <class T> auto lastIsNot(T value) {
    return [value = std::move(value)](const SignalBase& signal) { return signal.GetLastArgument<T>() != value; };
}
