#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Fields.h"
#include "engine/text/Label.h"

inline constexpr int kShowcaseScenes = 31;

// Leads to every scene of the showcase, and hides what lies in front of the effects.
class ShowcaseSceneMenu : public engine::Component {
  public:
    static void LoadShowcaseScene(int number); // from 1; replaces the one that is open

    engine::Ref<engine::Transform> list;
    engine::Ref<engine::Prefab> entry;
    engine::Ref<engine::Label> title;
    bool hideA = false, hideB = false, hideC = false, hideD = false;

    static constexpr auto kFields =
        engine::fields<&ShowcaseSceneMenu::list, &ShowcaseSceneMenu::entry, &ShowcaseSceneMenu::title>();

  protected:
    void start() override;
    void update() override;
};
