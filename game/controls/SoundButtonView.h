#pragma once

#include "engine/text/Label.h"
#include "engine/ui/Selectable.h"
#include "framework/AudioEvent.h"
#include "framework/FrameworkBehaviour.h"

#include <optional>

// A button with a caption and, once they are set up, sounds of its own.
class SoundButtonView : public FrameworkBehaviour, public PointerHandler, public SelectHandler {
  public:
    EventSignal Clicked;

    void SetupSounds(IAudioEventTracker& tracker, bool highlightOnly);
    void PlayHighlightSound();
    void SetLabel(std::string text) { label_->setText(std::move(text)); }
    float LabelHeight() const { return label_->measured().y; }
    void SetFontSize(int size) { label_->fontSize = float(size); }
    void Select() { button_->select(); }
    void Enable();
    void Disable();

    void onPointerEnter(const PointerEvent&) override { PlayHighlightSound(); }
    void onSelect(const PointerEvent* byPointer) override {
        if (!byPointer) PlayHighlightSound();
    }

  protected:
    void awake() override; // an override calls this one
    Ref<Button> button_;

  private:
    void onClicked();

    Ref<Label> label_;
    Ref<Graphic> decoration_; // comes and goes with the caption; may be empty
    std::optional<AudioEvent> highlightSound_, clickSound_;
    Subscription click_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &SoundButtonView::label_, &SoundButtonView::decoration_>();
    static constexpr auto kMethods = std::tuple{method("PlayHighlightSound", &SoundButtonView::PlayHighlightSound)};
};
