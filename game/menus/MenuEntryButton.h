#pragma once

#include "engine/anim/Animator.h"
#include "engine/ui/Pointer.h"
#include "game/signals/MenuSignals.h"

// An entry of the main menu. The one whose page is open keeps its look and takes no press.
class MenuEntryButton : public Component, public PointerHandler {
  public:
    Signal<MainMenuEntryId> Pressed;
    MainMenuEntryId Id{};

    void Press();
    void Highlight() {
        if (!isSelected_) show(highlightTrigger_);
    }
    void Unhighlight() {
        if (!isSelected_) show(normalTrigger_);
    }
    void ApplySelection(MainMenuEntryId selected);

    void onPointerClick(const PointerEvent&) override { Press(); }
    void onPointerEnter(const PointerEvent&) override { isPointedAt_ = true; }
    void onPointerExit(const PointerEvent&) override { isPointedAt_ = false; }

  protected:
    void awake() override { animator_ = get<Animator>(); }
    void update() override;
    void onDisable() override { isPointedAt_ = false; }

  private:
    void show(const std::string& trigger);

    std::string normalTrigger_ = "normal", highlightTrigger_ = "highlight", selectedTrigger_ = "select";
    bool isSelected_ = false, isPointedAt_ = false, isLit_ = false;
    Ref<Animator> animator_;

  public:
    static constexpr auto kFields = fields<&MenuEntryButton::Id, &MenuEntryButton::normalTrigger_,
                                           &MenuEntryButton::highlightTrigger_, &MenuEntryButton::selectedTrigger_>();
};
