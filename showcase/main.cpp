/*
 * Starts the program on one scene of the showcase. A leading scene number is taken off the
 * arguments, the rest go on to runProgram(), and the callback it gets loads the chosen scene.
 */
#include "engine/core/Numbers.h"
#include "engine/core/Program.h"
#include "showcase/ShowcaseSceneMenu.h"
#include "showcase/ShowcaseTypes.h"

#include <cstdio>

constexpr const char* kUsage = R"(./play --showcase [N] [options]
  N                   open the scene of this number, as in --showcase 12; it comes first
)";

int main(int argc, char** argv) {
    std::vector<const char*> options(argv, argv + argc);
    int number = 1;
    // With no argument, or an option in first place, scene 1 opens. Text that is no number becomes
    // 0, which the range check below refuses.
    if (argc > 1 && argv[1][0] != '-') {
        number = engine::numberIn<int>(argv[1]).value_or(0);
        options.erase(options.begin() + 1);
    }
    if (number < 1 || number > kShowcaseScenes) {
        std::fprintf(stderr, "--showcase: there is no scene \"%s\", they are numbered 1 to %d\n", argv[1],
                     kShowcaseScenes);
        return 2;
    }
    registerShowcaseTypes();
    auto open = [number](engine::Scene&) {
        ShowcaseSceneMenu::LoadShowcaseScene(number);
        return std::shared_ptr<engine::GameRoot>();
    };
    return engine::runProgram(int(options.size()), options.data(), open, {.projectScene = "showcase/program.json"},
                              kUsage);
}
