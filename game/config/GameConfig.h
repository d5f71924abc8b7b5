#pragma once

#include "engine/assets/Asset.h"
#include "engine/assets/Locales.h"
#include "game/config/GameEnums.h"
#include "game/dialogue_db/StoryEnums.h"

#include <array>
#include <memory>
#include <string>
#include <vector>

using namespace engine;

class GameInputActions;

struct LanguageEntry {
    std::string DisplayName;
    int32_t DatabaseLanguage = 0; // column of the story's text tables
    int32_t TextLanguage = 0;     // column when an entry is searched by its text
    std::string DateFormat;
    std::vector<std::string> SystemLanguages; // two-letter codes
    bool ShortOptionNames = false, AutoPickOption = false;

    static constexpr auto kFields = fieldsOf(
        field("displayName", &LanguageEntry::DisplayName), field("databaseLanguage", &LanguageEntry::DatabaseLanguage),
        field("textLanguage", &LanguageEntry::TextLanguage), field("dateFormat", &LanguageEntry::DateFormat),
        field("systemLanguages", &LanguageEntry::SystemLanguages),
        field("shortOptionNames", &LanguageEntry::ShortOptionNames),
        field("autoPickOption", &LanguageEntry::AutoPickOption));
};

// A speed the player chooses between two ends.
struct SpeedRange {
    float Min = 0, Max = 0;
    float At(float setting) const; // 0..1, clamped
    static constexpr auto kFields = fieldsOf(field("min", &SpeedRange::Min), field("max", &SpeedRange::Max));
};
struct MoveSpeeds {
    SpeedRange BoardItems; // in hundreds of pixels per second, like the next
    SpeedRange OtherItems;
    SpeedRange Pointer; // in world units per second
    static constexpr auto kFields =
        fieldsOf(field("boardItems", &MoveSpeeds::BoardItems), field("otherItems", &MoveSpeeds::OtherItems),
                 field("pointer", &MoveSpeeds::Pointer));
};

struct DisplayModeOption {
    int32_t Mode = 0; // a WindowMode
    LocalizedString Label;
    static constexpr auto kFields =
        fieldsOf(field("mode", &DisplayModeOption::Mode), field("label", &DisplayModeOption::Label));
};

struct MusicKeyEntry {
    db::ArticyEnumM Key{}; // what the story names
    MusicId Music{};
    static constexpr auto kFields = fieldsOf(field("key", &MusicKeyEntry::Key), field("music", &MusicKeyEntry::Music));
};

// A request that counts without the penalty factor.
struct PointRule {
    int32_t Kind = 0, Position = 0;
    static constexpr auto kFields = fieldsOf(field("kind", &PointRule::Kind), field("position", &PointRule::Position));
};

// Journal entries a new game of this mode begins with.
struct ModeSeedEntry {
    int32_t Mode = 0;
    std::vector<std::string> Ids;
    static constexpr auto kFields = fieldsOf(field("mode", &ModeSeedEntry::Mode), field("ids", &ModeSeedEntry::Ids));
};

// What designers tune. Times are seconds unless a comment says otherwise.
struct GameConfig : ConfigAsset<GameConfig> {
    static constexpr auto kPath = "config/game.json";

    GameConfig();
    ~GameConfig() override;

    // The input of the whole run; loaded with its first use.
    GameInputActions& InputActions() const;
    std::string EntryDataKey; // the file of input prompts

    std::string SystemMenuLinkUrl, GameMenuLinkUrl;
    std::string TitleLinkUrlA, TitleLinkUrlB, TitleLinkUrlC;
    std::string TitleFallbackLinkUrl; // of the second mode's button, when the game has no second mode

    float GamepadSwitchThreshold = 0.75f; // a stick pushed further takes over from the mouse
    float PointerSwitchThreshold = 0;     // pixels in one frame; the mouse takes over beyond them
    bool PointerWatcherDisabled = false;
    MoveSpeeds MoveSpeedRanges;
    float MenuStartDelay = 1;

    std::vector<LanguageEntry> Languages; // in the order of text/locales.json
    std::vector<DisplayModeOption> FullScreenModeOptions;
    Color ImageTint, SlotTint;
    int32_t SaveSlotCount = 0;
    int32_t HistoryLimit = 0;

    LocalizedString ModeNoticeText;
    float ModeNoticeValue = 0;
    LocalizedString LanguageDependentText;
    LocalizedString MessageTemplateA, MessageTemplateB, MessageTemplateC, MessageTemplateD;

    std::vector<MusicKeyEntry> NodeLookupList;
    float InnViewDelay = 10;
    float NodeDelayA = 1.5f, NodeDelayB = 0, NodeDelayC = 0;
    std::string NodeCharacterList; // a character's name that the next number stands for
    int32_t NodeValue = 0;
    float MixingChance = 0, MixingDelay = 0;
    int32_t MixingMinimum = 0;

    float TypewriterBaseSpeed = 0;                 // seconds per character
    std::array<float, 4> TypewriterSpeedFactors{}; // by the setting TextSpeedIndex
    std::array<int32_t, 3> TextSizeOptions{};      // by the setting TextOption
    float PauseFactorA = 10, PauseFactorB = 5, PauseFactorC = 2;
    float PopupDelay = 0.1f, PopupFadeTime = 0.25f;
    std::vector<std::string> JournalKeyTable; // text tags that the journal leaves out

    float OrthographicSize = 0;
    float FirstScreenFieldOfView = 0; // degrees
    float CameraMoveTime = 0;
    float ShakeDuration = 1, ShakeStrength = 1;
    // (depth, height): the camera stands at (x, height, depth).
    Vec2 DefaultCameraFraming, SingleCameraFraming, PairCameraFraming, TrioCameraFraming, WideCameraFraming;
    std::vector<int32_t> FramingSlotOrder;

    int32_t RatingWeightA = 10, RatingWeightB = 5;
    float RatingPenaltyFactor = 1.5f;
    std::vector<PointRule> RatingList;
    float RatingThresholdB = 0.85f, RatingThresholdA = 0.75f;

    std::vector<ModeSeedEntry> ModeSeedEntries;
    bool ModeFlag = false;

    // The entry for a language setting; the first one for an index that a damaged or foreign settings file holds.
    const LanguageEntry& LanguageAt(int index) const;
    int SystemLanguageIndex() const;

    static constexpr auto kFields = fieldsOf(
        field("entryDataKey", &GameConfig::EntryDataKey), field("systemMenuLinkUrl", &GameConfig::SystemMenuLinkUrl),
        field("gameMenuLinkUrl", &GameConfig::GameMenuLinkUrl), field("titleLinkUrlA", &GameConfig::TitleLinkUrlA),
        field("titleLinkUrlB", &GameConfig::TitleLinkUrlB), field("titleLinkUrlC", &GameConfig::TitleLinkUrlC),
        field("titleFallbackLinkUrl", &GameConfig::TitleFallbackLinkUrl),
        field("gamepadSwitchThreshold", &GameConfig::GamepadSwitchThreshold),
        field("pointerSwitchThreshold", &GameConfig::PointerSwitchThreshold),
        field("pointerWatcherDisabled", &GameConfig::PointerWatcherDisabled),
        field("moveSpeedRanges", &GameConfig::MoveSpeedRanges), field("menuStartDelay", &GameConfig::MenuStartDelay),
        field("languages", &GameConfig::Languages), field("fullScreenModeOptions", &GameConfig::FullScreenModeOptions),
        field("imageTint", &GameConfig::ImageTint), field("slotTint", &GameConfig::SlotTint),
        field("saveSlotCount", &GameConfig::SaveSlotCount), field("historyLimit", &GameConfig::HistoryLimit),
        field("modeNoticeText", &GameConfig::ModeNoticeText), field("modeNoticeValue", &GameConfig::ModeNoticeValue),
        field("languageDependentText", &GameConfig::LanguageDependentText),
        field("messageTemplateA", &GameConfig::MessageTemplateA),
        field("messageTemplateB", &GameConfig::MessageTemplateB),
        field("messageTemplateC", &GameConfig::MessageTemplateC),
        field("messageTemplateD", &GameConfig::MessageTemplateD), field("nodeLookupList", &GameConfig::NodeLookupList),
        field("innViewDelay", &GameConfig::InnViewDelay), field("nodeDelayA", &GameConfig::NodeDelayA),
        field("nodeDelayB", &GameConfig::NodeDelayB), field("nodeDelayC", &GameConfig::NodeDelayC),
        field("nodeCharacterList", &GameConfig::NodeCharacterList), field("nodeValue", &GameConfig::NodeValue),
        field("mixingChance", &GameConfig::MixingChance), field("mixingDelay", &GameConfig::MixingDelay),
        field("mixingMinimum", &GameConfig::MixingMinimum),
        field("typewriterBaseSpeed", &GameConfig::TypewriterBaseSpeed),
        field("typewriterSpeedFactors", &GameConfig::TypewriterSpeedFactors),
        field("textSizeOptions", &GameConfig::TextSizeOptions), field("pauseFactorA", &GameConfig::PauseFactorA),
        field("pauseFactorB", &GameConfig::PauseFactorB), field("pauseFactorC", &GameConfig::PauseFactorC),
        field("popupDelay", &GameConfig::PopupDelay), field("popupFadeTime", &GameConfig::PopupFadeTime),
        field("journalKeyTable", &GameConfig::JournalKeyTable),
        field("orthographicSize", &GameConfig::OrthographicSize),
        field("firstScreenFieldOfView", &GameConfig::FirstScreenFieldOfView),
        field("cameraMoveTime", &GameConfig::CameraMoveTime), field("shakeDuration", &GameConfig::ShakeDuration),
        field("shakeStrength", &GameConfig::ShakeStrength),
        field("defaultCameraFraming", &GameConfig::DefaultCameraFraming),
        field("singleCameraFraming", &GameConfig::SingleCameraFraming),
        field("pairCameraFraming", &GameConfig::PairCameraFraming),
        field("trioCameraFraming", &GameConfig::TrioCameraFraming),
        field("wideCameraFraming", &GameConfig::WideCameraFraming),
        field("framingSlotOrder", &GameConfig::FramingSlotOrder), field("ratingWeightA", &GameConfig::RatingWeightA),
        field("ratingWeightB", &GameConfig::RatingWeightB),
        field("ratingPenaltyFactor", &GameConfig::RatingPenaltyFactor), field("ratingList", &GameConfig::RatingList),
        field("ratingThresholdB", &GameConfig::RatingThresholdB),
        field("ratingThresholdA", &GameConfig::RatingThresholdA),
        field("modeSeedEntries", &GameConfig::ModeSeedEntries), field("modeFlag", &GameConfig::ModeFlag));

  private:
    mutable std::unique_ptr<GameInputActions> inputActions_;
};
