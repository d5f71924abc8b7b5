#pragma once

#include "engine/text/Label.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Selectable.h"
#include "framework/Signal.h"
#include "game/input/DevicePrompts.h"

// A value between two arrows: the player steps through a list of texts. Only their steps fire `IndexChanged`.
class OptionSelector : public Selectable {
  public:
    Signal<int> IndexChanged;

    int Index() const { return index_; }
    void SetOptions(std::vector<std::string> options, int index);
    void SetIndex(int index);
    void ReplaceOptionTexts(const std::vector<std::string>& texts); // the same options in other words
    void Step(int by);

    bool navigate(Direction direction) override;
    bool repeats(Direction direction) const override { return !isStep(direction); }

  protected:
    void start() override;
    virtual void ShowOption(int index) { label_->setText(options_[size_t(index)]); }

  private:
    static bool isStep(Direction direction) { return direction == Direction::Left || direction == Direction::Right; }
    void refresh();

    Ref<Button> previousButton_, nextButton_;
    Ref<Label> label_;
    std::vector<std::string> options_;
    int index_ = 0;
    Bag clicks_;

  public:
    static constexpr auto kFields =
        fields<Selectable, &OptionSelector::previousButton_, &OptionSelector::nextButton_, &OptionSelector::label_>();
};

// Shows which button an option gives to an action, on the gamepad in use.
class IconOptionSelector : public OptionSelector {
  public:
    PromptAction IconId{};
    void SetPrompts(const DevicePromptSet* prompts); // the first option has its usual pictures, the second the others

  protected:
    void ShowOption(int index) override;

  private:
    Ref<Image> icon_;
    const DevicePromptEntry* prompt_ = nullptr;

  public:
    static constexpr auto kFields = fields<OptionSelector, &IconOptionSelector::IconId, &IconOptionSelector::icon_>();
};
