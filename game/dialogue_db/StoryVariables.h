/*
 * Gives each story variable typed accessors, so that a misspelt name fails to compile instead of
 * being looked up at run time. The namespace classes hold no values: their accessors pass a fixed
 * index to the store. StoryVariables is that store and also holds the 27 namespaces, which point
 * back at it once registerAll has run; before that, the accessors throw.
 */
#pragma once

#include "engine/core/Errors.h"
#include "engine/dialogue/GlobalVariables.h"
#include "game/dialogue_db/StoryVariableTable.h"

#include <memory>

namespace db {

// Reaches the store only after it was registered with it.
class StoryVariableNamespace {
  public:
    engine::GlobalVariables& storage() const {
        if (!storage_) throw engine::NullReference("story variables used before they were registered");
        return *storage_;
    }

  protected:
    // Not owned. In StoryVariables it points at the very object that contains this namespace, so
    // that object must keep its address after registration.
    engine::GlobalVariables* storage_ = nullptr;
};

// One class for each namespace, with an accessor pair for each variable, also under its name in the story:
//     variables.Serving().SetOrderMatched(true)    is    variables.Namespace04.SetBool122(true)
#define B(digits, variable)                                                                                            \
    bool Bool##digits() const { return storage().getBool(STORY_BOOL_INDEX(digits)); }                                  \
    void SetBool##digits(bool value) { storage().setBool(STORY_BOOL_INDEX(digits), value); }                           \
    bool variable() const { return Bool##digits(); }                                                                   \
    void Set##variable(bool value) { SetBool##digits(value); }
// I(23, Favourites) gives Int23, SetInt23, Favourites and SetFavourites. The variable's name
// becomes a method, so it must not be that of another member, such as Register or storage.
#define I(digits, variable)                                                                                            \
    int32_t Int##digits() const { return storage().getInt(STORY_INT_INDEX(digits)); }                                  \
    void SetInt##digits(int32_t value) { storage().setInt(STORY_INT_INDEX(digits), value); }                           \
    int32_t variable() const { return Int##digits(); }                                                                 \
    void Set##variable(int32_t value) { SetInt##digits(value); }
#define N(number, name)                                                                                                \
    class StoryVariableNamespace##number : public StoryVariableNamespace {                                             \
      public:                                                                                                          \
        void Register(engine::GlobalVariables* store);                                                                 \
        STORY_VARIABLES_##number(B, I)                                                                                 \
    };
STORY_NAMESPACES(N)
#undef N
#undef I
#undef B

// The whole state of the story.
class StoryVariables final : public engine::GlobalVariables {
  public:
    static StoryVariables* Default(); // the database's own; null when it has none
    static std::unique_ptr<StoryVariables> Create();

// Both forms reach the same member: Serving() returns a reference to Namespace04, so a value set
// through one is read through the other.
#define N(number, name)                                                                                                \
    StoryVariableNamespace##number Namespace##number;                                                                  \
    StoryVariableNamespace##number& name() { return Namespace##number; }
    STORY_NAMESPACES(N)
#undef N

  protected:
    // Registering is what ties the namespaces to this store and puts the variables in it.
    void registerAll() override;
};

}
