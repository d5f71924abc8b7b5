#include "game/mixing/panels/MusicIndicator.h"

void MusicIndicatorView::Select(int music) {
    for (const auto& sign : signs_)
        if (sign) sign->setActive(false);
    const bool hasSign = music >= 0 && size_t(music) < signs_.size() && signs_[size_t(music)];
    signs_.at(hasSign ? size_t(music) : 0)->setActive(true);
}
