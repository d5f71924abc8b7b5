#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

namespace engine {

class DatabaseObject;
class GlobalVariables;

// Lets scripts call into the game. It is told before each script whether the run is only a trial.
struct MethodProvider {
    virtual ~MethodProvider() = default;
    bool inTrial = false;
};

// All compiled scripts of a story. An unknown condition holds, an unknown instruction does nothing.
class ScriptTable {
  public:
    virtual ~ScriptTable() = default;
    virtual void runInstruction(GlobalVariables* variables, uint32_t id, MethodProvider* methods) = 0;
    virtual bool evaluateCondition(GlobalVariables* variables, uint32_t id, MethodProvider* methods) = 0;
    virtual bool hasCondition(uint32_t) const { return false; }
    virtual bool hasInstruction(uint32_t) const { return false; }
    // The script written like this, e.g. "Serving.Matched and not Evening.Late"; 0 when there is none.
    virtual uint32_t findCondition(std::string_view) const { return 0; }
    virtual uint32_t findInstruction(std::string_view) const { return 0; }
};

// One use of a script, bound to the object that it belongs to.
class Script {
  public:
    explicit Script(uint32_t id, uint64_t ownerId = 0, uint32_t ownerInstance = 0)
        : id_(id), ownerId_(ownerId), ownerInstance_(ownerInstance) {}
    uint64_t ownerId() const { return ownerId_; }
    uint32_t ownerInstance() const { return ownerInstance_; }

  protected:
    uint32_t id_;
    uint64_t ownerId_;
    uint32_t ownerInstance_;
};

// Without a provider or a store the database's own are used.
class ConditionScript : public Script {
  public:
    using Script::Script;
    bool run(MethodProvider* methods = nullptr, GlobalVariables* variables = nullptr) const;
    std::shared_ptr<ConditionScript> copyFor(const DatabaseObject& rootClone) const;
};

class InstructionScript : public Script {
  public:
    using Script::Script;
    void run(MethodProvider* methods = nullptr, GlobalVariables* variables = nullptr) const;
    std::shared_ptr<InstructionScript> copyFor(const DatabaseObject& rootClone) const;
};

}
