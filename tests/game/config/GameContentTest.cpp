/*
 * Reads the game's real configuration, texts and sound lists and checks that they agree with each
 * other and with the enums in the code. Some files go through their config types, where a logged
 * error is enough to fail. Others are read as plain JSON, to compare keys between languages or
 * find references to texts. Many checks count or walk the names of an enum, so adding a value
 * there without its content shows up here.
 */
#include "engine/audio/Mixer.h"
#include "engine/input/InputActions.h"
#include "game/config/BoardConfig.h"
#include "game/config/CarouselConfig.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/config/IdMigrationTable.h"
#include "game/config/SettingsDefaults.h"
#include "game/config/SoundBank.h"
#include "game/config/TextListConfig.h"
#include "game/input/DevicePrompts.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/persistence/records/RecordSerializer.h"
#include "game/persistence/storage/FileStorageSettings.h"
#include "tests/game/config/GameContentFixture.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <set>

using testing::UnorderedElementsAreArray;

namespace {

// Whatever cannot be read in a file is a logged error, which fails the test.
using GameContentTest = GameContentFixture;

Json readFile(const std::filesystem::path& path) {
    std::ifstream file(path);
    // A file that is missing or malformed makes parse throw, so the test stops there and does not
    // go on with an empty object.
    return Json::parse(file);
}

std::vector<std::string> keysOf(const Json& object) {
    std::vector<std::string> keys;
    for (auto& [key, value] : object.items()) keys.push_back(key);
    return keys;
}

// Every "table/entry" written anywhere in a configuration file.
void collectTexts(const Json& json, const std::set<std::string>& tables, std::vector<std::string>& found) {
    // Iterating a JSON object gives its values and not its keys, so only values can count as
    // references to texts.
    for (const Json& item : json)
        if (item.is_structured())
            collectTexts(item, tables, found);
        else if (item.is_string()) {
            const auto& text = item.get_ref<const std::string&>();
            const size_t slash = text.find('/');
            // The part before the first slash must be a known table: with a table "menu",
            // "menu/start" is collected, while "art/card.png" is passed over unless there is a
            // table "art".
            if (slash != text.npos && tables.contains(text.substr(0, slash))) found.push_back(text);
        }
}

}

TEST_F(GameContentTest, ConfigurationFilesAreReadWithoutAnyError) {
    GameConfig::preload();
    SoundBank::preload();
    SettingsDefaults::preload();
    IdMigrationTable::preload();
    TextListConfig::preload();
    BoardConfig::preload();
    FileStorageSettings::preload();

    const GameConfig& config = GameConfig::instance();
    EXPECT_EQ(config.Languages.size(), Locales::available().size());
    EXPECT_GT(config.PointerSwitchThreshold, 0) << "a trembling mouse would take over from the gamepad";
    EXPECT_GE(config.PresenceFollowUpSeconds, 1);
    EXPECT_GT(config.SaveSlotCount, 0);
    EXPECT_GT(BoardConfig::instance().FlyInSpeed, 0);
    for (const std::string& path : SoundBank::instance().BusPaths) EXPECT_TRUE(Audio::bus(path)) << path;
}

TEST_F(GameContentTest, LogIsNoLongerThanASavedGameHolds) {
    write("long-log.json", R"({ "entryLogCapacity": 5000 })");
    // Asks for far too much on purpose and goes on with the capacity that is left after the
    // complaint, so the test follows the limit if that is changed.
    const int32_t most = Assets::get<GameConfig>("long-log.json")->EntryLogCapacity;
    expectError("entryLogCapacity must be");
    GameStateRecord game;
    for (int i = 0; i < 400; ++i)
        game.ArticyState.IntValues["Evening.numberWithAnOrdinaryName" + std::to_string(i)] = i;
    // A full log has to be saved together with the 400 variables above, whose long names take up
    // room as well.
    game.LogEntries.assign(size_t(most), {{1, 2}, 3, {{4, 5}}});
    EXPECT_NO_THROW(RecordSerializer<GameStateRecord>(86016).Serialize(game));
}

TEST_F(GameContentTest, CarouselShowsEachEntryOnceWithPicturesThatExist) {
    const CarouselConfig& carousel = CarouselConfig::instance();
    std::vector<std::string> authored, shown;
    for (auto& entry : carousel.Entries) authored.push_back(entry.Title.entry);
    for (auto& entry : carousel.ShuffledEntries()) {
        shown.push_back(entry.Title.entry);
        EXPECT_TRUE(entry.Image.get() && entry.SceneImage.get() && carousel.CardSpriteFor(entry).get());
    }
    // Compared without order, since shuffling may change that, but an entry lost or shown twice
    // still fails.
    EXPECT_THAT(shown, UnorderedElementsAreArray(authored));
    size_t onPages = 0;
    // Goes one page beyond either end, where nothing may turn up: five entries at two a page give
    // 0 + 2 + 2 + 1 + 0.
    for (int page = -1; page <= carousel.PageCount(); ++page) onPages += carousel.EntriesOfPage(page).size();
    EXPECT_EQ(onPages, authored.size());
    EXPECT_TRUE(carousel.FirstPickedEntry() && carousel.SecondPickedEntry());
}

TEST_F(GameContentTest, EveryTextExistsInEveryLanguage) {
    const std::filesystem::path texts = Assets::file("text");
    std::set<std::string> tables;
    for (auto& file : std::filesystem::directory_iterator(texts / "en")) {
        tables.insert(file.path().stem());
        // English is the yardstick, and keys must match both ways: an extra entry in a translation
        // fails just like a missing one.
        for (auto& locale : Locales::available())
            EXPECT_THAT(keysOf(readFile(texts / locale.code / file.path().filename())),
                        UnorderedElementsAreArray(keysOf(readFile(file.path()))))
                << locale.code << "/" << file.path().filename();
    }
    // Needs the complete set of tables, so it can only start after the loop above.
    for (auto& file : std::filesystem::directory_iterator(Assets::file("config"))) {
        std::vector<std::string> used;
        collectTexts(readFile(file.path()), tables, used);
        for (const std::string& text : used) {
            const size_t slash = text.find('/');
            EXPECT_TRUE(Locales::find(text.substr(0, slash), text.substr(slash + 1))) << file.path() << ": " << text;
        }
    }
}

TEST_F(GameContentTest, EverySoundOfTheGameIsNamedAndKnown) {
    const SoundBank& sounds = SoundBank::instance();
// The included lists expand to one check for each member they name, so a sound added there is
// checked without touching this test. The macros are undefined afterwards to keep the names free.
#define EVENT(member, name) EXPECT_FALSE(sounds.member.empty()) << #name;
#define PARAMETER(member, name) EXPECT_FALSE(sounds.member.empty()) << #name;
#include "game/config/SoundBankEvents.inc"
#include "game/config/SoundBankParameters.inc"
#undef EVENT
#undef PARAMETER
    for (SoundId sound : sounds.CatchZoneEvents) EXPECT_FALSE(sound.empty());
    EXPECT_EQ(sounds.EffectList.size(), enumNames(db::SoundEffectId{}).size() - 1) << "all but NoSound";
    EXPECT_GE(sounds.MusicList.size(), 11u) << "the story asks for so many";
    // Unlike the effects, no value is left out of the count here.
    EXPECT_EQ(sounds.AmbienceList.size(), enumNames(db::AmbienceId{}).size());
}

// A theme goes on where it was left, so only its length decides how often it begins.
TEST_F(GameContentTest, NoThemeBeginsMoreThanSevenTimesInAnEvening) {
    constexpr float evening = 15 * 60;
    const Json sounds = readFile(Assets::file("audio/sounds.json"));
    for (auto& [name, sound] : sounds.items()) {
        if (!name.starts_with("music/") || name == "music/other-half") continue; // which is read out once
        // A missing entry counts as false, so each theme has to say outright that it goes on where
        // it was left.
        EXPECT_TRUE(sound.value("goesOn", false)) << name;
        const auto file = engine::detail::Mixer::file(Assets::file("audio/" + sound["files"][0].get<std::string>()));
        // 900 seconds divided by 7 is about 128.6, so a theme of 128 seconds is too short and one
        // of 129 is enough.
        EXPECT_GE(file->length, evening / 7) << name;
    }
}

TEST_F(GameContentTest, InputFileHasTheActionsTheGameNumbers) {
    const GameInputActions input; // or it throws
    EXPECT_EQ(input.Asset().maps().size(), kInputMaps.size());
    EXPECT_EQ(input.Asset().schemes().size(), 7u);
}

TEST_F(GameContentTest, EveryGamepadHasAPictureForEveryPrompt) {
    const auto prompts = Assets::get<DevicePromptCatalogue>(GameConfig::instance().InputIconDatabaseKey);
    ASSERT_TRUE(prompts);
    for (auto family : {GamepadFamily::DualShock, GamepadFamily::XInput, GamepadFamily::SwitchPro}) {
        const DevicePromptSet* set = prompts->Find(family);
        ASSERT_TRUE(set);
        // Goes by the number of names, which takes for granted that actions count up from 0
        // without gaps.
        for (size_t action = 0; action < enumNames(PromptAction{}).size(); ++action) {
            const DevicePromptEntry* entry = set->Find(PromptAction(action));
            // Stops here, because the entry is used on the next line and must not be null.
            ASSERT_TRUE(entry) << enumNames(PromptAction{})[action];
            EXPECT_FALSE(entry->Sprites.empty());
        }
    }
}
