#include "game/evening/FmodIntParameterModel.h"
#include "engine/audio/Audio.h"
#include "game/config/SoundBank.h"
#include "game/inn/InnOperations.h"
#include "tests/game/config/GameContentFixture.h"

using FmodIntParameterModelTest = GameContentFixture;

TEST_F(FmodIntParameterModelTest, TheParameterIsOneLessAndFollowsOnlyCalls) {
    const auto parameter = [] { return engine::Audio::param(SoundBank::instance().IntParameterName); };
    FmodIntParameterModel model;
    EXPECT_EQ(parameter(), -1);
    std::vector<int> told;
    const auto listening = model.Value().stream().subscribe([&](int value) { told.push_back(value); });
    model.Increment();
    model.Value().set(5);
    EXPECT_EQ(parameter(), 0);
    model.Set(5);
    EXPECT_EQ(parameter(), 4);
    ParameterStepper(model).Execute();
    EXPECT_EQ(parameter(), 4);
    EXPECT_EQ(told, (std::vector{0, 1, 5, 6}));

    model.Value().set(std::numeric_limits<int32_t>::max());
    model.Increment();
    EXPECT_EQ(model.Value().get(), std::numeric_limits<int32_t>::min());
}
