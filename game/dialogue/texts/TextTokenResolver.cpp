#include "game/dialogue/texts/TextTokenResolver.h"

#include "engine/core/Log.h"
#include "engine/dialogue/DialogueDatabase.h"
#include "game/config/GameConfig.h"
#include "game/dialogue/texts/IOptionTextTokens.h"
#include "game/persistence/ISaveService.h"
#include "game/things/records/ArticyObjectRecord.h"
#include "game/things/texts/IDisplayNameService.h"
#include "game/things/texts/ITextVariantTables.h"

using namespace engine;

std::string TextTokenResolver::TextOf(std::string_view textKey, std::vector<NameVariantPair>* named) const {
    return Resolve(rawTextOf(textKey), named);
}

std::string TextTokenResolver::TextOf(std::string_view textKey, const PairListRecord& saved) const {
    const std::string text = words_.ReplaceTokens(rawTextOf(textKey), saves_.GameState().VariantIndex.Value);
    return replaceTokens(text, [&](const ArticyObjectRecord& character) {
        int variant = 0;
        for (const NameVariantPair& token : saved.Tokens)
            if (token.Id == character.Id) variant = token.Value;
        return names_.GetNamePair(character.Id, variant).First;
    });
}

std::string TextTokenResolver::Resolve(std::string_view text, std::vector<NameVariantPair>* named) const {
    const std::string worded = words_.ReplaceTokens(text, saves_.GameState().VariantIndex.Value);
    return replaceTokens(worded, [&](const ArticyObjectRecord& character) {
        if (named) named->push_back({character.Id, names_.GetCurrentNameVariant(character.ObjectKey)});
        return names_.GetCurrentNamePair(character.ObjectKey).First;
    });
}

std::string TextTokenResolver::NarratorName() const {
    constexpr int kWithTokens = 1; // the language that may call the narrator after the player
    if (saves_.Settings().Language() != kWithTokens) return GameConfig::instance().LanguageDependentText.text();
    return words_.GetTokenText(kNarratorToken, saves_.GameState().VariantIndex.Value);
}

std::string TextTokenResolver::rawTextOf(std::string_view textKey) const {
    return resolveText(nullptr, tables_.FindByText(textKey, saves_.Settings().TextLanguage()));
}

// Equal tokens are replaced together: each character is asked for, and told, once for every way they are written.
std::string TextTokenResolver::replaceTokens(std::string_view text, const NameOf& nameOf) const {
    std::map<std::string_view, std::string> replacements;
    std::string resolved;
    size_t from = 0;
    for (size_t open; (open = text.find('{', from)) != text.npos;) {
        const size_t close = text.find('}', open);
        if (close == text.npos) {
            Log::error("a token is not closed: " + std::string(text));
            break;
        }
        const std::string_view token = text.substr(open + 1, close - open - 1);
        const auto [known, isNew] = replacements.try_emplace(token);
        if (isNew) known->second = nameOf(characterOf(token));
        resolved.append(text, from, open - from);
        resolved += known->second;
        from = close + 1;
    }
    return resolved.append(text, from);
}

const ArticyObjectRecord& TextTokenResolver::characterOf(std::string_view token) const {
    std::string key(token);
    if (key.find('[') != key.npos) key = resolveText(nullptr, key); // a story variable says who
    std::erase(key, ' ');
    const auto isDigit = [](char letter) { return letter >= '0' && letter <= '9'; };
    const size_t length = key.size();
    const size_t ending = length >= 2 && isDigit(key[length - 1]) && isDigit(key[length - 2]) ? 2 : 1;
    key.resize(length - std::min(ending, length));

    if (const ArticyObjectRecord* character = characters_.Find(key)) return *character;
    const auto characters = characters_.GetAll();
    if (characters.empty()) throw InvalidOperation("the story has no characters to name");
    Log::error("nobody in the story is called {" + std::string(token) + "}");
    return characters.front();
}
