/*
 * Registers the game's types, then runs the program with a callback that makes the runner for
 * MainInstaller.
 */
#include "engine/core/Program.h"
#include "framework/InstallerRunner.h"
#include "game/composition/GameTypes.h"
#include "game/composition/MainInstaller.h"

int main(int argc, char** argv) {
    registerGameTypes();
    return runProgram(argc, argv, [](Scene&) { return std::make_shared<InstallerRunner<MainInstaller>>(); });
}
