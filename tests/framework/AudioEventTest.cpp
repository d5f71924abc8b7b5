/*
 * Plays sounds through AudioEvent and checks how they start, fade and end, and how many of them
 * the shared tracker counts. The fixture stores one sound file under a new name and defines three
 * sounds on it, so they differ only in looping, fading and being placed in space.
 */
#include "framework/AudioEvent.h"
#include "engine/system/Files.h"
#include "engine/test/Paths.h"
#include "engine/test/TestApp.h"

namespace {

struct AudioEventTest : TestApp {
    // The events are locals of the tests, so the tracker outlives them.
    AudioEventTracker tracker;
    void SetUp() override {
        const auto click = Files::read(sourcePath("content/audio/click.ogg"));
        Files::write(contentDir() + "/audio/hum.ogg", click.value());
        write("audio/sounds.json", R"({
            "hum": { "files": ["hum.ogg"], "loop": true, "fadeOut": 0.5 },
            "blip": { "files": ["hum.ogg"] },
            "fire": { "files": ["hum.ogg"], "loop": true, "is3D": true } })");
        boot();
    }
};

TEST_F(AudioEventTest, PlaysOneSoundUntilItIsStopped) {
    AudioEvent hum(tracker, SoundId::named("hum"));
    EXPECT_FALSE(hum.IsPlaying());
    hum.SetParameter("pitch", 1); // makes the sound that is played later
    hum.Play();
    // A second Play while the sound is running starts no other, so the count stays 1.
    hum.Play();
    EXPECT_EQ(tracker.Count(), 1);
    run(1);
    EXPECT_TRUE(hum.IsPlaying());
    // The tracker lets go at once, but the sound goes on through its fade of 0.5 seconds and is
    // over after one second.
    hum.Stop(true);
    EXPECT_EQ(tracker.Count(), 0);
    EXPECT_TRUE(hum.IsPlaying());
    run(1);
    EXPECT_FALSE(hum.IsPlaying());
    hum.Play();
    EXPECT_EQ(tracker.Count(), 1);
}

TEST_F(AudioEventTest, SoundsThatEndByThemselvesDoNotPileUp) {
    for (int i = 0; i < 5; ++i) {
        // The event is gone at the end of this statement; its sound plays on without it.
        AudioEvent(tracker, SoundId::named("blip")).Play();
        run(1);
    }
    EXPECT_EQ(Audio::playingCount(), 0);
    // One finished sound may still be counted, but not all five.
    EXPECT_LE(tracker.Count(), 1);
}

TEST_F(AudioEventTest, ASoundOutlivesItsEventAndIsStoppedWithAllOthers) {
    AudioEvent(tracker, SoundId::named("hum")).Play();
    AudioEvent(tracker, SoundId::named("hum")).Play();
    run(0.1f);
    EXPECT_EQ(Audio::playingCount(), 2);
    tracker.StopAll();
    run(1);
    EXPECT_EQ(Audio::playingCount(), 0);
    EXPECT_EQ(tracker.Count(), 0);
}

TEST_F(AudioEventTest, ASoundInSpaceWithoutAnOwnerStaysSilent) {
    GameObject& hearth = GameObject::create("Hearth");
    AudioEvent fire(tracker, SoundId::named("fire"), &hearth);
    AudioEvent nowhere(tracker, SoundId::named("fire"));
    nowhere.Play();
    EXPECT_FALSE(nowhere.IsPlaying());
    fire.Play();
    EXPECT_TRUE(fire.IsPlaying());
    // Play and Stop must cope with an owner that no longer exists.
    destroy(hearth);
    fire.Play();
    fire.Stop(false);
    EXPECT_FALSE(fire.IsPlaying());
}

}
