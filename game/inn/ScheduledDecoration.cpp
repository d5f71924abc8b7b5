#include "game/inn/ScheduledDecoration.h"

void ScheduledDecorationView::Show(int value) {
    const auto entry = std::ranges::find(entries_, value, &ScheduledDecorationEntry::Key);
    if (value == 0 || entry == entries_.end()) return;
    const Ref<Prefab> decoration = entry->Prefab.get();
    if (!decoration) return; // the engine has said why
    RemoveDefaults();
    Assets::instantiate(*decoration, &transform());
}

void ScheduledDecorationView::RemoveDefaults() {
    for (const Ref<GameObject>& replaced : std::exchange(defaults_, {})) {
        replaced->setActive(false);
        destroy(*replaced);
    }
}
