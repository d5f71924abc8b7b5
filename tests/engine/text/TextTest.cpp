/*
 * Covers the way of a text from marked-up bytes to letters on the screen. The Markup tests check
 * parsing and UTF-8 decoding alone. LabelTest adds a label to a canvas and compares its measured
 * sizes after each change. TypewriterTest builds on that and records the writer's events in one
 * string, so that the order of letters, marks and the end can be compared after a given time.
 */
#include "engine/core/Utf8.h"
#include "engine/text/Typewriter.h"
#include "tests/engine/ui/UiApp.h"

namespace engine {
namespace {

TEST(Markup, TagsStyleWhatTheyEnclose) {
    struct Case {
        const char* marked;
        const char* shown;
        const char* styles; // one letter each: b, u, w, s, c, + larger, . plain
    };
    // What is no known tag, or has a value that can't be read, stays in the text as plain letters.
    // A mark such as <!pause> is taken out, but one without a name is not.
    for (const Case& c : std::vector<Case>{{"a<b>b</b>c", "abc", ".b."},
                                           {"<b><u>x</b>y", "xy", "bu"}, // an unclosed tag lasts to the end
                                           {"<color=#ff0000>r<color=#00ff00>g</color>r</color>n", "rgrn", "ccc."},
                                           {"<size=150%>A</size>b", "Ab", "+."},
                                           {"<wave>a</wave><shake>b</shake>", "ab", "ws"},
                                           {"1 < 2 <i>no</i> <", "1 < 2 <i>no</i> <", "................."},
                                           {"<color=red>x <size=x>", "<color=red>x <size=x>", "....................."},
                                           {"a<!pause>b<!>", "ab<!>", "....."},
                                           {"<<b>x</b>", "<x", ".b"},
                                           {"", "", ""}}) {
        const StyledText text = parseMarkup(c.marked);
        std::u32string shown;
        std::string styles;
        for (auto& [code, style] : text.letters) {
            shown += code;
            // The first style that applies gives the letter. In "<b><u>x</b>y" the x is both bold
            // and underlined and counts as b, while y, with only the underline left, counts as u.
            styles += style.bold        ? 'b'
                      : style.underline ? 'u'
                      : style.wave      ? 'w'
                      : style.shake     ? 's'
                      : style.color     ? 'c'
                      : style.size > 1  ? '+'
                                        : '.';
        }
        EXPECT_EQ(toUtf8(shown), c.shown) << c.marked;
        EXPECT_EQ(styles, c.styles) << c.marked;
    }
    const auto marks = parseMarkup("é<!one>b<!two>").marks;
    ASSERT_EQ(marks.size(), 2u);
    // A mark's place counts letters, not bytes: é takes two bytes in UTF-8 but is one letter, so
    // the mark stands at 1.
    EXPECT_EQ(marks[0].at, 1u);
    EXPECT_EQ(marks[1].name, "two");
}

TEST(Markup, BrokenBytesNeverBreakTheText) {
    // In order: a byte that UTF-8 never uses, two sequences cut short, an overlong slash, a
    // surrogate and a value beyond U+10FFFF. Each must leave a replacement character instead of
    // vanishing or passing as a letter.
    for (const char* bytes : {"\xff", "a\xc3", "\xe2\x82", "\xc0\xaf", "\xed\xa0\x80", "\xf5\x80\x80\x80"})
        EXPECT_NE(toUtf32(bytes).find(U'\uFFFD'), std::u32string::npos);
    EXPECT_EQ(toUtf8(toUtf32("Grüße, 日本 🍺")), "Grüße, 日本 🍺");
}

struct LabelTest : UiApp {
    Label& label(std::string text, float width = 400) {
        Label& label = add("label", {100, 100, width, 300}, canvas).add<Label>();
        label.setText(std::move(text));
        return label;
    }
};

TEST_F(LabelTest, MeasuresFollowEveryChangeAtOnce) {
    Label& text = label("The quick brown fox jumps over the lazy dog");
    // Sizes are compared with each other instead of with fixed numbers, so the test doesn't depend
    // on the exact measures of the font.
    const Vec2 wide = text.measured();
    text.rect().setSize({200, 300});
    const Vec2 narrow = text.measured();
    EXPECT_GT(narrow.y, wide.y);
    EXPECT_LE(narrow.x, 200);
    text.align = Align::Center; // no last word alone
    EXPECT_LT(text.measured().x, narrow.x);
    EXPECT_EQ(text.measured().y, narrow.y);
    text.fontSize *= 2;
    EXPECT_GT(text.measured().y, narrow.y);
    text.setText("x");
    const float line = text.measured().y;
    // The break at the end opens a line of its own, so "x\ny\n" is three lines high.
    text.setText("x\ny\n");
    EXPECT_NEAR(text.measured().y, 3 * line, 0.01f);
    text.setText("Donaudampfschifffahrtsgesellschaft"); // wider than the label: broken within
    EXPECT_LE(text.measured().x, 200);
    text.wrap = false;
    EXPECT_GT(text.measured().x, 200);
    EXPECT_NEAR(text.measured().y, line, 0.01f);
    text.setText("<b>x</b>");
    // Without markup the tags are letters to be shown, which makes the same text much wider.
    text.markup = false;
    EXPECT_GT(text.measured().x, 60);
}

TEST_F(LabelTest, ALocalizedLabelFollowsTheLanguage) {
    write("text/locales.json", R"([{"code":"en","name":"English"},{"code":"de","name":"Deutsch"}])");
    write("text/en/inn.json", R"({"beer":"Beer"})");
    write("text/de/inn.json", R"({"beer":"Bier"})");
    write("label.json", R"({"rect":{},"components":[{"type":"Label","localized":"inn/beer"}]})");
    // The app starts again so that it finds the locales and texts written just above.
    App::shutDown();
    boot();
    GameObject& copy = Assets::instantiate(*Assets::get<Prefab>("label.json"));
    EXPECT_EQ(copy.get<Label>()->text(), "Beer");
    Locales::select(1);
    EXPECT_EQ(copy.get<Label>()->text(), "Bier");
    // A text set by hand ends the tie to the localized key, so the next change of language leaves
    // it alone.
    copy.get<Label>()->setText("mine");
    Locales::select(0);
    EXPECT_EQ(copy.get<Label>()->text(), "mine");
}

struct TypewriterTest : LabelTest {
    void SetUp() override {
        LabelTest::SetUp();
        writer = &add("writer", {0, 0, 10, 10}, canvas).add<Typewriter>();
        writer->label = label("");
        writer->charWait = 0.1f;
        writer->longWait = 0.5f;
        // The log holds each letter as it appears, a mark as its name in braces and the end of the
        // text as "|".
        writer->characterVisible.on([this](char32_t c) { log += toUtf8(std::u32string(1, c)); }).detach();
        writer->message.on([this](const std::string& name) { log += "{" + name + "}"; }).detach();
        writer->textShown.on([this] { log += "|"; }).detach();
        frames();
    }
    // Hands over what was logged and empties the log, so each check sees only what happened since
    // the last one.
    std::string taken() { return std::exchange(log, {}); }
    Typewriter* writer = nullptr;
    std::string log;
};

TEST_F(TypewriterTest, LettersComeAtTheirPace) {
    writer->setText("<b>Oh</b>?! <!nod>no");
    EXPECT_EQ(writer->shownText(), U"Oh?! no");
    run(1);
    EXPECT_EQ(taken(), "");
    writer->start(true);
    // With 0.1 s a letter and 0.5 s after a sentence, O comes at once and h, ? and ! at about 0.1,
    // 0.2 and 0.3. The long wait follows the last of the two sentence marks, not the first, so the
    // space comes at about 0.8, n at 0.9 and o at 1.0.
    run(0.05f);
    EXPECT_EQ(taken(), "O");
    EXPECT_EQ(writer->label->visibleCharacters, 1);
    run(0.3f);
    EXPECT_EQ(taken(), "h?!");
    run(0.4f);
    EXPECT_EQ(taken(), ""); // the sentence is over
    run(0.2f);
    EXPECT_EQ(taken(), " {nod}n");
    run(1);
    EXPECT_EQ(taken(), "o|");
    // The text is complete, so neither skipping nor going on without a rewind has anything to
    // tell.
    writer->skip();
    writer->start(false);
    run(1);
    EXPECT_EQ(taken(), "");
    EXPECT_FALSE(writer->isShowing());
}

TEST_F(TypewriterTest, SkippingTellsWhatIsLeftOnce) {
    writer->setText("a<!one>bc<!two>");
    writer->start(true);
    run(0.05f);
    // The marks still ahead are sent and the end is told, but b and c are not reported as letters.
    // Afterwards the label no longer counts its visible letters and holds -1.
    writer->skip();
    writer->skip();
    EXPECT_EQ(taken(), "a{one}{two}|");
    EXPECT_EQ(writer->label->visibleCharacters, -1);
}

TEST_F(TypewriterTest, ShortWaitsShowSeveralLettersAFrame) {
    writer->charWait = 0.001f;
    writer->setText("0123456789012345678901234567890123456789");
    writer->start(true);
    // 40 letters are more than two frames can show at 1 ms each, so the number reached measures
    // the pace. One letter a frame would give only two.
    frames(2);
    const size_t shown = taken().size();
    EXPECT_GE(shown, 30u);
    EXPECT_LE(shown, 36u);
}

TEST_F(TypewriterTest, ItCanBeHaltedByAMarkAndByItsObject) {
    // The handler stops the writer from within the writer's own message, and c must not slip out
    // after it.
    Subscription halt = writer->message.on([this](const std::string&) { writer->stop(); });
    writer->setText("ab<!wait>cd");
    writer->start(true);
    run(1);
    EXPECT_EQ(taken(), "ab{wait}");
    // Without a rewind the writer goes on behind the mark, which is not sent again.
    writer->start(false);
    frames();
    EXPECT_EQ(taken(), "c");
    writer->object().setActive(false);
    run(1);
    EXPECT_EQ(taken(), "");
    writer->start(true); // does nothing while inactive
    // Active again, the writer goes on by itself with d. Had the start above counted, the text
    // would have begun anew with a.
    writer->object().setActive(true);
    run(1);
    EXPECT_EQ(taken(), "d|");
}

}
}
