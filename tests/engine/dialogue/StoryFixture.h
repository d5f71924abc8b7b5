/*
 * Builds stories in code for the tests. SetUp installs a source that gives the database three
 * variables, a script table of lambdas and texts that are their own keys; node() then adds nodes
 * with predictable numbers, and connect() joins their pins. Scripts look up their lambda by number
 * when they run, so a test can add it after the nodes.
 */
#pragma once

#include "tests/engine/dialogue/DatabaseFixture.h"

#include <functional>
#include <map>

// A story of plain nodes, with scripts that are functions.
class Node : public engine::DatabaseObject {
  public:
    std::string_view typeName() const override { return "Node"; }
    void load(engine::StoryLoader&) override {}
    std::unique_ptr<DatabaseObject> createEmpty() const override { return std::make_unique<Node>(); }
    // The clone keeps the entrance it was made with and the copies come after it. The change is
    // reported first, while the clone has no copied pins yet.
    void copyPropertiesInto(DatabaseObject& clone, DatabaseObject& rootClone) const override {
        engine::DialogueDatabase::instance().notifyChanged(clone.id(), clone.instanceNumber, "entrances", {}, {});
        for (auto& pin : entrances) static_cast<Node&>(clone).entrances.push_back(pin.CreateCopy(rootClone));
    }
    engine::FlowKind flowKind() const override { return kind; }
    std::span<const engine::ConditionPin> conditionPins() const override { return entrances; }
    std::span<const engine::InstructionPin> instructionPins() const override { return exits; }
    const engine::ConditionScript* nodeCondition() const override { return condition.get(); }
    const engine::InstructionScript* nodeInstruction() const override { return instruction.get(); }
    engine::JumpTarget jumpTarget() const override { return {jump, 0}; }

    engine::FlowKind kind = engine::FlowKind::Pause;
    // One blank way in and two ways out, the second for conditions that do not hold.
    std::vector<engine::ConditionPin> entrances = std::vector<engine::ConditionPin>(1);
    std::vector<engine::InstructionPin> exits = std::vector<engine::InstructionPin>(2);
    std::shared_ptr<engine::ConditionScript> condition;
    std::shared_ptr<engine::InstructionScript> instruction;
    DatabaseObject* jump = nullptr;
};

class TwoVariables : public engine::GlobalVariables {
    // Indexes are counted for each type in this order: booleans Door.Open 0 and Door.Green 1,
    // integers Door.Knocks 0.
    void registerAll() override {
        addBool("Door.Open");
        addInt("Door.Knocks", 3);
        addBool("Door.Green", true);
    }
};

class FunctionScripts : public engine::ScriptTable {
  public:
    std::map<uint32_t, std::function<void(engine::GlobalVariables&)>> instructions;
    std::map<uint32_t, std::function<bool(engine::GlobalVariables&)>> conditions;
    void runInstruction(engine::GlobalVariables* variables, uint32_t id, engine::MethodProvider*) override {
        if (instructions.contains(id)) instructions[id](*variables);
    }
    bool evaluateCondition(engine::GlobalVariables* variables, uint32_t id, engine::MethodProvider*) override {
        // A number without a function counts as true; only a known one needs variables that are
        // not null.
        return !conditions.contains(id) || conditions[id](*variables);
    }
};

class StoryFixture : public DatabaseFixture<> {
  protected:
    void SetUp() override {
        DatabaseFixture::SetUp();
        engine::DialogueDatabase::setSource([](engine::DialogueDatabase& database) {
            database.setVariables(std::make_unique<TwoVariables>());
            database.setScripts(std::make_unique<FunctionScripts>());
            database.texts = [](std::string_view key) { return std::string(key); };
        });
    }

    engine::GlobalVariables& variables() { return *database().variables(); }
    // Holds only while the source of SetUp is in use, as the cast is not checked.
    FunctionScripts& scripts() { return static_cast<FunctionScripts&>(database().scripts()); }
    Node& node(const std::string& name) {
        // Starts at 1, because 0 finds nothing. Pin numbers follow from it: node 3 has entrance 30
        // and exits 31 and 32.
        const uint64_t id = database().objects().size() + 1;
        auto& made = static_cast<Node&>(*database().add(std::make_unique<Node>(), id, name));
        made.entrances[0].PinId = id * 10;
        made.exits[0].PinId = id * 10 + 1;
        made.exits[1].PinId = id * 10 + 2;
        return made;
    }
    // Goes to the first entrance; the longer form can also name an exit, which is how a way leaves
    // a container.
    static void connect(engine::Pin& from, Node& to) { connect(from, to, to.entrances[0]); }
    static void connect(engine::Pin& from, Node& to, const engine::Pin& pin) {
        from.Connections.push_back({.TargetPinId = pin.PinId, .TargetHolder = engine::ReferenceHolder(to.id())});
    }
};
