/*
 * Keeps one sign lit at a time by switching the whole list off before the chosen one goes on.
 */
#include "game/mixing/panels/MusicIndicator.h"

void MusicIndicatorView::HideAll() {
    for (const auto& sign : signs_)
        if (sign) sign->setActive(false);
}

void MusicIndicatorView::Select(int music) {
    HideAll();
    const bool hasSign = music >= 0 && size_t(music) < signs_.size() && signs_[size_t(music)];
    signs_.at(hasSign ? size_t(music) : 0)->setActive(true);
}
