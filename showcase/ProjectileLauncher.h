/*
 * Declares the launcher and the label that names its choice. The launcher owns the index into
 * projectiles; the label only reads it, and holds a name taken from the prefab at the last
 * Refresh().
 */
#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Fields.h"
#include "engine/physics3d/Physics3D.h"
#include "engine/text/Label.h"
#include "showcase/Projectile.h"

// Each class holds a reference to the other, so one has to be named ahead.
class LauncherLabel;

// Throws the chosen projectile at what is clicked.
class ProjectileLauncher : public engine::Component {
  public:
    std::vector<engine::Ref<engine::Prefab>> projectiles;
    engine::Ref<engine::Transform> muzzle;
    // start() demands that it lies within projectiles; after that choose() wraps it round.
    int index = 0;
    // Given once, at the throw.
    float launchForce = 500;
    // Not among kFields: start() finds it in the scene.
    engine::Ref<LauncherLabel> label;
    engine::Physics3D::Hit hit; // what was clicked last

    void Next();
    void Previous();
    void SetLaunchForce(float value) { launchForce = value; }

    static constexpr auto kFields = engine::fields<&ProjectileLauncher::projectiles, &ProjectileLauncher::muzzle,
                                                   &ProjectileLauncher::index, &ProjectileLauncher::launchForce>();

  protected:
    void start() override;
    void update() override;

  private:
    void choose(int by);
    void launch();
};

// Names the projectile that a click would throw.
class LauncherLabel : public engine::Component {
  public:
    engine::Ref<engine::GameObject> captionObject;
    engine::Ref<engine::Label> captionText;
    std::string effectName;
    engine::Ref<ProjectileLauncher> launcher;
    // Points into the prefab and is not owned; null when the chosen entry is empty or has no
    // Projectile.
    const Projectile* current = nullptr;                               // as the chosen prefab has it
    float buttonX = 0, buttonY = 0, buttonWidth = 0, buttonHeight = 0; // from the top left of the screen
    // From the left edge of the first button to that of the second: buttonX 20 and spacing 40 put
    // the second at 20 + 40 = 60.
    float buttonSpacing = 0;

    void Refresh();
    bool IsPointerOverButtons() const;

    static constexpr auto kFields =
        engine::fields<&LauncherLabel::captionObject, &LauncherLabel::buttonX, &LauncherLabel::buttonY,
                       &LauncherLabel::buttonWidth, &LauncherLabel::buttonHeight, &LauncherLabel::buttonSpacing>();

  protected:
    void start() override;
    void update() override;
};
