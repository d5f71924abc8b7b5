#pragma once

#include "engine/anim/Animator.h"
#include "engine/anim/Tweens.h"
#include "engine/assets/Asset.h"
#include "engine/render/Renderer.h"
#include "framework/AudioEvent.h"
#include "framework/FrameworkBehaviour.h"
#include "framework/IInstaller.h"
#include "game/inn/Hotspot.h"

#include <optional>

// A place for a guest. The drink they are served stands below `Holder`.
struct VisitorSlotAnchor : Component {
    Ref<Transform> Holder;
    static constexpr auto kFields = fields<&VisitorSlotAnchor::Holder>();
};

// The drink before one of the seats.
class ServedItemSlot : public Component {
  public:
    void SetSound(IAudioEventTracker& tracker);
    void Show(const Prefab* extra, Ref<Sprite> drink, float height, Vec2 offset, bool wasThere);
    void LetSteam() { steam_->setActive(true); } // for as long as this drink stands there

  private:
    Ref<Animator> animator_;
    Ref<Transform> itemParent_; // of what the drink brings along, such as steam
    Ref<SpriteRenderer> renderer_;
    Ref<GameObject> steam_;
    std::optional<AudioEvent> sound_;

  public:
    static constexpr auto kFields = fields<&ServedItemSlot::animator_, &ServedItemSlot::itemParent_,
                                           &ServedItemSlot::renderer_, &ServedItemSlot::steam_>();
};

// A part of the room that depends on the music, which is to say on the hour.
struct RoomVariant {
    int32_t Group = 0, Key = 0;
    AssetRef<engine::Prefab> Prefab;
    static constexpr auto kFields = fields<&RoomVariant::Group, &RoomVariant::Key, &RoomVariant::Prefab>();
};

// Rises above a place in the room and is gone again.
class FloatingMarker : public Component {
  public:
    void ShowAt(Vec3 world);
    void Hide(); // at once

  private:
    Ref<GameObject> visual_;
    float riseHeight_ = 60, duration_ = 1.4f; // pixels, seconds
    Tween rise_;

  public:
    static constexpr auto kFields =
        fields<&FloatingMarker::visual_, &FloatingMarker::riseHeight_, &FloatingMarker::duration_>();
};

// While it is shown, a click anywhere in the room opens the journal's rumors.
class InnMarker : public Component {
  public:
    void Show() { show(true); }
    void Hide() { show(false); }
    void HideTarget() { target_->setActive(false); } // clicks still mean it
    bool IsShown() const { return isShown_; }

  private:
    void show(bool shown) {
        target_->setActive(shown);
        isShown_ = shown;
    }
    Ref<GameObject> target_;
    bool isShown_ = false;

  public:
    static constexpr auto kFields = fields<&InnMarker::target_>();
    static constexpr auto kMethods = std::tuple{method("Show", &InnMarker::Show), method("Hide", &InnMarker::Hide),
                                                method("HideTarget", &InnMarker::HideTarget)};
};

// The inn's room: its seats with what stands before them, and how it looks at this hour.
class InnSceneView : public FrameworkBehaviour {
  public:
    EventSignal ProceedRequested, MarkerActivated;
    void RequestProceed() { ProceedRequested.Fire(); } // also for scenes and clips, like the next one
    void OnPointerConfirm();                           // a click, which means whatever lies there

    void SetupSlots(IAudioEventTracker& tracker);
    int SlotCount() const { return int(slotAnchors_.size()); }
    Vec3 SlotPosition(int slot) const; // the way in when there is no such slot
    Vec3 EntryPoint;
    Ref<Hotspot> Book;     // lies there to be read; may be missing
    Ref<InnMarker> Marker; // may be missing

    void ShowServedItem(int slot, const Prefab* extra, Ref<Sprite> drink, float height, Vec2 offset, bool wasThere);
    void HideServedItem(int slot);
    void LetSteam(int slot);

    void LoadVariants(int group, IViewBinder& binder);
    void ShowVariant(int key);

    void ShowIndicator(bool shown);
    void Stir(std::string_view id); // whatever of the room is called so, as a touch would
    void MarkNews();                // points to where something new can be read
    void UnmarkNews() {
        if (newsMarker_) newsMarker_->Hide();
    }

  private:
    struct Variant {
        int Key;
        Ref<GameObject> Instance;
    };
    std::vector<Ref<VisitorSlotAnchor>> slotAnchors_;
    Ref<Prefab> servedItemSlotPrefab_;
    std::vector<Ref<ServedItemSlot>> servedItems_; // one for each anchor
    std::vector<RoomVariant> variantEntries_;
    Ref<Transform> variantParent_;
    std::vector<Variant> variants_;
    Ref<GameObject> indicator_; // nobody has come back to a rumor yet; may be empty, like the next two
    Ref<Transform> newsPlace_;
    Ref<FloatingMarker> newsMarker_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &InnSceneView::EntryPoint, &InnSceneView::Book, &InnSceneView::Marker,
               &InnSceneView::slotAnchors_, &InnSceneView::servedItemSlotPrefab_, &InnSceneView::variantEntries_,
               &InnSceneView::variantParent_, &InnSceneView::indicator_, &InnSceneView::newsPlace_,
               &InnSceneView::newsMarker_>();
    static constexpr auto kMethods = std::tuple{method("RequestProceed", &InnSceneView::RequestProceed),
                                                method("OnPointerConfirm", &InnSceneView::OnPointerConfirm)};
};
