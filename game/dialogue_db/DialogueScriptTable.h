#pragma once

#include "engine/dialogue/Scripts.h"

#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace db {

class StoryVariables;

// Runs the story's scripts. content/story/scripts.txt lists them and says how they are written.
class DialogueScriptTable : public engine::ScriptTable {
  public:
    std::vector<std::string> FillScriptTables(std::string lines); // answers what is wrong with them

    void runInstruction(engine::GlobalVariables* variables, uint32_t id, engine::MethodProvider* methods) override;
    bool evaluateCondition(engine::GlobalVariables* variables, uint32_t id, engine::MethodProvider* methods) override;
    bool hasCondition(uint32_t id) const override { return condition(id); }
    bool hasInstruction(uint32_t id) const override { return instruction(id); }
    uint32_t findCondition(std::string_view text) const override;
    uint32_t findInstruction(std::string_view text) const override;

    enum class Test : uint8_t { IsTrue, IsFalse, Equal, Greater, AtLeast, AtMost };
    struct Term {
        Test test;
        int index; // a boolean for the first two tests, else an integer
        int32_t constant = 0;
    };
    struct Condition {
        std::vector<Term> terms; // read from left to right, as far as needed
        bool any = false;        // one true term is enough; without terms the result
    };
    struct Assignment {
        bool isInt;
        int index;
        int32_t value;
    };
    using Instruction = std::vector<Assignment>;

    // Null when no script has the id, or one of the other kind.
    const Condition* condition(uint32_t id) const;
    const Instruction* instruction(uint32_t id) const;

  private:
    std::string lines_;
    std::vector<std::optional<Condition>> conditions_; // by id
    std::vector<std::optional<Instruction>> instructions_;
    std::unordered_map<std::string_view, uint32_t> conditionIds_, instructionIds_; // by text, the first one
};

}
