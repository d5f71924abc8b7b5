#pragma once

#include "engine/core/Math.h"
#include "engine/records/FixedString.h"
#include "engine/records/OrderedMap.h"
#include "framework/Signal.h"

#include <string>

// Where a character who has come in is to appear.
struct CharacterSpawnSettings {
    std::string CharacterId;
    Vec3 SlotPosition, EntryPoint;
    bool AtOnce = false; // was there before the screen opened: no entrance
};

// While this is so, the room takes no input: the journal lies open over it, for instance.
struct RoomBlocked {
    bool Value = false;
};

// The inn's room. Each visit has signals of its own, except for those of the last group, which the whole game shares.
namespace sig {

struct SlotAssignedSignal : Signal<CharacterSpawnSettings> {};
struct PresenceSignal : Signal<std::string, bool> {};    // this character is to be seen, or not
struct LeftSignal : Signal<std::string> {};              // has gone
struct GlassLiftedSignal : Signal<std::string, bool> {}; // by this character; false: put down again
struct RestoreServedSignal : EventSignal {};             // glasses that already stood there
struct ServeSignal : EventSignal {};                     // puts the drink just mixed, if any, before the guest
struct ServingFinishedSignal : EventSignal {};           // or there was none
struct IndicatorCheckSignal : EventSignal {};
struct OutdoorsSignal : Signal<bool> {}; // everybody is away from the tables, and from what stands on them
struct FramingSignal : Signal<bool> {};  // false: the camera frames nobody in particular

struct InputRestoreSignal : EventSignal {};
struct InputUnblockSignal : EventSignal {}; // the room takes input again, from the next frame on

// For whoever needs them: so far nobody fires these, or nobody listens.
struct SpriteReady : Signal<bool> {};
struct ForceReady : EventSignal {}; // tells everybody who waits for a thing that it is there
struct SpriteShown : EventSignal {};
struct SpriteClicked : EventSignal {};
struct NoticeFinished : EventSignal {};
struct ActedSignal : EventSignal {};        // somebody or something in the room has moved
struct InputReblockSignal : EventSignal {}; // it takes none, from the next frame on

struct SlotRequestSignal : Signal<std::string, bool> {}; // a seat for this character; true: at once
struct FlagsRestoreSignal : Signal<std::string, OrderedMap<FixedString32, bool>> {};
struct ServedItemClearSignal : Signal<std::string> {}; // takes this character's glass away
struct BoardRequested : EventSignal {};
struct ShowBookPageSignal : Signal<std::string> {}; // nobody fires it yet
struct TextNoticeSignal : Signal<std::string> {};
struct ShowSpriteSignal : Signal<std::string, bool> {}; // a thing in the room; true: at once
struct HideSpriteSignal : Signal<std::string, bool> {};
struct ActivateSpriteSignal : Signal<std::string, bool> {};

}
