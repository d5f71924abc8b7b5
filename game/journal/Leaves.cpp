/*
 * Splits lines into pages greedily: heights 3, 4, 5 on pages of 8 give {0, 2}, as the third would
 * reach 12.
 */
#include "game/journal/Leaves.h"

std::vector<int> FirstLinesOfPages(std::span<const float> heights, float pageHeight) {
    std::vector<int> first{0};
    float used = 0;
    for (int line = 0; line < int(heights.size()); ++line) {
        used += heights[size_t(line)];
        if (used <= pageHeight) continue;
        first.push_back(line);
        used = heights[size_t(line)];
    }
    return first;
}
