#include "game/dialogue/handlers/VisitorHandlers.h"

#include "engine/time/Timers.h"
#include "game/config/GameConfig.h"
#include "game/dialogue/CharacterLookahead.h"
#include "game/dialogue/handlers/StoryReferences.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/things/IArticyCollectionService.h"
#include "game/things/catalogues/CharacterCatalogue.h"
#include "game/things/records/ArticyObjectRecord.h"
#include "game/things/texts/IDisplayNameService.h"

namespace {

// What the journal shows of somebody as soon as they are known: all but the fact that is told last.
constexpr ObjectFlags kFirstFacts{223};

const ArticyObjectRecord& recordOf(IArticyObjectRecordService& characters, const db::Character& character) {
    const std::string key = character.guest().key();
    if (const ArticyObjectRecord* record = characters.Find(key)) return *record;
    throw InvalidOperation("nobody is called " + key);
}

IdListEntry& entryOf(ISaveService& saves, const std::string& character) {
    auto& entries = saves.GameState().CharacterEntries;
    const auto entry = std::ranges::find(entries, FixedString64(character), &IdListEntry::CharacterId);
    return entry != entries.end() ? *entry : entries.emplace_back(IdListEntry{character});
}

// Not while a menu or the journal lies on top: the story may lead to another screen.
void continueAfter(float seconds, Bag& delayed, sig::ContinueRequested& goOn, const IAppStateService& appState) {
    delayed += every(seconds, [&delayed, &goOn, &appState] {
        if (appState.CurrentAppState() != AppStateId::Inn) return;
        delayed.clear();
        goOn.Fire(true);
    });
}

}

void CharacterNameListHandler::Handle(db::CharacterNameList& node) {
    std::vector<std::string> keys;
    for (const DatabaseObject* character : node.nameList().characters()) keys.push_back(characterKey(character, node));
    hold_.Fire(Hold::ForRoom);
    focus_.Fire(std::move(keys));
}

void VisitorStateHandler::Handle(db::VisitorArrival& node) {
    const auto& visit = node.visit();
    const std::string character = characterKey(visit.character(), node);
    updateVisitor(character, node);
    visitorState_.Fire({character, visit.pose(), visit.outfit(), visit.mood(), visit.seat()});
    if (const std::string flags = visit.flags(); !flags.empty()) raiseFlags(character, flags);
    hold_.Fire(Hold::ForGame);
    continueAfter(GameConfig::instance().PresenceFollowUpSeconds, Delayed, goOn_, appState_);
}

void VisitorStateHandler::updateVisitor(const std::string& character, const db::VisitorArrival& node) {
    const auto& visit = node.visit();
    GameStateRecord& game = saves_.GameState();
    if (VisitorEntry* known = game.FindVisitor(character)) {
        known->ArrivalValue = visit.pose();
        known->VariantIndexA = visit.outfit();
        known->VariantIndexB = visit.mood();
        if (visit.seat() >= 0) known->SeatIndex = visit.seat();
        return;
    }
    VisitorEntry visitor{character, visit.pose(), visit.outfit(), visit.mood(), visit.seat()};
    const GameConfig& config = GameConfig::instance();
    if (const auto profile = CharacterCatalogue::instance().GetEntry(character)) {
        const auto& moods = profile->SecondaryAnimatorStates;
        const auto special = std::ranges::find(moods, config.SpecialVariantName);
        if (special != moods.end() && special - moods.begin() == visit.mood())
            visitor.VariantIndexB = config.SpecialVariantReplacement;
    }
    game.Visitors.push_back(visitor);
    slotRequest_.Fire(character, false);
}

void VisitorStateHandler::raiseFlags(const std::string& character, std::string_view names) {
    auto& flags = saves_.GameState().FlagsOf(character);
    for (size_t begin = 0; begin <= names.size();) {
        const size_t end = std::min(names.find(',', begin), names.size());
        flags[names.substr(begin, end - begin)] = true;
        begin = end + 1;
    }
    flags_.Fire(character, flags);
}

void VisitorDepartureHandler::Handle(db::VisitorDeparture& node) {
    const std::string character = characterKey(node.departure().character(), node);
    const auto isTheirs = [&](const VisitorEntry& visitor) { return visitor.CharacterId == character; };
    auto& visitors = saves_.GameState().Visitors;
    if (std::ranges::none_of(visitors, isTheirs)) return;
    leave_.Fire(character);
    std::erase_if(visitors, isTheirs);
    hold_.Fire(Hold::ForGame);
    const float seconds = SecondsToSee(&node, GameConfig::instance().PresenceFollowUpSeconds);
    continueAfter(seconds, Delayed, goOn_, appState_);
}

void CharacterArrivalHandler::Handle(db::CharacterArrival& node) {
    const db::RumorGroup& group = required<db::RumorGroup>(node.meeting().group(), node);
    const std::string character = characterKey(node.meeting().character(), node);
    collection_.SelectGroup(group.id());
    hold_.Fire(Hold::ForRoom);
    arrived_.Fire(character, group.id());
    told_.Fire(group.id());
}

void CharacterIntroductionHandler::Handle(db::Introduction& node) {
    const auto& introduction = node.introduction();
    const ObjectList& characters = introduction.characters();
    for (const DatabaseObject* listed : characters) {
        IdListEntry& entry = entryOf(saves_, recordOf(characters_, required<db::Character>(listed, node)).ObjectKey);
        entry.LinkedId.reset();
        if (entry.KnownFlags == ObjectFlags::None) entry.KnownFlags = kFirstFacts;
    }

    const db::Character& first = required<db::Character>(characters.empty() ? nullptr : characters.front(), node);
    const ArticyObjectRecord& record = recordOf(characters_, first);
    IdListEntry& entry = entryOf(saves_, record.ObjectKey);
    entry.NameVariant = introduction.nameVariant();
    if (const std::string variable = first.guest().nameVariable(); !variable.empty())
        DialogueDatabase::instance().variables()->set(variable, introduction.nameVariant());
    if (!introduction.nameNote().empty()) entry.LinkedId = node.id();
}

void CharacterFactHandler::Handle(db::CharacterFact& node) {
    const auto& discovery = node.discovery();
    const ArticyObjectRecord& record = recordOf(characters_, required<db::Character>(discovery.character(), node));
    if (const DatabaseObject* about = discovery.about()) {
        IdListEntry& entry = entryOf(saves_, record.ObjectKey);
        entry.CollectedIds.push_back(about->id());
        entry.Read = false;
    }
    if (const ObjectFlags fact = ArticyObjectRecord::FactFlag(discovery.fact()); fact != ObjectFlags::None) {
        IdListEntry& entry = entryOf(saves_, record.ObjectKey);
        entry.KnownFlags |= fact;
        entry.Read = false;
    }
    notice_.Fire(GameConfig::instance().RecordNoticePrefix.text() + names_.GetCurrentNamePair(record.ObjectKey).First);
}

void CharacterDiscoveryHandler::Handle(db::CharacterDiscovery& node) {
    for (const DatabaseObject* character : node.firstMeetings().discovered())
        entryOf(saves_, recordOf(characters_, required<db::Character>(character, node)).ObjectKey); // known from now on
}

void CharacterKeyHandler::Handle(db::CharacterKey& node) {
    clear_.Fire(characterKey(node.keyHandover().character(), node));
}
