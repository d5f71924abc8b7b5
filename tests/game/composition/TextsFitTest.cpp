#include "engine/assets/Project.h"
#include "engine/core/SceneFile.h"
#include "engine/system/Screen.h"
#include "engine/test/Paths.h"
#include "engine/test/TestApp.h"
#include "engine/text/Label.h"
#include "game/composition/GameTypes.h"
#include "game/config/GameConfig.h"
#include "game/dialogue/popups/LinePopupView.h"
#include "game/dialogue_db/StoryDatabase.h"
#include "game/dialogue_db/TemplateObjects.h"

#include <filesystem>

using namespace engine;

namespace {

struct TextsFitTest : TestApp {
    static void wake(GameObject& object) {
        object.setActive(true);
        for (int i = 0; i < object.childCount(); ++i) wake(object.child(i));
    }
    void check(const std::string& file, GameObject& root) {
        wake(root);
        for (int language = 0; language < int(Locales::available().size()); ++language) {
            Locales::select(language);
            frames(2);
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
    registerGameTypes();
    const std::string content = buildPath("content");
    boot({}, {.content = content});
    GameObject& canvas = GameObject::createUi("Canvas");
    canvas.add<Canvas>();
    canvas.rect()->setSize(Screen::size());
    for (const char* folder : {"scenes", "prefabs"})
        for (const auto& entry : fs::recursive_directory_iterator(fs::path(content) / folder)) {
            const std::string file = fs::relative(entry.path(), content).string();
            if (!entry.is_regular_file() || file == Project::current().projectScene) continue;
            if (folder == std::string_view("prefabs")) {
                GameObject& copy = Assets::instantiate(*Assets::get<Prefab>(file), &canvas.transform());
                check(file, copy);
                destroy(copy);
            } else if (Scene* scene = SceneFile::load(file)) {
                for (GameObject* root : scene->roots()) check(file, *root);
                Scenes::unload(*scene);
            }
        }
}

// Above the head of whoever speaks there is only so much room.
TEST_F(TextsFitTest, SpokenLinesStayOnTheScreenInEverySize) {
    registerGameTypes();
    boot({}, {.content = buildPath("content")});
    db::useStory("story");
    Assets::instantiate(*Assets::get<Prefab>("prefabs/conversation/popups.json"), nullptr);
    auto& popup = *findByName("Spoken line")->get<WorldAnchoredPopupView>();
    const auto& sizes = GameConfig::instance().TextSizeOptions;
    for (int language = 0; language < int(Locales::available().size()); ++language) {
        Locales::select(language);
        for (int size = 0; size < int(sizes.size()); ++size) {
            popup.SetFontSize(sizes[size_t(size)], size);
            for (const auto* line : DialogueDatabase::instance().all<db::SpokenLine>()) {
                popup.ShowText(LocalizedString{"story", line->technicalName()}.text(), 0, true);
                const Rect bubble = popup.object().rect()->screenBounds();
                EXPECT_LE(bubble.y + bubble.height, Screen::height())
                    << line->technicalName() << " at " << sizes[size_t(size)];
            }
        }
    }
    DialogueDatabase::setSource({});
}
