/*
 * Writes each message to stderr and then hands the same line to one optional listener; the three
 * severities share this path. A message about a game object or component starts with that object's
 * path. Caught exceptions are logged as errors, so they raise the error count too.
 */
#include "engine/core/Log.h"

#include "engine/core/GameObject.h"

#include <cstdio>
#include <exception>

namespace engine {

namespace {
std::function<void(Log::Level, const std::string&)> listener;
int errors = 0;

std::string describe(const Object& object) {
    if (auto* gameObject = dynamic_cast<const GameObject*>(&object)) return gameObject->path();
    if (auto* component = dynamic_cast<const Component*>(&object)) return component->object().path();
    return {};
}

void write(Log::Level level, std::string_view text, const Object* about) {
    std::string line(text);
    if (about)
        if (std::string where = describe(*about); !where.empty()) line = where + ": " + line;
    // Counted before the listener runs, so a listener that asks for the count finds this error in
    // it.
    if (level == Log::Level::Error) ++errors;
    static constexpr const char* prefixes[] = {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s%s\n", prefixes[int(level)], line.c_str());
    if (listener) listener(level, line);
}
}

void Log::info(std::string_view text, const Object* about) { write(Level::Info, text, about); }
void Log::warning(std::string_view text, const Object* about) { write(Level::Warning, text, about); }
void Log::error(std::string_view text, const Object* about) { write(Level::Error, text, about); }
void Log::setListener(std::function<void(Level, const std::string&)> next) { listener = std::move(next); }
int Log::errorCount() { return errors; }

void detail::reportCaught(const char* what, const Object* about) noexcept {
    try {
        std::string message;
        try {
            // Throwing again is how the type of the exception in flight is found; with none in
            // flight this would terminate the program.
            throw;
        } catch (const std::exception& error) {
            message = error.what();
        } catch (...) {
            message = "unknown exception";
        }
        Log::error(std::string(what) + ": " + message, about);
    } catch (...) {
        // Building the text or calling the listener may throw, and nothing may leave a noexcept
        // function.
        std::fputs("error: an exception could not be reported\n", stderr);
    }
}

}
