#pragma once

#include "game/config/TextOptionList.h"

#include <string>
#include <string_view>

inline constexpr std::string_view kNarratorToken = "narrator"; // only for GetTokenText

// How the story speaks of the player. The chosen option, GameStateRecord::VariantIndex, decides which words replace the
// tokens of a text. An option that does not exist throws.
class IOptionTextTokens {
  public:
    virtual ~IOptionTextTokens() = default;
    virtual std::string GetTokenText(std::string_view token, int option) const = 0; // empty for an unknown token
    virtual const std::vector<TextOption>& Options() const = 0;
    virtual std::string ReplaceTokens(std::string_view text, int option) const = 0;
    virtual void SelectOption(int option) = 0; // tells the story
};
