#include "game/dialogue/CharacterLookahead.h"

#include "game/dialogue_db/TemplateObjects.h"
#include "game/input/IAppStateService.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/things/catalogues/IAddressableAssetCache.h"

namespace {

constexpr int kNodesAhead = 20, kCharactersAtOnce = 8;

const db::Character* characterOf(const DatabaseObject& node) {
    const DatabaseObject* character = nullptr;
    if (const auto* arrival = dynamic_cast<const db::VisitorArrival*>(&node)) character = arrival->visit().character();
    if (const auto* line = dynamic_cast<const db::SpokenLine*>(&node)) character = line->speaker();
    return dynamic_cast<const db::Character*>(character);
}

const DatabaseObject* onlyNextOf(const DatabaseObject& node) {
    const auto pins = node.instructionPins();
    return pins.size() == 1 && pins[0].Connections.size() == 1 ? pins[0].Connections[0].Target() : nullptr;
}

}

std::vector<std::string> UpcomingCharacters(const DatabaseObject* from, const IAddressableAssetCache& known) {
    std::vector<std::string> upcoming;
    int added = 0;
    for (int i = 0; i < kNodesAhead && from; ++i) {
        if (const db::Character* character = characterOf(*from)) {
            const std::string key = character->guest().key();
            const bool isListed = std::ranges::find(upcoming, key) != upcoming.end();
            if (!isListed) upcoming.push_back(key);
            if (!isListed && !known.Contains(key)) ++added;
        }
        if (known.Count() + added >= kCharactersAtOnce) break;
        from = onlyNextOf(*from);
    }
    return upcoming;
}

float SecondsToSee(const DatabaseObject* change, float beforeWords) {
    constexpr float kBetweenChanges = 0.25f;
    const DatabaseObject* next = change ? onlyNextOf(*change) : nullptr;
    const bool goesOnChanging = dynamic_cast<const db::VisitorDeparture*>(next) ||
                                dynamic_cast<const db::NoteShown*>(next) ||
                                dynamic_cast<const db::MusicAnnouncement*>(next);
    return goesOnChanging ? kBetweenChanges : beforeWords;
}

void ConversationPreloader::OnExecute() {
    switch (appState_.CurrentAppState()) {
    case AppStateId::DrinkMixing:
    case AppStateId::RumorBoard:
    case AppStateId::TutorialOverlay:
        return; // nobody comes in there
    default:
        characters_.Preload(UpcomingCharacters(StartNode, characters_), false);
    }
}

void CharacterInstanceKeeper::OnExecute() {
    const DatabaseObject* here = DialogueDatabase::instance().find(saves_.GameState().FlowObjectId);
    const std::vector<std::string> upcoming = UpcomingCharacters(here, characters_);
    if (std::ranges::find(upcoming, CharacterId) == upcoming.end()) characters_.Release(CharacterId);
}
