/*
 * Carries out what the story asks of the evening, the sound loop and the music. A phase start
 * saves its node and moves the evening model on; a loop node sets the sound and saves its state. A
 * music announcement passes through up to three stages: immediate notices, an optional question on
 * the fader, then the music with the remaining texts. Its data are copied from the node so that
 * later stages do not depend on it.
 */
#include "game/dialogue/handlers/SceneHandlers.h"

#include "engine/time/Timers.h"
#include "game/audio/IAudioService.h"
#include "game/config/GameConfig.h"
#include "game/config/SoundBank.h"
#include "game/dialogue/handlers/StoryReferences.h"
#include "game/evening/IAudioParameterModel.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/things/IArticyCollectionService.h"

void PhaseStartHandler::Handle(db::PhaseStart& node) {
    hold_.Fire(Hold::ForGame);
    saves_.GameState().StageObjectId = node.id();
    // The order matters: the model starts afresh, is told of a step to skip, and only then
    // advances. It advances once more when all ready groups are completed.
    evening_.Restart();
    if (node.card().skipsPage()) evening_.SkipSecondStep();
    evening_.Advance();
    if (collection_.AllReadyGroupsCompleted()) evening_.Advance();
    saves_.GameState().SoundParameterValue = -1;
    Audio::setParam(SoundBank::instance().DialogueParameterName, float(node.card().phaseSound()));
}

void LoopSoundHandler::Handle(db::LoopSound& node) {
    const SoundBank& bank = SoundBank::instance();
    const auto& loop = node.soundLoop();
    Audio::setParam(bank.DialogueParameterName, float(loop.soundState()));
    saves_.GameState().SoundParameterValue = int32_t(loop.soundState());
    if (!loop.delayed()) {
        if (!audio_.IsLoopPlaying()) audio_.PlayLoop(tracker_);
        return;
    }
    const int mode = int(loop.loopMode());
    const std::array delays{bank.LoopDelayShort, bank.LoopDelayMedium, bank.LoopDelayLong, 0.0f}; // 0: stays off
    // The four delays serve two rows of modes: 5 % 4 = 1 gives the medium delay, as mode 1 does,
    // while 3 and 7 give 0. The range is checked first, so no other mode is used as an index; such
    // a mode leaves a running loop alone.
    const bool isKnown = mode >= 0 && mode < 2 * int(delays.size());
    const float delay = isKnown ? delays[mode % delays.size()] : 0;
    Audio::setParam(bank.DelayedEventParameterName, float(mode));
    if (isKnown) audio_.StopLoop();
    if (isKnown && delay == 0) saves_.GameState().SoundParameterValue = -1; // also when the evening is loaded
    audio_.PlayLoopAfterDelay(tracker_, delay);
}

// Kept apart from the node: the story may have gone on when it comes to this.
struct MusicAnnouncementHandler::Announcement {
    MusicId Music{};
    std::vector<std::string> Texts; // shown with the music
    bool AsksFirst = false, AtOnce = false;
    std::string Caption;
};

void MusicAnnouncementHandler::Handle(db::MusicAnnouncement& node) {
    proceedLater_.end(); // music that still waits for its notice is out of date
    const auto& content = node.announcement();
    const auto& known = GameConfig::instance().MusicByKey;
    const auto music = std::ranges::find(known, content.music(), &MusicKeyEntry::Key);
    if (music == known.end()) throw InvalidOperation(node.technicalName() + " names music that there is not");
    Announcement announcement{.Music = music->Music,
                              .AsksFirst = content.asksFirst(),
                              .AtOnce = content.promptOption(),
                              .Caption = content.question()};
    std::vector<std::string> textsNow;
    for (const DatabaseObject* listed : content.notices()) {
        const auto& notice = required<db::Notice>(listed, node).notice();
        (notice.atOnce() ? textsNow : announcement.Texts).push_back(notice.key());
    }

    // The room is held only if a question or texts are still to come.
    if (announcement.AsksFirst || !announcement.Texts.empty()) hold_.Fire(Hold::ForRoom);
    // Without immediate notices there is nothing to wait for, and the next stage runs within this
    // call.
    if (textsNow.empty()) return proceed(announcement);
    for (const std::string& text : textsNow) effect_.Fire(text);
    // The wait takes the announcement over by move, so it must not be used after this line.
    proceedLater_ = after(GameConfig::instance().AnnouncementDelaySeconds,
                          [this, announcement = std::move(announcement)] { proceed(announcement); });
    // Leaving the screen drops the waiting stage, and with it the question, the music and the
    // later texts.
    screenChange_ = screen_.AddListener([this](ScreenId) { proceedLater_.end(); });
}

void MusicAnnouncementHandler::proceed(const Announcement& announcement) {
    if (!announcement.AsksFirst) return changeMusic(announcement);
    // The action holds its own copy, as it may run after this call has returned. The fader's sound
    // is left out when texts will follow.
    fade_.Fire({.Caption = announcement.Caption,
                .Action = [this, announcement] { changeMusic(announcement); },
                .RunActionAtOnce = announcement.AtOnce,
                .PlaySound = announcement.Texts.empty()});
}

void MusicAnnouncementHandler::changeMusic(const Announcement& announcement) {
    // Saved before the signal, so that listeners find the new music in the game state.
    saves_.GameState().MusicId = announcement.Music;
    music_.Fire(announcement.Music);
    for (const std::string& text : announcement.Texts) {
        // Fired once for each text; the installer's rule waits on it before the room comes to
        // rest. Immediate notices do not fire it.
        shown_.Fire();
        effect_.Fire(text);
    }
}
