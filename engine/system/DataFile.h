#pragma once

#include "engine/core/Json.h"

#include <string>

namespace engine::detail {

// Small JSON objects in the data folder. A file that cannot be read is logged and set aside as NAME.damaged, so that
// the next write does not destroy it.
Json readDataFile(const std::string& name);
bool writeDataFile(const std::string& name, const Json& content); // false: logged, the old content is still there

}
