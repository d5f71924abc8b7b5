#pragma once

#include "engine/dialogue/DatabaseObject.h"
#include "framework/Signal.h"
#include "game/config/GameEnums.h"
#include "game/things/records/EntryRecord.h"

#include <optional>

struct DrinkRecipe;
struct MixingItemRecord;

// A branch the player may take.
struct DialogueChoice {
    int Index = 0; // among those on offer
    bool Enabled = true;
    DatabaseObject* Target = nullptr;
};

// One of the guest's orders: a drink, what stands under it, or what it tastes of.
struct DrinkOrder {
    const DrinkRecipe* Recipe = nullptr;
    const MixingItemRecord* MixingItem = nullptr;
    IngredientCategory MainCategory{};
    std::optional<IngredientCategory> SideCategory = {};
    ItemKind Kind{};
};

// Why no click goes on.
enum class Hold {
    None,
    ForGame, // whoever holds the conversation lets it go on
    ForRoom, // it goes on with the next thing that comes to rest in the room, or after a while in any case
};

// How somebody in the room looks from now on. -1 leaves it as it is.
struct CharacterPose {
    std::string CharacterId;
    int PoseIndex1 = -1, PoseIndex2 = -1, PoseIndex3 = -1;
    int SlotIndex = -1;
};

// What a conversation says and asks for. Inn, mixing table and rumor board each have signals of their own, except for
// those of the last group, which the whole game shares.
namespace sig {

struct StartRequested : EventSignal {};
struct RecordStartRequested : EventSignal {}; // remember where the conversation stands
struct ResumeRequested : EventSignal {};
struct StartObjectAssigned : Signal<DatabaseObject*> {}; // go on from there
struct ConversationEnded : EventSignal {};

struct SuspendChanged : Signal<bool> {}; // the conversation waits for the player
struct HoldChanged : Signal<Hold> {};    // it waits for the game

struct ChoicesAllowedChanged : Signal<bool> {};
struct DialogueChoiceSignal : Signal<DialogueChoice> {}; // once for each
struct ChoiceSelected : Signal<int> {};

struct ProceedSignal : EventSignal {}; // the player wants to read on
struct AutoAdvanceSignal : Signal<bool> {};
struct SkipModeSignal : Signal<bool> {};
struct ReadStateSignal : Signal<bool> {}; // the line on show was seen before
struct ReadStateRequestSignal : Signal<bool> {};
struct SkipNextSignal : Signal<bool> {}; // the narration popup leaves the next line out
struct PopupHideSignal : EventSignal {};
struct AutoAdvanceToggled : EventSignal {}; // by the player, like the next
struct SkipModeToggled : EventSignal {};
struct FastForwardStopped : EventSignal {}; // ends both

struct FocusRequested : Signal<std::vector<std::string>> {}; // on these characters
struct LeaveSignal : Signal<std::string> {};                 // this character goes
struct AnnouncementShown : EventSignal {};
struct NoteAnnounced : EventSignal {};

// For whoever needs them: so far nobody fires these, or nobody listens.
struct ChoicesPresented : EventSignal {}; // after the last DialogueChoiceSignal
struct ContinueWithTextSignal : Signal<std::string> {};
struct SpriteActivated : Signal<bool> {};

struct DialogueLineSignal : Signal<EntryRecord> {};
struct ContinueRequested : Signal<bool> {}; // true: also when the conversation waits for the game
struct RoomAtRest : EventSignal {};         // a camera has arrived, a fade or a notice is over
struct ScreenEffectSignal : Signal<std::string> {};
struct StateKindSignal : Signal<StateKind> {};
struct DrinkOrderSignal : Signal<std::optional<DrinkOrder>, std::optional<DrinkOrder>> {}; // one, or a choice of two
struct OrderRearmSignal : EventSignal {}; // before the mixing table: the cards can be turned again
struct OrderDoneSignal : EventSignal {};  // the last card was turned
struct CollectibleToldSignal : Signal<uint64_t> {};
struct CollectibleChangedSignal : Signal<uint64_t> {}; // for changes under the open journal; not fired yet
struct VisitorStateSignal : Signal<CharacterPose> {};
struct CharacterArrivedSignal : Signal<std::string, uint64_t> {}; // with the rumor group they are about
struct RumorNoticeSignal : Signal<std::string> {};
struct RecipeNoticeSignal : Signal<std::string> {};
struct MixingItemNoticeSignal : Signal<std::string> {};
struct CharacterNoticeSignal : Signal<std::string> {};

}
