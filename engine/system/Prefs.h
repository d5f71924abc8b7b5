#pragma once

#include <string>
#include <string_view>

namespace engine {

// Small texts by key, outside of any saved game. Changes last beyond this run only after `save`.
namespace Prefs {
void setString(std::string_view key, std::string_view value);
std::string getString(std::string_view key, std::string_view fallback = "");
bool has(std::string_view key);
void remove(std::string_view key);
void clear();
bool save(); // false: logged, the stored preferences are as they were
}

}
