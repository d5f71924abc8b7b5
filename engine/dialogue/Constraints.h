#pragma once

#include "engine/core/Errors.h"

#include <cstdint>
#include <set>
#include <string>
#include <string_view>

namespace engine {

class DatabaseObject;

// What the story project permits as the value of a property.
class Constraint {
  public:
    virtual ~Constraint() = default;
};

class BoolConstraint : public Constraint {
  public:
    explicit BoolConstraint(bool fixed) : fixed(fixed) {}
    const bool fixed;
};

class EnumConstraint : public Constraint {
  public:
    enum class Mode : int32_t { OneOf, AnyOf };
    EnumConstraint(bool fixed, std::string_view mode); // the mode's name; another one is an argument error
    const bool fixed;
    const Mode mode;
};

class NumberConstraint : public Constraint {
  public:
    NumberConstraint(double lowest, double highest) : lowest(lowest), highest(highest) {}
    bool accepts(double number) const { return number >= lowest && number <= highest; }
    const double lowest, highest;
};

class TextConstraint : public Constraint {
  public:
    TextConstraint(double maxLength, std::string_view pattern) : maxLength(maxLength), pattern(pattern) {}
    const double maxLength;
    const std::string pattern;
};

// Lists are separated by commas. An object is accepted when one of its type names is in either list of types and it
// is of one of the kinds.
class ReferenceConstraint : public Constraint {
  public:
    ReferenceConstraint(std::string_view types, std::string_view text, std::string_view kinds,
                        std::string_view moreTypes);
    bool accepts(const DatabaseObject& object) const;
    const std::string text;

  private:
    std::set<std::string, std::less<>> types_, moreTypes_;
    uint32_t kinds_ = 0;
};

class ReferenceListConstraint : public ReferenceConstraint {
  public:
    ReferenceListConstraint(int32_t maxCount, std::string_view types, std::string_view text, std::string_view kinds,
                            std::string_view moreTypes)
        : ReferenceConstraint(types, text, kinds, moreTypes), maxCount(maxCount) {}
    const int32_t maxCount;
};

}
