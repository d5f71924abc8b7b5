/*
 * Turns the textual rules of property constraints into enum modes, sets of type names and a bit
 * mask of kinds, all in the constructors. Checking an object afterwards only consults these, so an
 * unknown mode or kind already fails at construction.
 */
#include "engine/dialogue/Constraints.h"

#include "engine/dialogue/DatabaseObject.h"

namespace engine {

namespace {

// Separate bits, so one mask can permit both: "Thing, FlowNode" gives 1 | 2 = 3.
enum Kinds : uint32_t { Thing = 1, FlowNode = 2 };

std::string_view trimmed(std::string_view text) {
    const size_t first = text.find_first_not_of(" \t");
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(" \t") - first + 1);
}

// Blank parts are skipped: "A, ,B," visits "A" and "B". Both clamps serve the last part, which may
// have no comma behind it; removing it empties the list and ends the loop.
template <class F> void eachPart(std::string_view list, F&& visit) {
    while (!list.empty()) {
        const size_t comma = std::min(list.find(','), list.size());
        if (auto part = trimmed(list.substr(0, comma)); !part.empty()) visit(part);
        list.remove_prefix(std::min(comma + 1, list.size()));
    }
}

EnumConstraint::Mode modeNamed(std::string_view name) {
    if (name == "OneOf") return EnumConstraint::Mode::OneOf;
    if (name == "AnyOf") return EnumConstraint::Mode::AnyOf;
    throw ArgumentError("unknown enum constraint mode: " + std::string(name));
}

uint32_t kindNamed(std::string_view name) {
    if (name == "None") return 0;
    if (name == "Thing") return Thing;
    if (name == "FlowNode") return FlowNode;
    throw ArgumentError("unknown kind of object: " + std::string(name));
}

bool intersects(const std::set<std::string, std::less<>>& types, const DatabaseObject& object) {
    return std::any_of(types.begin(), types.end(), [&](const std::string& type) { return object.isA(type); });
}

}

EnumConstraint::EnumConstraint(bool fixed, std::string_view mode) : fixed(fixed), mode(modeNamed(mode)) {}

ReferenceConstraint::ReferenceConstraint(std::string_view types, std::string_view text, std::string_view kinds,
                                         std::string_view moreTypes)
    : text(text) {
    eachPart(types, [&](std::string_view type) { types_.emplace(type); });
    eachPart(moreTypes, [&](std::string_view type) { moreTypes_.emplace(type); });
    eachPart(kinds, [&](std::string_view kind) { kinds_ |= kindNamed(kind); });
}

// An object counts as exactly one kind, decided by its flow kind. With no kinds listed, or only
// "None", the mask stays 0 and every object is refused; the same goes for two empty type lists.
bool ReferenceConstraint::accepts(const DatabaseObject& object) const {
    const uint32_t kind = object.flowKind() == FlowKind::None ? Thing : FlowNode;
    return (kinds_ & kind) && (intersects(types_, object) || intersects(moreTypes_, object));
}

}
