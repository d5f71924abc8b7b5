#include "game/dialogue/texts/OptionTextTokens.h"

#include "engine/core/Utf8.h"
#include "game/dialogue_db/StoryVariables.h"

#include <cwctype>

using namespace engine;

// Two for each of TextOption::Words: as it is, and with a capital.
static constexpr std::array<std::string_view, 12> kTokens{
    "they", "They", "them", "Them", "their", "Their", "innkeeper", "Innkeeper", "friend", "Friend", "cat", "Cat"};

static std::string capitalised(const std::string& word) {
    static const locale_t allLetters = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    std::u32string letters = toUtf32(word);
    if (!letters.empty() && allLetters) letters[0] = char32_t(towupper_l(wint_t(letters[0]), allLetters));
    return toUtf8(letters);
}

static std::string wordOf(const TextOption& option, size_t token) {
    const std::string word = option.Words[token / 2].text();
    return token % 2 ? capitalised(word) : word;
}

std::string OptionTextTokens::GetTokenText(std::string_view token, int option) const {
    const TextOption& chosen = optionAt(option);
    if (token == kNarratorToken) return TextOptionList::instance().Narrator.text();
    const size_t index = std::ranges::find(kTokens, token) - kTokens.begin();
    return index < kTokens.size() ? wordOf(chosen, index) : std::string();
}

std::string OptionTextTokens::ReplaceTokens(std::string_view text, int option) const {
    const TextOption& chosen = optionAt(option);
    std::string replaced;
    size_t from = 0;
    for (size_t open; (open = text.find('{', from)) != text.npos;) {
        const size_t close = text.find('}', open);
        const auto token = std::ranges::find(kTokens, text.substr(open + 1, close - open - 1));
        const bool isWord = close != text.npos && token != kTokens.end(); // other tokens are not ours
        replaced += text.substr(from, open - from);
        replaced += isWord ? wordOf(chosen, size_t(token - kTokens.begin())) : "{";
        from = isWord ? close + 1 : open + 1;
    }
    return replaced.append(text.substr(from));
}

void OptionTextTokens::SelectOption(int option) {
    const TextOption& chosen = optionAt(option);
    db::StoryVariables::Default()->Player().SetAddress(chosen.Value);
}

const TextOption& OptionTextTokens::optionAt(int index) const {
    const std::vector<TextOption>& options = Options();
    if (index < 0 || index >= static_cast<int>(options.size()))
        throw RangeError("there are no words for the player's choice " + std::to_string(index));
    return options[size_t(index)];
}
