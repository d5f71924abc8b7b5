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

    static constexpr auto kFields =
        fields<&LanguageEntry::DisplayName, &LanguageEntry::DatabaseLanguage, &LanguageEntry::TextLanguage,
               &LanguageEntry::DateFormat, &LanguageEntry::SystemLanguages, &LanguageEntry::ShortOptionNames,
               &LanguageEntry::AutoPickOption>();
};

// A speed the player chooses between two ends.
struct SpeedRange {
    float Min = 0, Max = 0;
    float At(float setting) const; // 0..1, clamped
    static constexpr auto kFields = fields<&SpeedRange::Min, &SpeedRange::Max>();
};
struct MoveSpeeds {
    SpeedRange BoardItems; // in hundreds of pixels per second, like the next
    SpeedRange OtherItems;
    SpeedRange Pointer; // in world units per second
    static constexpr auto kFields = fields<&MoveSpeeds::BoardItems, &MoveSpeeds::OtherItems, &MoveSpeeds::Pointer>();
};

struct DisplayModeOption {
    int32_t Mode = 0; // a WindowMode
    LocalizedString Label;
    static constexpr auto kFields = fields<&DisplayModeOption::Mode, &DisplayModeOption::Label>();
};

struct MusicKeyEntry {
    db::ArticyEnumM Key{}; // what the story names
    MusicId Music{};
    static constexpr auto kFields = fields<&MusicKeyEntry::Key, &MusicKeyEntry::Music>();
};

// A request that counts without the penalty factor.
struct PointRule {
    int32_t Kind = 0, Position = 0;
    static constexpr auto kFields = fields<&PointRule::Kind, &PointRule::Position>();
};

// Journal entries a new game of this mode begins with.
struct ModeSeedEntry {
    int32_t Mode = 0;
    std::vector<std::string> Ids;
    static constexpr auto kFields = fields<&ModeSeedEntry::Mode, &ModeSeedEntry::Ids>();
};

// What designers tune. Times are seconds unless a comment says otherwise.
struct GameConfig : ConfigAsset<GameConfig> {
    static constexpr auto kPath = "config/game.json";

    GameConfig();
    ~GameConfig() override;

    // The input of the whole run; loaded with its first use.
    GameInputActions& InputActions() const;
    std::string InputIconDatabaseKey; // the file of input prompts

    std::string SystemMenuLinkUrl, GameMenuLinkUrl;
    std::string TitleLinkUrlA, TitleLinkUrlB, TitleLinkUrlC;
    std::string TitleFallbackLinkUrl; // of the second mode's button, when the game has no second mode

    float GamepadSwitchThreshold = 0.75f; // a stick pushed further takes over from the mouse
    float PointerSwitchThreshold = 0;     // pixels in one frame; the mouse takes over beyond them
    bool PointerWatcherDisabled = false;
    MoveSpeeds MoveSpeedRanges;
    float ToggleHoldSeconds = 1;

    std::vector<LanguageEntry> Languages; // in the order of text/locales.json
    std::vector<DisplayModeOption> FullScreenModeOptions;
    Color IconTint, CurrentSaveLabelColor;
    int32_t SaveSlotCount = 0;
    int32_t EntryLogCapacity = 0;

    LocalizedString ModeNoticeText;
    float ModeNoticeValue = 0;
    LocalizedString LanguageDependentText;
    LocalizedString RecipeNoticePrefix, RecordNoticePrefix, CharacterItemNoticePrefix, MixingItemNoticePrefix;

    std::vector<MusicKeyEntry> MusicByKey;
    float OutcomeScreenDelay = 10;
    float AnnouncementDelaySeconds = 1.5f, PresenceFollowUpSeconds = 0, SkipModeDelay = 0;
    std::string SpecialVariantName; // a character's name that the next number stands for
    int32_t SpecialVariantReplacement = 0;
    float SpecialLineChance = 0, DirectionStepSeconds = 0;
    int32_t ChangeCountThreshold = 0;

    float TypewriterBaseSpeed = 0;                 // seconds per character
    std::array<float, 4> TypewriterSpeedFactors{}; // by the setting TextSpeedIndex
    std::array<int32_t, 3> TextSizeOptions{};      // by the setting TextOption
    float TypewriterCharWaitFactor = 10, TypewriterRepeatPunctuationFactor = 5, TypewriterLongWaitFactor = 2;
    float AutoAdvanceDelay = 0.1f, PopupFadeTime = 0.25f;
    std::vector<std::string> TextTagTable; // text tags that the journal leaves out

    float OrthographicSize = 0;
    float FirstScreenFieldOfView = 0; // degrees
    float CameraMoveTime = 0;
    float ShakeDuration = 1, ShakeStrength = 1;
    // (depth, height): the camera stands at (x, height, depth).
    Vec2 DefaultCameraFraming, SingleCameraFraming, PairCameraFraming, TrioCameraFraming, WideCameraFraming;
    Vec2 RoomBesideGroup; // of three seats, and of more: the last glass is not to stand behind the buttons
    std::vector<int32_t> FramingSlotOrder;

    int32_t FlaggedRequestPoints = 10, RequestPoints = 5;
    float RequestPointsFactor = 1.5f;
    std::vector<PointRule> PointRules;
    float RatingThresholdHigh = 0.85f, RatingThresholdLow = 0.75f;

    std::vector<ModeSeedEntry> ModeSeedEntries;
    bool ModeFlag = false;

    float PollOptionsDelay = 0; // until viewers see what there is to vote on

    // The entry for a language setting; the first one for an index that a damaged or foreign settings file holds.
    const LanguageEntry& LanguageAt(int index) const;
    int SystemLanguageIndex() const;

  protected:
    void afterLoad() override;

  public:
    static constexpr auto kFields =
        fields<&GameConfig::InputIconDatabaseKey, &GameConfig::SystemMenuLinkUrl, &GameConfig::GameMenuLinkUrl,
               &GameConfig::TitleLinkUrlA, &GameConfig::TitleLinkUrlB, &GameConfig::TitleLinkUrlC,
               &GameConfig::TitleFallbackLinkUrl, &GameConfig::GamepadSwitchThreshold,
               &GameConfig::PointerSwitchThreshold, &GameConfig::PointerWatcherDisabled, &GameConfig::MoveSpeedRanges,
               &GameConfig::ToggleHoldSeconds, &GameConfig::Languages, &GameConfig::FullScreenModeOptions,
               &GameConfig::IconTint, &GameConfig::CurrentSaveLabelColor, &GameConfig::SaveSlotCount,
               &GameConfig::EntryLogCapacity, &GameConfig::ModeNoticeText, &GameConfig::ModeNoticeValue,
               &GameConfig::LanguageDependentText, &GameConfig::RecipeNoticePrefix, &GameConfig::RecordNoticePrefix,
               &GameConfig::CharacterItemNoticePrefix, &GameConfig::MixingItemNoticePrefix, &GameConfig::MusicByKey,
               &GameConfig::OutcomeScreenDelay, &GameConfig::AnnouncementDelaySeconds,
               &GameConfig::PresenceFollowUpSeconds, &GameConfig::SkipModeDelay, &GameConfig::SpecialVariantName,
               &GameConfig::SpecialVariantReplacement, &GameConfig::SpecialLineChance,
               &GameConfig::DirectionStepSeconds, &GameConfig::ChangeCountThreshold, &GameConfig::TypewriterBaseSpeed,
               &GameConfig::TypewriterSpeedFactors, &GameConfig::TextSizeOptions, &GameConfig::TypewriterCharWaitFactor,
               &GameConfig::TypewriterRepeatPunctuationFactor, &GameConfig::TypewriterLongWaitFactor,
               &GameConfig::AutoAdvanceDelay, &GameConfig::PopupFadeTime, &GameConfig::TextTagTable,
               &GameConfig::OrthographicSize, &GameConfig::FirstScreenFieldOfView, &GameConfig::CameraMoveTime,
               &GameConfig::ShakeDuration, &GameConfig::ShakeStrength, &GameConfig::DefaultCameraFraming,
               &GameConfig::SingleCameraFraming, &GameConfig::PairCameraFraming, &GameConfig::TrioCameraFraming,
               &GameConfig::WideCameraFraming, &GameConfig::RoomBesideGroup, &GameConfig::FramingSlotOrder,
               &GameConfig::FlaggedRequestPoints, &GameConfig::RequestPoints, &GameConfig::RequestPointsFactor,
               &GameConfig::PointRules, &GameConfig::RatingThresholdHigh, &GameConfig::RatingThresholdLow,
               &GameConfig::ModeSeedEntries, &GameConfig::ModeFlag, &GameConfig::PollOptionsDelay>();

  private:
    mutable std::unique_ptr<GameInputActions> inputActions_;
};
