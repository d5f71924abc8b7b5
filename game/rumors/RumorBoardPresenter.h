#pragma once

#include "framework/Presenter.h"
#include "game/rumors/RumorBoardView.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/ScreenSignals.h"

class IArticyCollectionService;
class IAudioParameterModel;
class IRumorRecordService;
class ISaveService;
class RecordTexts;
struct RumorGroupRecord;

// One visit to the rumor board: lays out what was heard, judges what is handed in, gives a hint to those who can't find
// it, and leaves when every rumor that can be put together is.
class RumorBoardPresenter : public Presenter<RumorBoardView> {
  public:
    RumorBoardPresenter(sig::ScreenSignal& screens, ISaveService& saves, IArticyCollectionService& collection,
                        IRumorRecordService& rumors, IAudioParameterModel& evening, IAudioEventTracker& tracker,
                        IAppStateService& appState, RecordTexts& texts, sig::AppStateChangedSignal& stateChanged,
                        sig::HintKeySignal& hints, sig::AchievementSignal& achievements,
                        sig::LanguageChanged& languageChanged)
        : screens_(screens), saves_(saves), collection_(collection), rumors_(rumors), evening_(evening),
          tracker_(tracker), appState_(appState), texts_(texts), stateChanged_(stateChanged), hints_(hints),
          achievements_(achievements), languageChanged_(languageChanged) {}

    void Initialize() override;
    void UnlockHint();

  private:
    void listenToView();
    void listenToInput();
    std::vector<const RumorPiece*> loosePieces() const;
    void startBoard();
    void onPiecesSubmitted(const std::vector<const RumorPiece*>& pieces);
    void complete(const RumorGroupRecord& rumor);
    void countFailure();
    void showHint();
    void onStateChanged(AppStateId state);
    void leave();

    sig::ScreenSignal& screens_;
    ISaveService& saves_;
    IArticyCollectionService& collection_;
    IRumorRecordService& rumors_;
    IAudioParameterModel& evening_;
    IAudioEventTracker& tracker_;
    IAppStateService& appState_;
    RecordTexts& texts_;
    sig::AppStateChangedSignal& stateChanged_;
    sig::HintKeySignal& hints_;
    sig::AchievementSignal& achievements_;
    sig::LanguageChanged& languageChanged_;

    std::optional<AudioEvent> hintSound_;
    int remainingRumors_ = 0;
    int failedSubmissions_ = 0; // in this visit
};
