#include "game/controls/OptionSelector.h"

#include "game/config/GameConfig.h"

// By now the arrows listen to themselves: the step that switches one off is heard too.
void OptionSelector::start() {
    clicks_ += previousButton_->onClick.on([this] { Step(-1); });
    clicks_ += nextButton_->onClick.on([this] { Step(1); });
}

void OptionSelector::SetOptions(std::vector<std::string> options, int index) {
    options_ = std::move(options);
    SetIndex(index);
}

void OptionSelector::SetIndex(int index) {
    index_ = options_.empty() || size_t(index) < options_.size() ? index : 0;
    refresh();
}

void OptionSelector::ReplaceOptionTexts(const std::vector<std::string>& texts) {
    for (size_t i = 0; i < std::min(options_.size(), texts.size()); ++i) options_[i] = texts[i];
    refresh();
}

void OptionSelector::Step(int by) {
    const int index = index_ + by;
    if (index < 0 || index >= int(options_.size())) return;
    index_ = index;
    IndexChanged.Fire(index);
    refresh();
}

bool OptionSelector::navigate(Direction direction) {
    if (!isStep(direction)) return Selectable::navigate(direction);
    Step(direction == Direction::Left ? -1 : 1);
    return true;
}

void OptionSelector::refresh() {
    previousButton_->setInteractable(index_ > 0);
    nextButton_->setInteractable(index_ + 1 < int(options_.size()));
    if (index_ >= 0 && index_ < int(options_.size())) ShowOption(index_);
}

void IconOptionSelector::SetPrompts(const DevicePromptSet* prompts) {
    prompt_ = prompts ? prompts->Find(IconId) : nullptr;
    SetIndex(Index());
}

void IconOptionSelector::ShowOption(int index) {
    icon_->setEnabled(prompt_);
    OptionSelector::ShowOption(index);
    if (!prompt_) return;
    const auto& sprites = prompt_->SpritesFor(index);
    if (!sprites.empty()) icon_->setSprite(sprites.front());
    icon_->setColor(GameConfig::instance().IconTint);
}
