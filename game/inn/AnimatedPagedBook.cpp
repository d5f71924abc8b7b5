#include "game/inn/AnimatedPagedBook.h"

#include "engine/anim/Animator.h"
#include "engine/anim/Tweens.h"
#include "game/config/SoundBank.h"
#include "game/evening/IAudioParameterModel.h"

void AnimatedPagedBookView::PlaceEntry(const Prefab& prefab) {
    for (auto& placed : placedEntries_)
        for (Animator* animator : placed->allInChildren<Animator>()) animator->setEnabled(false);
    PagedBookView::PlaceEntry(prefab);
}

void AnimatedPagedBookView::onEntryShown(GameObject& entry, int cell) {
    const PageEntry& page = *entry.get<PageEntry>();
    const float offset = page.SlideOffset;
    const float targets[] = {slideDistanceX_ - offset, -slideDistanceY_ - offset, slideDistanceY_ - offset,
                             offset - slideDistanceX_};
    const bool isSideways = cell == 0 || cell == 3;
    Tween slide = isSideways ? Tweens::moveLocalX(entry, targets[cell], page.FadeDuration)
                             : Tweens::moveLocalY(entry, targets[cell], page.FadeDuration);
    slide.ease(Ease::InOutCubic).onDone([&entry] {
        if (auto* animator = entry.get<Animator>()) animator->setEnabled(true);
    });
}

void AnimatedPagedBookPresenter::Initialize() {
    PagedBookPresenter::Initialize();
    bookSound_.emplace(tracker_, SoundBank::instance().PagedBookSoundA);
    pageSound_.emplace(tracker_, SoundBank::instance().PagedBookSoundB);
}

void AnimatedPagedBookPresenter::onPageOpened() {
    bookSound_->Play();
    pageSound_->Play();
}

void AnimatedPagedBookPresenter::onPageFilled() {
    isOpen_ = false;
    evening_.Advance();
}
