#include "game/composition/SceneOperations.h"

#include "engine/core/App.h"
#include "engine/core/Log.h"
#include "engine/render/Sprite.h"
#include "engine/time/Timers.h"
#include "game/composition/SceneCatalogue.h"

void PictureReader::OnExecute() {
    if (const std::string* scene = SceneCatalogue::instance().Find(requests_.GetLastArgument<ScreenId>()))
        readPicturesAhead(*scene);
}

void WaitingPicturesReader::OnExecute() {
    reading_ = every(0.016f, [this] {
        if (!readWaitingPicture()) reading_.end();
    });
}

void AdditiveSceneLoader::OnExecute() {
    const ScreenId screen = RequestedScreen;
    if (requests_.GetLastArgument<ScreenId>() != screen) return; // another one has been asked for while this waited

    const std::string* path = SceneCatalogue::instance().Find(screen);
    if (!path) {
        Log::error("no scene for screen " + std::to_string(int(screen)));
        return backToTitle(screen);
    }
    auto whenLoaded = Scenes::load(*path).onDone([this, screen, request = requests_.DispatchCount](Load<Scene>& load) {
        const bool isOutdated = requests_.DispatchCount != request;
        if (isOutdated && load.ok()) Scenes::unload(*load.result());
        if (isOutdated) return;
        if (!load.ok()) return backToTitle(screen); // the engine has said why
        Scene& left = Scenes::active();
        Scenes::setActive(*load.result());
        // Where the state that was left has failed to, so that no two screens ever lie upon each other.
        if (&left != &Scenes::project()) Scenes::unload(left);
        entered_.Fire(screen);
    });
    std::move(whenLoaded).detach(); // an outdated one has to be unloaded too
}

void AdditiveSceneLoader::backToTitle(ScreenId from) {
    if (from == ScreenId::Title) return App::quit(1); // nothing is left to show
    requests_.Fire(ScreenId::Title);
}

void UnloadActiveSceneStep::OnExecute() {
    if (scene_ && scene_ != &Scenes::project()) Scenes::unload(*scene_);
}
