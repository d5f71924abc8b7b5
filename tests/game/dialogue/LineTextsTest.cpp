// What the player reads of a line, and the log that keeps it.

#include "game/config/GameConfig.h"
#include "game/dialogue/EntryRecordLog.h"
#include "game/dialogue/texts/OptionTextTokens.h"
#include "game/dialogue/texts/TextTokenResolver.h"
#include "game/things/records/RecordServices.h"
#include "game/things/texts/CharacterTextProvider.h"
#include "game/things/texts/RecordTexts.h"
#include "game/things/texts/TextVariantTables.h"
#include "tests/game/dialogue/DialogueTest.h"

using namespace engine;

namespace {

struct LineTextsTest : DialogueTest {
    void SetUp() override {
        DialogueTest::SetUp();
        tables.Load();
        setLanguage(0);
        services.emplace(*this);
        services->log.Initialise();
    }
    void TearDown() override {
        GameConfig::release();
        DialogueTest::TearDown();
    }
    // The locale and the saved setting are two separate states, so both move together and code
    // that reads either one sees the same language.
    void setLanguage(int index) {
        Locales::select(index);
        saves.Settings().SetLanguage(index);
    }
    // A character without an entry is called by pair 0; this entry raises it to pair 1.
    void introduce(const char* key) {
        saves.GameState().CharacterEntries.push_back({.CharacterId = key, .NameVariant = 1});
    }

    struct Services { // the story must be there when they are made
        explicit Services(LineTextsTest& test)
            : records(test.tables, test.saves), names(characters, records, test.saves),
              texts(test.saves, test.tables, characters, test.words, names),
              log(test.lines, test.saves, characters, names, texts) {}
        // Members are made in this order, and the later ones are handed those above them, so
        // moving one could pass on an object that is not made yet.
        ArticyObjectRecordService characters;
        RecordTexts records;
        CharacterTextProvider names;
        TextTokenResolver texts;
        EntryRecordLog log;
    };
    TextVariantTables tables;
    OptionTextTokens words;
    sig::DialogueLineSignal lines;
    // Empty until SetUp has the story ready. Declared last, it also goes before the tables, words
    // and signal that its members were given.
    std::optional<Services> services;
};

TEST_F(LineTextsTest, ACharacterIsCalledByThePairTheStoryHasReached) {
    CharacterTextProvider& names = services->names;
    EXPECT_EQ(names.GetCurrentNamePair("Bram"), (NamePair{"The ferryman", "The ferryman"}));
    introduce("Bram");
    EXPECT_EQ(names.GetCurrentNamePair("Bram"), (NamePair{"Bram", "Bram Tusk"}));
    setLanguage(1);
    // 300 is Bram's id. A pair is read in the language selected at the call, so the service need
    // not be made again after a switch.
    EXPECT_EQ(names.GetNamePair(300, 0).First, "Der Fährmann");
    for (int variant : {-1, 2, 99}) EXPECT_EQ(names.GetNamePairByKey("Bram", variant).First, "???") << variant;

    // This key has 44 characters, more than an entry keeps, so looking it up in full finds no
    // match and gives variant 0.
    introduce("A name that is much longer than what is kept");
    EXPECT_EQ(names.GetCurrentNameVariant("A name that is much longer than what is kept"), 0);
    EXPECT_THROW(names.GetNamePairByKey("Nobody", 0), InvalidOperation);
}

TEST_F(LineTextsTest, TokensBecomeNamesAndWords) {
    introduce("Ottoline");
    // The digits in a token do not choose the name. {Bram1} gives the ferryman because Bram has no
    // entry and stands at pair 0, and {Ottoline22} gives the same name as {Ottoline1}.
    const struct {
        const char *text, *resolved;
    } cases[] = {
        {"Nothing to see", "Nothing to see"},
        {"{Ottoline1} and {Ottoline22} greet {them}", "Ottoline and Ottoline greet her"},
        {"{ Bram 1}, {Wren1}, {Ottoline1}, {Bram1}", "The ferryman, The polite one, Ottoline, The ferryman"},
        {"a } b", "a } b"},
    };
    for (auto& [text, resolved] : cases) EXPECT_EQ(services->texts.Resolve(text), resolved);

    std::vector<NameVariantPair> named;
    // Each character is listed once, in order of first use, with the variant in force: Bram is
    // listed as 300 with 0 although the token says 1.
    services->texts.Resolve("{Ottoline1} {Bram1} {Ottoline1}", &named);
    EXPECT_EQ(named, (std::vector<NameVariantPair>{{200, 1}, {300, 0}}));

    expectError("{Nobody1}");
    EXPECT_EQ(services->texts.Resolve("{Nobody1}!"), "Ottoline!") << "the story's first character";
    expectError("not closed");
    EXPECT_EQ(services->texts.Resolve("{Bram1} and {Bra"), "The ferryman and {Bra");
    EXPECT_EQ(services->texts.TextOf("Ottoline_OnRain"), "Rain is only the sky practising.");
}

struct EntryLogTest : LineTextsTest {
    void say(const char* speaker, const char* line, const std::string& text, uint64_t id) {
        lines.Fire({.SpeakerKey = speaker, .TextKey = line, .ObjectId = id, .Text = text});
    }
    // Speaks a line of the story as it reads now: the text is resolved in the current language and
    // with the current names before the signal is fired.
    void sayLine(const char* name) {
        const uint64_t id = DialogueDatabase::instance().findByName(name)->id();
        const auto* line = dynamic_cast<db::SpokenLine*>(DialogueDatabase::instance().find(id));
        // What is not a spoken line goes out under the reserved id, which the log takes for
        // narration. A spoken line needs a character as its speaker, or the cast throws.
        const std::string speaker(line ? dynamic_cast<db::Character&>(*line->speaker()).guest().key()
                                       : std::string(kReservedSpeakerId));
        say(speaker.c_str(), name, services->texts.TextOf(name), id);
    }
    std::vector<std::string> texts() {
        std::vector<std::string> all;
        for (const EntryRecord& entry : services->log.Entries()) all.push_back(entry.Text);
        return all;
    }
    std::vector<PairListRecord>& saved() { return saves.GameState().LogEntries; }
};

TEST_F(EntryLogTest, KeepsTheLastLinesAndTheGameTheSame) {
    // The log is already running, so the capacity is looked up as lines come in. With room for 3,
    // the fourth line pushes out id 1001 and 1002 becomes the first.
    GameConfig::instance().EntryLogCapacity = 3;
    for (int i = 1; i <= 4; ++i) say("Bram", "Line", "line " + std::to_string(i), 1000 + i);
    EXPECT_EQ(texts(), (std::vector<std::string>{"line 2", "line 3", "line 4"}));
    ASSERT_EQ(saved().size(), 3u);
    EXPECT_EQ(saved().front().EntryId, 1002u);
    EXPECT_EQ(saved().front().Owner, (NameVariantPair{300, 0}));

    say("Bram", "Line", "line 4", 1005);
    say("Ottoline", "Line", "line 4", 1006);
    say("Bram", "Reaction_AnyDrink", "a reaction at the mixing table", 630);
    EXPECT_EQ(texts(), (std::vector<std::string>{"line 3", "line 4", "line 4"}));

    services->log.Clear();
    say("Ottoline", "Line", "line 4", 1007);
    EXPECT_EQ(texts().size(), 1u) << "another game may begin with the line the last one ended with";
}

TEST_F(EntryLogTest, IsReadAgainInAnotherLanguageWithTheNamesOfThen) {
    // Bram speaks before he is introduced, so his entry keeps variant 0 and he is still the
    // ferryman when the log is read in the other language.
    sayLine("Bram_LostTheRiver");
    sayLine("Cat_Prologue");
    introduce("Bram");
    sayLine("Ottoline_Greeting");
    const std::vector<std::string> english = texts();

    setLanguage(1);
    services->log.Rebuild();
    const auto& entries = services->log.Entries();
    ASSERT_EQ(entries.size(), 3u);
    EXPECT_EQ(entries[0].SpeakerName, "Der Fährmann");
    EXPECT_NE(entries[0].Text, english[0]);
    EXPECT_GT(entries[0].TypingSpeed, 0);
    EXPECT_TRUE(entries[1].IsNarration() && entries[1].SpeakerName.empty());

    setLanguage(0);
    services->log.Rebuild();
    EXPECT_EQ(texts(), english);
}

TEST_F(EntryLogTest, UnknownSpeakersAndLinesDoNotStopIt) {
    expectError("Nobody");
    say("Nobody", "Line", "Who said that?", 1001);
    EXPECT_EQ(texts().size(), 1u);
    sayLine("Ottoline_Greeting");
    // Rebuilding reads the texts from the story again. Id 1001 is not there, so that entry drops
    // out of the shown list but stays in the saved one until room is needed.
    services->log.Rebuild();
    EXPECT_EQ(texts().size(), 1u) << "of the line that the story has";

    // The line that cannot be read again goes first when the game holds too much.
    GameConfig::instance().EntryLogCapacity = 2;
    sayLine("Ottoline_Umbrellas");
    EXPECT_EQ(saved().size(), 2u);
    EXPECT_EQ(saved()[0].EntryId, 213u);
}

}
