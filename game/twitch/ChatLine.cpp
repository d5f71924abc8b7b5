#include "game/twitch/ChatLine.h"

#include <algorithm>

// Up to the separator, which is dropped from `rest` as well.
static std::string_view takeUntil(char separator, std::string_view& rest) {
    const size_t end = std::min(rest.find(separator), rest.size());
    const std::string_view taken = rest.substr(0, end);
    rest.remove_prefix(std::min(end + 1, rest.size()));
    return taken;
}

static std::string displayNameIn(std::string_view tags) {
    constexpr std::string_view key = "display-name=";
    while (!tags.empty()) {
        const std::string_view tag = takeUntil(';', tags);
        if (tag.starts_with(key)) return std::string(tag.substr(key.size()));
    }
    return {};
}

ChatLine::ChatLine(std::string_view line) {
    if (line.starts_with('@')) DisplayName = displayNameIn(takeUntil(' ', line).substr(1));
    if (line.starts_with(':')) {
        std::string_view origin = takeUntil(' ', line).substr(1);
        FromServer = origin.find('!') == origin.npos;
        Origin = takeUntil('!', origin);
    }
    Command = takeUntil(' ', line);
    while (!line.empty()) {
        const bool last = line.starts_with(':');
        Parameters.emplace_back(last ? line.substr(1) : takeUntil(' ', line));
        if (last) break;
    }
}

const std::string& ChatLine::Parameter(size_t index) const {
    static const std::string none;
    return index < Parameters.size() ? Parameters[index] : none;
}
