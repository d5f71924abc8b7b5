#include "game/dialogue_db/DialogueScriptTable.h"

#include "engine/core/Numbers.h"
#include "game/dialogue_db/StoryVariables.h"

#include <typeinfo>

namespace db {

namespace {

using Table = DialogueScriptTable;
using Term = DialogueScriptTable::Term;
using Test = DialogueScriptTable::Test;

constexpr uint32_t kHighestId = 99999;

[[noreturn]] void refuse(std::string_view what) {
    throw engine::FormatError("cannot read \"" + std::string(what) + "\"");
}

class Parser {
  public:
    Parser() {
        for (const StoryVariable& variable : kStoryVariables) byName_.emplace(variable.fullName(), &variable);
    }

    Table::Condition condition(std::string_view text) const {
        if (text == "true" || text == "false") return {{}, text == "true"};
        Table::Condition condition;
        condition.any = text.find(" or ") != text.npos;
        eachPart(text, condition.any ? " or " : " and ",
                 [&](std::string_view part) { condition.terms.push_back(term(part)); });
        return condition;
    }

    Table::Instruction instruction(std::string_view text) const {
        Table::Instruction instruction;
        eachPart(text, ", ", [&](std::string_view part) {
            const size_t sign = part.find(" = ");
            if (sign == part.npos) refuse(part);
            const StoryVariable& target = variable(part.substr(0, sign));
            const std::string_view value = part.substr(sign + 3);
            if (!target.isInt && value != "true" && value != "false") refuse(part);
            instruction.push_back({target.isInt, target.index, target.isInt ? number(value) : value == "true"});
        });
        return instruction;
    }

  private:
    template <class F> static void eachPart(std::string_view text, std::string_view separator, F&& visit) {
        for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + separator.size()))
            visit(text.substr(0, end));
        visit(text);
    }

    Term term(std::string_view text) const {
        static constexpr std::pair<std::string_view, Test> kComparisons[] = {
            {" == ", Test::Equal}, {" >= ", Test::AtLeast}, {" <= ", Test::AtMost}, {" > ", Test::Greater}};
        for (auto [sign, test] : kComparisons) {
            const size_t at = text.find(sign);
            if (at == text.npos) continue;
            const StoryVariable& tested = variable(text.substr(0, at));
            if (!tested.isInt) refuse(text);
            return {test, tested.index, number(text.substr(at + sign.size()))};
        }
        const bool negated = text.starts_with("not ");
        const StoryVariable& tested = variable(negated ? text.substr(4) : text);
        if (tested.isInt) refuse(text);
        return {negated ? Test::IsFalse : Test::IsTrue, tested.index};
    }

    const StoryVariable& variable(std::string_view name) const {
        const auto found = byName_.find(std::string(name));
        if (found == byName_.end()) refuse(name);
        return *found->second;
    }

    static int32_t number(std::string_view digits) {
        const auto value = engine::numberIn<int32_t>(digits);
        if (!value) refuse(digits);
        return *value;
    }

    std::unordered_map<std::string, const StoryVariable*> byName_;
};

bool holds(const Term& term, const StoryVariables& variables) {
    switch (term.test) {
    case Test::IsTrue:
        return variables.getBool(term.index);
    case Test::IsFalse:
        return !variables.getBool(term.index);
    case Test::Equal:
        return variables.getInt(term.index) == term.constant;
    case Test::Greater:
        return variables.getInt(term.index) > term.constant;
    case Test::AtLeast:
        return variables.getInt(term.index) >= term.constant;
    case Test::AtMost:
        return variables.getInt(term.index) <= term.constant;
    }
    return false;
}

// What happens before any script that exists: the provider learns whether this is only a trial.
StoryVariables* prepare(engine::GlobalVariables* variables, engine::MethodProvider* methods) {
    if (methods) {
        if (!variables) throw engine::NullReference("a story script was given no variables");
        methods->inTrial = variables->inTrial();
    }
    if (!variables) return nullptr;
    if (typeid(*variables) != typeid(StoryVariables))
        throw engine::InvalidCast("story scripts work on the story's variables only");
    return static_cast<StoryVariables*>(variables);
}

template <class T> const T* entry(const std::vector<std::optional<T>>& entries, uint32_t id) {
    return id < entries.size() && entries[id] ? &*entries[id] : nullptr;
}

uint32_t idOf(const std::unordered_map<std::string_view, uint32_t>& ids, std::string_view text) {
    const auto found = ids.find(text);
    return found == ids.end() ? 0 : found->second;
}

}

std::vector<std::string> DialogueScriptTable::FillScriptTables(std::string lines) {
    *this = {};
    lines_ = std::move(lines); // the texts are looked up in there
    const Parser parser;
    std::vector<std::string> faults;
    int lineNumber = 0;
    for (std::string_view rest = lines_; !rest.empty();) {
        std::string_view line = rest.substr(0, rest.find('\n'));
        rest.remove_prefix(std::min(line.size() + 1, rest.size()));
        line = line.substr(0, line.find_last_not_of(" \t\r") + 1);
        ++lineNumber;
        if (line.empty() || line.front() == '#') continue;
        try {
            const size_t end = line.find(' ');
            const uint32_t id = engine::numberIn<uint32_t>(line.substr(0, end)).value_or(0);
            if (id == 0 || id > kHighestId || end == line.npos) refuse(line);
            if (id >= conditions_.size()) {
                conditions_.resize(id + 1);
                instructions_.resize(id + 1);
            }
            if (conditions_[id] || instructions_[id]) throw engine::FormatError("the number is taken");
            const std::string_view text = line.substr(end + 1);
            const bool assigns = text.find(" = ") != text.npos;
            if (assigns)
                instructions_[id] = parser.instruction(text);
            else
                conditions_[id] = parser.condition(text);
            (assigns ? instructionIds_ : conditionIds_).emplace(text, id);
        } catch (const engine::FormatError& fault) {
            faults.push_back("line " + std::to_string(lineNumber) + ": " + fault.what());
        }
    }
    return faults;
}

void DialogueScriptTable::runInstruction(engine::GlobalVariables* variables, uint32_t id,
                                         engine::MethodProvider* methods) {
    const Instruction* script = instruction(id);
    if (!script) return;
    StoryVariables* story = prepare(variables, methods);
    if (!story) throw engine::NullReference("a story instruction was given no variables");
    for (const Assignment& assignment : *script) {
        if (assignment.isInt)
            story->setInt(assignment.index, assignment.value);
        else
            story->setBool(assignment.index, assignment.value);
    }
}

bool DialogueScriptTable::evaluateCondition(engine::GlobalVariables* variables, uint32_t id,
                                            engine::MethodProvider* methods) {
    const Condition* script = condition(id);
    if (!script) return true;
    const StoryVariables* story = prepare(variables, methods);
    if (script->terms.empty()) return script->any;
    if (!story) throw engine::NullReference("a story condition was given no variables");
    const auto test = [&](const Term& term) { return holds(term, *story); };
    return script->any ? std::any_of(script->terms.begin(), script->terms.end(), test)
                       : std::all_of(script->terms.begin(), script->terms.end(), test);
}

const Table::Condition* DialogueScriptTable::condition(uint32_t id) const { return entry(conditions_, id); }
const Table::Instruction* DialogueScriptTable::instruction(uint32_t id) const { return entry(instructions_, id); }
uint32_t DialogueScriptTable::findCondition(std::string_view text) const { return idOf(conditionIds_, text); }
uint32_t DialogueScriptTable::findInstruction(std::string_view text) const { return idOf(instructionIds_, text); }

}
