/*
 * Plays music, ambience, loops and effects through the service and judges the result by the number
 * of sounds playing and by the audio parameters. The service lives on top of the persistence
 * fixture, whose saved game state also steers the two operations tested at the end. Fades and
 * delays take game time, so the tests let some pass before they count.
 */
#include "game/audio/AudioService.h"
#include "game/audio/AudioOperations.h"
#include "game/config/SoundBank.h"
#include "tests/game/persistence/PersistenceTest.h"

namespace {

struct AudioServiceTest : PersistenceTest {
    void SetUp() override {
        PersistenceTest::SetUp();
        audio.emplace(tracker);
    }
    void TearDown() override {
        // The service goes first, while the app it plays through is still up.
        audio.reset();
        PersistenceTest::TearDown();
    }
    int playing() { // what fades out has ended by then
        run(3);
        return Audio::playingCount();
    }
    float param(const std::string& name) { return Audio::param(name); }

    AudioEventTracker tracker;
    // Optional, so that a test can end the service early and see what falls silent.
    std::optional<AudioService> audio;
    const SoundBank& sounds() { return SoundBank::instance(); }
};

constexpr MusicId kHearth{0}, kRain{1}, kUnknownMusic{77};

}

TEST_F(AudioServiceTest, MusicAmbienceAndMenuMusicTakeTurns) {
    audio->PlayMusic(tracker, kHearth);
    EXPECT_EQ(playing(), 1);
    audio->PlayAmbience(tracker, db::AmbienceId::Gale);
    EXPECT_EQ(playing(), 1);
    EXPECT_EQ(param(sounds().AmbienceParameterName), 1);
    audio->PlayAmbience(tracker, db::AmbienceId::Night);
    EXPECT_EQ(param(sounds().AmbienceParameterName), 0);
    audio->PlayMenuMusic(tracker);
    audio->PlayMenuMusic(tracker); // from its beginning, though it has just begun to fade
    EXPECT_EQ(playing(), 1);
    audio->StopMusic();
    EXPECT_EQ(playing(), 0);
}

TEST_F(AudioServiceTest, MusicThatIsCurrentIsNotPlayedAgain) {
    audio->PlayMusic(tracker, kHearth);
    // StopAll() silences the music but does not forget which one is current, so only another id
    // starts a sound again.
    audio->StopAll();
    EXPECT_EQ(playing(), 0);
    audio->PlayMusic(tracker, kHearth);
    EXPECT_EQ(playing(), 0) << "it is still the current one";
    audio->PlayMusic(tracker, kRain);
    EXPECT_EQ(playing(), 1);
    audio->PlayMusic(tracker, kUnknownMusic); // the first of the list stands in
    EXPECT_EQ(playing(), 1);
}

TEST_F(AudioServiceTest, StoryLoopStartsAfterItsDelayUnlessItIsStopped) {
    Audio::setParam(sounds().DelayedEventParameterName, 3);
    audio->PlayLoop(tracker);
    // A delayed start is pending besides the loop that plays already. StopLoop() must end both:
    // run(3) outlasts either delay, and still nothing may have started.
    audio->PlayLoopAfterDelay(tracker, 1);
    audio->PlayLoopAfterDelay(tracker, 2); // takes the place of the first
    audio->StopLoop();
    EXPECT_FALSE(audio->IsLoopPlaying()) << "fading does not count";
    run(3);
    EXPECT_FALSE(audio->IsLoopPlaying());

    audio->PlayLoopAfterDelay(tracker, 1);
    // Past the delay of 1 the loop plays, and the parameter that was set to 3 is back at 0.
    run(1.5f);
    EXPECT_TRUE(audio->IsLoopPlaying());
    EXPECT_EQ(param(sounds().DelayedEventParameterName), 0);
}

TEST_F(AudioServiceTest, NothingPlaysOnWhenTheRunEnds) {
    audio->PlayTitleAmbience(tracker);
    audio->PlayLoop(tracker);
    audio->PlayMenuMusic(tracker);
    EXPECT_EQ(playing(), 3);
    audio.reset();
    EXPECT_EQ(playing(), 0);
}

TEST_F(AudioServiceTest, UnknownEffectIsNamedInTheLog) {
    audio->PlayEffect(tracker, db::SoundEffectId::DoorOpens);
    // Counted directly, because playing() first lets three seconds pass, in which an effect may
    // end.
    EXPECT_EQ(Audio::playingCount(), 1);
    audio->PlayEffect(tracker, db::SoundEffectId::NoSound);
    expectError("NoSound");
}

TEST_F(AudioServiceTest, LoopIsRestoredAsTheGameHadIt) {
    GameStateLoopOperation asSaved(saves, *audio, tracker);
    // With false the saved value decides: 3 starts the loop and becomes its parameter, -1 stops
    // it. With true, below, the loop starts although -1 is still saved.
    asSaved.Init(false);
    saves.GameState().SoundParameterValue = 3;
    asSaved.Execute();
    EXPECT_TRUE(audio->IsLoopPlaying());
    EXPECT_EQ(param(sounds().DialogueParameterName), 3);
    saves.GameState().SoundParameterValue = -1;
    asSaved.Execute();
    EXPECT_FALSE(audio->IsLoopPlaying());

    GameStateLoopOperation inAnyCase(saves, *audio, tracker);
    inAnyCase.Init(true);
    inAnyCase.Execute();
    EXPECT_TRUE(audio->IsLoopPlaying());
}

TEST_F(AudioServiceTest, AwayFromAnyPlaceTheAmbienceStays) {
    // No place belongs to this id, so the operation completes without starting a sound.
    saves.GameState().FlowObjectId = saves.GameState().StageObjectId = 12345;
    LocationAmbienceOperation ambience(saves, *audio, tracker);
    ambience.Init();
    ambience.Execute();
    EXPECT_TRUE(ambience.IsCompleted()) << "the rule goes on";
    EXPECT_EQ(Audio::playingCount(), 0);
}
