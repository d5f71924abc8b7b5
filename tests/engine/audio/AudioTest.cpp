#include "engine/assets/Asset.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Mixer.h"
#include "engine/core/Transform.h"
#include "engine/render/Camera.h"
#include "engine/system/Files.h"
#include "engine/test/Paths.h"
#include "engine/test/TestApp.h"

#include <SDL_mixer.h>

#include <condition_variable>
#include <mutex>
#include <span>

namespace engine {

namespace {

// The first and last page of a sound, as far as its length is told by them.
std::string oggLasting(int milliseconds) {
    std::string file = "OggS" + std::string(24, '\0') + "\x01vorbis" + std::string(4, '\0') + '\x02';
    auto number = [&](uint64_t value, int bytes) {
        for (int i = 0; i < bytes; ++i) file += char(value >> 8 * i & 0xff);
    };
    number(1000, 4); // samples a second
    file += std::string(40, '\0') + "OggS" + std::string(2, '\0');
    number(uint64_t(milliseconds), 8);
    return file + std::string(14, '\0');
}

struct AudioTest : TestApp {
    AudioTest() {
        write("audio/short.ogg", oggLasting(500));
        write("audio/long.ogg", oggLasting(2000));
        write("audio/sounds.json", R"({
            "knock": {"files": ["short.ogg"]},
            "fire": {"files": ["short.ogg"], "loop": true, "is3D": true, "fadeOut": 1},
            "music": {"files": ["short.ogg", "long.ogg"], "bus": "master/music", "params": {"long": {"file": [[0, 0], [1, 1]]}}},
            "song": {"files": ["long.ogg"], "goesOn": true, "fadeOut": 0.5},
            "stored": {"files": ["short.ogg"], "guid": "01234567-89ab-cdef-0123-456789abcdef"}})");
    }
};

TEST_F(AudioTest, LastsAsLongAsItsFileWithoutADevice) {
    boot();
    Sound knock = Audio::create(SoundId::named("knock"));
    EXPECT_EQ(knock.state(), Sound::Stopped);
    knock.start();
    run(0.4f);
    EXPECT_EQ(knock.state(), Sound::Playing);
    knock.start(); // from the beginning
    run(0.4f);
    EXPECT_EQ(knock.state(), Sound::Playing);
    run(0.2f);
    EXPECT_EQ(knock.state(), Sound::Stopped);
    EXPECT_TRUE(knock.valid());
}

TEST_F(AudioTest, FadesOutBeforeItStops) {
    boot();
    Sound fire = Audio::create(SoundId::named("fire"));
    fire.start();
    run(3);
    EXPECT_EQ(fire.state(), Sound::Playing);
    fire.stop(true);
    run(0.9f);
    EXPECT_EQ(fire.state(), Sound::Stopping);
    run(0.2f);
    EXPECT_EQ(fire.state(), Sound::Stopped);
    fire.start();
    fire.stop(false);
    EXPECT_EQ(fire.state(), Sound::Stopped);
    fire.start();
    run(0.1f);
    fire.stop(true);
    EXPECT_EQ(fire.state(), Sound::Stopped) << "hardly begun, it has nothing to fade";
}

TEST_F(AudioTest, TakesASongUpWhereItWasLeft) {
    boot();
    const SoundId song = SoundId::named("song");
    Sound first = Audio::create(song);
    first.start();
    run(1);
    first.stop(true);
    run(0.7f);
    EXPECT_EQ(first.state(), Sound::Stopped);

    Sound second = Audio::create(song);
    second.start();
    run(0.9f);
    EXPECT_EQ(second.state(), Sound::Playing) << "what faded out is heard again";
    second.stop(true);
    second.start(); // it had hardly begun to fade
    run(0.2f);
    EXPECT_EQ(second.state(), Sound::Stopped) << "its two seconds are over";

    second.start();
    run(1.9f);
    EXPECT_EQ(second.state(), Sound::Playing) << "heard to its end, it begins again";
}

TEST_F(AudioTest, IsFreedOnceReleasedAndOver) {
    boot();
    Sound knock = Audio::create(SoundId::named("knock"));
    knock.start();
    knock.release();
    run(0.3f);
    knock.start();
    run(0.3f);
    EXPECT_TRUE(knock.valid());
    run(0.4f);
    EXPECT_FALSE(knock.valid());
    knock.start();
    knock.setParam("x", 1);
    knock.stop(true);
    EXPECT_EQ(knock.state(), Sound::Stopped);
    EXPECT_EQ(Audio::playingCount(), 0);
}

TEST_F(AudioTest, KnowsSoundsByNameAndGuid) {
    boot();
    EXPECT_TRUE(Audio::is3D(SoundId::named("fire")));
    EXPECT_FALSE(Audio::is3D(SoundId::named("knock")));
    EXPECT_EQ(SoundId::named("stored").guid.text(), "01234567-89ab-cdef-0123-456789abcdef");
    const SoundId unknown{Guid::parse("{fedcba98-7654-3210-fedc-ba9876543210}")};
    EXPECT_FALSE(unknown.empty());
    EXPECT_THROW(Audio::create(unknown), InvalidOperation);
    EXPECT_THROW(Audio::is3D({}), InvalidOperation);
    Audio::playOnce(unknown);
    EXPECT_EQ(Audio::playingCount(), 0);
    EXPECT_TRUE(Guid::parse("01234567").empty());
    const Guid made = Guid::random();
    EXPECT_NE(made, Guid::random());
    EXPECT_EQ(Guid::parse(made.text()), made);
    EXPECT_EQ(made.text()[14], '4');
    EXPECT_NE(std::string("89ab").find(made.text()[19]), std::string::npos) << made.text();
    EXPECT_TRUE(Guid::parse("x1234567-89ab-cdef-0123-456789abcdef").empty());
}

TEST_F(AudioTest, LetsAParameterChooseTheFile) {
    boot();
    const SoundId music = SoundId::named("music");
    Audio::setParam("long", 1);
    Sound later = Audio::create(music), own = Audio::create(music);
    own.setParam("long", 0);
    later.start();
    own.start();
    run(1);
    EXPECT_EQ(later.state(), Sound::Playing);
    EXPECT_EQ(own.state(), Sound::Stopped);
    Audio::setParam("long", 0);
    run(0.6f);
    EXPECT_EQ(later.state(), Sound::Stopped) << "it has gone over to the short one";
}

TEST_F(AudioTest, StopsWholeBuses) {
    boot();
    Audio::playOnce(SoundId::named("music"));
    Audio::playOnce(SoundId::named("knock"));
    EXPECT_EQ(Audio::bus("master/speech"), nullptr);
    Audio::bus("master/music")->stopAll(false);
    EXPECT_EQ(Audio::playingCount(), 1);
    Audio::bus("master")->stopAll(false);
    EXPECT_EQ(Audio::playingCount(), 0);
}

TEST_F(AudioTest, NamesAFileThatCannotBeHeard) {
    boot();
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    detail::openAudio(true);
    ASSERT_TRUE(detail::Mixer::isOpen());
    expectError("short.ogg stays silent");
    Audio::playOnce(SoundId::named("knock"));
    detail::Mixer::file(Assets::file("audio/short.ogg"))->samples.wait();
    frames();
    detail::closeAudio();
    unsetenv("SDL_AUDIODRIVER");
}

TEST_F(AudioTest, KeepsASongOnlyWhileItIsHeard) {
    write("audio/song.ogg", oggLasting(60'000));
    boot();
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    detail::openAudio(true);
    expectError("song.ogg stays silent");
    auto heard = detail::Mixer::file(Assets::file("audio/song.ogg"));
    heard->samples.wait();
    const std::weak_ptr song = heard;
    expectError("short.ogg stays silent");
    const std::weak_ptr knock = detail::Mixer::file(Assets::file("audio/short.ogg"));
    knock.lock()->samples.wait();
    heard = nullptr;
    EXPECT_FALSE(song.expired());
    expectError("long.ogg stays silent");
    detail::Mixer::file(Assets::file("audio/long.ogg"))->samples.wait();
    EXPECT_TRUE(song.expired());
    EXPECT_FALSE(knock.expired());
    frames();
    detail::closeAudio();
    unsetenv("SDL_AUDIODRIVER");
}

struct Heard {
    int left = 0, right = 0; // the loudest of each side
    int waves = 0;           // passes through zero
};

// Hears what the device gets. Once the test has listened, it plays only while the test does, so that none of it is
// missed.
struct HearingTest : AudioTest {
    void SetUp() override {
        Files::write(contentDir() + "/audio/short.ogg", Files::read(sourcePath("content/audio/pour.ogg")).value());
        boot();
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        detail::openAudio(true);
        Mix_SetPostMix(hear, nullptr);
        detail::Mixer::file(Assets::file("audio/short.ogg"))->samples.wait();
    }
    void TearDown() override {
        {
            const std::lock_guard lock(mutex);
            holds = false;
        }
        changed.notify_all();
        detail::closeAudio();
        unsetenv("SDL_AUDIODRIVER");
        AudioTest::TearDown();
    }
    static Heard listen() {
        hearFor(2); // volumes glide
        return hearFor(10);
    }

  private:
    static inline std::mutex mutex;
    static inline std::condition_variable changed;
    static inline Heard heard;
    static inline int wanted = 0;     // buffers
    static inline bool holds = false; // nothing can be decoded then
    static void hear(void*, uint8_t* stream, int bytes) {
        std::unique_lock lock(mutex);
        const std::span samples(reinterpret_cast<const int16_t*>(stream), size_t(bytes) / sizeof(int16_t));
        for (size_t i = 0; i < samples.size(); i += 2) {
            heard.left = std::max(heard.left, std::abs(int(samples[i])));
            heard.right = std::max(heard.right, std::abs(int(samples[i + 1])));
            if (i) heard.waves += (samples[i - 1] < 0) != (samples[i + 1] < 0);
        }
        wanted -= wanted > 0;
        changed.notify_all();
        changed.wait(lock, [] { return wanted > 0 || !holds; });
    }
    static Heard hearFor(int buffers) {
        std::unique_lock lock(mutex);
        heard = {};
        wanted = buffers;
        holds = true;
        changed.notify_all();
        changed.wait(lock, [] { return wanted == 0; });
        return heard;
    }
};

TEST_F(HearingTest, NothingOfABusThatIsTurnedDown) {
    Sound fire = Audio::create(SoundId::named("fire"));
    fire.start();
    for (const float volume : {1.0f, 0.0f, 1.0f}) {
        Audio::bus("master")->volume = volume;
        frames();
        EXPECT_EQ(listen().left > 0, volume > 0);
    }
}

TEST_F(HearingTest, ASourceFromItsPlaceAtItsPitchAsLongAsItIsThere) {
    auto& camera = GameObject::create("Camera");
    camera.tag = "MainCamera";
    camera.add<Camera>().orthographic = false;
    auto& source = GameObject::create("Fire").add<AudioSource>();
    source.sound = SoundId::named("fire");
    source.transform().setPosition({4, 0, 1});
    source.setEnabled(false);
    frames(2);
    EXPECT_EQ(Audio::playingCount(), 0) << "muted by whoever made it, it never begins";
    EXPECT_EQ(listen().right, 0);

    source.setEnabled(true);
    frames(2);
    const Heard plain = listen();
    EXPECT_GT(plain.right, plain.left * 3 / 2);
    EXPECT_GT(plain.left, 0);

    source.pitch = 0.5f;
    frames();
    EXPECT_NEAR(listen().waves, plain.waves / 2, plain.waves / 5);

    source.volume = 0;
    frames();
    EXPECT_EQ(listen().right, 0);
    source.volume = 1;

    run(0.6f);

    destroy(source.object());
    run(0.5f);
    EXPECT_EQ(Audio::playingCount(), 1) << "it fades as its sound does";
    run(0.6f);
    EXPECT_EQ(Audio::playingCount(), 0);
    EXPECT_EQ(listen().right, 0);
}

TEST_F(HearingTest, ASongFromWhereItWasLeft) {
    Files::write(contentDir() + "/audio/long.ogg", Files::read(sourcePath("content/audio/far-bell.ogg")).value());
    detail::Mixer::file(Assets::file("audio/long.ogg"))->samples.wait();
    constexpr int silent = 10;
    Sound bell = Audio::create(SoundId::named("song"));
    bell.start();
    frames();
    EXPECT_LT(listen().left, silent) << "it rings after a second";
    run(1.5f);
    bell.stop(false);
    bell.start();
    run(0.5f); // it fades in
    EXPECT_GT(listen().left, silent);
}

TEST(MixerTest, JoinsLoopsWithoutAGapAndEndsTheRest) {
    std::promise<std::shared_ptr<const detail::Samples>> samples;
    samples.set_value(std::make_shared<detail::Samples>(detail::Samples{{10, -10, 20, -20, 30, -30}}));
    const auto file = std::make_shared<detail::SoundFile>(detail::SoundFile{"", 1, samples.get_future().share()});
    auto voice = [&](bool loop) {
        auto made = std::make_shared<detail::Voice>();
        made->file = file;
        made->loop = loop;
        made->left = 1;
        made->right = 0.5f;
        return made;
    };
    std::vector voices{voice(true)};
    std::array<float, 10> heard{};
    detail::Mixer::mix(voices, heard.data(), 5);
    EXPECT_EQ(heard, (std::array<float, 10>{10, -5, 20, -10, 30, -15, 10, -5, 20, -10}));
    heard = {};
    detail::Mixer::mix(voices, heard.data(), 2);
    EXPECT_EQ(heard, (std::array<float, 10>{30, -15, 10, -5}));

    voices.front()->leaving = true;
    detail::Mixer::mix(voices, heard.data(), 4);
    EXPECT_TRUE(voices.empty());

    voices = {voice(false)};
    heard = {};
    detail::Mixer::mix(voices, heard.data(), 5);
    EXPECT_EQ(heard, (std::array<float, 10>{10, -5, 20, -10, 30, -15}));
    EXPECT_TRUE(voices.empty());

    const std::pair<float, std::array<float, 10>> pitched[] = {
        {0.5f, {10, -5, 15, -7.5f, 20, -10, 25, -12.5f, 30, -15}}, {2, {10, -5, 30, -15, 20, -10, 10, -5, 30, -15}}};
    for (const auto& [pitch, expected] : pitched) {
        voices = {voice(true)};
        voices.front()->pitch = pitch;
        heard = {};
        detail::Mixer::mix(voices, heard.data(), 5);
        EXPECT_EQ(heard, expected) << pitch;
    }
}

}

}
