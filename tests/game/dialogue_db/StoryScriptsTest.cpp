#include "game/dialogue_db/DialogueScriptTable.h"

#include "engine/core/Errors.h"
#include "engine/system/Files.h"
#include "tests/game/dialogue_db/StoryFixture.h"

#include <gmock/gmock.h>

#include <map>
#include <set>

using namespace engine;
using db::DialogueScriptTable;
using testing::ElementsAre;
using Kind = DialogueScriptTable::Test;

namespace {

class StoryScripts : public testing::Test {
  protected:
    void SetUp() override {
        EXPECT_TRUE(scripts.FillScriptTables(Files::decodeText(Files::read(kStoryScripts).value())).empty());
    }
    bool holds(uint32_t id) { return scripts.evaluateCondition(variables.get(), id, nullptr); }
    void run(uint32_t id) { scripts.runInstruction(variables.get(), id, nullptr); }

    std::unique_ptr<db::StoryVariables> variables = db::StoryVariables::Create();
    DialogueScriptTable scripts;
};

// The place of a variable is compiled into the scripts: the table must not shift.
TEST_F(StoryScripts, VariablesStandWhereScriptsExpectThem) {
    EXPECT_EQ(variables->boolCount(), 507);
    EXPECT_EQ(variables->intCount(), 25);
    int trueOnes = 0;
    for (int i = 0; i < 507; ++i) trueOnes += variables->getBool(i);
    EXPECT_EQ(trueOnes, 1);
    EXPECT_TRUE(variables->Namespace09.Bool227());

    const int bools[] = {0,  84, 36, 4, 37, 34, 19, 13, 1,  2,  3, 22, 15, 28,
                         12, 14, 9,  7, 13, 8,  36, 12, 24, 19, 3, 52, 0};
    const int ints[] = {1, 1, 3, 0, 2, 2, 1, 1, 0, 0, 0, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 0, 0, 1};
    int nextBool = 0, nextInt = 0, counts[28][2] = {};
    for (const db::StoryVariable& variable : db::kStoryVariables) {
        EXPECT_EQ(variable.index, variable.isInt ? nextInt++ : nextBool++) << variable.fullName();
        ++counts[variable.space][variable.isInt];
    }
    for (int space = 1; space <= 27; ++space) {
        EXPECT_EQ(counts[space][0], bools[space - 1]) << space;
        EXPECT_EQ(counts[space][1], ints[space - 1]) << space;
    }

    variables->Namespace03.SetInt03(8);
    EXPECT_EQ(variables->getInt(3), 8);
    EXPECT_EQ(variables->get("Evening.RequestScore"), DynamicValue(8));
    EXPECT_THROW(db::StoryVariableNamespace04().Bool122(), NullReference);
}

TEST_F(StoryScripts, HaveTheRightFormsAndCounts) {
    std::map<std::string, std::pair<int, std::set<std::string>>> forms; // form: uses, different ones
    std::map<int, int> comparisons;                                     // uses by integer
    std::set<int> readBools, writtenBools, readInts, writtenInts;
    int conditions = 0, instructions = 0;
    for (uint32_t id = 1; id <= 1334; ++id) {
        const auto* condition = scripts.condition(id);
        const auto* instruction = scripts.instruction(id);
        ASSERT_NE(!condition, !instruction) << id;
        std::string form, what;
        if (instruction) {
            ++instructions;
            form = std::to_string(instruction->size()) + (instruction->front().isInt   ? " int"
                                                          : instruction->front().value ? " true"
                                                                                       : " false");
            for (auto& [isInt, index, value] : *instruction) {
                what += std::to_string(index) + "=" + std::to_string(value) + ";";
                (isInt ? writtenInts : writtenBools).insert(index);
            }
        } else {
            ++conditions;
            form = condition->terms.empty() ? (condition->any ? "always" : "never") : condition->any ? "any" : "all";
            form += std::to_string(condition->terms.size());
            bool negated = false;
            for (auto& [test, index, constant] : condition->terms) {
                const bool isInt = test != Kind::IsTrue && test != Kind::IsFalse;
                negated |= test == Kind::IsFalse;
                what += std::to_string(int(test)) + ":" + std::to_string(index) + ":" + std::to_string(constant) + ";";
                (isInt ? readInts : readBools).insert(index);
                if (isInt) {
                    form = "compare";
                    ++comparisons[index];
                }
            }
            if (negated) form += " not";
        }
        forms[form].first++;
        forms[form].second.insert(what);
    }
    EXPECT_EQ(instructions, 552);
    EXPECT_EQ(conditions, 782);
    const std::map<std::string, std::pair<int, size_t>> expected = {
        {"1 true", {539, 473}}, {"1 false", {1, 1}},  {"1 int", {11, 8}},   {"2 true", {1, 1}},     {"always0", {8, 1}},
        {"never0", {1, 1}},     {"all1", {620, 120}}, {"all1 not", {3, 3}}, {"compare", {101, 18}}, {"all2", {21, 16}},
        {"all2 not", {6, 5}},   {"all3", {1, 1}},     {"all5", {2, 1}},     {"all6", {1, 1}},       {"all13", {1, 1}},
        {"all15", {1, 1}},      {"all16", {2, 2}},    {"any2", {14, 7}}};
    for (auto& [form, counts] : forms) {
        ASSERT_TRUE(expected.contains(form)) << form;
        EXPECT_EQ(counts.first, expected.at(form).first) << form;
        EXPECT_EQ(counts.second.size(), expected.at(form).second) << form;
    }
    EXPECT_EQ(
        comparisons,
        (std::map<int, int>{{0, 26}, {2, 46}, {4, 14}, {5, 4}, {10, 3}, {14, 1}, {16, 1}, {20, 1}, {22, 1}, {23, 4}}));
    EXPECT_EQ(writtenBools.size(), 475u);
    EXPECT_EQ(writtenInts, (std::set<int>{4, 6, 8}));
    EXPECT_EQ(readBools.size(), 138u);
    readBools.insert(writtenBools.begin(), writtenBools.end());
    EXPECT_EQ(readBools.size(), 484u);
    EXPECT_FALSE(readBools.contains(227) || readBools.contains(232)); // the game's own
}

TEST_F(StoryScripts, DoWhatTheStoryReliesOn) {
    run(4);
    EXPECT_TRUE(variables->Namespace03.Bool084());
    run(7);
    EXPECT_FALSE(variables->Namespace03.Bool084());
    const std::pair<uint32_t, int> grades[] = {{212, 0}, {213, 1}, {214, 2}};
    for (auto [id, grade] : grades) {
        run(id);
        EXPECT_EQ(variables->Namespace03.Int04(), grade);
    }
    for (uint32_t id : {470, 472, 474}) {
        EXPECT_TRUE(holds(id));
        run(id + 1);
        EXPECT_FALSE(holds(id));
    }
    EXPECT_TRUE(holds(1165));

    variables->setInt(10, 0);
    EXPECT_FALSE(holds(837) || holds(839));
    variables->setInt(10, -1);
    EXPECT_TRUE(holds(839));
    for (int state = 0; state < 4; ++state) {
        variables->setBool(239, state & 1);
        variables->setBool(240, state & 2);
        EXPECT_EQ(holds(1294) + holds(1295) + holds(1296) + holds(1297), 1);
    }
    EXPECT_FALSE(holds(573));
    variables->Namespace04.SetBool122(true);
    EXPECT_TRUE(holds(573));
    EXPECT_FALSE(holds(576));
    variables->setBool(399, true);
    EXPECT_TRUE(holds(576));

    std::vector<std::string> order;
    const auto listener =
        variables->changed.on([&](std::string_view name, const DynamicValue&) { order.emplace_back(name); });
    run(122);
    EXPECT_EQ(order, (std::vector<std::string>{"Tobias.KnowsRoad", "Tobias.FearsStorm"}));
}

TEST_F(StoryScripts, AWrongLineIsNamedAndTheOthersStay) {
    EXPECT_THAT(scripts.FillScriptTables("# doors\n7 Ottoline.Met\r\n7 true\n8 Ottoline.Mett\nOttoline.Met\n"
                                         "4000000000 true\n9 Evening.Outcome = yes\n10 Ottoline.Met = 1\n\n12 true"),
                ElementsAre("line 3: the number is taken", "line 4: cannot read \"Ottoline.Mett\"",
                            "line 5: cannot read \"Ottoline.Met\"", "line 6: cannot read \"4000000000 true\"",
                            "line 7: cannot read \"yes\"", "line 8: cannot read \"Ottoline.Met = 1\""));
    EXPECT_FALSE(holds(7));
    EXPECT_EQ(scripts.findCondition("Ottoline.Met"), 7u);
    EXPECT_EQ(scripts.findCondition("true"), 12u);
    EXPECT_EQ(scripts.condition(8), nullptr);
}

TEST_F(StoryScripts, UnknownIdsAreHarmless) {
    MethodProvider methods;
    methods.inTrial = true;
    for (uint32_t id : {0u, 471u, 1335u, 4000000000u})
        EXPECT_TRUE(scripts.evaluateCondition(nullptr, id, &methods)) << id;
    for (uint32_t id : {0u, 470u, 1335u}) scripts.runInstruction(nullptr, id, &methods);
    EXPECT_TRUE(methods.inTrial);
    EXPECT_FALSE(variables->getBool(4));
    EXPECT_TRUE(DialogueScriptTable().evaluateCondition(nullptr, 696, nullptr)); // not filled yet
}

TEST_F(StoryScripts, CheckWhatTheyAreGiven) {
    EXPECT_TRUE(scripts.evaluateCondition(nullptr, 634, nullptr));
    EXPECT_FALSE(scripts.evaluateCondition(nullptr, 696, nullptr));
    EXPECT_THROW(scripts.evaluateCondition(nullptr, 557, nullptr), NullReference);
    EXPECT_THROW(scripts.runInstruction(nullptr, 1, nullptr), NullReference);

    MethodProvider methods;
    EXPECT_THROW(scripts.evaluateCondition(nullptr, 634, &methods), NullReference);
    {
        const GlobalVariables::Trial trial(variables.get());
        scripts.evaluateCondition(variables.get(), 634, &methods);
        EXPECT_TRUE(methods.inTrial);
    }
    struct Others : GlobalVariables {
        void registerAll() override {}
    } others;
    EXPECT_THROW(scripts.runInstruction(&others, 1, &methods), InvalidCast);
    EXPECT_FALSE(methods.inTrial); // told before the variables were looked at
}

}
