#pragma once

#include "framework/SharedValue.h"
#include "game/dialogue/popups/LinePopup.h"
#include "game/evening/ISceneCharacter.h"

// What the guests say, over their heads.
class WorldAnchoredPopupPresenter : public LinePopupPresenter {
  public:
    WorldAnchoredPopupPresenter(LinePopupServices& services, SharedList<ISceneCharacter>& present,
                                SharedValue<ISceneCharacter>& currentVisitor, sig::LeaveSignal& leave)
        : LinePopupPresenter(services), present_(present), currentVisitor_(currentVisitor), leave_(leave) {}
    void Initialize() override;

  private:
    void onLine(const EntryRecord& line) override;
    void nameSpeaker(const EntryRecord& line) override;
    std::string decorate(const EntryRecord& line, const std::string& text) const override;
    void stayOverSpeaker(); // while the camera turns

    SharedList<ISceneCharacter>& present_;
    SharedValue<ISceneCharacter>& currentVisitor_;
    sig::LeaveSignal& leave_;
    std::shared_ptr<ISceneCharacter> speaker_; // of the line on show, if they are in the room
};

// What nobody says, where it was laid out. The player's own choice is not repeated to them.
class ReservedSpeakerPopupPresenter : public LinePopupPresenter {
  public:
    ReservedSpeakerPopupPresenter(LinePopupServices& services, sig::SkipNextSignal& skipNext)
        : LinePopupPresenter(services), skipNextSignal_(skipNext) {}
    void Initialize() override;

  private:
    void onLine(const EntryRecord& line) override;
    void nameSpeaker(const EntryRecord& line) override;

    sig::SkipNextSignal& skipNextSignal_;
    bool skipNext_ = false;
};
