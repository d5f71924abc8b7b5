/*
 * Turns the objects of the story database into the plain records that the rest of the game reads.
 * Each service's constructor calls readAll once, which passes every object of one type through
 * recordOf and a matching fill function. The database therefore has to be filled before a service
 * is constructed, and later changes to it do not reach the records. The lookups return pointers
 * into the service's own list, or null.
 */
#include "game/things/records/RecordServices.h"

#include "engine/core/Log.h"
#include "engine/dialogue/DialogueDatabase.h"
#include "game/dialogue_db/RecordTextKeys.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/things/IngredientCategoryMap.h"

#include <algorithm>

using namespace engine;

namespace {

// What all records have, and what `fill` reads from the story's object.
template <class Record, class Object> Record recordOf(const Object& object, void (*fill)(Record&, const Object&)) {
    Record record;
    record.NameKey = object.technicalName() + std::string(db::kNameKeySuffix);
    record.TextVariant = static_cast<int32_t>(object.edition().textSet());
    // Not every record has these members: IngredientRecord has no Id and ArticyObjectRecord no
    // DescriptionKey. The checks drop the assignment at compile time for such types.
    if constexpr (requires { record.Id; }) record.Id = object.id();
    if constexpr (requires { record.DescriptionKey; })
        record.DescriptionKey = object.technicalName() + std::string(db::kDescriptionKeySuffix);
    fill(record, object);
    return record;
}

// Both types are deduced from the function passed in: readAll(fillRecipe) reads every db::Recipe
// into a DrinkRecipe. An overloaded fill function would leave the deduction ambiguous.
template <class Record, class Object> std::vector<Record> readAll(void (*fill)(Record&, const Object&)) {
    std::vector<Record> records;
    for (const Object* object : DialogueDatabase::instance().all<Object>()) records.push_back(recordOf(*object, fill));
    return records;
}

// The objects in a list of the story that are what they should be.
template <class Object> std::vector<const Object*> listed(const ObjectList& list, const std::string& owner) {
    std::vector<const Object*> objects;
    for (const DatabaseObject* entry : list) {
        // The cast gives null for an empty entry as well as for one of another type, so one branch
        // handles both. The order of the remaining entries is kept.
        if (const auto* object = dynamic_cast<const Object*>(entry)) {
            objects.push_back(object);
        } else {
            Log::error(owner + " lists something that is missing or of another kind; it is left out");
        }
    }
    return objects;
}

IngredientCategory categoryOf(db::ArticyIngredientCategory category) {
    // None and unknown numbers both become the zero value, because the records hold a plain
    // category and not an optional.
    return IngredientCategoryMap::FromArticy(category).value_or(IngredientCategory{});
}

TasteProfile profileOf(const db::Recipe& recipe) {
    const auto& drink = recipe.drink();
    // The values go in by position: honey, thorn, smoke, moss, salt. fillMixingItem uses the same
    // order, and both must change together or the tastes of drinks and items would no longer
    // correspond.
    return {drink.honey(), drink.thorn(), drink.smoke(), drink.moss(), drink.salt()};
}

void fillPiece(RumorPiece& record, const db::RumorPiece& piece) { record.Number = piece.hearsay().piece(); }

void fillGroup(RumorGroupRecord& record, const db::RumorGroup& group) {
    record.MatchKey = group.rumorGroup().groupKey();
    record.GroupFlag = group.rumorGroup().important();
    for (const auto* piece : listed<db::RumorPiece>(group.rumorGroup().rumors(), group.technicalName()))
        record.Pieces.push_back(recordOf(*piece, fillPiece));
    // Requests may be objects of any type, so only missing entries are dropped; just their ids are
    // kept.
    for (const auto* request : listed<DatabaseObject>(group.rumorGroup().requests(), group.technicalName()))
        record.CandidateIds.push_back(request->id());
}

void fillIngredient(IngredientRecord& record, const db::Ingredient& ingredient) {
    record.Category = categoryOf(ingredient.ingredient().category());
    record.NumericValue = static_cast<int32_t>(ingredient.ingredient().sortOrder());
}

void fillKeyedText(KeyedTextRecord& record, const db::KeyedText& text) {
    record.Kind = text.keyedText().icon();
    record.Key = text.keyedText().entryKey();
    record.BodyText = text.keyedText().body();
}

void fillRecipe(DrinkRecipe& record, const db::Recipe& recipe) {
    const auto& drink = recipe.drink();
    record.CatalogueKey = drink.catalogueKey();
    record.Profile = profileOf(recipe);
    record.UnlockedByDefault = drink.known();
    // DrinkRecipeProvider picks one of these two flags by game mode.
    record.UnlockedByDefaultInMode1 = drink.inSecondMode();
    record.SpecialLineAllowed = drink.leftToChance();
}

void fillCollectionItem(CollectionItemRecord& record, const db::CollectionItem& item) {
    // The number of the taste enum becomes the icon's position, so the icons have to follow the
    // order of that enum.
    record.Kind = static_cast<int32_t>(item.collectionItem().itemTaste());
    record.NumericValue = static_cast<int32_t>(item.collectionItem().sortOrder());
}

void fillMixingItem(MixingItemRecord& record, const db::MixingItem& object) {
    const auto& item = object.mixingItem();
    record.ItemKey = item.key();
    record.Profile = {item.addsHoney(), item.addsThorn(), item.addsSmoke(), item.addsMoss(), item.addsSalt()};
    record.ItemKind = item.itemKind();
    record.UnlockedByDefaultInMode1 = item.inSecondMode();
}

void fillCharacter(ArticyObjectRecord& record, const db::Character& character) {
    const std::string& name = character.technicalName();
    const auto& guest = character.guest();
    record.ObjectKey = guest.key();
    record.VariableName = character.title();
    record.SecondaryText = guest.habit();
    record.IsHidden = guest.countsNothing();
    record.PrimaryCategory = categoryOf(guest.favouriteTaste());
    record.SecondaryCategory = categoryOf(guest.secondTaste());

    // The pairs hold references to the record's members, so the loop below writes straight into
    // the record even though the array is const.
    const std::pair<std::string&, std::string_view> keys[] = {
        {record.TextKeyA, db::kTextKeySuffixA}, {record.TextKeyB, db::kTextKeySuffixB},
        {record.TextKeyC, db::kTextKeySuffixC}, {record.TextKeyD, db::kTextKeySuffixD},
        {record.TextKeyE, db::kTextKeySuffixE}, {record.TextKeyF, db::kTextKeySuffixF},
        {record.TextKeyG, db::kTextKeySuffixG}, {record.TextKeyH, db::kTextKeySuffixH}};
    for (const auto& [key, suffix] : keys) key = name + std::string(suffix);
    for (const auto* saying : listed<db::Saying>(guest.sayings(), name)) {
        // Numbers begin at 1 and are taken before the saying is added: with two already in the
        // list, the next gets 3.
        const std::string number = std::to_string(record.NumberedTexts.size() + 1);
        record.NumberedTexts.push_back({saying->id(), name + std::string(db::kEntryKeySuffix) + number});
    }
}

}

RumorRecordService::RumorRecordService() : RecordList(readAll(fillGroup)) {}
IngredientService::IngredientService() : RecordList(readAll(fillIngredient)) {}
KeyedTextRecordService::KeyedTextRecordService() : RecordList(readAll(fillKeyedText)) {}
DrinkRecipeService::DrinkRecipeService() : RecordList(readAll(fillRecipe)) {}
NamedValueRecordService::NamedValueRecordService() : RecordList(readAll(fillCollectionItem)) {}
MixingItemService::MixingItemService() : RecordList(readAll(fillMixingItem)) {}
ArticyObjectRecordService::ArticyObjectRecordService() : RecordList(readAll(fillCharacter)) {
    // The record has no member for the mark, so a second pass over the characters collects the
    // marked keys separately.
    for (const db::Character* character : DialogueDatabase::instance().all<db::Character>())
        if (character->guest().marked()) markedKeys_.insert(character->guest().key());
}

const ArticyObjectRecord* ArticyObjectRecordService::Find(std::string_view objectKey) {
    const auto character = std::ranges::find(records_, objectKey, &ArticyObjectRecord::ObjectKey);
    return character == records_.end() ? nullptr : &*character;
}

// All five tastes must be equal; id and catalogue key play no part, so different recipes with the
// same profile match each other.
bool DrinkRecipe::MatchesObject(const db::Recipe& recipe) const { return profileOf(recipe) == Profile; }

const RumorGroupRecord* RumorRecordService::GetById(uint64_t groupId) {
    const auto group = std::ranges::find(records_, groupId, &RumorGroupRecord::Id);
    return group == records_.end() ? nullptr : &*group;
}

// Goes through the groups in order, so a piece that belongs to several comes from the first.
// Compare pieces by Id, not by address, since each group has its own copy.
const RumorPiece* RumorRecordService::GetPiece(uint64_t pieceId) {
    for (const RumorGroupRecord& group : records_)
        for (const RumorPiece& piece : group.Pieces)
            if (piece.Id == pieceId) return &piece;
    return nullptr;
}
