#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace engine {

class Object;

namespace Log {
void info(std::string_view text, const Object* about = nullptr);
void warning(std::string_view text, const Object* about = nullptr);
void error(std::string_view text, const Object* about = nullptr);

enum class Level { Info, Warning, Error };
// Sees every message besides the console; the program counts errors here, tests collect them.
void setListener(std::function<void(Level, const std::string&)> listener);
int errorCount();
}

namespace detail {
void reportCaught(const char* what, const Object* about) noexcept; // call inside a catch block

// Runs one callback; an exception is logged and ends that callback only.
template <class F> void guarded(const char* what, const Object* about, F&& f) {
    try {
        f();
    } catch (...) {
        reportCaught(what, about);
    }
}
}

}
