/*
 * Declares the cycler, its input and its buttons. ObjectCycler keeps the choice and the copies,
 * CyclerInput turns input into calls on it, and CycleButton tells CyclerInput which button the
 * pointer is on. The kFields lists name the members that are set from outside; the rest is worked
 * out while running.
 */
#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Fields.h"
#include "engine/physics3d/Physics3D.h"
#include "engine/text/Label.h"
#include "engine/ui/Pointer.h"

// The things that can be placed, the chosen one, and the copies that stand there.
class ObjectCycler : public engine::Component {
  public:
    // The one that woke last; awake() overwrites it without asking.
    static inline engine::Ref<ObjectCycler> Instance;
    // number is index + 1, for people to read: index 0 of 5 shows as "1 / 5".
    int count = 0, index = 0, number = 0;
    // Runs parallel to prefabs, as lifetimes does: entry i belongs to prefab i.
    std::vector<engine::Vec3> spawnOffsets;
    std::vector<float> lifetimes; // seconds; 0: until the next thing is chosen
    std::vector<engine::Ref<engine::Prefab>> prefabs;
    std::string label;
    // May hold empty references until the next Spawn() sweeps them out.
    std::vector<engine::Ref<engine::Transform>> spawned;

    std::string GetLabel() const;
    void Previous();
    void Next();
    void Spawn(engine::Vec3 position);

    static constexpr auto kFields =
        engine::fields<&ObjectCycler::spawnOffsets, &ObjectCycler::lifetimes, &ObjectCycler::prefabs>();

  protected:
    void awake() override;

  private:
    void choose(int by);
};

enum class CycleButtonKind { None, Previous, Next };
// In the order of the values above; a new kind needs its name at the same place.
constexpr std::array<std::string_view, 3> enumNames(CycleButtonKind) { return {"None", "Previous", "Next"}; }

// Clicks, keys and buttons for the cycler.
class CyclerInput : public engine::Component {
  public:
    static inline engine::Ref<CyclerInput> Instance;
    bool pointerOverButton = false; // nothing is placed meanwhile
    engine::Ref<engine::Label> labelText, hintText;
    engine::Physics3D::Hit hit; // where the last one was placed

    void ShowHint(CycleButtonKind kind);
    void HideHint();
    void Previous();
    void Next();
    void SpawnAtPointer();
    void OnButton(int kind);

    static constexpr auto kFields = engine::fields<&CyclerInput::labelText, &CyclerInput::hintText>();
    // Lets OnButton be found by its name.
    static constexpr auto kMethods = std::tuple{engine::method("OnButton", &CyclerInput::OnButton)};

  protected:
    void awake() override { Instance = this; }
    void start() override;
    void update() override;

  private:
    void showLabel();
};

class CycleButton : public engine::Component, public engine::PointerHandler {
  public:
    CycleButtonKind kind = CycleButtonKind::None;
    void onPointerEnter(const engine::PointerEvent&) override;
    void onPointerExit(const engine::PointerEvent&) override;
    void onPointerClick(const engine::PointerEvent&) override;
    static constexpr auto kFields = engine::fields<&CycleButton::kind>();
};
