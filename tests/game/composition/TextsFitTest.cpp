#include "engine/assets/Project.h"
#include "engine/core/SceneFile.h"
#include "engine/system/Screen.h"
#include "engine/test/Paths.h"
#include "engine/test/TestApp.h"
#include "engine/text/Label.h"
#include "game/composition/GameTypes.h"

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
