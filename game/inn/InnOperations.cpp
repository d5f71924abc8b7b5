#include "game/inn/InnOperations.h"

#include "engine/core/Log.h"
#include "engine/time/Timers.h"
#include "game/config/GameConfig.h"
#include "game/config/SoundBank.h"
#include "game/dialogue_db/StoryVariables.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/evening/IAudioParameterModel.h"
#include "game/evening/IFmodIntParameterModel.h"
#include "game/inn/CharacterView.h"
#include "game/persistence/IGameModeProvider.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/IStoryStages.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/things/catalogues/CharacterCatalogue.h"
#include "game/things/catalogues/IAddressableAssetCache.h"

void PreloadPresentCharacters(ISaveService& saves, IAddressableAssetCache& characters) {
    auto& visitors = saves.GameState().Visitors;
    std::erase_if(visitors, [](const VisitorEntry& visitor) {
        const bool isKnown = bool(CharacterCatalogue::instance().GetEntry(visitor.CharacterId.view()));
        if (!isKnown)
            Log::warning("the saved game has a guest whom the story no longer knows: " + visitor.CharacterId.str());
        return !isKnown;
    });
    std::vector<std::string> present;
    for (const VisitorEntry& visitor : visitors) present.push_back(visitor.CharacterId.str());
    if (!present.empty()) characters.Preload(present, true);
}

void RestoreVisitors(ISaveService& saves, sig::SlotRequestSignal& slotRequest, sig::PresenceSignal& presence,
                     sig::VisitorStateSignal& visitorState, sig::FlagsRestoreSignal& flags) {
    const std::vector<VisitorEntry> visitors = saves.GameState().Visitors;
    for (const VisitorEntry& visitor : visitors) {
        const std::string id = visitor.CharacterId.str();
        slotRequest.Fire(id, true);
        presence.Fire(id, true);
        visitorState.Fire({id, visitor.ArrivalValue, visitor.VariantIndexA, visitor.VariantIndexB, visitor.SeatIndex});
        const auto& known = saves.GameState().CharacterFlags;
        const auto record = std::ranges::find(known, visitor.CharacterId, &KeyedFlagsRecord::Id);
        if (record != known.end()) flags.Fire(id, record->Flags);
    }
}

void ReplayNotes(ISaveService& saves, sig::ShowSpriteSignal& show, sig::ActivateSpriteSignal& activate) {
    for (const NamedFlagEntry& note : saves.GameState().NamedFlags) {
        show.Fire(note.Name.str(), true);
        if (note.Done) activate.Fire(note.Name.str(), false);
    }
}

void ResumePhase(ISaveService& saves, IAudioParameterModel& evening) {
    saves.IsLoaded() ? evening.Restart() : evening.RepeatLastStepSignal();
}

void CountEvenings(ISaveService& saves, IStoryStages& stages, IFmodIntParameterModel& evenings) {
    const DialogueDatabase& database = DialogueDatabase::instance();
    const uint64_t current = saves.GameState().StageObjectId;
    const auto beginsMode = [&](const DatabaseObject* card) {
        return std::ranges::any_of(database.all<db::Beginning>(),
                                   [=](auto* one) { return one->beginning().secondModeCard() == card; });
    };
    int count = 0;
    for (const auto* card : database.all<db::PhaseStart>()) {
        if (beginsMode(card) || stages.ModeOf(card->id()) != stages.ModeOf(current)) continue;
        ++count;
        if (card->id() == current) return evenings.Set(count);
    }
    evenings.Set(0); // it is still the first one
}

void FinishPhase(ISaveService& saves, IAudioParameterModel& evening) {
    if (saves.IsLoaded()) evening.JumpToLastStep();
}

void ParameterStepper::OnExecute() { evenings_.Value().set(evenings_.Value().get() + 1); }

void CharacterSpawnPoint::OnExecute() {
    const std::string& id = Settings.CharacterId;
    if (present_.Find([&](auto& one) { return one.Id() == id; })) return; // sits there already
    Ref<GameObject> character = characters_.Get(id);
    if (!character) {
        characters_.Preload({id}, true);
        character = characters_.Get(id);
    }
    auto* view = character ? character->get<CharacterView>() : nullptr;
    if (!view) return Log::error("there is no picture of " + id);

    const auto profile = CharacterCatalogue::instance().GetEntry(id);
    character->transform().setPosition(Settings.SlotPosition + (profile ? profile->SpawnLocalPosition : Vec3()));
    view->Id = id;
    view->SkipNextFade = Settings.AtOnce;
    binder_.Bind(*view);
    if (const VisitorEntry* visitor = saves_.GameState().FindVisitor(id)) presence_.Fire(id, visitor->StateFlag);
    if (Settings.AtOnce) return;
    if (auto spawned = present_.Find([&](auto& one) { return one.Id() == id; })) currentVisitor_.Set(spawned);
}

void FillOutcomeFlags(OutcomeFlags& flags, int outcome, bool cameLate, const KeyedFlagsRecord* ottoline) {
    const bool isOpen = !flags.OutcomeLocked;
    flags.OutcomeZero = isOpen && outcome == 0;
    flags.OutcomeTwo = isOpen && outcome == 2;
    flags.OutcomeOther = isOpen && outcome != 0 && outcome != 2;
    flags.VariableFlag = cameLate;

    const auto has = [&](const char* name) {
        const bool* value = ottoline ? ottoline->Flags.find(FixedString32(name)) : nullptr;
        return value && *value;
    };
    const bool isAway = has("away");
    flags.PrimaryFlagA = !isAway && has("jar");
    flags.PrimaryFlagB = !isAway && has("moon");
    flags.AlternateFlagA = isAway && has("jar");
    flags.AlternateFlagB = isAway && has("moon");
}

void InnOutcomeStep::OnExecute() {
    OutcomeFlags& flags = *flags_.Value();
    if (!flags.Ready) return;
    if (modes_.GetMode() != 0) {
        screens_.Fire(ScreenId::TimedScreen);
        return Fail();
    }
    const auto& evening = db::StoryVariables::Default()->Evening();
    const auto& known = saves_.GameState().CharacterFlags;
    const auto ottoline = std::ranges::find(known, FixedString64("Ottoline"), &KeyedFlagsRecord::Id);
    if (ottoline == known.end()) Log::warning("the story ends without Ottoline");
    FillOutcomeFlags(flags, evening.Outcome(), evening.LateGuest(), ottoline == known.end() ? nullptr : &*ottoline);
    if (evening.Outcome() != 2) {
        screens_.Fire(ScreenId::Outcome);
        return Fail();
    }
    whiteFade_.Fire();
    tracker_.PlayOneShot(SoundBank::instance().OutcomeSound);
    Delayed += after(GameConfig::instance().OutcomeScreenDelay, [this] { screens_.Fire(ScreenId::Outcome); });
    Fail();
}
