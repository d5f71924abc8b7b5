#include "engine/dialogue/FlowPlayer.h"

#include "engine/core/Log.h"
#include "engine/dialogue/DialogueDatabase.h"

namespace engine {

// Finds the ways on from an object by trying them out. Story variables are as before afterwards.
class LookAhead {
  public:
    LookAhead(bool includeInvalid)
        : variables_(DialogueDatabase::instance().variables()), invalidToo_(includeInvalid) {}

    std::vector<Branch> from(const DatabaseObject& object) {
        const GlobalVariables::Trial trial(variables_);
        bool container = false;
        for (const ConditionPin& pin : object.conditionPins()) {
            if (pin.Connections.empty()) continue;
            container = true;
            follow(pin.Connections, {});
        }
        if (!container) leave(object, {});
        if (steps_ <= kMaxSteps) return std::move(found_);
        Log::error("the story runs in a circle behind " + object.technicalName(), &object);
        return {};
    }

  private:
    static constexpr int kMaxSteps = 1000;

    void leave(const DatabaseObject& object, const Branch& way) {
        for (const InstructionPin& pin : object.instructionPins()) leaveThrough(pin, way);
    }

    void leaveThrough(const InstructionPin& pin, Branch way) {
        const GlobalVariables::Trial trial(variables_);
        run(pin.Instruction.get(), way);
        follow(pin.Connections, way);
    }

    void follow(const std::vector<Connection>& connections, const Branch& way) {
        for (const Connection& connection : connections)
            if (DatabaseObject* target = connection.Target()) arrive(*target, connection.TargetPinId, way);
    }

    void arrive(DatabaseObject& target, uint64_t pinId, Branch way) {
        if (++steps_ > kMaxSteps) return;
        for (const InstructionPin& exit : target.instructionPins())
            if (pinId && exit.PinId == pinId) return leaveThrough(exit, way); // from inside a container

        const GlobalVariables::Trial trial(variables_);
        const auto entrances = target.conditionPins();
        auto entrance = std::find_if(entrances.begin(), entrances.end(), [&](auto& pin) { return pin.PinId == pinId; });
        if (!pinId) entrance = entrances.begin();
        if (entrance != entrances.end() && !entrance->Evaluate()) {
            if (!invalidToo_) return;
            way.valid = false;
        }
        enter(target, std::move(way));
    }

    void enter(DatabaseObject& target, Branch way) {
        switch (target.flowKind()) {
        case FlowKind::None:
            return;
        case FlowKind::Pause:
            way.target = &target;
            found_.push_back(std::move(way));
            return;
        case FlowKind::Condition: {
            const ConditionScript* condition = target.nodeCondition();
            const size_t exit = !condition || condition->run() ? 0 : 1;
            if (exit < target.instructionPins().size()) leaveThrough(target.instructionPins()[exit], way);
            return;
        }
        case FlowKind::Instruction:
            run(target.nodeInstruction(), way);
            return leave(target, way);
        case FlowKind::Jump:
            if (const JumpTarget jump = target.jumpTarget(); jump.object) arrive(*jump.object, jump.pinId, way);
            return;
        }
    }

    void run(const InstructionScript* script, Branch& way) {
        if (!script) return;
        script->run();
        way.scripts_.push_back(script);
    }

    GlobalVariables* variables_;
    bool invalidToo_;
    int steps_ = 0;
    std::vector<Branch> found_;
};

void FlowPlayer::setStartOn(DatabaseObject* object) {
    if (object) return pauseOn(*object);
    current_ = nullptr;
    branches_.clear();
    branchesKnown_ = true;
    ++pause_;
}

const std::vector<Branch>& FlowPlayer::branches() {
    if (branchesKnown_ || !current_) return branches_;
    branches_ = LookAhead(includeInvalid).from(*current_);
    for (Branch& branch : branches_) branch.pause_ = pause_;
    branchesKnown_ = true;
    return branches_;
}

void FlowPlayer::play(const Branch& branch) {
    if (branch.pause_ != pause_ || !branch.target) return Log::warning("a branch of an earlier pause was played");
    const Branch chosen = branch; // the list it may stand in is about to go
    for (const InstructionScript* script : chosen.scripts_) script->run();
    pauseOn(*chosen.target);
}

void FlowPlayer::pauseOn(DatabaseObject& object) {
    const uint64_t pause = ++pause_;
    current_ = object;
    branches_.clear();
    branchesKnown_ = false;
    paused.emit(&object);
    if (pause != pause_) return;                 // a handler has moved the flow, which reported for itself
    const std::vector<Branch> ways = branches(); // a copy: a handler may play on
    branchesUpdated.emit(ways);
}

}
