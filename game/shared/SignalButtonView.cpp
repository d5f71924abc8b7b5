#include "game/shared/SignalButtonView.h"

void SignalButtonView::Bind() {
    click_ = button_->onClick.on([this] { Clicked.Fire(); });
}
