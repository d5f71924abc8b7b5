#include "engine/core/Numbers.h"
#include "engine/core/Program.h"
#include "showcase/ShowcaseSceneMenu.h"
#include "showcase/ShowcaseTypes.h"

#include <cstdio>

// showcase [number of the scene] [options of the game]
int main(int argc, char** argv) {
    std::vector<const char*> options(argv, argv + argc);
    int number = 1;
    if (const auto wanted = argc > 1 ? engine::numberIn<int>(argv[1]) : std::nullopt) {
        number = *wanted;
        options.erase(options.begin() + 1);
    }
    if (number < 1 || number > kShowcaseScenes) {
        std::fprintf(stderr, "--showcase: the scenes are numbered 1 to %d\n", kShowcaseScenes);
        return 2;
    }
    registerShowcaseTypes();
    auto open = [number](engine::Scene&) {
        ShowcaseSceneMenu::LoadShowcaseScene(number);
        return std::shared_ptr<engine::GameRoot>();
    };
    return engine::runProgram(int(options.size()), options.data(), open, {.projectScene = "showcase/program.json"});
}
