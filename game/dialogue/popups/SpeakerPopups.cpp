/*
 * Decides which popup takes a line and whose name and colour it carries. Both presenters receive
 * the line in onLine, clear their own bubble and pass the line to showSoon only when it is theirs:
 * narration for the reserved popup, everything else for the one over the guests. The latter also
 * follows its speaker each frame and makes them talk while letters appear.
 */
#include "game/dialogue/popups/SpeakerPopups.h"

#include "engine/render/Camera.h"
#include "engine/time/Timers.h"
#include "game/dialogue/texts/TextTokenResolver.h"
#include "game/persistence/ISaveService.h"
#include "game/things/catalogues/CharacterCatalogue.h"
#include "game/things/texts/IDisplayNameService.h"

void WorldAnchoredPopupPresenter::Initialize() {
    LinePopupPresenter::Initialize();
    Subscriptions += leave_.AddListener([this](const std::string& id) {
        if (currentVisitor_.HasValue() && currentVisitor_->Id() == id) hide(false);
    });
    Subscriptions += View->Typewriter().Typing.AddListener([this](bool typing) {
        // The shared pointer keeps a character alive after they have gone, so presence in the list
        // decides, not the pointer.
        if (present_.Contains(speaker_.get())) speaker_->Talk(typing); // they may have left since
    });
    Subscriptions += everyFrame([this] { stayOverSpeaker(); });
}

// Hiding comes before the early return, so narration also clears the bubble of the guest who spoke
// last. speaker_ is replaced by each line, but currentVisitor_ keeps its value when the speaker
// isn't in the room.
void WorldAnchoredPopupPresenter::onLine(const EntryRecord& line) {
    hide(true);
    speaker_ = present_.Find([&](auto& one) { return one.Id() == line.SpeakerKey; });
    if (line.IsNarration() || line.SkipNarrationPopup) return;
    if (const auto profile = CharacterCatalogue::instance().GetEntry(line.SpeakerKey))
        View->ShowSpeakerObject(line.SpeakerKey, profile->PopupPrefab.get());
    if (speaker_) currentVisitor_.Set(speaker_);
    showSoon(line);
}

void WorldAnchoredPopupPresenter::nameSpeaker(const EntryRecord& line) {
    View->SetNameVisible(true);
    View->SetName(services_.Names.GetCurrentNamePair(line.SpeakerKey).First);
    if (const auto profile = CharacterCatalogue::instance().GetEntry(line.SpeakerKey))
        View->SetNameColor(profile->SpeakerColor);
}

// The anchor is projected anew each frame, since both the camera and the bubble's place on the
// screen may change.
void WorldAnchoredPopupPresenter::stayOverSpeaker() {
    const Camera* camera = Camera::main();
    if (camera && View->IsActive() && present_.Contains(speaker_.get()))
        View->MoveOver(camera->worldToScreen(speaker_->AnchorPosition()).xy());
}

// With the setting on, a prefix of « and a suffix of » turn Hello into «Hello». Without a profile
// the text stays as it is.
std::string WorldAnchoredPopupPresenter::decorate(const EntryRecord& line, const std::string& text) const {
    const auto profile = CharacterCatalogue::instance().GetEntry(line.SpeakerKey);
    if (!profile || !services_.Saves.Settings().GetBool(SettingKey::SpeakerTextAffixes)) return text;
    return profile->TextPrefix + text + profile->TextSuffix;
}

void ReservedSpeakerPopupPresenter::Initialize() {
    LinePopupPresenter::Initialize();
    Subscriptions += skipNextSignal_.AddListener([this](bool) { skipNext_ = true; });
}

// The order matters: a line that skips the popup returns first and leaves both the bubble and
// skipNext_ alone. The next other line uses the flag up, even when it isn't narration, so at most
// one line is held back for it.
void ReservedSpeakerPopupPresenter::onLine(const EntryRecord& line) {
    if (line.SkipNarrationPopup) return;
    hide(true);
    const bool isSkipped = std::exchange(skipNext_, false);
    if (!isSkipped && line.IsNarration()) showSoon(line);
}

void ReservedSpeakerPopupPresenter::nameSpeaker(const EntryRecord&) { View->SetName(services_.Texts.NarratorName()); }
