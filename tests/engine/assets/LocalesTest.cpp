#include "engine/assets/Locales.h"
#include "engine/test/TestApp.h"
#include "engine/text/Localizer.h"

#include <cstdlib>

namespace engine {
namespace {

struct LocalesTest : TestApp {
    void SetUp() override {
        write("text/locales.json", R"([{"code":"en","name":"English"},
            {"code":"de","name":"Deutsch","shortDays":["So","Mo","Di","Mi","Do","Fr","Sa"]}])");
        write("text/en/menu.json", R"({"hello":"Hello {1}, {0} {2} {x","only":"English only"})");
        write("text/de/menu.json", R"({"hello":"Hallo {0}"})");
        boot();
    }
};

TEST_F(LocalesTest, TextsFollowTheLanguageAndFallBack) {
    const LocalizedString hello{"menu", "hello", {"a", "{0}"}}, only{"menu", "only", {}}, none{"menu", "none", {}};
    EXPECT_EQ(hello.text(), "Hello {0}, a {2} {x") << "arguments are not looked through again";
    int changes = 0;
    Bag bag;
    bag += Locales::changed().on([&](int) { ++changes; });
    Locales::select(1);
    Locales::select(1);
    Locales::select(7);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(hello.text(), "Hallo a");
    EXPECT_EQ(only.text(), "English only");
    EXPECT_EQ(none.text(), "none");
}

TEST_F(LocalesTest, ALocalizerSetsItsTextsWhenTold) {
    write("sign.json", R"({"components":[{"type":"Localizer","texts":[{"label":"#text","text":"menu/hello"}]}],
        "children":[{"id":"text","rect":{},"components":[{"type":"Label"}]}]})");
    GameObject& sign = Assets::instantiate(*Assets::get<Prefab>("sign.json"));
    Label& label = *sign.getInChildren<Label>();
    EXPECT_EQ(label.text(), "Hello {1}, {0} {2} {x");
    Locales::select(1);
    sign.get<Localizer>()->apply();
    EXPECT_EQ(label.text(), "Hallo {0}");
}

TEST_F(LocalesTest, Dates) {
    const DateTime evening{2024, 2, 29, 12, 5, 9}, night{2023, 1, 1, 0, 0, 0};
    struct Case {
        DateTime date;
        const char *pattern, *text;
    };
    const Case cases[] = {
        {evening, "dddd, d MMMM yyyy", "Thursday, 29 February 2024"},
        {evening, "dd.MM.yy HH:mm:ss", "29.02.24 12:05:09"},
        {evening, "h:m:s tt", "12:5:9 PM"},
        {night, "hh tt H ddd MMM M d", "12 AM 0 Sun Jan 1 1"},
        {night, "'day' d \"MM\" 'open", "day 1 MM open"},
        {{2023, 2, 29}, "d", ""},
        {{2023, 13, 1}, "d", ""},
        {{2023, 1, 1, 24}, "d", ""},
    };
    for (const Case& one : cases)
        EXPECT_EQ(formatDate(one.date, one.pattern, Locales::available()[0]), one.text) << one.pattern;
    EXPECT_EQ(formatDate(evening, "ddd", Locales::available()[1]), "Do");
}

TEST_F(LocalesTest, SystemLanguage) {
    struct Case {
        const char *all, *language, *expected;
    };
    for (const Case& one :
         {Case{"fr_FR.UTF-8", "", "fr"}, {"de_AT", "pt_BR:en", "pt"}, {"C", "de", "en"}, {"x", "", "en"}}) {
        setenv("LC_ALL", one.all, 1);
        setenv("LANGUAGE", one.language, 1);
        EXPECT_EQ(Locales::systemLanguage(), one.expected) << one.all;
    }
    unsetenv("LC_ALL");
    unsetenv("LANGUAGE");
}

}
}
