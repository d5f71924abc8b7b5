#include "game/input/PromptIcon.h"

#include "engine/core/Log.h"
#include "engine/time/Timers.h"
#include "game/config/GameConfig.h"
#include "game/persistence/ISaveService.h"

void PromptIconRow::Show(const std::vector<Ref<Sprite>>& sprites, Transform& parent) {
    for (size_t i = 0; i < std::max(icons_.size(), sprites.size()); ++i) {
        if (i == icons_.size()) {
            GameObject& object = GameObject::createUi("Icon", &parent);
            Image& icon = object.add<Image>();
            icon.preserveAspect = true;
            icon.raycastTarget = false;
            icon.setColor(GameConfig::instance().IconTint);
            icons_.emplace_back(icon);
        }
        const bool isShown = i < sprites.size();
        icons_[i]->object().setActive(isShown);
        if (isShown) icons_[i]->setSprite(sprites[i]);
    }
    const auto fit = [this, row = Ref<RectTransform>(parent.asRect())] {
        if (!row) return;
        for (auto& icon : icons_)
            if (icon) icon->rect().setSize({row->size().y, row->size().y});
    };
    fit();
    nextFrame_ = nextFrame(fit); // a layout around the row has given it its height by then
}

void PromptIconView::SetSprites(const std::vector<Ref<Sprite>>& sprites) {
    icons_.Show(sprites, iconParent_ ? *iconParent_ : transform());
}

void PromptIconPresenter::Initialize() {
    const auto refreshes = [this](auto...) { refresh(); };
    Subscriptions += appState_.PromptsChanged().AddListener(refreshes);
    Subscriptions += inputOption_.AddListener(refreshes);
    refresh();
}

void PromptIconPresenter::refresh() {
    if (!View->alive()) return; // what it stands on has gone in this frame
    const DevicePromptSet* prompts = appState_.CurrentPrompts();
    if (!prompts) return View->Hide();

    const auto* entry = prompts->Find(View->IconId);
    if (!entry)
        return Log::error("there is no picture of " + std::string(enumNames(PromptAction{}).at(size_t(View->IconId))) +
                          " on " + std::string(enumNames(GamepadFamily{}).at(size_t(prompts->Family))));
    View->SetSprites(entry->SpritesFor(saves_.Settings().GetInt(SettingKey::InputOption)));
    View->Show();
}
