#pragma once

#include <nlohmann/json.hpp>

namespace engine {

// Members keep the order of the file: animator states, sounds and variables are listed in it.
using Json = nlohmann::ordered_json;

}
