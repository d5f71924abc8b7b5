/*
 * Puts the checkout's or build's folder, fixed when compiling, before a path.
 */
#include "engine/test/Paths.h"

namespace engine {

std::string sourcePath(std::string_view below) { return QUODDLE_SOURCE_DIR "/" + std::string(below); }
std::string buildPath(std::string_view below) { return QUODDLE_BINARY_DIR "/" + std::string(below); }

}
