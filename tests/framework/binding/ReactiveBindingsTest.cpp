/*
 * Binds plain getters and setters and Property objects to each other and checks which side wins,
 * when a value travels and that nothing is written twice. Bindings on getters are followed by
 * frames(), since a change behind a getter is only noticed when it is read again; between two
 * Property objects a change arrives at once. The converter tests boot the app with the game's
 * locales and check text in both directions: what cannot be read gives zero or the first day of
 * year 1, not an exception. The chosen language outlives a test, so the fixture sets it back.
 */
#include "engine/assets/Locales.h"
#include "engine/system/Files.h"
#include "engine/test/Paths.h"
#include "engine/test/TestApp.h"
#include "framework/binding/ValueConverters.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

struct ReactiveBindingsTest : TestApp {
    void SetUp() override { boot(); }

    // A dial that stops at 100 and remembers what it was set to.
    int dial = 0, readings = 0;
    std::vector<int> set;
    // The comma counts the reading and then returns the dial, so readings shows whether a binding
    // still polls.
    std::function<int()> read = [this] { return ++readings, dial; };
    std::function<void(const int&)> write = [this](int value) {
        // Kept before the dial limits it: 150 is remembered as 150 while the dial holds 100, and
        // an echo would show up as a further entry.
        set.push_back(value);
        dial = std::min(value, 100);
    };
};

TEST_F(ReactiveBindingsTest, BothSidesSettleWithoutEcho) {
    Property<int> source(7);
    Subscription binding = ReactiveBindings::BindAccessor(read, write, source, BindingMode::TwoWay);
    EXPECT_THAT(set, ElementsAre(7));
    frames(2);
    source.set(150);
    EXPECT_EQ(source.get(), 150);
    // The dial turns 150 into 100, which is read back into the source and written out once more.
    // After that both sides agree and no fourth write follows.
    frames(2);
    EXPECT_EQ(source.get(), 100); // what the dial has made of it
    EXPECT_THAT(set, ElementsAre(7, 150, 100));
    dial = 40;
    frames(3);
    EXPECT_EQ(source.get(), 40);
    EXPECT_EQ(set.back(), 40);
    binding.end();
    // Taken after end(): a binding that still polled would raise the count within two frames.
    const int before = readings;
    frames(2);
    EXPECT_EQ(readings, before);
}

TEST_F(ReactiveBindingsTest, WhenBothChangeTheSourceWins) {
    int source = 1;
    auto sourceGetter = [&] { return source; };
    auto sourceSetter = [&](int value) { source = value; };
    Subscription binding =
        ReactiveBindings::BindAccessors(read, write, sourceGetter, sourceSetter, BindingMode::TwoWay);
    frames(2);
    // Both sides change between two frames, 2 against 3, and the dial has to take the 2.
    source = 2;
    dial = 3;
    frames(2);
    EXPECT_EQ(source, 2);
    EXPECT_EQ(dial, 2);
    // Now the dial alone has changed, so its value travels to the source, within a single frame.
    dial = 3;
    frames();
    EXPECT_EQ(source, 3);
}

TEST_F(ReactiveBindingsTest, OneWayNeedsNoSetterAndLeavesTheSourceAlone) {
    int source = 1;
    auto sourceGetter = [&] { return source; };
    const std::function<void(const int&)> none;
    // Two ways need a setter for the source. The refusal has to come before anything is written,
    // which is why set is still empty a frame later.
    EXPECT_THROW((void)ReactiveBindings::BindAccessors(read, write, sourceGetter, none, BindingMode::TwoWay),
                 BindingException);
    frames();
    EXPECT_TRUE(set.empty());
    Subscription binding = ReactiveBindings::BindAccessors(read, write, sourceGetter, none, BindingMode::OneWay);
    frames();
    // The 9 must neither reach the source nor cause the 1 to be written again, so set keeps its
    // single entry.
    dial = 9;
    frames();
    EXPECT_EQ(source, 1);
    EXPECT_THAT(set, ElementsAre(1));
}

TEST_F(ReactiveBindingsTest, PropertiesOutliveTheirNames) {
    Property<int> target(1);
    Subscription binding;
    {
        // This name ends with the block while the binding lives on, so the later target.set(7)
        // must still find something valid to write to.
        Property<int> source(5);
        binding = ReactiveBindings::BindProperties(target, source, BindingMode::TwoWay);
        EXPECT_EQ(target.get(), 5);
        target.set(6);
        EXPECT_EQ(source.get(), 6);
    }
    target.set(7);
    EXPECT_EQ(target.get(), 7);
}

struct Doubled : IStreamModifier<std::string> { // and, on the way back, halved
    Stream<std::string> ApplyFirst(Stream<std::string> source) const override {
        return source.map([](const std::string& text) { return text + text; });
    }
    Stream<std::string> ApplySecond(Stream<std::string> source) const override {
        // Undoes ApplyFirst for doubled text, "44" to "4". Other text simply loses its second
        // half, so "77" becomes "7".
        return source.map([](const std::string& text) { return text.substr(0, text.size() / 2); });
    }
};
struct Tens : IValueConverter<std::string, int> {
    // The division drops the last digit: 42 and 47 both give "4", 51 gives "5".
    std::string Convert(const int& value) const override { return std::to_string(value / 10); }
    int ConvertBack(const std::string& text) const override { return std::stoi(text) * 10; }
};

TEST_F(ReactiveBindingsTest, WhatIsConvertedAndFilteredIsCompared) {
    Property<int> source(42);
    std::vector<std::string> shown;
    // back() needs an entry, so this getter may only be called once the binding has written its
    // first text.
    auto read = [&] { return shown.back(); };
    auto write = [&](const std::string& text) { shown.push_back(text); };
    Subscription binding = ReactiveBindings::BindAccessorConverted(read, write, source, std::make_shared<Tens>(),
                                                                   BindingMode::OneWay, {std::make_shared<Doubled>()});
    // 47 ends up as "44" just like 42, so nothing is written. 51 gives "55" and is.
    source.set(47);
    source.set(51);
    EXPECT_THAT(shown, ElementsAre("44", "55"));

    Property<std::string> text;
    // 51 becomes "5" and then "55" in text; the way back halves it and multiplies by ten, which
    // already leaves 50 in the source when the call returns.
    binding = ReactiveBindings::BindPropertiesConverted(text, source, std::make_shared<Tens>(), BindingMode::TwoWay,
                                                        {std::make_shared<Doubled>()});
    EXPECT_EQ(source.get(), 50); // 51 there and back
    // Halved to "7" and converted to 70, which would be shown as "77" again, so both sides rest.
    text.set("77");
    EXPECT_EQ(source.get(), 70);
    EXPECT_EQ(text.get(), "77");
}

struct ValueConvertersTest : TestApp {
    void SetUp() override {
        const Bytes languages = Files::read(sourcePath("content/text/locales.json")).value(); // the game's own
        // Has to be in place before boot(), so that the app starts with these languages.
        write("text/locales.json", std::string(languages.begin(), languages.end()));
        boot();
    }
    void TearDown() override {
        Locales::select(0);
        TestApp::TearDown();
    }
};

TEST_F(ValueConvertersTest, WriteAndReadAsTheLanguageDoes) {
    struct Case {
        int language;
        double number;
        const char *written, *typed;
    };
    // Language 1 swaps the point and the comma. Numbers are written without grouping but may be
    // typed with it, with a sign, spaces or an exponent. The last four rows show that trailing
    // letters, overflow, "nan" and empty text give 0.
    for (const Case& one : {Case{0, 1.5, "1.5", " 1.5 "},
                            {1, 1.5, "1,5", "+1,5"},
                            {0, 1234.5, "1234.5", "1,234.5"},
                            {1, 1234.5, "1234,5", "1.234,5"},
                            {0, 100000, "100000", "1e5"},
                            {0, 0, "0", "1.5x"},
                            {0, 0, "0", "1e999"},
                            {0, 0, "0", "nan"},
                            {0, 0, "0", ""}}) {
        Locales::select(one.language);
        EXPECT_EQ(DoubleStringConverter().Convert(one.number), one.written);
        EXPECT_EQ(DoubleStringConverter().ConvertBack(one.typed), one.number) << one.typed;
        EXPECT_EQ(FloatStringConverter().Convert(float(one.number)), one.written);
    }
    Locales::select(0);
    // "4.2" is not cut to 4, and 99999999999 does not fit an int: both give 0.
    for (auto& [typed, number] :
         std::map<std::string, int>{{"42", 42}, {" -7 ", -7}, {"4.2", 0}, {"abc", 0}, {"99999999999", 0}})
        EXPECT_EQ(IntStringConverter().ConvertBack(typed), number) << typed;
    // The value passes through a float, so what returns is 0.1 in float precision.
    EXPECT_EQ(FloatDoubleConverter().ConvertBack(FloatDoubleConverter().Convert(0.1)), double(0.1f));
}

TEST_F(ValueConvertersTest, DatesAndTimesComeBack) {
    const DateTime evening{2024, 3, 5, 18, 30, 7};
    // A format brings back only what it writes: iso loses the time of day, spoken loses the 7
    // seconds.
    const DateTimeStringConverter plain(""), iso("yyyy-MM-dd"), spoken("d MMMM yyyy, h:mm tt");
    for (const char* text : {"05/03/2024 18:30:07", "05.03.2024 18:30:07"}) {
        EXPECT_EQ(plain.Convert(evening), text);
        EXPECT_TRUE(plain.ConvertBack(text) == evening);
        EXPECT_TRUE(iso.ConvertBack(iso.Convert(evening)) == (DateTime{2024, 3, 5}));
        EXPECT_TRUE(spoken.ConvertBack(spoken.Convert(evening)) == (DateTime{2024, 3, 5, 18, 30}))
            << spoken.Convert(evening);
        // The second round runs in language 1, which writes dots between day, month and year.
        Locales::select(1);
    }
    for (const char* text : {"", "soon", "31/02/2024", "5/3", "05/03/2024 25:00", "1/2/3/4", "-", "99999999999"})
        EXPECT_TRUE(plain.ConvertBack(text) == (DateTime{1, 1, 1})) << text;
}

TEST_F(ValueConvertersTest, TimeSpans) {
    const TimeSpanStringConverter converter;
    // period::den is the number of ticks in a second; the cast drops any part of a tick.
    auto seconds = [](double s) { return TimeSpan(int64_t(s * TimeSpan::period::den)); };
    // 93784 seconds are 86400 for the day, 7200 for two hours, 180 for three minutes and 4.
    const std::map<std::string, TimeSpan> both{{"1.02:03:04", seconds(93784)},
                                               {"00:00:30", seconds(30)},
                                               {"-00:00:00.5000000", seconds(-0.5)},
                                               {"-10.00:00:00", seconds(-864000)}};
    for (auto& [text, span] : both) {
        EXPECT_EQ(converter.Convert(span), text);
        EXPECT_EQ(converter.ConvertBack(text), span) << text;
    }
    // Two parts are hours and minutes, 12.5 * 3600 seconds; a lone number counts days, 2 * 86400.
    EXPECT_EQ(converter.ConvertBack(" 12:30 "), seconds(45000));
    EXPECT_EQ(converter.ConvertBack("2"), seconds(172800));
    // An hour of 25, a minute of 60, a part too many, a second sign or an eighth decimal makes the
    // whole text count as zero.
    for (const char* text : {"", "soon", "25:00", "00:60:00", "1:2:3:4", ":", "1.2.3:00", "--1", "00:00:00.12345678"})
        EXPECT_EQ(converter.ConvertBack(text), TimeSpan()) << text;
}

}
