#include "game/dialogue/tutorial/TutorialOverlay.h"

#include "engine/input/Input.h"
#include "engine/time/Timers.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/records/GameStateRecord.h"

void TutorialOverlayPresenter::Initialize() {
    Subscriptions += View->PrimarySignal.AddListener([this] {
        if (!isSuppressed_) proceed_.Fire();
    });
    Subscriptions += View->AlternateSignal.AddListener([this] { close(); });
    Subscriptions += proceed_.AddListener([this] { // by now the story may have come to the end of its explanation
        if (!EmptyClickDetector::UsePrimary) close();
    });
    Subscriptions += show_.AddListener([this] { View->Show(); });
    Subscriptions += record_.AddListener([this] { saves_.GameState().FlowObjectId = View->LinkedObjectId(); });
    Subscriptions += close_.AddListener([this] { View->Close(); });
    Subscriptions += lock_.AddListener([this] {
        unlocks_.end();
        isSuppressed_ = true;
    });
    Subscriptions += unlock_.AddListener([this] { unlocks_ = nextFrame([this] { isSuppressed_ = false; }); });
    Subscriptions += open_.AddListener([this] {
        if (EmptyClickDetector::UsePrimary) open();
    });

    const GameInputActions& actions = GameConfig::instance().InputActions();
    Subscriptions += actions[TutorialActions::Continue].performed.on([this](InputAction&) { View->FireSelected(); });
    Subscriptions += actions[TutorialActions::ClickAway].performed.on([this](InputAction&) {
        if (const Mouse* mouse = Input::mouse()) View->OnClick(mouse->position());
    });
}

void TutorialOverlayPresenter::open() {
    show_.Fire();
    input_.Take(AppStateId::TutorialOverlay, {InputMapId::Tutorial, InputMapId::DefaultUI});
    hints_.Fire(std::string(kExplanationHints));
}

void TutorialOverlayPresenter::close() {
    close_.Fire();
    input_.GiveBackWhilePressed();
    hints_.Fire(std::string(kFreeHints));
}
