/*
 * Hands web addresses to xdg-open as a separate process and learns later, without waiting, whether
 * a browser was found. `openUrl` keeps each process id in `openers`; `foundNoBrowser` collects
 * those that have ended and remembers a failure until the next page.
 */
#include "engine/system/System.h"

#include "engine/core/App.h"
#include "engine/core/Log.h"

#include <algorithm>
#include <cstring>
#include <spawn.h>
#include <sys/wait.h>

extern char** environ;

namespace engine::System {

static std::vector<pid_t> openers;
static bool noBrowser = false;

bool foundNoBrowser() {
    constexpr int kNothingOpensIt = 3; // of xdg-open; a browser that is closed may end with other codes
    std::erase_if(openers, [](pid_t opener) {
        int status = 0;
        // 0 means that it is still running, so it is kept for a later call.
        if (waitpid(opener, &status, WNOHANG) == 0) return false;
        noBrowser |= WIFEXITED(status) && WEXITSTATUS(status) == kNothingOpensIt;
        return true;
    });
    return noBrowser;
}

std::vector<std::string>& openedUrls() {
    static std::vector<std::string> urls;
    return urls;
}

bool openUrl(std::string_view url) {
    if (!url.starts_with("https://") && !url.starts_with("http://")) {
        Log::error("not a web address: " + std::string(url));
        return false;
    }
    if (App::headless()) {
        openedUrls().emplace_back(url);
        return true;
    }

    foundNoBrowser(); // of earlier pages, which no longer matters
    noBrowser = false;
    std::string program = "xdg-open", address(url);
    // The address is one argument with no shell in between, so characters such as & need no
    // quoting.
    char* const arguments[] = {program.data(), address.data(), nullptr};
    pid_t opener = 0;
    // The error is the return value itself, not `errno`.
    if (const int error = posix_spawnp(&opener, program.c_str(), nullptr, nullptr, arguments, environ)) {
        Log::error("cannot open a browser: " + std::string(std::strerror(error)));
        return false;
    }
    openers.push_back(opener);
    return true;
}

}
