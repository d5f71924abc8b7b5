#pragma once

#include <array>
#include <cstdint>
#include <string_view>

// The store platform knows achievements by these names; the story's achievement nodes use the same numbers.
// clang-format off
#define ACHIEVEMENTS(NAME)                                                                                            \
    NAME(Achievement0) NAME(Achievement1) NAME(Achievement2) NAME(Achievement3) NAME(Achievement4)                    \
    NAME(Achievement5) NAME(Achievement6) NAME(Achievement7) NAME(Achievement8) NAME(Achievement9)                    \
    NAME(Achievement10) NAME(Achievement11) NAME(Achievement12) NAME(Achievement13) NAME(Achievement14)               \
    NAME(Achievement15) NAME(Achievement16) NAME(Achievement17) NAME(Achievement18) NAME(Achievement19)               \
    NAME(Achievement20) NAME(Achievement21) NAME(Achievement22) NAME(Achievement23) NAME(Achievement24)               \
    NAME(Achievement25) NAME(Achievement26) NAME(Achievement27) NAME(Achievement28) NAME(Achievement29)               \
    NAME(Achievement30) NAME(Achievement31) NAME(Achievement32) NAME(Achievement33) NAME(Achievement34)               \
    NAME(Achievement35) NAME(Achievement36) NAME(CatchZonePoked) NAME(DrinkServed) NAME(LidMoved)                     \
    NAME(Achievement40) NAME(OrderMissed) NAME(RumorCompleted) NAME(ServedWithBase) NAME(Achievement44)               \
    NAME(Achievement45) NAME(CatchZoneFull) NAME(SpecialLine) NAME(Achievement48)
// clang-format on

#define ENUMERATOR(name) name,
enum class AchievementId : int32_t { ACHIEVEMENTS(ENUMERATOR) };
#undef ENUMERATOR

#define TEXT(name) #name,
inline constexpr std::array kAchievementNames = std::to_array<std::string_view>({ACHIEVEMENTS(TEXT)});
#undef TEXT
#undef ACHIEVEMENTS

inline constexpr int kAchievementCount = int(kAchievementNames.size());
