#include "game/menus/saves/SaveSlotBook.h"

#include "engine/ui/EventSystem.h"
#include "game/audio/IAudioService.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/config/SoundBank.h"
#include "game/dialogue/texts/IOptionTextTokens.h"
#include "game/persistence/IGameModeProvider.h"
#include "game/persistence/ISaveService.h"
#include "game/things/catalogues/CharacterCatalogue.h"
#include "game/things/texts/ArticyObjectTexts.h"
#include "game/things/texts/ITextVariantTables.h"

// ---- The row ----

void SaveSlotBookView::Setup() {
    subscriptions_ += previousClicked_.AddListener([this] { turn(-1); });
    subscriptions_ += nextClicked_.AddListener([this] { turn(1); });
    for (const Ref<SaveSlotView>& slot : slots_) {
        subscriptions_ += slot->onClick.on([this, slot] { CardClicked.Fire(slot->Number()); });
        subscriptions_ += slot->DeleteClicked.AddListener([this, slot] { DeleteClicked.Fire(slot->Number()); });
        subscriptions_ += slot->PushedBeyond.AddListener([this](int by) { turn(by); });
    }
}

void SaveSlotBookView::Open(std::vector<SaveSlotCard> cards, bool toSave, int gameMode) {
    cards_ = std::move(cards);
    savingHeading_->setActive(toSave);
    loadingHeading_->setActive(!toSave);
    notice_->setText("");
    otherStoryCaption_->setText((gameMode == 0 ? otherRoad_ : houseEvenings_).text());
    Show();
    for (const Ref<SaveSlotView>& slot : slots_) slot->ApplyMode(gameMode);
    settle(0);
}

void SaveSlotBookView::Replace(const SaveSlotCard& card) {
    std::ranges::replace_if(
        cards_, [&](const SaveSlotCard& old) { return old.Number == card.Number; }, card);
    fill(visibleCount());
}

const SaveSlotCard* SaveSlotBookView::SelectedCard() const {
    const GameObject* selected = EventSystem::selected();
    const auto* slot = selected ? selected->get<SaveSlotView>() : nullptr;
    const auto card = slot ? std::ranges::find(cards_, slot->Number(), &SaveSlotCard::Number) : cards_.end();
    return card == cards_.end() ? nullptr : &*card;
}

// While it turns, the row holds one card more: one grows in at one end, another shrinks out at the other.
void SaveSlotBookView::turn(int by) {
    const int next = first_ + by;
    if (turning_.running() || next < 0 || next + visibleCount() > int(cards_.size())) return;
    first_ = std::min(first_, next);
    fill(visibleCount() + 1);
    GameObject &leftmost = slots_.front()->object(), &rightmost = slots_.back()->object();
    GameObject &comes = by > 0 ? rightmost : leftmost, &goes = by > 0 ? leftmost : rightmost;
    comes.transform().setLocalScale({0, 0, 1});
    Tweens::scale(comes, {1, 1, 1}, turnSeconds_);
    turning_ = Tweens::scale(goes, {0, 0, 1}, turnSeconds_);
    turning_.onDone([this, next] { settle(next); });
}

void SaveSlotBookView::settle(int first) {
    first_ = first;
    for (const Ref<SaveSlotView>& slot : slots_) {
        Tweens::cancelAll(slot->object());
        slot->transform().setLocalScale({1, 1, 1});
    }
    fill(visibleCount());
    previousButton_->setInteractable(first_ > 0);
    nextButton_->setInteractable(first_ + visibleCount() < int(cards_.size()));
}

void SaveSlotBookView::fill(int count) {
    for (int i = 0; i < int(slots_.size()); ++i) {
        const bool isShown = i < count && first_ + i < int(cards_.size());
        slots_[size_t(i)]->object().setActive(isShown);
        if (isShown) slots_[size_t(i)]->Show(cards_[size_t(first_ + i)]);
    }
}

// ---- The book ----

void SaveSlotBookPresenter::Initialize() {
    View->Setup();
    View->Hide();
    Subscriptions += openForSaving_.AddListener([this] { open(true); });
    Subscriptions += openForLoading_.AddListener([this] { open(false); });
    Subscriptions += View->CloseClicked.AddListener([this] { close(); });
    Subscriptions += hideRequested_.AddListener([this] {
        if (appState_.CurrentAppState() == AppStateId::SaveSlotBook) hide(); // not from under a question
    });
    Subscriptions += View->OtherStoryClicked.AddListener([this] { showOtherStory(); });
    Subscriptions +=
        View->CardClicked.AddListener([this](int number) { toSave_ ? askToSave(number) : askToLoad(number); });
    Subscriptions += View->DeleteClicked.AddListener([this](int number) { askToDelete(number); });
    Subscriptions +=
        GameConfig::instance().InputActions()[DefaultActions::Secondary].performed.on([this](InputAction&) {
            if (appState_.CurrentAppState() != AppStateId::SaveSlotBook) return;
            if (const SaveSlotCard* card = View->SelectedCard()) askToDelete(card->Number);
        });
    Subscriptions += screenRequested_.AddListener([this](ScreenId) {
        View->Hide();
        input_.Forget();
    });
}

void SaveSlotBookPresenter::open(bool toSave) {
    toSave_ = toSave;
    // Only at the title: a game that is being played goes on to be saved as one of its own story.
    const bool isAtTitle = appState_.CurrentAppState() == AppStateId::TitleMenu;
    View->OfferOtherStory(isAtTitle && modes_.HasSecondMode());
    showCards();
    input_.Take(AppStateId::SaveSlotBook, {InputMapId::Default, InputMapId::DefaultUI});
    if (!appState_.IsPointing()) View->SelectFirst();
    hints_.Fire("saveBookOpened");
}

void SaveSlotBookPresenter::showCards() {
    std::vector<SaveSlotCard> cards;
    if (!toSave_ && saves_.HasCurrentSave()) cards.push_back(cardOf(0));
    for (int number = 1; number <= GameConfig::instance().SaveSlotCount; ++number) cards.push_back(cardOf(number));
    View->Open(std::move(cards), toSave_, modes_.GetMode());
}

void SaveSlotBookPresenter::showOtherStory() {
    modes_.SetMode(modes_.GetMode() == 0 ? 1 : 0);
    showCards();
}

void SaveSlotBookPresenter::close() {
    if (!input_.IsHeld()) return;
    tracker_.PlayOneShot(SoundBank::instance().PickerCancelEvent);
    hide();
}

void SaveSlotBookPresenter::hide() {
    View->Hide();
    input_.GiveBack();
    hints_.Fire("saveBookClosed");
}

SaveSlotCard SaveSlotBookPresenter::cardOf(int number) {
    const bool isRunningGame = number == 0;
    if (!isRunningGame && !saves_.HasSlot(number - 1)) return {.Number = number};
    const auto game = isRunningGame ? saves_.ReadCurrentSave() : saves_.ReadSlot(number - 1);
    if (!game) return {.Number = number, .Kind = SaveSlotCard::Kind::Unreadable};

    SaveSlotCard card{.Number = number, .Kind = SaveSlotCard::Kind::Saved};
    const int language = saves_.Settings().Language();
    card.Date = formatDate(game->SavedAt.ToDateTime(), GameConfig::instance().LanguageAt(language).DateFormat,
                           Locales::available()[size_t(Locales::selected())]);
    if (const auto stage = ArticyObjectTexts::Build(game->StageObjectId, texts_, language)) {
        card.Title = stage->Text1;
        card.Subtitle = stage->Text2;
        card.PictureIndex = stage->PictureIndex;
    }
    for (const VisitorEntry& visitor : game->Visitors)
        if (const auto guest = CharacterCatalogue::instance().GetEntry(visitor.CharacterId.str()))
            card.Guests.push_back(guest->Portrait);
    return card;
}

void SaveSlotBookPresenter::askToSave(int number) {
    question_.AskIf(saves_.HasSlot(number - 1), View->OverwriteQuestion.text(), [this, number] { save(number); });
}

void SaveSlotBookPresenter::save(int number) {
    if (saves_.CopyCurrentToSlot(number - 1)) return close();
    const bool hasBegun = !saves_.GameState().LogEntries.empty();
    View->Say(hasBegun ? View->CannotSave : View->NothingToSave);
}

void SaveSlotBookPresenter::askToLoad(int number) {
    if (number != 0 && !saves_.HasSlot(number - 1)) {
        View->Say(View->NothingToLoad);
        return emptySlotChosen_.Fire();
    }
    const bool isOfThisStory =
        number == 0 ? saves_.ReadCurrentSave() != nullptr : saves_.ReadSlot(number - 1) != nullptr;
    if (!isOfThisStory) return View->Say(View->CannotLoad);
    // Also at the title, where an ending leads without a question.
    question_.AskIf(saves_.IsLosingLines(), View->LeaveUnkeptQuestion.text(),
                    [this, number] { askToReplaceLastPlayed(number); });
}

void SaveSlotBookPresenter::askToReplaceLastPlayed(int number) {
    const bool replacesIt = number != 0 && !isLastPlayedOnAPage();
    question_.AskIf(replacesIt, View->ReplaceLastPlayedQuestion.text(), [this, number] { load(number); });
}

// The first line of whatever goes on takes its place.
bool SaveSlotBookPresenter::isLastPlayedOnAPage() {
    const auto lastPlayed = saves_.ReadCurrentSave();
    if (!lastPlayed) return true; // there is none to lose
    for (int slot = 0; slot < GameConfig::instance().SaveSlotCount; ++slot) {
        const auto page = saves_.ReadSlot(slot);
        if (page && page->IsSameHourAs(*lastPlayed)) return true;
    }
    return false;
}

void SaveSlotBookPresenter::load(int number) {
    if (!(number == 0 ? saves_.LoadCurrent() : saves_.LoadSlot(number - 1))) return View->Say(View->CannotLoad);
    words_.SelectOption(saves_.GameState().VariantIndex.Value);
    tracker_.PlayOneShot(SoundBank::instance().PickerCancelEvent);
    audio_.StopLoop();
    enterStory_.Fire(); // changes the screen, which closes the book and whatever lies below
}

void SaveSlotBookPresenter::askToDelete(int number) {
    if (number == 0 || !saves_.HasSlot(number - 1)) return;
    tracker_.PlayOneShot(SoundBank::instance().PageTurnSound);
    question_.Ask(View->DeleteQuestion.text(), [this, number](bool yes) {
        if (!yes) return;
        saves_.DeleteSlot(number - 1);
        View->Replace(cardOf(number));
    });
}
