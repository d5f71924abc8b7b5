/*
 * Carries out what rules say about sound, using the running game's saved state. Music and loop
 * values are read straight from that state, while the ambience and loop of a place come from the
 * location that findLocation looks up. SetMusicOperation writes the state and announces the change
 * instead of playing anything itself.
 */
#include "game/audio/AudioOperations.h"

#include "engine/core/Log.h"
#include "engine/dialogue/DialogueDatabase.h"
#include "game/config/SoundBank.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/persistence/ISaveService.h"
#include "game/signals/StorySignals.h"

namespace {

const db::PhaseStart* findLocation(ISaveService& saves) {
    const GameStateRecord& game = saves.GameState();
    // The flow object comes first and the stage object is the fallback. An id that leads to
    // something other than a PhaseStart is passed over.
    for (uint64_t id : {game.FlowObjectId, game.StageObjectId}) {
        const auto* location = dynamic_cast<const db::PhaseStart*>(DialogueDatabase::instance().find(id));
        if (location) return location;
    }
    Log::warning("neither " + std::to_string(game.FlowObjectId) + " nor " + std::to_string(game.StageObjectId) +
                 " is a place with a sound of its own");
    return nullptr;
}

}

void SetMusicOperation::OnExecute(MusicId music) {
    // Saved before the signal fires, so a listener that reads the state finds the new music.
    saves_.GameState().MusicId = music;
    musicChanged_.Fire(music);
}

void SavedMusicOperation::OnExecute() { audio_.PlayMusic(tracker_, saves_.GameState().MusicId); }

void LocationAmbienceOperation::OnExecute() {
    if (const auto* location = findLocation(saves_)) audio_.PlayAmbience(tracker_, location->card().ambience());
}

void LocationLoopOperation::OnExecute() {
    const auto* location = findLocation(saves_);
    if (!location || !location->card().playsLoop()) return;
    // Set before the loop starts, so that it begins with this place's value.
    Audio::setParam(SoundBank::instance().DialogueParameterName, float(location->card().loopValue()));
    audio_.PlayLoop(tracker_);
}

void GameStateLoopOperation::OnExecute(bool inAnyCase) {
    if (inAnyCase) return audio_.PlayLoop(tracker_);
    const int loop = saves_.GameState().SoundParameterValue;
    // A negative value means no loop; 0 is a value like any other and is passed on.
    if (loop < 0) return audio_.StopLoop();
    Audio::setParam(SoundBank::instance().DialogueParameterName, float(loop));
    // A loop already playing is not started again and only gets the new parameter.
    if (!audio_.IsLoopPlaying()) audio_.PlayLoop(tracker_);
}
