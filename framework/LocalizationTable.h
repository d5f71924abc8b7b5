#pragma once

#include <map>
#include <string>

// Texts of one language at a time, from text/plain/<language>.json. The game's own texts are LocalizedStrings.
class LocalizationTable {
  public:
    // The key with the language's name when the text is missing; throws when the language is.
    std::string Get(const std::string& key, const std::string& language);

  private:
    std::string language_;
    std::map<std::string, std::string> texts_;
};
