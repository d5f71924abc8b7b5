#include "game/inn/InnSceneView.h"

#include "engine/core/Log.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/Collider2D.h"
#include "engine/ui/EventSystem.h"
#include "framework/internal/SceneViews.h"
#include "game/config/SoundBank.h"

void ServedItemSlot::SetSound(IAudioEventTracker& tracker) {
    sound_.emplace(tracker, SoundBank::instance().ServedItemSound);
}

void ServedItemSlot::Show(const Prefab* extra, Ref<Sprite> drink, float height, Vec2 offset, bool wasThere) {
    object().setActive(true);
    while (itemParent_->childCount() > 0) {
        GameObject& old = itemParent_->child(0).object();
        itemParent_->child(0).setParent(nullptr, false);
        destroy(old);
    }
    if (extra) Assets::instantiate(*extra, itemParent_.get());
    transform().setLocalPosition({offset.x, offset.y, 0});
    renderer_->setSprite(drink);
    renderer_->transform().setLocalPosition({0, height, 0});
    steam_->setActive(false);
    animator_->setTrigger(wasThere ? "restored" : "served");
    if (!wasThere) sound_->Play();
}

void FloatingMarker::ShowAt(Vec3 world) {
    rise_.cancel();
    visual_->setActive(true);
    rise_ = Tweens::value(object(), 0, riseHeight_, duration_)
                .ease(Ease::InOutCubic)
                .onStep([this, world](float height) {
                    const Camera* camera = Camera::main();
                    if (!camera) return;
                    const Vec3 screen = camera->worldToScreen(world);
                    transform().setPosition({screen.x, screen.y + height, 0});
                })
                .onDone([this] { visual_->setActive(false); });
}

void FloatingMarker::Hide() {
    rise_.cancel();
    visual_->setActive(false);
}

void InnSceneView::OnPointerConfirm() {
    const Mouse* mouse = Input::mouse();
    if (!mouse) return;
    if (Marker && Marker->IsShown()) return MarkerActivated.Fire();
    if (!EventSystem::pointerOverUi() && !Physics2D::atScreen(mouse->position())) ProceedRequested.Fire();
}

void InnSceneView::SetupSlots(IAudioEventTracker& tracker) {
    servedItems_.clear();
    for (const auto& anchor : slotAnchors_) {
        GameObject& slot = Assets::instantiate(*servedItemSlotPrefab_, anchor->Holder.get());
        servedItems_.push_back(slot.get<ServedItemSlot>());
        servedItems_.back()->SetSound(tracker);
    }
}

Vec3 InnSceneView::SlotPosition(int slot) const {
    if (slot < 0 || slot >= SlotCount()) return EntryPoint;
    return slotAnchors_[slot]->transform().position();
}

void InnSceneView::ShowServedItem(int slot, const Prefab* extra, Ref<Sprite> drink, float height, Vec2 offset,
                                  bool wasThere) {
    if (slot < 0 || slot >= int(servedItems_.size())) return;
    Log::info(drink->path() + " stands at height " + std::to_string(height));
    servedItems_[slot]->Show(extra, drink, height, offset, wasThere);
}

void InnSceneView::HideServedItem(int slot) {
    if (slot >= 0 && slot < int(servedItems_.size())) servedItems_[slot]->object().setActive(false);
}

void InnSceneView::LetSteam(int slot) {
    if (slot >= 0 && slot < int(servedItems_.size())) servedItems_[slot]->LetSteam();
}

void InnSceneView::LoadVariants(int group, IViewBinder& binder) {
    for (const RoomVariant& entry : variantEntries_) {
        if (entry.Group != group) continue;
        const Ref<Prefab> prefab = entry.Prefab.get();
        if (!prefab) continue; // the engine has said why
        GameObject& instance = Assets::instantiate(*prefab, variantParent_.get());
        bindEach(instance.allInChildren<FrameworkBehaviour>(true), binder, [&](auto& view) { binder.Bind(view); });
        instance.setActive(false);
        variants_.push_back({entry.Key, &instance});
    }
}

void InnSceneView::ShowVariant(int key) {
    for (const Variant& variant : variants_) variant.Instance->setActive(variant.Key == key);
}

void InnSceneView::ShowIndicator(bool shown) {
    if (indicator_) indicator_->setActive(shown);
}

void InnSceneView::Stir(std::string_view id) {
    for (auto* thing : object().allInChildren<TouchHotspot>())
        if (thing->Id == id) thing->Activate();
}

void InnSceneView::MarkNews() {
    if (newsMarker_ && newsPlace_) newsMarker_->ShowAt(newsPlace_->position());
}
