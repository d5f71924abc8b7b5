/*
 * Checks that tokens in braces turn into the words of an option, in the selected language, and
 * that choosing an option writes its value to the story's variables. Tokens the service does not
 * know, such as {Ottoline1}, stay as they are, and so does an unclosed brace.
 */
#include "game/dialogue/texts/OptionTextTokens.h"

#include "game/dialogue_db/StoryVariables.h"
#include "tests/game/dialogue/DialogueTest.h"

using namespace engine;

namespace {

struct OptionTextTokensTest : DialogueTest {
    OptionTextTokens words;
};

TEST_F(OptionTextTokensTest, PutsInTheWordsOfTheChosenOption) {
    ASSERT_EQ(words.Options().size(), 3u);
    const std::string text = "{They} paid, {they} left, {Ottoline1} follows {them}. {they";
    EXPECT_EQ(words.ReplaceTokens(text, 0), "She paid, she left, {Ottoline1} follows her. {they");
    EXPECT_EQ(words.ReplaceTokens(text, 1), "He paid, he left, {Ottoline1} follows him. {they");
    EXPECT_EQ(words.ReplaceTokens("they", 0), "they");
    EXPECT_EQ(words.GetTokenText("nobody", 0), "");

    Locales::select(1);
    EXPECT_EQ(words.GetTokenText("Innkeeper", 0), "Wirtin");
    EXPECT_EQ(words.ReplaceTokens("{Cat} geht vor, {friend}.", 1), "Der Kater geht vor, mein Herr.");
    EXPECT_EQ(words.GetTokenText(kNarratorToken, 0), "Das Haus");
}

TEST_F(OptionTextTokensTest, TellsTheStoryWhatWasChosen) {
    const auto address = [] { return db::StoryVariables::Default()->Player().Address(); };
    words.SelectOption(2);
    EXPECT_EQ(address(), words.Options()[2].Value);
    EXPECT_THROW(words.SelectOption(3), RangeError);
    // The index is checked even when the text has no token to replace, and neither refusal changes
    // the earlier choice.
    EXPECT_THROW(words.ReplaceTokens("no token", -1), RangeError);
    EXPECT_EQ(address(), words.Options()[2].Value);
}

}
