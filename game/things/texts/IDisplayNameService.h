#pragma once

#include "engine/records/FixedString.h"

#include <cstdint>
#include <string>
#include <string_view>

struct NamePair {
    std::string First; // shown with what they say
    std::string Second;
    bool operator==(const NamePair&) const = default;
};

// What a character is called, in the current language. It changes as the story goes on: every name variant is a pair.
// `characterKey` is an ArticyObjectRecord's ObjectKey. Nobody of that key or id: the call throws.
class IDisplayNameService {
  public:
    virtual ~IDisplayNameService() = default;
    virtual NamePair GetCurrentNamePair(std::string_view characterKey) = 0;
    virtual int GetCurrentNameVariant(std::string_view characterKey) = 0; // the running game's; never throws
    virtual NamePair GetNamePair(uint64_t characterId, int variant) = 0;
    virtual NamePair GetNamePairByKey(std::string_view characterKey, int variant) = 0;
    NamePair GetNamePairByFixedKey(const engine::FixedString64& characterKey, int variant) { // as records keep it
        return GetNamePairByKey(characterKey.view(), variant);
    }
};
