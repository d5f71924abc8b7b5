#include "game/evening/AudioParameterModel.h"
#include "game/config/SoundBank.h"
#include "tests/game/config/GameContentFixture.h"

namespace {

struct AudioParameterModelTest : GameContentFixture {
    void SetUp() override {
        GameContentFixture::SetUp();
        model.emplace(eveningEnded);
        int step = 0;
        for (EventSignal* signal : {&model->FirstStepReached(), &model->SecondStepReached(), &model->ThirdStepReached(),
                                    &model->FourthStepReached(), &model->Restarted(), &model->JumpedToLastStep()})
            listening += signal->AddListener([this, name = "1234RJ"[step++]] { told += name; });
        listening += eveningEnded.AddListener([this] { told += 'E'; });
    }
    float phase() { return Audio::param(SoundBank::instance().SequenceParameter); }

    sig::EveningEndedSignal eveningEnded;
    std::optional<AudioParameterModel> model;
    std::string told;
    Bag listening;
};

}

TEST_F(AudioParameterModelTest, EveningHasFourStepsAndTheMusicFollows) {
    std::vector<float> phases{phase()};
    for (int i = 0; i < 5; ++i) {
        model->Advance();
        phases.push_back(phase());
    }
    EXPECT_EQ(told, "123E4");
    EXPECT_EQ(phases, (std::vector<float>{1, 2, 2, 0, 1, 1}));
    EXPECT_EQ(int(model->Step()), 5);
    model->RepeatLastStepSignal();
    EXPECT_EQ(told, "123E4") << "only the first three can be repeated";
}

TEST_F(AudioParameterModelTest, SkippedSecondStepGoesStraightToTheThird) {
    model->SkipSecondStep();
    model->Advance();
    model->Advance();
    EXPECT_EQ(told, "13E");
    EXPECT_EQ(model->Step(), EveningStep::Over);
    model->RepeatLastStepSignal();
    EXPECT_EQ(told, "13E3");
}

TEST_F(AudioParameterModelTest, RestartForgetsTheSkipAndTheLastStepCanBeReachedAtOnce) {
    model->SkipSecondStep();
    model->Restart();
    model->Advance();
    model->Advance();
    model->JumpToLastStep();
    model->Advance();
    EXPECT_EQ(told, "R12J4");
}

TEST_F(AudioParameterModelTest, ListenerMayAdvanceOnTheSpot) {
    const auto impatient = model->FirstStepReached().AddListener([&] { model->Advance(); });
    model->Advance();
    EXPECT_EQ(told, "12");
    EXPECT_EQ(model->Step(), EveningStep::Page);
}
