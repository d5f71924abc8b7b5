/*
 * Tests small framework helpers one by one: logging by channel, texts by language, sampling of a
 * stream, shared holders, a sink that joins a value with a text, and key presses. They have little
 * in common but the fixture. An application is booted only in tests that need files, time or
 * input, and the sink test works on a container of its own.
 */
#include "engine/test/TestApp.h"
#include "engine/time/Timers.h"
#include "framework/ContainerInstallers.h"
#include "framework/LocalizationTable.h"
#include "framework/SharedValue.h"
#include "framework/internal/ChannelLogger.h"
#include "framework/streams/InputStreams.h"
#include "framework/streams/StreamModifier.h"
#include "tests/framework/Present.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

struct HelpersTest : TestApp {};

TEST_F(HelpersTest, LoggerWritesWhatMattersOfEnabledChannels) {
    constexpr LogLevel minor{1}, major{2};
    // Names no channel, so it is the level alone that keeps it out.
    ChannelLogger::LogError("minor", minor);
    ChannelLogger::LogError("closed channel", major, "chat");
    ChannelLogger::SetChannelEnabled("chat", true);
    // Enabling is a switch and not a count: although it is done twice, the single call with false
    // below closes the channel.
    ChannelLogger::SetChannelEnabled("chat", true);
    // Channel names are compared with their case, so "Chat" is still closed.
    ChannelLogger::LogError("other case", major, "Chat");
    expectError("open channel");
    ChannelLogger::LogError("open channel", major, "chat");
    ChannelLogger::SetChannelEnabled("chat", false);
    ChannelLogger::LogError("closed again", major, "chat");
    EXPECT_THAT(errors(), testing::ElementsAre("open channel"));
}

TEST_F(HelpersTest, TextTableKeepsItsLanguageWhenAnotherCannotBeRead) {
    write("text/plain/en.json", R"({ "ale": "Ale" })");
    // Broken off after the key, so reading this language throws.
    write("text/plain/de.json", R"({ "ale": )");
    boot();
    LocalizationTable texts;
    EXPECT_EQ(texts.Get("ale", "en"), "Ale");
    // A missing text comes back as key and language, which keeps it visible. Keys differ by case:
    // "ale" exists, "Ale" does not.
    EXPECT_EQ(texts.Get("Ale", "en"), "Ale@en");
    EXPECT_ANY_THROW(texts.Get("ale", "de"));
    EXPECT_THROW(texts.Get("ale", "fr"), InvalidOperation);
    write("text/plain/en.json", "{}"); // not read again
    EXPECT_EQ(texts.Get("ale", "en"), "Ale");
}

TEST_F(HelpersTest, SamplersPassTheLatestValueOfEachPeriod) {
    boot();
    Property<int> source(1);
    auto sampler = std::make_shared<PeriodSampler<int>>(1.f);
    std::vector<int> seen;
    auto sampling =
        StreamModifierChain::ApplyFirst<int>(source.stream(), {sampler}).subscribe([&](int n) { seen.push_back(n); });
    // The source goes from 1 to 2 within the first period of one second, so 2 is all that comes
    // through.
    source.set(2);
    run(1.1f);
    // Takes effect on the running sampler. With the old period the 3 would not have appeared after
    // another 0.3 seconds.
    sampler->Period.set(0.2f);
    source.set(3);
    run(0.3f);
    EXPECT_THAT(seen, testing::ElementsAre(2, 3));
}

TEST_F(HelpersTest, SharedHoldersNameWhatIsPresent) {
    auto first = std::make_shared<int>(1), second = std::make_shared<int>(2);
    SharedList<int> list;
    list.Add(first);
    list.Add(second);
    EXPECT_EQ(list.Find([](int n) { return n > 1; }), second);
    list.Remove(first);
    // Removing what is no longer there changes nothing; the count stays 1.
    list.Remove(first);
    EXPECT_EQ(list.Count(), 1);
    // No match gives an empty pointer.
    EXPECT_FALSE(list.Find([](int n) { return n == 1; }));

    SharedValue<int> value;
    // An empty holder throws here and does not answer false.
    EXPECT_THROW(value.Is(*first), NullReference);
    value.Set(second);
    EXPECT_TRUE(value.Is(*second));
}

struct PairKeeper : IPairSink {
    std::string kept;
    void Accept(const std::any& value, const std::string& text) override {
        // The cast accepts exactly std::string and throws for anything else, so the test hands
        // over a std::string and not a bare literal.
        kept = std::any_cast<std::string>(value) + text;
    }
};

TEST_F(HelpersTest, CombinedSinkAddsTheProvidedText) {
    auto container = Container::root();
    CombinedSinkInstaller::Install(*container);
    FixedTextProvider mark;
    mark.Fixed = "!";
    container->bind<ISinkText, FixedTextProvider>();
    // Replaces the binding by type with the instance whose text is known here.
    container->rebindInstance<ISinkText>(mark);
    PairKeeper keeper;
    BindInstanceAs<IPairSink>(*container, keeper);
    container->resolve<ICombinedSink>().Accept(std::string("cheers"));
    EXPECT_EQ(keeper.kept, "cheers!");
}

TEST_F(HelpersTest, EveryKeyThatGoesDownIsToldOnceLowestFirst) {
    boot();
    sig::KeyPressedSignal pressed;
    std::vector<KeyCode> keys;
    auto listening = pressed.AddListener([&](KeyCode key) { keys.push_back(key); });
    present<KeyPressPresenter>(GameObject::create("Keys").add<KeyPressView>(), pressed);
    frames();
    // Both keys go down before the next frame, b first. They are still reported in the order of
    // their codes, 97 before 98, and once each although they stay down for three frames.
    Input::feedButton("keyboard/b", true);
    Input::feedButton("keyboard/a", true);
    frames(3);
    EXPECT_THAT(keys, testing::ElementsAre(KeyCode(97), KeyCode(98)));
}

}
