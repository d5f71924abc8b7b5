/*
 * Keeps the story's records in memory behind one read interface per kind. A service's constructor
 * hands a finished vector to the shared base, which holds it unchanged and lends it out as a span.
 * What GetAll returns points into the service itself, so it is good only while that service lives.
 */
#pragma once

#include "game/things/records/ArticyObjectRecord.h"
#include "game/things/records/CollectionItemRecord.h"
#include "game/things/records/DrinkRecipe.h"
#include "game/things/records/IngredientRecord.h"
#include "game/things/records/KeyedTextRecord.h"
#include "game/things/records/MixingItemRecord.h"
#include "game/things/records/RumorGroupRecord.h"

#include <set>

// Each reads the story when it is made.
template <class TInterface> class RecordList : public TInterface {
  public:
    using typename TInterface::Record;
    std::span<const Record> GetAll() override { return records_; }

  protected:
    explicit RecordList(std::vector<Record> records) : records_(std::move(records)) {}
    // Being const, it can't grow or be reordered, so the address of a record stays the same; code
    // such as UnlockableRecords hands out such addresses.
    const std::vector<Record> records_;
};

struct RumorRecordService : RecordList<IRumorRecordService> {
    RumorRecordService();
    const RumorGroupRecord* GetById(uint64_t groupId) override;
    const RumorPiece* GetPiece(uint64_t pieceId) override;
};
struct IngredientService : RecordList<IIngredientService> {
    IngredientService();
};
struct KeyedTextRecordService : RecordList<IKeyedTextRecordService> {
    KeyedTextRecordService();
};
struct DrinkRecipeService : RecordList<IDrinkRecipeService> {
    DrinkRecipeService();
};
struct NamedValueRecordService : RecordList<ICollectionItemService> {
    NamedValueRecordService();
};
struct MixingItemService : RecordList<IMixingItemService> {
    MixingItemService();
};
class ArticyObjectRecordService : public RecordList<IArticyObjectRecordService> {
  public:
    ArticyObjectRecordService();
    const ArticyObjectRecord* Find(std::string_view objectKey) override;
    bool ContainsMarkedKey(std::string_view objectKey) const override { return markedKeys_.contains(objectKey); }

  private:
    // std::less<> lets `contains` compare with a string_view directly, without making a
    // std::string for each question.
    std::set<std::string, std::less<>> markedKeys_;
};
