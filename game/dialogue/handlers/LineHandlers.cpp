/*
 * Turns a node with words into an EntryRecord and fires it on the line signal, which the log
 * listens to as well. A spoken line first brings the speaker's visitor record up to date, then
 * fires the line, then the visitor's looks, then its sound. Narration has no visitor and takes its
 * typing speed from the config instead of the guest.
 */
#include "game/dialogue/handlers/LineHandlers.h"

#include "game/audio/IAudioService.h"
#include "game/config/GameConfig.h"
#include "game/config/SoundBank.h"
#include "game/dialogue/handlers/StoryReferences.h"
#include "game/dialogue/texts/TextTokenResolver.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/things/catalogues/CharacterCatalogue.h"
#include "game/things/texts/IDisplayNameService.h"

static void setSpeakerParameter(int speaker) {
    Audio::setParam(SoundBank::instance().SpeakerParameterName, float(speaker));
}

void SpokenLineHandler::Handle(db::SpokenLine& node) {
    const db::Character& speaker = required<db::Character>(node.speaker(), node);
    suspend_.Fire(true);
    const std::string key = speaker.guest().key();
    updateVisitor(key, node);
    // Shifted by one because 0 is narration: a profile value of 0 is sent as 1. Without a profile
    // the parameter stays as it was.
    if (const auto profile = CharacterCatalogue::instance().GetEntry(key))
        setSpeakerParameter(profile->AudioParameterValue + 1);

    EntryRecord entry{.SpeakerKey = key,
                      .SpeakerName = names_.GetCurrentNamePair(key).First,
                      .TextKey = node.technicalName(),
                      .ObjectId = node.id(),
                      .TypingSpeed = speaker.guest().secondsPerLetter() * saves_.Settings().TypingPace()};
    // Also fills in the name variants, which the log saves, so it has to come before the line is
    // fired.
    entry.Text = texts_.TextOf(entry.TextKey, &entry.NameVariants);
    line_.Fire(entry);

    const auto& line = node.line();
    // These are the line's own values, not the merged record: an outfit of -1 is passed on as -1.
    visitorState_.Fire({key, line.pose(), line.outfit(), line.mood(), line.seat()});
    if (line.sound() != db::SoundEffectId{}) audio_.PlayEffect(tracker_, line.sound());
}

// A guest keeps what the line does not say, and their seat in any case.
void SpokenLineHandler::updateVisitor(const std::string& speaker, const db::SpokenLine& node) {
    const auto& line = node.line();
    GameStateRecord& game = saves_.GameState();
    VisitorEntry* visitor = game.FindVisitor(speaker);
    // A newcomer takes everything from the line, the seat too, and only then is a slot asked for.
    if (!visitor) {
        game.Visitors.push_back({speaker, line.pose(), line.outfit(), line.mood(), line.seat()});
        return slotRequest_.Fire(speaker, false);
    }
    visitor->ArrivalValue = line.pose();
    // Below zero means the line does not say: -1 keeps the old outfit, 0 sets the first. The pose
    // is written in any case.
    if (line.outfit() >= 0) visitor->VariantIndexA = line.outfit();
    if (line.mood() >= 0) visitor->VariantIndexB = line.mood();
}

void NarrationEntryHandler::Handle(db::Narration& node) {
    suspend_.Fire(true);
    EntryRecord entry{.SpeakerKey = std::string(kReservedSpeakerId),
                      .TextKey = node.technicalName(),
                      .ObjectId = node.id(),
                      .TypingSpeed = GameConfig::instance().TypewriterBaseSpeed * saves_.Settings().TypingPace()};
    entry.Text = texts_.TextOf(entry.TextKey, &entry.NameVariants);
    line_.Fire(entry);
    setSpeakerParameter(0);
}
