#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine::System {

// Opens a web page in the player's browser; false when it is no http address or nothing can open it.
// Without a window the address is only remembered.
bool openUrl(std::string_view url);
std::vector<std::string>& openedUrls();
bool foundNoBrowser(); // for the last page after all, which takes a moment to turn out

}
