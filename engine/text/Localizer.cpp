#include "engine/text/Localizer.h"

namespace engine {

void Localizer::apply() {
    for (const Text& entry : texts_)
        if (entry.label) entry.label->setText(entry.text.text());

    const auto& languages = Locales::available();
    for (const Picture& picture : pictures_) {
        auto sprite = picture.sprites.find(languages[size_t(Locales::selected())].code);
        if (sprite == picture.sprites.end()) sprite = picture.sprites.find(languages.front().code);
        if (picture.image && sprite != picture.sprites.end()) picture.image->setSprite(sprite->second);
    }
}

}
