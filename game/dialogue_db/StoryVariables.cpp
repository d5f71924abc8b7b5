/*
 * Registers the story's variables with their store, namespace by namespace, and gives access to
 * the set that the current database uses.
 */
#include "game/dialogue_db/StoryVariables.h"

#include "engine/dialogue/DialogueDatabase.h"

namespace db {

namespace {

void registerSpace(engine::GlobalVariables* store, int space) {
    if (!store) throw engine::NullReference("story variables need a store");
    // Goes through the whole table and picks one namespace. The store is not told the index, so
    // the order of these calls has to agree with the digits the accessors use.
    for (const StoryVariable& variable : kStoryVariables) {
        if (variable.space != space) continue;
        if (variable.isInt)
            store->addInt(variable.fullName());
        else
            store->addBool(variable.fullName(), variable.index == kInitiallyTrue);
    }
}

}

#define N(number, name)                                                                                                \
    void StoryVariableNamespace##number::Register(engine::GlobalVariables* store) {                                    \
        storage_ = store;                                                                                              \
        registerSpace(store, STORY_INT_INDEX(number));                                                                 \
    }
STORY_NAMESPACES(N)
#undef N

void StoryVariables::registerAll() {
// Expands in list order, from Namespace01 to Namespace27, which keeps both kinds in the order of
// their digits.
#define N(number, name) Namespace##number.Register(this);
    STORY_NAMESPACES(N)
#undef N
}

// No variables gives null, but variables of another class are an error and throw.
StoryVariables* StoryVariables::Default() {
    engine::GlobalVariables* variables = engine::DialogueDatabase::instance().variables();
    if (!variables) return nullptr;
    if (auto* story = dynamic_cast<StoryVariables*>(variables)) return story;
    throw engine::InvalidCast("the database's variables are not the story's");
}

// initialise is called here because a newly built object has namespaces without a store.
std::unique_ptr<StoryVariables> StoryVariables::Create() {
    auto variables = std::make_unique<StoryVariables>();
    variables->initialise();
    return variables;
}

}
