/*
 * Places copies of a chosen prefab where a ray through the pointer hits something. CycleButton
 * reports to CyclerInput, and CyclerInput passes clicks, keys and buttons on to ObjectCycler and
 * then rewrites the label. They find each other through static Instance references, which are set
 * in awake() because CyclerInput::start() already reads one.
 */
#include "showcase/ObjectCycler.h"

#include "engine/core/Transform.h"
#include "engine/render/Camera.h"
#include "engine/ui/EventSystem.h"
#include "showcase/Checks.h"
#include "showcase/Effects.h"

#include <algorithm>
#include <limits>

using namespace engine;

void ObjectCycler::awake() {
    Instance = this;
    count = int(prefabs.size());
    number = 1;
    if (restsWithout(*this, count > 0 && std::ranges::all_of(prefabs, [](auto& prefab) { return bool(prefab); }),
                     "nothing to place, or not all of it is there"))
        return;
    // Those left over stand where they are put, until the next thing is chosen.
    if (int(spawnOffsets.size()) != count) Log::error("not as many offsets as things to place", this);
    if (int(lifetimes.size()) != count) Log::error("not as many lifetimes as things to place", this);
    // Spawn() and choose() use one index for all three lists, so these get the length of prefabs.
    // With three prefabs and the single lifetime 5, the lifetimes become 5, 0, 0.
    spawnOffsets.resize(prefabs.size());
    lifetimes.resize(prefabs.size());
    label = GetLabel();
}

std::string ObjectCycler::GetLabel() const {
    // A negative index turns into a huge size_t, so this one test catches both ends.
    if (size_t(index) >= prefabs.size() || !prefabs[size_t(index)]) return {};
    return prefabs[size_t(index)]->name() + "  (" + positionText(number, count) + ")";
}

void ObjectCycler::Previous() { choose(-1); }
void ObjectCycler::Next() { choose(+1); }

void ObjectCycler::choose(int by) {
    if (!enabled()) return;
    // Looks at the lifetime of the thing that is being left, so it must run before index moves. It
    // clears whatever spawned still holds, timed copies of an earlier choice included; exchange
    // empties the list before the first copy is destroyed.
    if (lifetimes[size_t(index)] == 0)
        for (const Ref<Transform>& copy : std::exchange(spawned, {}))
            if (copy) destroy(copy->object());
    index = stepped(index, by, prefabs.size());
    number = index + 1;
    label = GetLabel();
}

void ObjectCycler::Spawn(Vec3 position) {
    if (!enabled()) return;
    const auto chosen = size_t(index);
    GameObject& copy = Assets::instantiate(*prefabs[chosen]); // turned as the prefab is
    copy.transform().setPosition(position + spawnOffsets[chosen]);
    copy.name = "Placed: " + prefabs[chosen]->name() + " (GameObject)";
    // Timed copies leave empty references behind; without this the list would grow with each
    // click.
    std::erase_if(spawned, [](const Ref<Transform>& placed) { return !placed; }); // gone by themselves
    spawned.push_back(copy.transform());
    if (lifetimes[chosen] != 0) destroy(copy, lifetimes[chosen]);
}

void CyclerInput::start() {
    // Writes the first label; later ones follow each change.
    if (!restsWithout(*this, bool(ObjectCycler::Instance), "nothing to place with")) showLabel();
}

void CyclerInput::update() {
    if (!pointerOverButton && !EventSystem::pointerOverUi() && Keys::mouseUp(0)) SpawnAtPointer();
    if (Keys::up(kA)) Previous();
    if (Keys::up(kD)) Next();
}

void CyclerInput::ShowHint(CycleButtonKind kind) {
    // None leaves the hint as it stands.
    if (!hintText || kind == CycleButtonKind::None) return;
    hintText->setText(kind == CycleButtonKind::Previous ? "The one before" : "The next one");
}

void CyclerInput::HideHint() {
    if (hintText) hintText->setText("");
}

void CyclerInput::Previous() {
    ObjectCycler::Instance->Previous();
    showLabel();
}

void CyclerInput::Next() {
    ObjectCycler::Instance->Next();
    showLabel();
}

void CyclerInput::showLabel() {
    if (labelText) labelText->setText(ObjectCycler::Instance->GetLabel());
}

void CyclerInput::SpawnAtPointer() {
    const Camera* camera = Camera::main();
    if (restsWithout(*this, camera, "no camera to look where it is clicked")) return;
    // The ray has no end, so distance never refuses a click. Without a hit nothing is placed, and
    // hit keeps its old value.
    const auto found = Physics3D::raycast(camera->ray(Keys::pointer()), std::numeric_limits<float>::infinity());
    if (!found) return;
    hit = *found;
    ObjectCycler::Instance->Spawn(hit.point);
}

// Takes the enum as a plain number; one that is neither Previous nor Next does nothing.
void CyclerInput::OnButton(int kind) {
    if (kind == int(CycleButtonKind::Previous)) Previous();
    if (kind == int(CycleButtonKind::Next)) Next();
}

void CycleButton::onPointerEnter(const PointerEvent&) {
    if (!CyclerInput::Instance) return;
    CyclerInput::Instance->pointerOverButton = true;
    CyclerInput::Instance->ShowHint(kind);
}

void CycleButton::onPointerExit(const PointerEvent&) {
    if (!CyclerInput::Instance) return;
    CyclerInput::Instance->pointerOverButton = false;
    CyclerInput::Instance->HideHint();
}

void CycleButton::onPointerClick(const PointerEvent&) {
    // This call comes from the button and not from update(), so a CyclerInput that is switched off
    // has to be asked for here.
    if (CyclerInput::Instance && CyclerInput::Instance->enabled()) CyclerInput::Instance->OnButton(int(kind));
}
