#pragma once

#include "framework/DialogueFlow.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/InnSignals.h"
#include "game/signals/MenuSignals.h"

class IArticyCollectionService;
class IDrinkRecipeService;
class IMixingItemService;
class IRumorRecordService;
class ISaveService;
class RecordTexts;

// A guest orders a drink: a certain one, or one of the two that their rumor asks for.
class DrinkOrderHandler : public FlowNodeOperation<db::DrinkOrder> {
  public:
    DrinkOrderHandler(ISaveService& saves, IArticyCollectionService& collection, IDrinkRecipeService& recipes,
                      IMixingItemService& mixingItems, sig::StateKindSignal& stateKind, sig::HintKeySignal& hints,
                      sig::HoldChanged& hold, sig::DrinkOrderSignal& orders)
        : saves_(saves), collection_(collection), recipes_(recipes), mixingItems_(mixingItems), stateKind_(stateKind),
          hints_(hints), hold_(hold), orders_(orders) {}

  protected:
    void Handle(db::DrinkOrder& node) override;

  private:
    void orderOne(const db::DrinkOrder& node);
    void orderByRumor(const db::RumorGroup& group);

    ISaveService& saves_;
    IArticyCollectionService& collection_;
    IDrinkRecipeService& recipes_;
    IMixingItemService& mixingItems_;
    sig::StateKindSignal& stateKind_;
    sig::HintKeySignal& hints_;
    sig::HoldChanged& hold_;
    sig::DrinkOrderSignal& orders_;
};

// What became of a drink that a rumor asked for. The story comes here twice: first it turns off to what the served
// request leads to, then it counts the request as resolved.
class RequestResolutionHandler : public FlowNodeOperation<db::RequestResolution> {
  public:
    RequestResolutionHandler(ISaveService& saves, IArticyCollectionService& collection, IRumorRecordService& rumors,
                             RecordTexts& texts, sig::CollectibleToldSignal& told,
                             sig::StartObjectAssigned& startObject, sig::TextNoticeSignal& notice)
        : saves_(saves), collection_(collection), rumors_(rumors), texts_(texts), told_(told),
          startObject_(startObject), notice_(notice) {}

  protected:
    void Handle(db::RequestResolution& node) override;

  private:
    void resolve(const db::RumorGroup& group, db::Request& request);
    void updateOutcome();
    void announce(const db::RumorGroup& group);

    ISaveService& saves_;
    IArticyCollectionService& collection_;
    IRumorRecordService& rumors_;
    RecordTexts& texts_;
    sig::CollectibleToldSignal& told_;
    sig::StartObjectAssigned& startObject_;
    sig::TextNoticeSignal& notice_;
};
