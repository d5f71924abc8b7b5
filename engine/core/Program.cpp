/*
 * Turns a command line into one run of the app and an exit code. Options are read over the
 * caller's configuration, then the app is started, stepped until something asks it to quit, and
 * shut down. A headless run steps by a fixed frame time as fast as it can, while a windowed one
 * leaves the pace to the app's loop. Failures reach the outermost function as exceptions, which
 * prints them and picks the code.
 */
#include "engine/core/Program.h"

#include "engine/assets/Project.h"
#include "engine/core/InputList.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/render/Renderer.h"
#include "engine/system/Screen.h"
#include "engine/time/Timers.h"

#include <cstdio>
#include <filesystem>
#include <span>

namespace engine {

namespace {

constexpr const char* kOptions = R"(  --headless          play without window and sound, as fast as possible
  --seconds N         end after N seconds of game time
  --play FILE         feed the inputs written in FILE; a headless run ends with them unless --seconds says otherwise
  --picture FILE.png  write what is on screen at the end
  --data DIR          keep settings and saves in DIR
  --seed N            repeat a run: the same chances every time
  --size WxH          the window's size
)";
constexpr float kFrame = 1.0f / 60;

struct Options {
    AppConfig app;
    // Unset means no time limit, which differs from 0: that ends the run before its first frame.
    std::optional<float> seconds;
    std::string picture, play;
    bool help = false;
};

// Accepts only text that is a number from start to end, neither negative nor infinite nor NaN. T
// decides the range, so "1.5" fails for an int.
template <class T> T numberOf(std::string_view option, std::string_view text) {
    const auto value = numberIn<T>(text);
    if (!value || *value < T{} || !std::isfinite(double(*value)))
        throw ArgumentError(std::string(option) + ": \"" + std::string(text) + "\" is no number it can use");
    return *value;
}

Vec2i sizeOf(std::string_view text) {
    const size_t cross = text.find('x');
    if (cross == std::string_view::npos) throw ArgumentError("--size: expected WxH, like 1280x720");
    // For "1280x720" the x is at index 4, which leaves "1280" and "720". A second x ends up in the
    // height and is refused there.
    const Vec2i size{numberOf<int>("--size", text.substr(0, cross)), numberOf<int>("--size", text.substr(cross + 1))};
    if (size.x < 16 || size.y < 16 || size.x > 16384 || size.y > 16384) throw ArgumentError("--size: out of range");
    return size;
}

Options readOptions(std::span<const char* const> arguments, AppConfig config) {
    Options options{.app = std::move(config)};
    for (size_t i = 0; i < arguments.size(); ++i) {
        const std::string_view option = arguments[i];
        // Moves the loop's own index on, so the value is not read as an option afterwards. The
        // next argument is taken as it is, even one that starts with dashes.
        auto value = [&]() -> std::string {
            if (++i == arguments.size()) throw ArgumentError(std::string(option) + " needs a value");
            return arguments[i];
        };
        if (option == "--headless")
            options.app.window = options.app.sound = false;
        else if (option == "--seconds")
            options.seconds = numberOf<float>(option, value());
        else if (option == "--play")
            options.play = value();
        else if (option == "--picture")
            options.picture = value();
        else if (option == "--data")
            options.app.dataDir = value();
        else if (option == "--seed")
            options.app.seed = numberOf<uint64_t>(option, value());
        else if (option == "--size")
            options.app.size = sizeOf(value());
        else if (option == "--help" || option == "-h")
            options.help = true;
        else
            throw ArgumentError("unknown option " + std::string(option));
    }
    // Checked after the loop because the options may come in any order. Asking for help is let
    // through, since nothing is played then.
    if (!options.app.window && !options.seconds && options.play.empty() && !options.help)
        throw ArgumentError("--headless needs --seconds or --play: nobody could end it");
    return options;
}

// The content lies beside the program or one folder up, wherever it is started from.
std::string findContent(const std::string& wanted) {
    namespace fs = std::filesystem;
    std::error_code ignored;
    // The link names the running executable on Linux. If it cannot be read the path is empty, and
    // the search falls back to the current directory.
    const fs::path program = fs::read_symlink("/proc/self/exe", ignored).parent_path();
    for (const fs::path& folder : {program / wanted, program.parent_path() / wanted})
        if (fs::exists(folder, ignored)) return folder.string();
    // Found nowhere: the name is returned unchanged, and whoever opens it has to report the
    // failure.
    return wanted;
}

int play(const Options& options, Compose compose) {
    InputList inputs;
    if (!options.play.empty()) inputs = InputList::read(options.play);
    // Taken before the start, so errors logged while starting count against the run as well.
    const int errorsBefore = Log::errorCount();
    auto beforeFrame = [&](float) {
        const float time = Time::time(); // a slow start delays the inputs with everything else
        // Half a frame of slack absorbs rounding in the summed time: for 1 second the limit is
        // about 0.9917, which frame 59 (0.983) misses and frame 60 reaches. Without --seconds,
        // only a headless run ends with its inputs; a windowed one plays on.
        if (options.seconds ? time >= *options.seconds - kFrame / 2 : !options.app.window && inputs.done())
            return App::quit();
        inputs.feed(time);
    };

    // Shuts the app down even when starting or a frame throws. Being declared after the inputs and
    // the callback, it acts before they are destroyed. On a normal end it follows the explicit
    // call below, so shutDown must bear being called twice.
    const struct AtLast {
        ~AtLast() { App::shutDown(); }
    } whateverHappens;
    App::start(options.app, std::move(compose));
    if (options.app.window) {
        App::loop(beforeFrame);
    } else {
        // The callback also runs before the first step, so inputs due at time 0 reach the first
        // frame.
        for (beforeFrame(kFrame); !App::quitRequested(); beforeFrame(kFrame)) App::step(kFrame);
    }
    // Has to come before shutDown, while there is still a screen to save.
    if (!options.picture.empty()) savePicture(options.picture);
    const int code = App::shutDown();
    // A headless run that logged any error returns 1, so scripts can notice it; a windowed run
    // keeps the app's own code.
    return !options.app.window && Log::errorCount() > errorsBefore ? 1 : code;
}

}

// Returns 0 for help, 2 for a wrong command line and 1 for other exceptions; otherwise the result
// of the run.
int runProgram(int argc, const char* const* argv, Compose compose, AppConfig config, const char* usage) {
    try {
        config.content = findContent(config.content);
        // The first argument is the program's own name and is skipped, so argc must be at least 1.
        const Options options = readOptions(std::span(argv, size_t(argc)).subspan(1), std::move(config));
        if (!options.help) return play(options, std::move(compose));
        std::printf("usage: %s%s", usage, kOptions);
        return 0;
    } catch (const ArgumentError& error) {
        std::fprintf(stderr, "%s\nusage: %s%s", error.what(), usage, kOptions);
        // The specific handlers have to stand before the one for std::exception, which would
        // otherwise catch theirs as well.
        return 2;
    } catch (const AlreadyOpen& error) {
        std::fprintf(stderr, "%s\n", error.what());
        if (!App::headless()) detail::showMessage(Project::current().title, error.what());
        return 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n(--headless plays without a window; --help names the options)\n", error.what());
        return 1;
    }
}

}
