#include "game/settings/SampleText.h"

#include "engine/core/Random.h"
#include "game/config/GameConfig.h"
#include "game/dialogue/popups/TypewriterText.h"
#include "game/persistence/ISaveService.h"
#include "game/things/records/CollectionItemRecord.h"
#include "game/things/texts/RecordTexts.h"

void SampleText::Type(TypewriterText& typewriter) const {
    SettingsStore& settings = saves_.Settings();
    typewriter.SetFontSize(settings.TextSize());
    typewriter.ShowText(pick(), GameConfig::instance().TypewriterBaseSpeed * settings.TypingPace());
    typewriter.StartTyping();
}

std::string SampleText::pick() const {
    const auto keepsakes = keepsakes_.GetAll();
    if (keepsakes.empty()) return "";
    return texts_.DescriptionOf(keepsakes[size_t(Random::range(0, int(keepsakes.size())))]);
}
