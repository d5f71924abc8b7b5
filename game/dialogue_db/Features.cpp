/*
 * Loads and copies the properties of features, and expands the FEATURES list into the constructor
 * and CreateCopy of each numbered class. Each constructor hands its own property table to the
 * base, and copyInto refuses a target built on another table. Loading goes through loadProperty,
 * and whatever does not fit is reported to the loader.
 */
#include "game/dialogue_db/Features.h"

#include "engine/dialogue/StoryLoader.h"
#include "game/dialogue_db/PropertyTables.h"

namespace db {

void Feature::CopyPropertiesInto(Feature& target, DatabaseObject& rootClone) const {
    copyInto(target, rootClone, true);
    // Set after copyInto, so the changes reported during the copy still carry the target's earlier
    // id, 0 for a fresh copy.
    target.ownerId_ = ownerId_;
}

void Feature::load(const engine::Json& json, std::string_view featureName, engine::StoryLoader& loader) {
    if (!json.is_object()) return loader.error(featureName, "must hold properties");
    for (auto& [name, value] : json.items()) {
        // loadProperty looks up what follows the first dot: "Mood.level" finds "level", while
        // errors show the whole path.
        const std::string path = std::string(featureName) + "." + name;
        if (!loadProperty(path, value, loader)) loader.error(path, "there is no such property");
    }
}

#define FEATURE(number, name)                                                                                          \
    Feature##number::Feature##number() : Feature(kFeature##number) {}                                                  \
    std::shared_ptr<Feature> Feature##number::CreateCopy(DatabaseObject& rootClone) const {                            \
        auto copy = std::make_shared<Feature##number>();                                                               \
        CopyPropertiesInto(*copy, rootClone);                                                                          \
        return copy;                                                                                                   \
    }
FEATURES(FEATURE)
#undef FEATURE

}
