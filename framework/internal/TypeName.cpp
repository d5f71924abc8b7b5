/*
 * Demangles through the C++ ABI; the buffer comes from malloc, hence std::free, and a failure
 * gives the raw name.
 */
#include "framework/internal/TypeName.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>

std::string typeName(const std::type_info& type) {
    int status = 0;
    const std::unique_ptr<char, decltype(&std::free)> readable(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
    return status == 0 ? readable.get() : type.name();
}
