#pragma once

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

using Bytes = std::vector<uint8_t>;

// Whole files, by full path. What goes wrong in reading or writing throws InvalidOperation.
namespace Files {
// The folder for everything the player keeps. Set once at the start of a run; empty means the per-user folder.
const std::string& dataDir();
void setDataDir(std::string_view path);

// False while another program has it. However a program ends, the folder is free again.
bool claimDataDir();
void releaseDataDir();

std::optional<Bytes> read(const std::string& path); // nothing when there is no such file
// Makes missing folders. Afterwards the file holds either all of the new content or, after an error, the old.
void write(const std::string& path, std::span<const uint8_t> content, int mode = 0644);
void write(const std::string& path, std::string_view text, int mode = 0644);
// The same for a file that cannot be read: it is set aside instead of overwritten.
void writeAnew(const std::string& path, std::span<const uint8_t> content);
// Gives the file a second name, under which it stays when the first one is written anew.
void keepAs(const std::string& path, const std::string& copy);
std::string setAside(const std::string& path); // renames it to a name that was free, which is returned
// Deletes what killed writes left in the data folder more than an hour ago; later ones may still be under way.
void removeUnfinished();
bool exists(const std::string& path);     // a file; never throws
bool remove(const std::string& path);     // false when there was none
void removeTree(const std::string& path); // only below dataDir()
void makeDirs(const std::string& path);

// Joins with one separator each; empty parts are skipped, an absolute part drops what came before it.
std::string combine(std::initializer_list<std::string_view> parts);
std::string absolute(std::string_view path);              // without "." and ".."
std::string decodeText(std::span<const uint8_t> content); // UTF-8, or what a byte-order mark says
}

}
