/*
 * Declares a view that shows a longer list of cards through a short row of slots, and a presenter
 * that connects it with the save service, the texts and the screen's signals. Cards go in through
 * Open and Replace, and clicks on them come back as signals that carry a card's number, so the
 * view itself needs no save service. The questions and notices are kept as texts in the view,
 * where the presenter can reach them.
 */
#pragma once

#include "engine/anim/Tweens.h"
#include "framework/AudioEvent.h"
#include "framework/Presenter.h"
#include "game/input/InputTakeover.h"
#include "game/menus/Question.h"
#include "game/menus/saves/SaveSlotView.h"
#include "game/signals/ScreenSignals.h"

// References to these are all that is declared here, so their names suffice; whoever calls them
// has to include their headers.
class IAudioService;
class IGameModeProvider;
class IOptionTextTokens;
class ISaveService;
class ITextVariantTables;

// A row of cards, of which the player sees some at a time and turns on by one.
class SaveSlotBookView : public FrameworkBehaviour {
  public:
    ButtonSignal CloseClicked, OtherStoryClicked;
    Signal<int> CardClicked, DeleteClicked; // by the card's number

    void Setup();
    void Open(std::vector<SaveSlotCard> cards, bool toSave, int gameMode);
    void OfferOtherStory(bool offered) { otherStoryButton_->setActive(offered); }
    void Replace(const SaveSlotCard& card); // the one of its number
    // Needs at least one slot, and selects the leftmost one whatever card it shows at the time.
    void SelectFirst() { slots_.front()->select(); }
    const SaveSlotCard* SelectedCard() const; // null when none is
    void Say(const LocalizedString& notice) { notice_->setText(notice.text()); }

    LocalizedString OverwriteQuestion, DeleteQuestion, LeaveUnkeptQuestion, ReplaceLastPlayedQuestion;
    LocalizedString NothingToSave, CannotSave, NothingToLoad, CannotLoad;

  private:
    // Five slots make four visible cards, as the last slot only helps out during a turn. The size
    // becomes an int before the subtraction, so an empty row gives -1 and not a huge unsigned
    // number.
    int visibleCount() const { return int(slots_.size()) - 1; }
    void turn(int by);
    void settle(int first);
    void fill(int count);

    ButtonSignal previousClicked_, nextClicked_;
    Ref<Button> previousButton_, nextButton_;
    std::vector<Ref<SaveSlotView>> slots_; // from left to right; the last one is seen only while the row turns
    Ref<Label> notice_, otherStoryCaption_;
    LocalizedString otherRoad_, houseEvenings_; // by the story whose evenings are not on show
    Ref<GameObject> savingHeading_, loadingHeading_, otherStoryButton_;
    float turnSeconds_ = 0.2f;

    std::vector<SaveSlotCard> cards_;
    // Not to be mixed up with a card's Number, which is 0 for the running game and otherwise the
    // slot's index plus 1.
    int first_ = 0; // position in `cards_` of the leftmost card
    Tween turning_;
    Bag subscriptions_;

  public:
    // Names the widgets, button signals, texts and the length of a turn; what changes while the
    // book is in use, such as `cards_` and `first_`, is left out. It has to stand below these
    // members, because the initializer of a static member sees only what is declared above it.
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &SaveSlotBookView::CloseClicked, &SaveSlotBookView::OtherStoryClicked,
               &SaveSlotBookView::otherStoryButton_, &SaveSlotBookView::otherStoryCaption_,
               &SaveSlotBookView::otherRoad_, &SaveSlotBookView::houseEvenings_, &SaveSlotBookView::OverwriteQuestion,
               &SaveSlotBookView::DeleteQuestion, &SaveSlotBookView::LeaveUnkeptQuestion,
               &SaveSlotBookView::ReplaceLastPlayedQuestion, &SaveSlotBookView::NothingToSave,
               &SaveSlotBookView::CannotSave, &SaveSlotBookView::NothingToLoad, &SaveSlotBookView::CannotLoad,
               &SaveSlotBookView::previousClicked_, &SaveSlotBookView::nextClicked_, &SaveSlotBookView::previousButton_,
               &SaveSlotBookView::nextButton_, &SaveSlotBookView::slots_, &SaveSlotBookView::notice_,
               &SaveSlotBookView::savingHeading_, &SaveSlotBookView::loadingHeading_,
               &SaveSlotBookView::turnSeconds_>();
};

// The book of saved evenings: opened to save into it or to load from it.
class SaveSlotBookPresenter : public Presenter<SaveSlotBookView> {
  public:
    // Only stores what it is given, so services and signals must outlive the presenter. `ask` and
    // `answered` go straight into `question_` and are not kept separately.
    SaveSlotBookPresenter(IAudioEventTracker& tracker, IAudioService& audio, ISaveService& saves,
                          IGameModeProvider& modes, ITextVariantTables& texts, IOptionTextTokens& words,
                          IAppStateService& appState, sig::OpenForSaving& openForSaving,
                          sig::OpenForLoading& openForLoading, sig::EmptySlotChosen& emptySlotChosen,
                          sig::HideBookRequested& hideRequested, sig::EnterStoryRequested& enterStory,
                          sig::ScreenSignal& screenRequested, sig::ConfirmRequested& ask,
                          sig::ConfirmAnswered& answered, sig::HintKeySignal& hints)
        : tracker_(tracker), audio_(audio), saves_(saves), modes_(modes), texts_(texts), words_(words),
          appState_(appState), openForSaving_(openForSaving), openForLoading_(openForLoading),
          emptySlotChosen_(emptySlotChosen), hideRequested_(hideRequested), enterStory_(enterStory),
          screenRequested_(screenRequested), hints_(hints), input_(appState), question_(ask, answered) {}
    void Initialize() override;

  private:
    void open(bool toSave);
    void showCards();
    void showOtherStory();
    void close();
    void hide();
    // Here and in the methods below a card is meant by its Number: 3 is the slot with index 2.
    SaveSlotCard cardOf(int number);
    void askToSave(int number);
    void save(int number);
    void askToLoad(int number);
    void askToReplaceLastPlayed(int number);
    bool isLastPlayedOnAPage();
    void load(int number);
    void askToDelete(int number);

    IAudioEventTracker& tracker_;
    IAudioService& audio_;
    ISaveService& saves_;
    IGameModeProvider& modes_;
    ITextVariantTables& texts_;
    IOptionTextTokens& words_;
    IAppStateService& appState_;
    sig::OpenForSaving& openForSaving_;
    sig::OpenForLoading& openForLoading_;
    sig::EmptySlotChosen& emptySlotChosen_;
    sig::HideBookRequested& hideRequested_;
    sig::EnterStoryRequested& enterStory_;
    sig::ScreenSignal& screenRequested_;
    sig::HintKeySignal& hints_;
    InputTakeover input_;
    Question question_;
    // A click on a card brings only its number, the same whether the book was opened to save or to
    // load, so the difference has to be remembered here.
    bool toSave_ = false;
};
