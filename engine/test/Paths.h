#pragma once

#include <string>
#include <string_view>

namespace engine {

std::string sourcePath(std::string_view below); // "content/story" of this checkout
std::string buildPath(std::string_view below);  // the same of the build: "content" is what the game reads

}
