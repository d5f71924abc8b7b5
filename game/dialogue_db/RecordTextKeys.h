#pragma once

#include <string_view>

// The texts of guests, drinks and rumors stand in text/records-<text set>.json under the technical name of their object
// plus one of these.
namespace db {

inline constexpr std::string_view kNameKeySuffix = "_Name";
inline constexpr std::string_view kDescriptionKeySuffix = "_Description";

// What the journal knows about a character.
inline constexpr std::string_view kTextKeySuffixA = "_OtherName";
inline constexpr std::string_view kTextKeySuffixB = "_Remark";
inline constexpr std::string_view kTextKeySuffixC = "_Debt";
inline constexpr std::string_view kTextKeySuffixD = "_Trade";
inline constexpr std::string_view kTextKeySuffixE = "_Home";
inline constexpr std::string_view kTextKeySuffixF = "_Fear";
inline constexpr std::string_view kTextKeySuffixG = "_Wish";
inline constexpr std::string_view kTextKeySuffixH = "_Friend";
inline constexpr std::string_view kEntryKeySuffix = "_Saying"; // and a number from 1

}
