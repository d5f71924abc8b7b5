#include "game/input/ListMenu.h"

#include "engine/core/Log.h"
#include "engine/time/Timers.h"
#include "game/persistence/ISaveService.h"

const std::vector<ControlHintItem>& ControlHints::Of(ScreenId screen) const {
    static const std::vector<ControlHintItem> none;
    const auto group = std::ranges::find(Groups, screen, &ControlHintGroup::Screen);
    return group == Groups.end() ? none : group->Items;
}

void ListMenuEntryView::Setup(const ControlHintItem& hint, const std::vector<Ref<Sprite>>& sprites) {
    Hint = &hint;
    icons_.Show(sprites, *iconParent_);
    label_->setText(hint.Label.text());
}

// ---- View -------------------------------------------------------------------------------------------------------

void ListMenuView::ShowOnly(const std::vector<const ControlHintItem*>& hints, const DevicePromptSet* prompts) {
    for (auto& entry : entries_) entry->object().setActive(false);
    Show();
    for (const ControlHintItem* hint : hints)
        if (!ShowEntry(*hint, prompts)) return;
}

bool ListMenuView::ShowEntry(const ControlHintItem& hint, const DevicePromptSet* prompts) {
    if (IsShown(hint)) return true;
    std::vector<Ref<Sprite>> sprites;
    if (prompts) {
        const DevicePromptEntry* prompt = prompts->Find(hint.IconId);
        if (!prompt) {
            Log::error("no hint without a picture of " +
                       std::string(enumNames(PromptAction{}).at(size_t(hint.IconId))));
            return false;
        }
        sprites = prompt->SpritesFor(InputOption);
    }
    ListMenuEntryView& entry = freeEntry();
    entry.Setup(hint, sprites);
    putInOrder(entry);
    entry.object().setActive(true);
    return true;
}

void ListMenuView::HideEntry(const ControlHintItem& hint) {
    if (ListMenuEntryView* entry = entryOf(hint)) entry->object().setActive(false);
}

ListMenuEntryView* ListMenuView::entryOf(const ControlHintItem& hint) const {
    for (auto& entry : entries_)
        if (entry->object().activeSelf() && entry->Hint == &hint) return entry.get();
    return nullptr;
}

ListMenuEntryView& ListMenuView::freeEntry() {
    for (auto& entry : entries_)
        if (!entry->object().activeSelf()) return *entry;
    return *entries_.emplace_back(Assets::instantiate(*entryPrefab_, container_.get()).get<ListMenuEntryView>());
}

// Before all that have the same order or a higher one.
void ListMenuView::putInOrder(ListMenuEntryView& entry) {
    const int last = container_->childCount() - 1;
    entry.transform().setSiblingIndex(last);
    for (int i = 0; i < last; ++i) {
        const GameObject& other = container_->child(i).object();
        if (other.activeSelf() && other.get<ListMenuEntryView>()->Hint->Order >= entry.Hint->Order)
            return entry.transform().setSiblingIndex(i);
    }
}

// ---- Presenter --------------------------------------------------------------------------------------------------

void ListMenuPresenter::Initialize() {
    View->Hide();
    Subscriptions += screens_.AddListener([this](ScreenId screen) {
        nextFrame_ = nextFrame([this, screen] { showScreen(screen); }); // the screen that is left still gives hints
    });
    Subscriptions += hintKeys_.AddListener([this](const std::string& key) { onHintKey(key); });
    Subscriptions += promptStyle_.AddListener([this](int option) {
        View->InputOption = option;
        refresh();
    });
    Subscriptions += refresh_.AddListener([this] { refresh(); });
    Subscriptions += appState_.PromptsChanged().AddListener([this] { refresh(); });
}

void ListMenuPresenter::showScreen(ScreenId screen) {
    screen_ = screen;
    View->InputOption = saves_.Settings().GetInt(SettingKey::InputOption);
    show([](const ControlHintItem& hint) { return hint.ShowOnOpen; });
}

// The same hints, for what is in use, the style and the language there are now.
void ListMenuPresenter::refresh() {
    show([this](const ControlHintItem& hint) { return View->IsShown(hint); });
}

void ListMenuPresenter::show(const std::function<bool(const ControlHintItem&)>& isWanted) {
    std::vector<const ControlHintItem*> hints;
    for (const ControlHintItem& hint : ControlHints::instance().Of(screen_))
        if (isWanted(hint)) hints.push_back(&hint);
    View->ShowOnly(hints, appState_.CurrentPrompts());
    if (!appState_.CurrentPrompts()) View->Hide();
}

void ListMenuPresenter::onHintKey(const std::string& key) {
    const auto& hints = ControlHints::instance().Of(screen_);
    for (const ControlHintItem& hint : hints)
        if (std::ranges::count(hint.HideKeys, key)) View->HideEntry(hint);
    for (const ControlHintItem& hint : hints)
        if (std::ranges::count(hint.ShowKeys, key)) View->ShowEntry(hint, appState_.CurrentPrompts());
}
