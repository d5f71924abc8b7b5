#pragma once

#include "game/dialogue/texts/IOptionTextTokens.h"

class OptionTextTokens : public IOptionTextTokens {
  public:
    std::string GetTokenText(std::string_view token, int option) const override;
    const std::vector<TextOption>& Options() const override { return TextOptionList::instance().Options; }
    std::string ReplaceTokens(std::string_view text, int option) const override;
    void SelectOption(int option) override;

  private:
    const TextOption& optionAt(int index) const;
};
