/*
 * Throws the chosen projectile from the muzzle towards the clicked point and keeps its name on the
 * screen. ProjectileLauncher and LauncherLabel each look the other up in start(). A new choice
 * calls Refresh(), which reads the name from the prefab, and the label's update() writes it out.
 */
#include "showcase/ProjectileLauncher.h"

#include "engine/render/Camera.h"
#include "engine/system/Screen.h"
#include "engine/ui/EventSystem.h"
#include "showcase/Checks.h"
#include "showcase/Effects.h"

#include <algorithm>

using namespace engine;

namespace {
constexpr float kReach = 100;

// Looks into the prefab without making a copy. launch() uses the Rigidbody untested, so start()
// asks this of every projectile.
bool canFly(const Ref<Prefab>& prefab) {
    const auto* root = prefab ? prefab->peek<Transform>() : nullptr;
    const auto* projectile = root ? root->get<Projectile>() : nullptr;
    return projectile && projectile->body && root->get<Rigidbody>();
}
}

void ProjectileLauncher::start() {
    label = findInScene<LauncherLabel>(*this);
    if (restsWithout(*this, !projectiles.empty() && std::ranges::all_of(projectiles, canFly),
                     "no projectiles to throw, or not all of them can fly") ||
        restsWithout(*this, index >= 0 && size_t(index) < projectiles.size(), "no projectile of this index"))
        return;
    restsWithout(*this, muzzle && label, "a launcher needs a muzzle and a label");
}

void ProjectileLauncher::update() {
    if (Keys::down(kRightKey)) Next();
    if (Keys::down(kD)) Next();
    if (Keys::down(kA) || Keys::down(kLeftKey)) Previous();
    if (Keys::mouseDown(0) && !EventSystem::pointerOverUi()) launch();
}

void ProjectileLauncher::Next() { choose(+1); }
void ProjectileLauncher::Previous() { choose(-1); }

void ProjectileLauncher::choose(int by) {
    index = stepped(index, by, projectiles.size());
    if (label) label->Refresh();
}

void ProjectileLauncher::launch() {
    const Camera* camera = Camera::main();
    // No camera and nothing within reach end alike: no throw, and hit stays as it was.
    const auto aim = camera ? Physics3D::raycast(camera->ray(Keys::pointer()), kReach) : std::nullopt;
    if (!aim) return;
    hit = *aim;
    GameObject& thrown = Assets::instantiate(*projectiles[size_t(index)], muzzle->position());
    // Has to come before the force, whose direction is the projectile's own z axis after this
    // turn.
    thrown.transform().lookAt(hit.point);
    thrown.get<Rigidbody>()->addForce(thrown.transform().rotation() * Vec3{0, 0, launchForce});
}

void LauncherLabel::start() {
    launcher = findInScene<ProjectileLauncher>(*this);
    const Transform* caption = captionObject ? captionObject->transform().find(kEffectName) : nullptr;
    captionText = caption ? caption->get<Label>() : nullptr;
    if (restsWithout(*this, launcher && captionText, "a launcher's label needs a launcher and a caption")) return;
    Refresh();
}

void LauncherLabel::update() { captionText->setText(effectName); }

void LauncherLabel::Refresh() {
    // A negative index becomes huge as size_t and fails here too.
    if (!launcher || size_t(launcher->index) >= launcher->projectiles.size()) return;
    const Ref<Prefab>& chosen = launcher->projectiles[size_t(launcher->index)];
    current = chosen ? chosen->peek<Projectile>() : nullptr;
    // The name is that of the body prefab, not of the projectile; without one it is empty.
    effectName = current && current->body ? current->body->name() : "";
}

bool LauncherLabel::IsPointerOverButtons() const {
    // Flips y to count from the top: on a screen 1080 high, 1000 becomes 80.
    const Vec2 pointer{Keys::pointer().x, Screen::size().y - Keys::pointer().y};
    // The left and upper edges belong to a button, the right and lower ones do not, so buttons
    // that touch share no point.
    auto within = [&](float left) {
        return pointer.x >= left && pointer.x < left + buttonWidth && pointer.y >= buttonY &&
               pointer.y < buttonY + buttonHeight;
    };
    return within(buttonX) || within(buttonX + buttonSpacing);
}
