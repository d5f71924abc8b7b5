#include "game/composition/StoryOperations.h"

#include "engine/dialogue/DialogueDatabase.h"
#include "game/config/CarouselConfig.h"
#include "game/config/GameConfig.h"
#include "game/dialogue/texts/IOptionTextTokens.h"
#include "game/dialogue_db/StoryVariables.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/evening/ISceneCharacter.h"
#include "game/evening/OutcomeFlags.h"
#include "game/menus/ScreenFaderPresenter.h"
#include "game/persistence/IGameModeProvider.h"
#include "game/persistence/ISaveService.h"
#include "game/things/IArticyCollectionService.h"

void resetStoryVariables(ISaveService& saves, IOptionTextTokens& words) {
    db::StoryVariables::Default()->reset();
    words.SelectOption(saves.GameState().VariantIndex.Value);
}

void setModeNotice(IGameModeProvider& modes, SharedValue<TimedCaption>& caption) {
    if (modes.GetMode() == 0) return caption.Clear();
    const GameConfig& config = GameConfig::instance();
    caption.Set(std::make_shared<TimedCaption>(config.ModeNoticeText.text(), config.ModeNoticeValue));
}

void showStartScreen(sig::ScreenSignal& screens, IArticyCollectionService& collection, ISaveService& saves,
                     IGameModeProvider& modes) {
    if (collection.FirstStartObjectActive()) return screens.Fire(ScreenId::Intro);
    if (modes.GetMode() != 1) return screens.Fire(ScreenId::Inn);
    const auto& beginnings = DialogueDatabase::instance().all<db::Beginning>();
    const DatabaseObject* card = beginnings.empty() ? nullptr : beginnings.front()->beginning().secondModeCard();
    if (!card) throw NullReference("the story has no card that the second game mode begins with");
    saves.GameState().StageObjectId = card->id();
    screens.Fire(ScreenId::Location);
}

void seedEntries(IGameModeProvider& modes, ISaveService& saves) {
    if (modes.GetMode() != 1) return;
    const auto& seeds = GameConfig::instance().ModeSeedEntries;
    const auto seed = std::ranges::find(seeds, 1, &ModeSeedEntry::Mode);
    if (seed == seeds.end()) return;
    for (const std::string& id : seed->Ids) saves.GameState().NamedFlags.push_back({id});
}

void seedCharacterEntries(IGameModeProvider& modes, ISaveService& saves) {
    if (modes.GetMode() != 1) return;
    for (const auto* character : DialogueDatabase::instance().all<db::Character>()) {
        const auto& guest = character->guest();
        if (!guest.inSecondMode()) continue;
        IdListEntry entry{.CharacterId = guest.key(), .NameVariant = guest.firstNameVariant(), .Read = true};
        for (const DatabaseObject* one : guest.sayings()) {
            const auto& saying = dynamic_cast<const db::Saying&>(*one);
            if (saying.saying().inSecondMode()) entry.CollectedIds.push_back(saying.id());
        }
        saves.GameState().CharacterEntries.push_back(std::move(entry));
    }
}

void startStory(IArticyCollectionService& collection, IEntryRecordLog& log, sig::ScreenSignal& screens,
                ISaveService& saves) {
    collection.Reset();
    log.Clear();
    const bool isAtCard = saves.GameState().ScreenId == ScreenId::Location;
    screens.Fire(isAtCard ? ScreenId::Location : ScreenId::Inn);
}

void resetOutcomeFlags(SharedValue<OutcomeFlags>& flags) { flags.Set(std::make_shared<OutcomeFlags>()); }

void repickCarousel() { CarouselConfig::instance().RepickSecond(); }

void chooseStartObject(IArticyCollectionService& collection, IGameModeProvider& modes) {
    modes.GetMode() == 1 ? collection.UseSecondStartObject() : collection.UseFirstStartObject();
}

void setModeFlag() { db::StoryVariables::Default()->House().SetPlainSpoken(GameConfig::instance().ModeFlag); }

void restoreMusic(ISaveService& saves, sig::MusicSignal& music) { music.Fire(saves.GameState().MusicId); }

void restoreSelection(SharedValue<ISceneCharacter>& current, SharedList<ISceneCharacter>& present,
                      ISaveService& saves) {
    if (current.HasValue() || present.Count() == 0) return;
    const auto& lines = saves.GameState().LogEntries;
    const auto last = std::find_if(lines.rbegin(), lines.rend(), [](auto& line) { return line.Owner.Id != 0; });
    if (last == lines.rend()) return; // only the narrator has spoken
    const auto* speaker = dynamic_cast<db::Character*>(DialogueDatabase::instance().find(last->Owner.Id));
    if (!speaker) return Log::error("the story has no character " + std::to_string(last->Owner.Id));
    const std::string key = speaker->guest().key();
    if (auto character = present.Find([&](auto& one) { return one.Id() == key; })) current.Set(character);
}
