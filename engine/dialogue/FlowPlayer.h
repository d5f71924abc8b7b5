#pragma once

#include "engine/core/GameObject.h"
#include "engine/dialogue/DatabaseObject.h"
#include "engine/time/Event.h"

#include <memory>
#include <vector>

namespace engine {

// A way on from the object the flow has paused on.
struct Branch {
    DatabaseObject* target = nullptr;
    bool valid = true; // every condition on the way held

  private:
    friend class FlowPlayer;
    friend class LookAhead;
    std::vector<const InstructionScript*> scripts_; // on the way, to be run for real
    uint64_t pause_ = 0;
};

// Walks the story from object to object and stops at each one that is to be shown.
//     player.setStartOn(evening);                    // reports `paused`, then `branchesUpdated`
//     player.play(player.branches().front());        // so does this
class FlowPlayer : public Component {
  public:
    DatabaseObject* startOn() const { return current_.get(); } // follows the flow
    void setStartOn(DatabaseObject* object);                   // null stops the flow and reports nothing
    const std::vector<Branch>& branches();                     // empty: the end
    void play(const Branch& branch);                           // a branch of an earlier pause is ignored

    bool includeInvalid = false;

    Event<DatabaseObject*> paused;
    Event<const std::vector<Branch>&> branchesUpdated;

  private:
    void pauseOn(DatabaseObject& object);

    Ref<DatabaseObject> current_;
    std::vector<Branch> branches_;
    uint64_t pause_ = 0; // counts the pauses, so that a branch knows its own
    bool branchesKnown_ = false;
};

}
