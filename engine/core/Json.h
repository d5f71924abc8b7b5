#pragma once

// The library's literal operators make every file compile a whole parser, two seconds each. Nobody uses them, so their
// bodies become templates that are never made.
#define _json(text, size)                                                                                              \
    _json(text, size);                                                                                                 \
    template <class> nlohmann::json notInstantiated(text, size)
#define _json_pointer(text, size)                                                                                      \
    _json_pointer(text, size);                                                                                         \
    template <class> nlohmann::json::json_pointer notInstantiated(text, size, void*)
#define JSON_HAS_FILESYSTEM 0 // paths in JSON are texts
#define JSON_HAS_EXPERIMENTAL_FILESYSTEM 0
#include <nlohmann/json.hpp>
#undef _json
#undef _json_pointer

namespace engine {

// Members keep the order of the file: animator states, sounds and variables are listed in it.
using Json = nlohmann::ordered_json;

// The beginning of a value, for error messages: files can hold any length and depth.
std::string excerpt(const Json& json);

}
