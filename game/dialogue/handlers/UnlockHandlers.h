#pragma once

#include "framework/DialogueFlow.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/InnSignals.h"
#include "game/signals/MenuSignals.h"

class IArticyCollectionService;
class IArticyRecordService;
class IDrinkRecipeService;
class IRumorRecordService;
class ISaveService;
class RecordTexts;

// What the player gets to know, to have or to keep. Each thing is announced, and noted in the running game once.

class CharacterItemUnlockHandler : public FlowNodeOperation<db::RumorUnlock> {
  public:
    CharacterItemUnlockHandler(IRumorRecordService& rumors, RecordTexts& texts, IArticyCollectionService& collection,
                               sig::RumorNoticeSignal& notice)
        : rumors_(rumors), texts_(texts), collection_(collection), notice_(notice) {}

  protected:
    void Handle(db::RumorUnlock& node) override;

  private:
    IRumorRecordService& rumors_;
    RecordTexts& texts_;
    IArticyCollectionService& collection_;
    sig::RumorNoticeSignal& notice_;
};

class RecipeUnlockHandler : public FlowNodeOperation<db::RecipeUnlock> {
  public:
    RecipeUnlockHandler(ISaveService& saves, sig::RecipeNoticeSignal& notice, IDrinkRecipeService& recipes,
                        RecordTexts& texts)
        : saves_(saves), notice_(notice), recipes_(recipes), texts_(texts) {}

  protected:
    void Handle(db::RecipeUnlock& node) override;

  private:
    ISaveService& saves_;
    sig::RecipeNoticeSignal& notice_;
    IDrinkRecipeService& recipes_;
    RecordTexts& texts_;
};

class MixingItemUnlockHandler : public FlowNodeOperation<db::MixingItemUnlock> {
  public:
    MixingItemUnlockHandler(ISaveService& saves, IArticyRecordService& items, RecordTexts& texts,
                            sig::MixingItemNoticeSignal& notice)
        : saves_(saves), items_(items), texts_(texts), notice_(notice) {}

  protected:
    void Handle(db::MixingItemUnlock& node) override;

  private:
    ISaveService& saves_;
    IArticyRecordService& items_;
    RecordTexts& texts_;
    sig::MixingItemNoticeSignal& notice_;
};

// A thing that guests leave behind stands in the room from now on …
class NoteHandler : public FlowNodeOperation<db::NoteShown> {
  public:
    NoteHandler(ISaveService& saves, sig::ShowSpriteSignal& show, sig::HoldChanged& hold, sig::NoteAnnounced& announced)
        : saves_(saves), show_(show), hold_(hold), announced_(announced) {}

  protected:
    void Handle(db::NoteShown& node) override;

  private:
    ISaveService& saves_;
    sig::ShowSpriteSignal& show_;
    sig::HoldChanged& hold_;
    sig::NoteAnnounced& announced_;
};

// … is used …
class NoteCompletionHandler : public FlowNodeOperation<db::NoteCompletion> {
  public:
    NoteCompletionHandler(ISaveService& saves, sig::ActivateSpriteSignal& activate, sig::SpriteActivated& activated)
        : saves_(saves), activate_(activate), activated_(activated) {}

  protected:
    void Handle(db::NoteCompletion& node) override;

  private:
    ISaveService& saves_;
    sig::ActivateSpriteSignal& activate_;
    sig::SpriteActivated& activated_;
};

// … or is taken away again.
class NoteRemovalHandler : public FlowNodeOperation<db::NoteRemoval> {
  public:
    NoteRemovalHandler(ISaveService& saves, sig::HideSpriteSignal& hide) : saves_(saves), hide_(hide) {}

  protected:
    void Handle(db::NoteRemoval& node) override;

  private:
    ISaveService& saves_;
    sig::HideSpriteSignal& hide_;
};

class AchievementNodeHandler : public FlowNodeOperation<db::AchievementGain> {
  public:
    explicit AchievementNodeHandler(sig::AchievementSignal& achieved) : achieved_(achieved) {}

  protected:
    void Handle(db::AchievementGain& node) override { achieved_.Fire(AchievementId(node.feat().achievement())); }

  private:
    sig::AchievementSignal& achieved_;
};
