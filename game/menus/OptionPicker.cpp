#include "game/menus/OptionPicker.h"

#include "engine/ui/EventSystem.h"
#include "game/audio/IAudioService.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/config/SoundBank.h"
#include "game/dialogue/IEntryRecordLog.h"
#include "game/dialogue/texts/IOptionTextTokens.h"
#include "game/persistence/IGameModeProvider.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/things/IArticyCollectionService.h"

void OptionPickerPresenter::Initialize() {
    View->Hide();
    Subscriptions += open_.AddListener([this] { open(); });
    Subscriptions += close_.AddListener([this] {
        View->Hide();
        input_.Forget();
    });
    Subscriptions += View->CancelClicked.AddListener([this] { cancel(); });
    Subscriptions += View->ConfirmClicked.AddListener([this] { confirm(); });
    Subscriptions += GameConfig::instance().InputActions()[DefaultUIActions::Select].performed.on(
        [this](InputAction&) { confirmByInput(); });
    Subscriptions += appState_.BackRequested().AddListener([this] {
        if (View->IsActive() && appState_.CurrentAppState() == AppStateId::OptionPicker) cancel();
    });
}

void OptionPickerPresenter::open() {
    const LanguageEntry& language = GameConfig::instance().LanguageAt(saves_.Settings().Language());
    if (language.AutoPickOption) { // its grammar asks for no choice
        View->Selector().SetIndex(2);
        return confirm();
    }
    std::vector<std::string> names;
    for (const TextOption& option : words_.Options())
        names.push_back(language.ShortOptionNames ? option.FirstText().text()
                                                  : option.FirstText().text() + " / " + option.SecondText().text());
    View->Selector().SetOptions(std::move(names), 0);
    View->AskFor(modes_.GetMode());
    View->Show();
    press_.Begin(*View->Selector().get<CanvasGroup>());
    input_.Take(AppStateId::OptionPicker);
}

void OptionPickerPresenter::cancel() {
    View->Hide();
    tracker_.PlayOneShot(SoundBank::instance().PickerCancelEvent);
    input_.GiveBack();
}

// The buttons answer for themselves.
void OptionPickerPresenter::confirmByInput() {
    if (!View->IsActive() || appState_.CurrentAppState() != AppStateId::OptionPicker) return;
    if (EventSystem::selected() == &View->Selector().object() && press_.Counts()) confirm();
}

void OptionPickerPresenter::confirm() {
    const bool isMeant =
        View->IsActive() || GameConfig::instance().LanguageAt(saves_.Settings().Language()).AutoPickOption;
    if (!isMeant) return; // a second click: the story has begun
    View->Hide();
    audio_.StopLoop();
    collection_.Reset();
    log_.Clear();
    saves_.NewGame();
    int32_t& option = saves_.GameState().VariantIndex.Value;
    option = View->Selector().Index();
    words_.SelectOption(option);
    flow_.Fire(FlowRequest::StartStory);
}
