#include "game/dialogue/DialogueInstaller.h"

#include "game/config/GameConfig.h"
#include "game/dialogue/CharacterLookahead.h"
#include "game/dialogue/DialogueDirector.h"
#include "game/dialogue/handlers/NodeHandlers.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/persistence/ISaveService.h"
#include "game/signals/FaderSignals.h"

template <class... T> static bool isOneOf(const DatabaseObject* object) {
    return (dynamic_cast<const T*>(object) || ...);
}

void continueAfterWait(ISaveService& saves, sig::ContinueRequested& continueRequested) {
    const DatabaseObject* node = DialogueDatabase::instance().find(saves.GameState().FlowObjectId);
    const bool waits = isOneOf<db::CharacterNameList, db::CaptionTransition, db::MusicAnnouncement,
                               db::CharacterArrival, db::NoteShown>(node);
    if (waits) continueRequested.Fire(true);
}

namespace {

class ChangeSeen : public Operation<float> {
  public:
    explicit ChangeSeen(ISaveService& saves) : saves_(saves) {}

  protected:
    void AwaitCompletion(float beforeWords) override {
        const DatabaseObject* change = DialogueDatabase::instance().find(saves_.GameState().FlowObjectId);
        Delayed += after(SecondsToSee(change, beforeWords), [this] { Complete(); });
    }

  private:
    ISaveService& saves_;
};

}

void DialogueInstaller::InstallBindings() {
    ArticyInstaller::InstallBindings();
    BindSingle<sig::StartObjectAssigned>();
    BindPresenters<Pair<DialogueDirector, DialogueView>>();

    AddNodeHandlers(On<sig::FlowPausedSignal>().Then<ConversationPreloader>());

    // While the player chooses, and while the screen is covered, no press goes on.
    const auto hold = [&signal = Container().resolve<sig::HoldChanged>()] { signal.Fire(true); };
    On<sig::ChoicesPresented>().Then(hold);
    On<sig::CaptionTransitionRequested>().Then(hold);

    On<sig::AnnouncementShown>()
        .Then<ChangeSeen>(GameConfig::instance().AnnouncementDelaySeconds)
        .Then<&continueAfterWait>();
    On<sig::NoteAnnounced>().Then<ChangeSeen>(1.0f).Then<&continueAfterWait>();
    On<sig::CharacterArrivedSignal>().Then<WaitOperation>(2.0f).Then<&continueAfterWait>();
    // Whatever the story waits for in the room, it does not wait for ever.
    On<sig::FlowPausedSignal>().Then<WaitOperation>(8.0f).Then<&continueAfterWait>();
}
