#include "game/persistence/StoryStages.h"
#include "engine/test/Paths.h"
#include "tests/game/dialogue_db/StoryFixture.h"

#include <filesystem>

namespace {

struct StoryStagesTest : StoryTest<> {
    StoryStages stages;
};

TEST_F(StoryStagesTest, AStageHasTheModeOfItsPresentation) {
    load({kEveryType});
    const auto& stage = object<db::TemplateObject36>("Every_Beginning");
    auto& presentation = object<db::TemplateObject35>("Every_StagePresentation");
    EXPECT_EQ(stages.FirstStageId(), stage.id());
    EXPECT_EQ(stages.ModeOf(stage.id()), 1);
    EXPECT_EQ(stages.ModeOf(object<db::TemplateObject11>("Every_PhaseStart").id()), 1);
    EXPECT_TRUE(stages.HasMode(1));
    EXPECT_FALSE(stages.HasMode(0));
    presentation.Feature07()->SetEnum1(decltype(presentation.Feature07()->Enum1())(2));
    EXPECT_EQ(stages.ModeOf(stage.id()), 0);

    EXPECT_EQ(stages.ModeOf(presentation.id()), std::nullopt);
    EXPECT_EQ(stages.ModeOf(0), std::nullopt);
    object<db::TemplateObject36>("Every_Beginning").Feature32()->SetReference5(nullptr);
    EXPECT_EQ(stages.ModeOf(stage.id()), std::nullopt);
}

// Otherwise the save book would refuse every game that has just begun.
TEST_F(StoryStagesTest, TheGameBeginsAtAStageOfTheFirstMode) {
    std::vector<std::string> files;
    for (const auto& file : std::filesystem::directory_iterator(engine::sourcePath("content/story")))
        if (file.path().extension() == ".json") files.push_back(file.path());
    std::ranges::sort(files);
    load(files);
    EXPECT_EQ(stages.ModeOf(stages.FirstStageId()), 0);
}

}
