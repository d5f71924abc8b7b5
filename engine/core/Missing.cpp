// Stands in for modules that are not there yet; their own definitions win.
#include "engine/assets/Asset.h"
#include "engine/assets/Project.h"
#include "engine/core/Phases.h"
#include "engine/system/Screen.h"

// A weak definition gives way at link time to an ordinary one of the same signature, without a
// duplicate symbol error. Where there is no other, the program links with this one.
#define MISSING [[gnu::weak]]

namespace engine {
namespace phases {
MISSING void finishLoads() {}
MISSING void dispatchInput() {}
MISSING void dispatchPointer() {}
MISSING void stepTweens() {}
MISSING void stepAnimators() {}
MISSING void updateSound() {}
MISSING void updateLayout() {}
MISSING void draw() {}
// Zero reports that nothing was left over.
MISSING int clearTweens() { return 0; }
MISSING int clearInput() { return 0; }
MISSING void clearUi() {}
MISSING void clearSound() {}
MISSING int clearLoads() { return 0; }
MISSING void registerInputTypes() {}
MISSING void registerRenderTypes() {}
MISSING void registerAnimTypes() {}
MISSING void registerUiTypes() {}
MISSING void registerTextTypes() {}
MISSING void registerAudioTypes() {}
}
namespace Assets {
MISSING void setRoot(std::string) {}
}
MISSING void Project::reload() {}
MISSING const Project& Project::current() {
    // Built on the first call and shared by all later ones, so the returned reference stays valid
    // while the program runs.
    static Project project;
    return project;
}
// Every layer name maps to 0, unknown ones included, and no error is raised.
MISSING int Project::layer(std::string_view) const { return 0; }
namespace detail {
MISSING void openWindow(const std::string&, Vec2i) {}
MISSING void openHeadless(Vec2i) {}
MISSING void closeWindow() {}
MISSING Object* loadReferencedAsset(const std::type_info&, const std::string&) { return nullptr; }
}
}
