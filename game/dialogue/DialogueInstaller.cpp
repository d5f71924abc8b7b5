/*
 * Ties the conversation together by rules: a signal starts a chain of operations, and some chains
 * end by firing another signal. Each pause of the story runs the node handlers, while shown
 * announcements, notes and arrivals lead to RoomAtRest after a wait suited to them.
 */
#include "game/dialogue/DialogueInstaller.h"

#include "game/config/GameConfig.h"
#include "game/dialogue/CharacterLookahead.h"
#include "game/dialogue/DialogueDirector.h"
#include "game/dialogue/handlers/NodeHandlers.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/signals/DialogueSignals.h"

namespace {

// The seconds given in the rule are passed to SecondsToSee together with the node the story stands
// at, so the wait can depend on the change.
class ChangeSeen : public Operation<float> {
  public:
    explicit ChangeSeen(ISaveService& saves) : saves_(saves) {}

  protected:
    void AwaitCompletion(float beforeWords) override {
        // Looked up when the wait begins, since FlowObjectId moves on with the story.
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

    On<sig::AnnouncementShown>()
        .Then<ChangeSeen>(GameConfig::instance().AnnouncementDelaySeconds)
        .ThenFire<sig::RoomAtRest>();
    On<sig::NoteAnnounced>().Then<ChangeSeen>(1.0f).ThenFire<sig::RoomAtRest>();
    On<sig::CharacterArrivedSignal>().Then<WaitOperation>(2.0f).ThenFire<sig::RoomAtRest>();
    // Whatever the story waits for in the room, it does not wait for ever.
    On<sig::FlowPausedSignal>().Then<WaitOperation>(8.0f).ThenFire<sig::RoomAtRest>();
}
