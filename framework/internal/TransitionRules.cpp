/*
 * Collects the rules a state declares and runs them when their signals are dispatched. On groups
 * rules by signal and makes the new one current, and the calls that follow add conditions and
 * steps to it. Refresh then subscribes once for each signal, and onSignal offers the firing to
 * that signal's rules in turn. Errors met while a rule is being declared are rethrown with its
 * owner, number and signal.
 */
#include "framework/internal/TransitionRules.h"

#include "engine/core/Log.h"
#include "framework/internal/TypeName.h"

#include <algorithm>

template <class F> void TransitionRules::forEachRule(F&& visit) {
    for (auto& declared : signals_)
        for (auto& rule : declared->rules) visit(*rule);
}

// Only Error gets the rule's name put before it; other exceptions pass unchanged. decltype(auto)
// lets work return a reference without a copy.
template <class F> decltype(auto) TransitionRules::namingRule(F&& work) const {
    try {
        return work();
    } catch (const Error& error) {
        throw InvalidOperation(describeRule() + ": " + error.what());
    }
}

void TransitionRules::Refresh() {
    // Without this, a second Refresh could leave a signal watched twice.
    Unsubscribe();
    for (auto& declared : signals_)
        declared->watching =
            declared->signal->Dispatched.on([this, rules = declared.get()](auto&) { onSignal(*rules); });
}

void TransitionRules::Unsubscribe() {
    for (auto& declared : signals_) declared->watching.end();
}

void TransitionRules::Silence() {
    // Nothing resets this, so even after another Refresh onSignal runs no rule. It also stops an
    // onSignal loop that is under way.
    silenced_ = true;
    Unsubscribe();
    CancelAll();
}

void TransitionRules::CancelAll() {
    forEachRule([](TransitionRule& rule) {
        rule.Cancel();
        rule.EndDelayedSteps();
    });
}

void TransitionRules::CancelOthers(const TransitionRule& except) {
    forEachRule([&](TransitionRule& rule) {
        // The excepted rule is usually the one whose step is calling, and cancelling it would cut
        // off its own remaining steps.
        if (&rule != &except) rule.Cancel();
    });
    // The states below are left together with this one.
    if (auto* node = container_.tryResolve<IInstaller>())
        for (IInstaller* child : node->Children()) child->CancelOperations();
}

void TransitionRules::onSignal(SignalRules& declared) {
    for (auto& rule : declared.rules) {
        if (silenced_) return; // an earlier rule has left this state
        if (rule->Accepts(*declared.signal)) rule->Run(*declared.signal);
    }
}

ITransitionBuilder& TransitionRules::on(SignalBase& (*resolve)(Container&), const std::type_info& type) {
    ++ruleCount_;
    // Number and name are set before the signal is resolved, so that a failure there already names
    // this rule. The first rule is number 1.
    currentName_ = typeName(type);
    SignalBase* signal = namingRule([&] { return &resolve(container_); });
    auto found = std::find_if(signals_.begin(), signals_.end(), [&](auto& one) { return one->signal == signal; });
    if (found == signals_.end()) {
        // Inserting at the end keeps the signals in the order they were first declared.
        found = signals_.insert(found, std::make_unique<SignalRules>());
        (*found)->signal = signal;
    }
    if (signal->HasRepeatedArgumentTypes())
        Log::warning(describeRule() + ": the signal's arguments are of one type, only the last can be told");
    // The rule lives on the heap, so current_ stays valid when the vector grows.
    current_ = (*found)->rules.emplace_back(std::make_unique<TransitionRule>()).get();
    return *this;
}

TransitionRule& TransitionRules::current() {
    if (!current_) throw InvalidOperation(owner_ + ": a rule begins with On");
    return *current_;
}

ITransitionBuilder& TransitionRules::If(Condition condition) {
    // A second If on the same rule replaces the first. The argument's condition is kept apart, and
    // both must hold.
    current().If = std::move(condition);
    return *this;
}

ITransitionBuilder& TransitionRules::ifArgument(Condition condition) {
    current().IfArgument = std::move(condition);
    return *this;
}

ITransitionBuilder& TransitionRules::append(std::unique_ptr<OneShotOperation> operation, TakeArguments take) {
    current().Append(std::move(operation), take);
    return *this;
}

OneShotOperation& TransitionRules::appendNew(Make make, TakeArguments take) {
    auto made = namingRule([&] { return make(container_); });
    // Taken before the move, which hands over ownership but leaves the operation where it is.
    OneShotOperation& operation = *made;
    append(std::move(made), take);
    return operation;
}

template <class Node> ITransitionBuilder& TransitionRules::thenFor(void (*change)(Node&)) {
    // Resolved while the rule is declared, not when it runs, so a missing node shows up early and
    // under the rule's name. The node must outlive the rule.
    Node& node = namingRule([&]() -> auto& { return container_.resolve<Node>(); });
    return Then([&node, change] { change(node); });
}
ITransitionBuilder& TransitionRules::forNode(void (*change)(IInstaller&)) { return thenFor(change); }
ITransitionBuilder& TransitionRules::forBinder(void (*change)(IViewBinder&)) { return thenFor(change); }

ITransitionBuilder& TransitionRules::ThenCancelOthers() {
    // The rule is remembered now, as current_ will point to another one once the next On is
    // called.
    return Then([this, rule = &current()] { CancelOthers(*rule); });
}

ITransitionBuilder& TransitionRules::fire(FireSignalOperation::Find find) {
    // The description is built now, because the next On changes the number and name it is made
    // from.
    current().Append(std::make_unique<FireSignalOperation>(container_, find, describeRule() + ": "));
    return *this;
}

std::string TransitionRules::describeRule() const {
    return owner_ + ", rule " + std::to_string(ruleCount_) + " on " + currentName_;
}
