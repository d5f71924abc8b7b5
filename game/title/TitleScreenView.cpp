#include "game/title/TitleScreenView.h"

#include "engine/time/Timers.h"

void TitleScreenView::BindButtons() {
    clicks_.clear();
    const std::pair<Ref<Button>, EventSignal*> buttons[] = {
        {newGameButton_, &NewGameClicked},
        {secondModeButton_, &SecondModeClicked},
        {loadButton_, &LoadClicked},
        {screenSevenButton_, &ScreenSevenClicked},
        {screenEightButton_, &ScreenEightClicked},
        {titleTriggerButton_, &TitleTriggerClicked},
        {linkAButton_, &LinkAClicked},
        {linkBButton_, &LinkBClicked},
        {linkCButton_, &LinkCClicked},
    };
    for (auto& [button, clicked] : buttons)
        if (button) clicks_ += button->onClick.on([clicked = clicked] { clicked->Fire(); });
}

void TitleScreenView::PlayOutro(std::function<void()> done) {
    animator_->setTrigger("outro");
    after(outroDelay_, std::move(done)).tieTo(*this);
}
