/*
 * Makes things in the room come and go on signals. On a show signal each presenter compares the id
 * with its view's and calls the view, which fades the picture and, unless it appears at once or is
 * to stay, reports back through `Shown`. The base view has a single timer in `after_`, for a
 * pending `Shown` or a pending `Hide()`, so whatever turns a picture the other way has to end it.
 */
#include "game/inn/Keepsakes.h"

#include "engine/render/Renderer.h"
#include "engine/time/Timers.h"
#include "engine/ui/Collider2D.h"
#include "game/config/SoundBank.h"

void FadingSpriteView::Appear(bool atOnce) {
    Show();
    fadeTo(1, atOnce ? 0 : fadeDuration_);
    after_.end(); // it may just have been on its way out
    // At once means without burst and without `Shown`: nobody may wait for it then.
    if (atOnce) return;
    if (burst_) burst_->play();
    // With the default 0.6 seconds the fade is over after 0.6 and `Shown` comes after 0.9.
    if (!StayVisible) after_ = after(1.5f * fadeDuration_, [this] { Shown.Fire(); });
}

void FadingSpriteView::FadeOut() {
    fadeTo(0, fadeDuration_);
    after_ = after(fadeDuration_, [this] { Hide(); });
}

void FadingSpriteView::HideAtOnce() {
    // Ends a `Shown` that is still to come; otherwise it would be fired for a picture already
    // hidden.
    after_.end();
    fadeTo(0, 0);
    Hide();
}

void FadingSpriteView::fadeTo(float alpha, float seconds) {
    fade_.cancel();
    auto* figure = get<SortingGroup>();
    fade_ = figure ? Tweens::alpha(*figure, alpha, seconds) : Tweens::alpha(object(), alpha, seconds);
    fade_.ease(alpha > 0 ? Ease::OutQuad : Ease::InQuad); // what gives way to its like does not turn pale between
    // A fade of no length is completed here, so the alpha is right before the caller goes on.
    if (seconds == 0) fade_.cancel(true);
}

void FadingSpritePresenter::Initialize() {
    sound_.emplace(tracker_, SoundBank::instance().SpriteRevealEvent);
    View->HideAtOnce();
    Subscriptions += View->Shown.AddListener([this] { shown_.Fire(); });
    Subscriptions += show_.AddListener([this](const std::string& id, bool atOnce) {
        if (id != View->SpriteId) return;
        if (!atOnce) sound_->Play();
        View->Appear(atOnce);
    });
    Subscriptions += hide_.AddListener([this](const std::string&, bool) { View->HideAtOnce(); }); // the room is cleared
}

void AnimatedSpriteView::PlayTrigger() {
    // Kept for `onEnable()`, which then shows the last state instead of the unused one.
    isUsed_ = true;
    animator_->setTrigger("used");
}

void AnimatedSpriteView::ShowUsed() {
    constexpr float kEnd = 10; // seconds, later than any of these clips
    isUsed_ = true;
    animator_->play("Open", -1, kEnd);
}

void AnimatedSpritePresenter::Initialize() {
    View->HideAtOnce();
    Subscriptions += View->Shown.AddListener([this] { ready_.Fire(true); });
    Subscriptions += forceReady_.AddListener([this] { ready_.Fire(true); });
    Subscriptions += show_.AddListener([this](const std::string& id, bool atOnce) {
        if (id == View->SpriteId) View->Appear(atOnce);
    });
    Subscriptions += hide_.AddListener([this](const std::string& id, bool) {
        if (id == View->SpriteId) View->FadeOut();
    });
    Subscriptions += activate_.AddListener([this](const std::string& id, bool isUsed) {
        // True plays the use now, false goes straight to its end; after both it counts as used.
        if (id == View->SpriteId) isUsed ? View->PlayTrigger() : View->ShowUsed();
    });
}

bool ChangingSpriteView::IsOneOf(std::string_view spriteId) const {
    const engine::Transform& thing = *transform().parent();
    for (int i = 0; i < thing.childCount(); ++i)
        if (const auto* place = thing.child(i).object().get<ChangingSpriteView>(); place && place->SpriteId == spriteId)
            return true;
    return false;
}

void ChangingSpriteView::TakeTheWholeView(bool taken, bool atOnce) {
    for (const auto& thing : outOfView_) {
        GameObject& part = thing->object();
        // An older fade could otherwise still switch off a part that is just coming back.
        Tweens::cancelAll(part);
        part.setActive(true);
        Tween fade = Tweens::alpha(*thing, !taken, fadeDuration_).onDone([&part, taken] { part.setActive(!taken); });
        if (atOnce) fade.cancel(true);
    }
}

void ChangingSpritePresenter::Initialize() {
    if (!View->object().activeSelf()) View->HideAtOnce(); // the others are where the thing is from the start
    Subscriptions += show_.AddListener([this](const std::string& id, bool atOnce) {
        const bool isSeen = id == View->SpriteId;
        // Say A and B are places of one thing and A is seen. On B, A's presenter goes on and lets
        // A go; a presenter whose thing has no B returns, and so does one whose place is not
        // active.
        if (!isSeen && !(View->object().activeSelf() && View->IsOneOf(id))) return;
        View->TakeTheWholeView(isSeen, atOnce);
        if (View->IsElsewhere()) outdoors_.Fire(isSeen);
        if (isSeen) return View->Appear(atOnce);
        atOnce || !View->IsActive() ? View->HideAtOnce() : View->FadeOut();
    });
}

void ClickableSpriteView::EnableClick() {
    isClickEnabled_ = true;
    if (auto* shape = get<Collider2D>()) shape->setEnabled(true); // until then it does not stand in the pointer's way
}

void ClickableSpriteEventPresenter::Initialize() {
    View->HideAtOnce();
    Subscriptions += View->Shown.AddListener([this] { shown_.Fire(); });
    Subscriptions += View->Clicked.AddListener([this] { onClicked(); });
    Subscriptions += show_.AddListener([this](const std::string& id, bool atOnce) {
        if (id == View->SpriteId) View->Appear(atOnce);
    });
    Subscriptions += enable_.AddListener([this](const std::string& id, bool clickNow) {
        if (id != View->SpriteId) return;
        View->EnableClick();
        // Goes past `Clicked`, but ends in the same trigger and signal as a real click.
        if (clickNow) onClicked();
    });
}

void ClickableSpriteEventPresenter::onClicked() {
    View->PlayTrigger();
    clicked_.Fire();
}
