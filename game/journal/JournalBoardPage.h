#pragma once

#include "framework/Presenter.h"
#include "game/journal/JournalPage.h"
#include "game/rumors/papers/LoosePapers.h"
#include "game/rumors/papers/ScatterArea.h"

class IArticyCollectionService;
class IRumorRecordService;
class ISaveService;
class RecordTexts;

// What was heard so far and not put together yet, on loose papers. The player arranges them as they like.
class JournalBoardPage : public JournalPage {
  public:
    LoosePapers Pieces;

    void Setup(IAudioEventTracker& tracker, IAppStateService& appState, const RecordTexts& texts) {
        Pieces.Setup(*pieceParent_, *scatterArea_, tracker, appState, texts);
    }
    void SetPieces(const std::vector<const RumorPiece*>& pieces, std::vector<BoardPieceState>& states);
    void KeepPlaces(std::vector<BoardPieceState>& states) const; // as the player has arranged them

    bool HasNews() const override { return hasNews_; }
    void FocusFirst() override { Pieces.SelectFirst(); }

  protected:
    void update() override;
    void onDeactivate() override { Pieces.DropHeld(); } // the book was closed or another page opened

  private:
    Ref<ScatterArea> scatterArea_;
    Ref<engine::Transform> pieceParent_;
    Ref<GameObject> introduction_; // while nothing lies there
    Ref<Label> smallPrint_;
    bool hasNews_ = false;

  public:
    static constexpr auto kFields =
        fields<JournalPage, &JournalBoardPage::scatterArea_, &JournalBoardPage::pieceParent_,
               &JournalBoardPage::introduction_, &JournalBoardPage::smallPrint_>();
};

class JournalBoardPagePresenter : public Presenter<JournalBoardPage> {
  public:
    JournalBoardPagePresenter(IRumorRecordService& rumors, IArticyCollectionService& collection, RecordTexts& texts,
                              ISaveService& saves, IAudioEventTracker& tracker, IAppStateService& appState)
        : rumors_(rumors), collection_(collection), texts_(texts), saves_(saves), tracker_(tracker),
          appState_(appState) {}
    void Initialize() override;

  private:
    IRumorRecordService& rumors_;
    IArticyCollectionService& collection_;
    RecordTexts& texts_;
    ISaveService& saves_;
    IAudioEventTracker& tracker_;
    IAppStateService& appState_;
};
