#pragma once

#include <algorithm>
#include <span>
#include <vector>

// How what the journal knows is spread over its leaves.

// A list has one leaf even when it is empty.
constexpr int LeafCount(int entries, int perLeaf) { return std::max(1, (entries + perLeaf - 1) / perLeaf); }

// The first line of each page, for lines of these heights. One that is higher than a page gets one to itself.
std::vector<int> FirstLinesOfPages(std::span<const float> heights, float pageHeight);
