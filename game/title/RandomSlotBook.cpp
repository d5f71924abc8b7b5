#include "game/title/RandomSlotBook.h"

#include "engine/core/Random.h"
#include "framework/internal/ChannelLogger.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/config/SoundBank.h"
#include "game/input/IAppStateService.h"

void RandomSlotView::ShowPage(std::span<const SlotText> texts, int pageNumber, bool hasPrevious, bool hasNext) {
    if (texts.size() > slots_.size())
        return ChannelLogger::LogWarning("a page of the guest book has no place for all its texts", LogLevel{2});
    for (size_t i = 0; i < slots_.size(); ++i) {
        Label& slot = *slots_[i];
        slot.object().setActive(i < texts.size());
        if (i >= texts.size()) continue;
        slot.setText(texts[i].Text->text());
        slot.setColor(colours_.at(size_t(texts[i].Colour)));
        const Vec3 angles = slot.transform().euler();
        slot.transform().setEuler({angles.x, angles.y, texts[i].Tilt});
    }
    leftPageNumber_->setText(std::to_string(pageNumber));
    rightPageNumber_->setText(std::to_string(pageNumber + 1));
    previousButton_->setInteractable(hasPrevious);
    nextButton_->setInteractable(hasNext);
}

void RandomSlotBookPresenter::Initialize() {
    appState_.SetAppState(AppStateId::SlotBook);
    appState_.EnableOnlyMaps({InputMapId::Default, InputMapId::DefaultUI});
    pageTurnSound_.emplace(tracker_, SoundBank::instance().PageTurnSound);

    const auto close = [this] { screens_.Fire(ScreenId::Title); };
    Subscriptions += View->NextClicked.AddListener([this] { turn(1); });
    Subscriptions += View->PreviousClicked.AddListener([this] { turn(-1); });
    Subscriptions += View->CloseClicked.AddListener(close);
    const GameInputActions& input = GameConfig::instance().InputActions();
    Subscriptions += input[DefaultActions::Previous].performed.on([this](InputAction&) { turn(-1); });
    Subscriptions += input[DefaultActions::Next].performed.on([this](InputAction&) { turn(1); });
    Subscriptions += input[DefaultActions::Back].performed.on([close](InputAction&) { close(); });

    for (const LocalizedString& text : SlotTextCatalogue::instance().Entries)
        texts_.push_back(
            {&text, Random::range(0, View->ColourCount()), Random::range(-View->MaxTilt(), View->MaxTilt())});
    refresh();
}

void RandomSlotBookPresenter::turn(int pages) {
    if (!hasPage(page_ + pages)) return;
    page_ += pages;
    pageTurnSound_->Play();
    refresh();
}

void RandomSlotBookPresenter::refresh() {
    const size_t first = size_t(page_ * View->SlotCount());
    const std::span rest = std::span(std::as_const(texts_)).subspan(first);
    View->ShowPage(rest.first(std::min(rest.size(), size_t(View->SlotCount()))), 2 * page_ + 1, hasPage(page_ - 1),
                   hasPage(page_ + 1));
}
