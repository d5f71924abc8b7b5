/*
 * Fills one card of the row, gives it the look of a game mode and reports sideways moves that lead
 * out of the row. A slot is filled again with other cards, so Show switches each optional part off
 * as well as on, and nothing of the previous card remains visible.
 */
#include "game/menus/saves/SaveSlotView.h"

#include "game/config/GameConfig.h"

void SaveSlotView::Show(const SaveSlotCard& card) {
    number_ = card.Number;
    const bool isRunningGame = number_ == 0, isEmpty = card.Kind == SaveSlotCard::Kind::Empty;
    for (Label* label : {numberLabel_.get(), sealLabel_.get()})
        label->setText(isRunningGame ? currentLabel_.text() : std::to_string(number_));
    numberLabel_->setColor(isRunningGame ? GameConfig::instance().CurrentSaveLabelColor : Color{1, 1, 1, 1});
    numberBadge_->setActive(!isRunningGame);
    empty_->setActive(isEmpty);
    saved_->setActive(!isEmpty);
    // An unreadable card isn't empty: it shows the saved part with a title of its own and can be
    // deleted. The running game can't be.
    deleteButton_->setActive(!isEmpty && !isRunningGame);

    title_->setText(card.Kind == SaveSlotCard::Kind::Unreadable ? unreadable_.text() : card.Title);
    subtitle_->setText(card.Subtitle);
    date_->setText(card.Date);
    const bool hasPicture = card.PictureIndex >= 0 && card.PictureIndex < int(pictures_.size());
    picture_->object().setActive(hasPicture);
    if (hasPicture) picture_->setSprite(pictures_[size_t(card.PictureIndex)].get());
    for (size_t i = 0; i < guests_.size(); ++i) {
        guests_[i]->object().setActive(i < card.Guests.size());
        if (i < card.Guests.size()) guests_[i]->setSprite(card.Guests[i]);
    }
}

void SaveSlotView::ApplyMode(int gameMode) {
    const auto graphOf = [gameMode](const std::vector<Ref<AnimatorGraph>>& graphs) {
        // Modes out of range take the nearest graph: of three, mode 5 gets the last and -1 the
        // first.
        return graphs.at(size_t(std::clamp(gameMode, 0, int(graphs.size()) - 1)));
    };
    light_->setGraph(graphOf(lights_));
    ribbon_->setGraph(graphOf(ribbons_));
}

bool SaveSlotView::navigate(Direction direction) {
    const bool isSideways = direction == Direction::Left || direction == Direction::Right;
    if (!isSideways || neighbour(direction)) return Button::navigate(direction);
    PushedBeyond.Fire(direction == Direction::Left ? -1 : 1);
    // The move counts as handled although the selection stays on this button.
    return true;
}
