#pragma once

#include "engine/core/Fields.h"

#include <cstdint>

namespace engine {

struct LayerMask {
    uint32_t bits = ~0u;
    bool has(int layer) const { return bits >> layer & 1; }
    bool operator==(const LayerMask&) const = default;
};
template <> struct FieldCodec<LayerMask> { // a list of layer names
    static void read(const Json& json, LayerMask& value, FieldReader& reader);
};

// content/project.json: names that files use, and where the program begins.
struct Project {
    struct Font {
        std::string name;
        std::vector<std::string> files; // the first has the glyph or the next is asked
        static constexpr auto kFields = fields<&Font::name, &Font::files>();
    };
    std::string title = "Quoddle", icon, projectScene;        // the icon may be empty
    std::string alreadyOpen = "The program is already open."; // in every language: none has been chosen yet
    std::vector<std::string> layers{"Default"}, sortingLayers{"Default"}, tags;
    std::vector<Font> fonts;
    static constexpr auto kFields =
        fields<&Project::title, &Project::icon, &Project::projectScene, &Project::alreadyOpen, &Project::layers,
               &Project::sortingLayers, &Project::tags, &Project::fonts>();

    static const Project& current();
    static void reload();                          // after the content root was set
    int layer(std::string_view name) const;        // 0 when unknown
    int sortingLayer(std::string_view name) const; // 0 when unknown
};

}
