#pragma once

#include "engine/text/Label.h"

namespace engine {

// Brings the texts and pictures it lists into the current language, at the start and whenever it is told to.
class Localizer : public Component {
  public:
    struct Text {
        Ref<Label> label;
        LocalizedString text;
        static constexpr auto kFields = fields<&Text::label, &Text::text>();
    };
    struct Picture {
        Ref<Image> image;
        std::map<std::string, Ref<Sprite>> sprites; // by language code; the first language's serves for the others
        static constexpr auto kFields = fields<&Picture::image, &Picture::sprites>();
    };
    void apply();

  protected:
    void awake() override { apply(); }

  private:
    std::vector<Text> texts_;
    std::vector<Picture> pictures_;

  public:
    static constexpr auto kFields = fields<&Localizer::texts_, &Localizer::pictures_>();
    static constexpr auto kMethods = std::tuple{method("apply", &Localizer::apply)};
};

}
