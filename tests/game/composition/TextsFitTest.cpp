/*
 * Measures whether texts fit their places in every available language. One half loads each scene
 * and prefab, wakes everything in it and asks each label. The other takes the lines, narrations
 * and answers of the story database, puts them into the views of the inn at each text size and
 * compares the result with the screen or the column. A text is measured only after language and
 * size are set, since both change how much room it takes.
 */
#include "engine/assets/Project.h"
#include "engine/core/SceneFile.h"
#include "engine/system/Screen.h"
#include "game/config/GameConfig.h"
#include "game/dialogue/popups/DialogueChoice.h"
#include "game/dialogue/popups/LinePopupView.h"
#include "game/dialogue/texts/TextTokenResolver.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/persistence/ISaveService.h"
#include "game/things/catalogues/CharacterCatalogue.h"
#include "tests/game/composition/GameFixture.h"

#include <filesystem>
#include <set>

using namespace engine;

namespace {

struct TextsFitTest : TestApp {
    static void wake(GameObject& object) {
        object.setActive(true);
        // The count is read again on each turn, so children added at the end while others wake up
        // are woken too.
        for (int i = 0; i < object.childCount(); ++i) wake(object.child(i));
    }
    void check(const std::string& file, GameObject& root) {
        wake(root);
        for (int language = 0; language < int(Locales::available().size()); ++language) {
            Locales::select(language);
            // Gives the labels time to take on the new language before they are measured.
            frames(2);
            // Failures here do not stop the loop, so one run lists every label without room, with
            // language and sizes.
            for (Label* label : root.allInChildren<Label>())
                if (!label->fits())
                    ADD_FAILURE() << file << ": " << label->object().path() << " has no room for its "
                                  << Locales::available()[size_t(language)].name << " text \"" << label->text()
                                  << "\": it takes " << label->measured().x << " x " << label->measured().y << " of "
                                  << label->rect().size().x << " x " << label->rect().size().y;
        }
    }
};

}

// Every scene and prefab there is, with everything in it shown at once.
TEST_F(TextsFitTest, InEveryLanguage) {
    namespace fs = std::filesystem;
    // Scenes and prefabs name their component types, which therefore have to be registered before
    // anything is loaded.
    registerGameTypes();
    const std::string content = buildPath("content");
    boot({}, {.content = content});
    GameObject& canvas = GameObject::createUi("Canvas");
    canvas.add<Canvas>();
    // Prefabs are hung under this canvas, so those that stretch with their parent are measured
    // against the full screen.
    canvas.rect()->setSize(Screen::size());
    for (const char* folder : {"scenes", "prefabs"})
        for (const auto& entry : fs::recursive_directory_iterator(fs::path(content) / folder)) {
            // Relative to the content folder, as in "scenes/inn.json", because that is how assets
            // are named when they are loaded and how the project scene is compared.
            const std::string file = fs::relative(entry.path(), content).string();
            if (!entry.is_regular_file() || file == Project::current().projectScene) continue;
            // Through string_view, since comparing two char pointers would compare addresses and
            // not the text.
            if (folder == std::string_view("prefabs")) {
                GameObject& copy = Assets::instantiate(*Assets::get<Prefab>(file), &canvas.transform());
                check(file, copy);
                // Removed again, so that copies do not pile up on the shared canvas.
                destroy(copy);
            } else if (Scene* scene = SceneFile::load(file)) {
                for (GameObject* root : scene->roots()) check(file, *root);
                Scenes::unload(*scene);
            }
        }
}

namespace {

// What is said, told and answered, as large as the player may have it, with the flourishes of each guest.
struct SpeechFitsTest : GameFixture {
    void SetUp() override {
        GameFixture::SetUp();
        reachTitle();
        // The inn is loaded on top of the title, and its popups can be found by name only from
        // here on. Passing true also collects answer views that are still inactive.
        for (GameObject* object : SceneFile::load("scenes/inn.json")->roots())
            std::ranges::copy(object->allInChildren<DialogueChoiceView>(true), std::back_inserter(answers));
        spoken = findByName("Spoken line")->get<WorldAnchoredPopupView>();
        told = findByName("Narration")->get<WorldAnchoredPopupView>();
        for (const auto* hub : story().all<db::ChoiceHub>())
            for (const InstructionPin& pin : hub->instructionPins())
                for (const Connection& way : pin.Connections) answerKeys.insert(way.Target()->technicalName());
    }
    static DialogueDatabase& story() { return DialogueDatabase::instance(); }
    std::string textOf(const DatabaseObject& line) { return the<TextTokenResolver>().TextOf(line.technicalName()); }

    // The upper edge of its bubble.
    static float topOf(WorldAnchoredPopupView& popup, const std::string& text) {
        popup.ShowText(text, 0, true);
        // Bounds are read right after the text is shown. They count upwards from the lower edge,
        // so a bubble at 700 that is 300 high ends at 1000.
        const Rect bubble = popup.object().rect()->screenBounds();
        return bubble.y + bubble.height;
    }
    void checkSpoken() {
        for (const auto* line : story().all<db::SpokenLine>()) {
            // The cast to a reference throws if the speaker is no Character, which ends the test
            // instead of skipping the line.
            const std::string& key = dynamic_cast<const db::Character&>(*line->speaker()).guest().key();
            const auto guest = CharacterCatalogue::instance().GetEntry(key);
            // The guest's flourishes take room as well and have to be measured with the line.
            const std::string text = guest->TextPrefix + textOf(*line) + guest->TextSuffix;
            EXPECT_LE(topOf(*spoken, text), Screen::height()) << text;
        }
    }
    void checkTold() {
        for (const auto* line : story().all<db::Narration>()) {
            if (answerKeys.contains(line->technicalName())) continue;
            EXPECT_LE(topOf(*told, textOf(*line)), Screen::height()) << textOf(*line);
        }
    }
    void checkAnswers(int size) {
        for (DialogueChoiceView* answer : answers) answer->SetFontSize(size);
        // The parent of the first answer stands for the column that all of them share.
        const RectTransform& column = *answers.front()->object().rect()->parent()->asRect();
        for (const auto* hub : story().all<db::ChoiceHub>()) {
            float height = 0;
            const auto& ways = hub->instructionPins().front().Connections;
            for (size_t i = 0; i < ways.size(); ++i) {
                // Here at() throws if a choice has more ways than the scene has answer views,
                // which keeps the plain indexing below within range. Views woken for an earlier
                // hub stay active, but only those of this hub are added up.
                answers.at(i)->object().setActive(true);
                answers[i]->Say(textOf(*ways[i].Target()));
                EXPECT_TRUE(answers[i]->object().getInChildren<Label>()->fits()) << textOf(*ways[i].Target());
                height += answers[i]->object().rect()->size().y;
            }
            // Each answer may fit its own label and yet all together be too tall: 90, 90 and 150
            // need a column of at least 330.
            EXPECT_LE(height, column.size().y) << hub->technicalName();
        }
    }

    // The popups and answers belong to the loaded scene; these are only pointers to them.
    WorldAnchoredPopupView *spoken = nullptr, *told = nullptr;
    std::vector<DialogueChoiceView*> answers;
    std::set<std::string> answerKeys;
};

}

TEST_F(SpeechFitsTest, InEveryLanguageAndSize) {
    SettingsStore& settings = the<ISaveService>().Settings();
    const auto& sizes = GameConfig::instance().TextSizeOptions;
    for (int language = 0; language < int(Locales::available().size()); ++language) {
        // The settings and the locale are separate, and both are brought to the same language
        // before anything is measured.
        settings.SetLanguage(language);
        Locales::select(language);
        for (int step = 0; step < int(sizes.size()); ++step) {
            SCOPED_TRACE(Locales::available()[size_t(language)].name + " at " + std::to_string(sizes[size_t(step)]));
            // Popups take the size and its step, answers the size alone; all are set before the
            // checks for that step begin.
            for (WorldAnchoredPopupView* popup : {spoken, told}) popup->SetFontSize(sizes[size_t(step)], step);
            checkSpoken();
            checkTold();
            checkAnswers(sizes[size_t(step)]);
        }
    }
}
