#pragma once

#include <string>
#include <string_view>
#include <vector>

// One line of the chat's protocol, taken apart. What viewers write only ever stands in the last parameter.
struct ChatLine {
    explicit ChatLine(std::string_view line);

    std::string DisplayName; // as a tag says it; empty without one
    std::string Origin;      // the login of a viewer, or a server's name
    bool FromServer = true;
    std::string Command;
    std::vector<std::string> Parameters;

    const std::string& Parameter(size_t index) const; // empty when there are fewer
    const std::string& Text() const { return Parameter(Parameters.size() - 1); }
};
