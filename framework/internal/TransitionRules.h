#pragma once

#include "framework/ITransitionBuilder.h"
#include "framework/internal/TransitionRule.h"

#include <string>

// The rules of one node of the state tree. They run after all listeners of a signal, in the order declared.
class TransitionRules final : public ITransitionBuilder {
  public:
    TransitionRules(Container& container, std::string owner) : container_(container), owner_(std::move(owner)) {}

    void Refresh();     // watches the signals of all rules declared so far
    void Unsubscribe(); // the rules stay declared
    void Silence();     // for good
    void CancelOthers(const TransitionRule& except);
    void CancelAll(); // also what was to follow later

    using ITransitionBuilder::If;
    ITransitionBuilder& If(Condition condition) override;
    ITransitionBuilder& ThenCancelOthers() override;

  private:
    struct SignalRules {
        SignalBase* signal;
        std::vector<std::unique_ptr<TransitionRule>> rules;
        Subscription watching;
    };
    ITransitionBuilder& on(SignalBase& (*resolve)(Container&), const std::type_info& type) override;
    ITransitionBuilder& ifArgument(Condition condition) override;
    ITransitionBuilder& append(std::unique_ptr<OneShotOperation> operation, TakeArguments take) override;
    OneShotOperation& appendNew(Make make, TakeArguments take) override;
    ITransitionBuilder& forNode(void (*change)(IInstaller&)) override;
    ITransitionBuilder& forBinder(void (*change)(IViewBinder&)) override;
    ITransitionBuilder& fire(FireSignalOperation::Find find) override;
    template <class Node> ITransitionBuilder& thenFor(void (*change)(Node&));
    template <class F> decltype(auto) namingRule(F&& work) const; // in what goes wrong
    std::string describeRule() const;
    TransitionRule& current();
    void onSignal(SignalRules& declared);
    template <class F> void forEachRule(F&& visit);

    Container& container_;
    std::string owner_;
    std::vector<std::unique_ptr<SignalRules>> signals_; // in the order first declared
    TransitionRule* current_ = nullptr;
    std::string currentName_;
    int ruleCount_ = 0;
    bool silenced_ = false;
};
