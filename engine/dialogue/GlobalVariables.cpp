#include "engine/dialogue/GlobalVariables.h"

#include "engine/core/Errors.h"

namespace engine {

void GlobalVariables::refuseIndex(int index) {
    throw RangeError("no story variable with index " + std::to_string(index));
}

void GlobalVariables::registerName(const std::string& name, Entry entry) {
    if (!byName_.emplace(name, entry).second) throw InvalidOperation("story variable registered twice: " + name);
}

GlobalVariables::~GlobalVariables() = default;

int GlobalVariables::addBool(std::string name, bool initial) {
    registerName(name, {true, boolCount()});
    bools_.push_back({std::move(name), initial, initial});
    return boolCount() - 1;
}

int GlobalVariables::addInt(std::string name, int32_t initial) {
    registerName(name, {false, intCount()});
    ints_.push_back({std::move(name), initial, initial});
    return intCount() - 1;
}

void GlobalVariables::setBool(int index, bool value) {
    auto& variable = bools_[checked(index, bools_.size())];
    if (trials_) undo_.push_back({{true, index}, variable.value});
    variable.value = value;
    if (changed.handlerCount()) changed.emit(variable.name, value);
}

void GlobalVariables::setInt(int index, int32_t value) {
    auto& variable = ints_[checked(index, ints_.size())];
    if (trials_) undo_.push_back({{false, index}, variable.value});
    variable.value = value;
    if (changed.handlerCount()) changed.emit(variable.name, value);
}

void GlobalVariables::initialise(bool force) {
    if (registered_ && !force) return;
    const auto oldBools = std::move(bools_);
    const auto oldInts = std::move(ints_);
    bools_.clear();
    ints_.clear();
    byName_.clear();
    registerAll();
    registered_ = true;
    for (size_t i = 0; i < std::min(bools_.size(), oldBools.size()); ++i) bools_[i].value = oldBools[i].value;
    for (size_t i = 0; i < std::min(ints_.size(), oldInts.size()); ++i) ints_[i].value = oldInts[i].value;
}

void GlobalVariables::reset() {
    for (auto& variable : bools_) variable.value = variable.initial;
    for (auto& variable : ints_) variable.value = variable.initial;
}

bool GlobalVariables::has(std::string_view name) const { return byName_.contains(name); }

DynamicValue GlobalVariables::get(std::string_view name) const {
    const auto found = byName_.find(name);
    if (found == byName_.end()) return {};
    const auto [isBool, index] = found->second;
    return isBool ? DynamicValue(getBool(index)) : DynamicValue(getInt(index));
}

void GlobalVariables::set(std::string_view name, const DynamicValue& value) {
    const auto found = byName_.find(name);
    if (found == byName_.end()) return;
    const auto [isBool, index] = found->second;
    isBool ? setBool(index, value.toBool()) : setInt(index, value.toInt());
}

OrderedMap<std::string, DynamicValue> GlobalVariables::capture() const {
    OrderedMap<std::string, DynamicValue> values;
    values.reserve(bools_.size() + ints_.size());
    for (const auto& variable : bools_) values.add(variable.name, variable.value);
    for (const auto& variable : ints_) values.add(variable.name, variable.value);
    return values;
}

GlobalVariables::Trial::Trial(GlobalVariables* variables) : variables_(variables) {
    if (!variables_) return;
    undoFrom_ = variables_->undo_.size();
    ++variables_->trials_;
}

GlobalVariables::Trial::~Trial() {
    if (!variables_) return;
    auto& undo = variables_->undo_;
    for (; undo.size() > undoFrom_; undo.pop_back()) {
        const auto [isBool, index] = undo.back().entry;
        if (isBool)
            variables_->bools_[index].value = undo.back().value != 0;
        else
            variables_->ints_[index].value = undo.back().value;
    }
    --variables_->trials_;
}

}
