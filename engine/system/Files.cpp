/*
 * Reads whole files, replaces them in one step and looks after the data folder, which one process
 * at a time can claim. A write fills a temporary file beside its target, flushes it and renames it
 * over the target, so a reader meets the old content or the new. When a step fails, the temporary
 * file's destructor cleans up; what a killed process leaves is known by its name and falls to
 * removeUnfinished. Failures of system calls travel through errno to fail, which throws.
 */
#include "engine/system/Files.h"

#include "engine/core/Errors.h"
#include "engine/core/Utf8.h"

#include <cerrno>
#include <chrono>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>
#include <utility>

namespace fs = std::filesystem;

namespace engine::Files {
namespace {

// Empty until a folder is chosen; dataDir then fills in the per-user one.
std::string& chosenDataDir() {
    static std::string path;
    return path;
}

int dataDirClaim = -1; // an open file, locked

std::string perUserFolder() {
    // A relative XDG_DATA_HOME is ignored. Without it the folder lies below HOME, or below /tmp
    // when that is unset or empty.
    const char* data = std::getenv("XDG_DATA_HOME");
    if (data && *data == '/') return absolute(combine({data, "quoddle"}));
    const char* home = std::getenv("HOME");
    return absolute(combine({home && *home ? home : "/tmp", ".local/share/quoddle"}));
}

// Reports errno as the last failed call left it, so nothing that may change it can stand between
// that call and this one.
[[noreturn]] void fail(std::string_view what, const std::string& path) {
    const std::string reason = std::strerror(errno);
    throw InvalidOperation(std::string(what) + " " + path + ": " + reason);
}

constexpr std::string_view kUnfinished = ".unfinished-";
constexpr off_t kLargest = 1 << 30; // bytes; on a damaged disk a file may seem to be larger than any memory

// Closes the file and, unless it was renamed into place, removes it.
struct TemporaryFile {
    std::string path;
    int descriptor;

    // Lies in the target's own folder, because rename cannot cross file systems. mkstemp replaces
    // the six X in place, which gives a name such as "save.json.unfinished-aB3xY9".
    explicit TemporaryFile(const std::string& target, int mode) : path(target + std::string(kUnfinished) + "XXXXXX") {
        descriptor = mkstemp(path.data());
        if (descriptor < 0) fail("cannot write", target);
        // mkstemp makes files that only their owner can read.
        fchmod(descriptor, mode);
    }
    ~TemporaryFile() {
        if (descriptor >= 0) ::close(descriptor);
        if (!path.empty()) ::unlink(path.c_str());
    }
    void write(std::span<const uint8_t> content) {
        while (!content.empty()) {
            // May take less than it was given; the loop goes on with the rest.
            const ssize_t written = ::write(descriptor, content.data(), content.size());
            if (written < 0 && errno == EINTR) continue;
            if (written < 0) fail("cannot write", path);
            content = content.subspan(written);
        }
        // Must be done before the rename, or a power cut could leave the new name on a file
        // without its content.
        if (::fsync(descriptor) != 0) fail("cannot write", path);
    }
    void moveTo(const std::string& target) {
        // Some write errors show only on closing, so this precedes the rename. The -1 keeps the
        // destructor from closing twice.
        if (::close(std::exchange(descriptor, -1)) != 0) fail("cannot write", path);
        if (::rename(path.c_str(), target.c_str()) != 0) fail("cannot replace", target);
        // Tells the destructor that there is nothing left to remove.
        path.clear();
    }
};

std::string fromUtf16(std::span<const uint8_t> content, bool bigEndian) {
    const auto unit = [&](size_t i) -> char32_t {
        if (i + 1 >= content.size()) return 0;
        return bigEndian ? content[i] << 8 | content[i + 1] : content[i + 1] << 8 | content[i];
    };
    std::u32string text;
    for (size_t i = 0; i + 1 < content.size(); i += 2) {
        // Past the end a unit reads as 0, so a first half at the very end finds no partner. An odd
        // last byte is dropped.
        const char32_t first = unit(i), second = unit(i + 2);
        // D800 to DBFF followed by DC00 to DFFF make one character: D83D and DE00 give 0x10000 +
        // 0xF600 = 0x1F600. A half on its own becomes U+FFFD.
        const bool pair = first >> 10 == 0x36 && second >> 10 == 0x37;
        const bool half = first >> 11 == 0x1B && !pair;
        text += pair ? 0x10000 + ((first & 0x3FF) << 10 | (second & 0x3FF)) : half ? U'\uFFFD' : first;
        if (pair) i += 2;
    }
    return toUtf8(text);
}

}

const std::string& dataDir() {
    if (chosenDataDir().empty()) chosenDataDir() = perUserFolder();
    return chosenDataDir();
}

void setDataDir(std::string_view path) { chosenDataDir() = path.empty() ? perUserFolder() : absolute(path); }

bool claimDataDir() {
    // Comes first because the lock belongs to one opening of the file: a second opening would be
    // refused by the process's own older claim.
    releaseDataDir();
    std::error_code ignored;
    fs::create_directories(dataDir(), ignored);
    const std::string path = combine({dataDir(), ".open"});
    // The lock counts, not the file, which stays behind. O_CLOEXEC keeps programs started from
    // here from inheriting the lock and holding it longer.
    dataDirClaim = ::open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
    // A folder in which nothing can be written or locked is nobody's.
    if (dataDirClaim < 0 || ::flock(dataDirClaim, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return true;
    releaseDataDir();
    return false;
}

void releaseDataDir() {
    if (dataDirClaim >= 0) ::close(std::exchange(dataDirClaim, -1));
}

std::optional<Bytes> read(const std::string& path) {
    const int file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC);
    // ENOTDIR means that a part of the path is a file, so there is nothing at this path either.
    if (file < 0 && (errno == ENOENT || errno == ENOTDIR)) return std::nullopt;
    if (file < 0) fail("cannot read", path);
    // Closing may change errno, so the reason is put back before fail reads it.
    const auto giveUp = [&](int reason) {
        ::close(file);
        errno = reason;
        fail("cannot read", path);
    };

    Bytes content;
    struct stat info {};
    if (::fstat(file, &info) == 0 && info.st_size > kLargest) giveUp(EFBIG);
    if (info.st_size > 0) content.reserve(info.st_size + 1);
    size_t length = 0;
    for (;;) {
        // Uses what was reserved and leaves at least 4096 bytes free, so that a result of 0 can
        // only mean the end. Files that state a size of 0, such as those in /proc, are thus read
        // whole too.
        content.resize(std::max(content.capacity(), length + 4096));
        const ssize_t got = ::read(file, content.data() + length, content.size() - length);
        if (got < 0 && errno == EINTR) continue;
        if (got < 0) giveUp(errno);
        if (got == 0) break;
        length += got;
    }
    ::close(file);
    content.resize(length);
    return content;
}

void write(const std::string& path, std::span<const uint8_t> content, int mode) {
    makeDirs(fs::path(path).parent_path());
    TemporaryFile file(path, mode);
    file.write(content);
    // The folder is not flushed: a power cut may bring the old file back, and each save costs half the time.
    file.moveTo(path);
}

void write(const std::string& path, std::string_view text, int mode) {
    write(path, std::span(reinterpret_cast<const uint8_t*>(text.data()), text.size()), mode);
}

// The path must exist: otherwise setAside throws, and the new content goes with the temporary
// file.
void writeAnew(const std::string& path, std::span<const uint8_t> content) {
    makeDirs(fs::path(path).parent_path());
    TemporaryFile file(path, 0644);
    file.write(content);
    setAside(path); // only now: on a full disk everything stays where it is
    file.moveTo(path);
}

// A hard link is enough for a copy, because write puts a new file under the old name and leaves
// the old content untouched. The link is made under a passing name and then renamed, since link
// itself cannot replace an existing copy.
void keepAs(const std::string& path, const std::string& copy) {
    makeDirs(fs::path(copy).parent_path());
    // The name is fixed, so one left by a killed run is removed first; link would fail on it.
    const std::string link = copy + std::string(kUnfinished) + "link";
    ::unlink(link.c_str());
    if (::link(path.c_str(), link.c_str()) != 0) { // not every disk can
        // Copies the bytes instead. When there is no file at path, the copy stays as it was.
        if (const auto content = read(path)) write(copy, *content);
        return;
    }
    const bool isKept = ::rename(link.c_str(), copy.c_str()) == 0;
    const int reason = errno;
    ::unlink(link.c_str()); // still there when both are the same file already
    errno = reason;
    if (!isKept) fail("cannot replace", copy);
}

std::string setAside(const std::string& path) {
    std::string aside = path + ".damaged";
    std::error_code ignored;
    // Tries ".damaged", then ".damaged-2", ".damaged-3" and so on. Links are not followed, so one
    // that leads nowhere also counts as taken.
    for (int number = 2; fs::exists(fs::symlink_status(aside, ignored)); ++number)
        aside = path + ".damaged-" + std::to_string(number);
    if (::rename(path.c_str(), aside.c_str()) != 0) fail("cannot set aside", path);
    return aside;
}

void removeUnfinished() {
    std::error_code ignored;
    const auto anHourAgo = fs::file_time_type::clock::now() - std::chrono::hours(1);
    const auto options = fs::directory_options::skip_permission_denied;
    for (fs::recursive_directory_iterator entry(dataDir(), options, ignored), end; entry != end;
         entry.increment(ignored)) {
        // Fits both the temporary files of writes and the passing links of keepAs.
        const bool isUnfinished = entry->path().filename().string().find(kUnfinished) != std::string::npos;
        if (isUnfinished && entry->is_regular_file(ignored) && entry->last_write_time(ignored) < anHourAgo)
            fs::remove(entry->path(), ignored);
    }
}

bool exists(const std::string& path) {
    std::error_code ignored;
    return fs::exists(path, ignored) && !fs::is_directory(path, ignored);
}

bool remove(const std::string& path) {
    if (::unlink(path.c_str()) == 0) return true;
    if (errno == ENOENT || errno == ENOTDIR) return false;
    fail("cannot delete", path);
}

void removeTree(const std::string& path) {
    const fs::path full = absolute(path);
    std::error_code error;
    // Links may lead out of the folder; one at the very end is deleted itself.
    const fs::path place = fs::weakly_canonical(full.parent_path(), error) / full.filename();
    // Both sides are resolved before they are compared, and an error in either means refusal. The
    // added slash keeps "/data/game-old" from passing as part of "/data/game" and refuses the data
    // folder itself.
    const fs::path allowed = error ? fs::path() : fs::weakly_canonical(dataDir(), error);
    if (error || !place.string().starts_with(allowed.string() + "/"))
        throw InvalidOperation("refused to delete " + full.string() + ": not in the data folder");
    fs::remove_all(full, error);
    if (error) throw InvalidOperation("cannot delete " + full.string() + ": " + error.message());
}

void makeDirs(const std::string& path) {
    std::error_code error;
    // The path is empty when a file name came without a folder; nothing is to be made then.
    if (!path.empty()) fs::create_directories(path, error);
    if (error) throw InvalidOperation("cannot create " + path + ": " + error.message());
}

std::string combine(std::initializer_list<std::string_view> parts) {
    std::string path;
    for (const std::string_view part : parts) {
        // So "/a", "b" gives "/a/b", while "/a", "/c" gives "/c".
        if (part.starts_with('/')) path.clear();
        if (!path.empty() && !part.empty() && !path.ends_with('/')) path += '/';
        path += part;
    }
    return path;
}

std::string absolute(std::string_view path) {
    // Takes ".." away by text alone, without following links. Normalising leaves a final slash,
    // which is cut off so that removeTree finds a name at the end; "/" itself stays.
    std::string full = fs::absolute(path).lexically_normal();
    while (full.size() > 1 && full.ends_with('/')) full.pop_back();
    return full;
}

std::string decodeText(std::span<const uint8_t> content) {
    const auto startsWith = [&](std::initializer_list<uint8_t> mark) {
        return content.size() >= mark.size() && std::equal(mark.begin(), mark.end(), content.begin());
    };
    if (startsWith({0xFF, 0xFE})) return fromUtf16(content.subspan(2), false);
    if (startsWith({0xFE, 0xFF})) return fromUtf16(content.subspan(2), true);
    // The mark is no part of the text. Without any mark the content is taken as UTF-8 and
    // repaired.
    if (startsWith({0xEF, 0xBB, 0xBF})) content = content.subspan(3);
    return repairUtf8({reinterpret_cast<const char*>(content.data()), content.size()});
}

}
