#include "engine/dialogue/Pins.h"

#include "engine/core/Errors.h"
#include "engine/dialogue/DialogueDatabase.h"

namespace engine {

namespace {

MethodProvider* orDefault(MethodProvider* methods) { return methods ? methods : DialogueDatabase::instance().methods; }
GlobalVariables* orDefault(GlobalVariables* variables) {
    return variables ? variables : DialogueDatabase::instance().variables();
}

}

bool ConditionScript::run(MethodProvider* methods, GlobalVariables* variables) const {
    ScriptTable& scripts = DialogueDatabase::instance().scripts();
    variables = orDefault(variables);
    methods = orDefault(methods);
    scripts.runInstruction(variables, id_, methods); // finds nothing: no id is both a condition and an instruction
    return scripts.evaluateCondition(variables, id_, methods);
}

std::shared_ptr<ConditionScript> ConditionScript::copyFor(const DatabaseObject& rootClone) const {
    return std::make_shared<ConditionScript>(id_, rootClone.id(), rootClone.instanceNumber);
}

void InstructionScript::run(MethodProvider* methods, GlobalVariables* variables) const {
    DialogueDatabase::instance().scripts().runInstruction(orDefault(variables), id_, orDefault(methods));
}

std::shared_ptr<InstructionScript> InstructionScript::copyFor(const DatabaseObject& rootClone) const {
    return std::make_shared<InstructionScript>(id_, rootClone.id(), rootClone.instanceNumber);
}

std::string Connection::Text() const { return TextKey ? resolveText(nullptr, *TextKey) : std::string(); }

bool ConditionPin::Evaluate(MethodProvider* methods, GlobalVariables* variables) const {
    return !Condition || Condition->run(methods, variables);
}

ConditionPin ConditionPin::CreateCopy(const DatabaseObject& rootClone) const {
    ConditionPin copy = *this;
    if (Condition) copy.Condition = Condition->copyFor(rootClone);
    copy.OwnerInstanceNumber = rootClone.instanceNumber;
    return copy;
}

void InstructionPin::Execute(MethodProvider* methods, GlobalVariables* variables) const {
    if (Instruction) Instruction->run(methods, variables);
}

InstructionPin InstructionPin::CreateCopy(const DatabaseObject& rootClone) const {
    InstructionPin copy = *this;
    if (Instruction) copy.Instruction = Instruction->copyFor(rootClone);
    copy.OwnerInstanceNumber = rootClone.instanceNumber;
    return copy;
}

}
