/*
 * Stores achievements and counts in a JSON file and gives access to the backend in use. A new
 * achievement passes through two lists: `achieve` puts it in `uncommitted_`, a successful `commit`
 * moves it to `unannounced_`, and `runCallbacks` reports it. Before `start` and after `shutdown`,
 * the calls that read or change anything refuse.
 */
#include "engine/system/Store.h"

#include "engine/system/DataFile.h"

#include <cstdlib>
#include <utility>

namespace engine {

static constexpr const char* kStoreFile = "achievements.json";

bool LocalStore::start() {
    const Json stored = detail::readDataFile(kStoreFile);
    achievements_.clear();
    stats_.clear();
    const Json achievements = stored.value("achievements", Json::array()),
               stats = stored.value("stats", Json::object());
    // Entries of another type are skipped, here and among the counts.
    for (const Json& achievement : achievements)
        if (achievement.is_string()) achievements_.insert(achievement.get<std::string>());
    for (const auto& [name, value] : stats.items())
        if (value.is_number_integer()) stats_[name] = value.get<int>();
    return started_ = true;
}

void LocalStore::runCallbacks() {
    // The list is emptied before the first event, so what a listener achieves and commits waits
    // for the next call.
    for (const std::string& achievement : std::exchange(unannounced_, {})) achievementStored.emit(achievement);
}

std::string LocalStore::userName() {
    const char* name = std::getenv("USER");
    return started_ && name ? name : "";
}

std::optional<bool> LocalStore::achieved(std::string_view achievement) {
    if (!started_) return std::nullopt;
    return achievements_.contains(achievement);
}

bool LocalStore::achieve(std::string_view achievement) {
    if (!started_) return false;
    // Only a new one is queued, so repeating an achievement succeeds without a second
    // announcement.
    if (achievements_.emplace(achievement).second) uncommitted_.emplace_back(achievement);
    return true;
}

std::optional<int> LocalStore::stat(std::string_view name) {
    if (!started_) return std::nullopt;
    const auto found = stats_.find(name);
    // A count never set reads as 0; nothing is returned only when the store has not started.
    return found == stats_.end() ? 0 : found->second;
}

bool LocalStore::setStat(std::string_view name, int value) {
    if (started_) stats_.insert_or_assign(std::string(name), value);
    return started_;
}

bool LocalStore::commit() {
    if (!started_) return false;
    if (!detail::writeDataFile(kStoreFile, {{"achievements", achievements_}, {"stats", stats_}})) {
        warned.emit("achievements could not be written; the next commit tries again");
        return false;
    }
    // Reached only after the file was written; until then the names stay queued for another try.
    for (std::string& achievement : std::exchange(uncommitted_, {})) unannounced_.push_back(std::move(achievement));
    return true;
}

namespace Store {
namespace {

std::unique_ptr<StoreBackend>& current() {
    static std::unique_ptr<StoreBackend> backend = std::make_unique<LocalStore>();
    return backend;
}

}

StoreBackend& backend() { return *current(); }

// The former backend is destroyed here, and references obtained from `backend()` end with it.
void use(std::unique_ptr<StoreBackend> backend) { current() = std::move(backend); }

}
}
