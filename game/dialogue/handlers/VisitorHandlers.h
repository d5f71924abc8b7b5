#pragma once

#include "framework/DialogueFlow.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/input/IAppStateService.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/InnSignals.h"

class IArticyCollectionService;
class IArticyObjectRecordService;
class IDisplayNameService;
class ISaveService;

// Turns the camera to these characters, and waits until it has arrived.
class CharacterNameListHandler : public FlowNodeOperation<db::CharacterNameList> {
  public:
    CharacterNameListHandler(sig::FocusRequested& focus, sig::HoldChanged& hold) : focus_(focus), hold_(hold) {}

  protected:
    void Handle(db::CharacterNameList& node) override;

  private:
    sig::FocusRequested& focus_;
    sig::HoldChanged& hold_;
};

// Somebody comes in, or sits differently.
class VisitorStateHandler : public FlowNodeOperation<db::VisitorArrival> {
  public:
    VisitorStateHandler(ISaveService& saves, sig::SlotRequestSignal& slotRequest, sig::VisitorStateSignal& visitorState,
                        sig::ContinueRequested& goOn, sig::HoldChanged& hold, sig::FlagsRestoreSignal& flags,
                        IAppStateService& appState)
        : saves_(saves), slotRequest_(slotRequest), visitorState_(visitorState), goOn_(goOn), hold_(hold),
          flags_(flags), appState_(appState) {}

  protected:
    void Handle(db::VisitorArrival& node) override;

  private:
    void updateVisitor(const std::string& character, const db::VisitorArrival& node);
    void raiseFlags(const std::string& character, std::string_view names);

    ISaveService& saves_;
    sig::SlotRequestSignal& slotRequest_;
    sig::VisitorStateSignal& visitorState_;
    sig::ContinueRequested& goOn_;
    sig::HoldChanged& hold_;
    sig::FlagsRestoreSignal& flags_;
    IAppStateService& appState_;
};

class VisitorDepartureHandler : public FlowNodeOperation<db::VisitorDeparture> {
  public:
    VisitorDepartureHandler(ISaveService& saves, sig::LeaveSignal& leave, sig::HoldChanged& hold,
                            sig::ContinueRequested& goOn, IAppStateService& appState)
        : saves_(saves), leave_(leave), hold_(hold), goOn_(goOn), appState_(appState) {}

  protected:
    void Handle(db::VisitorDeparture& node) override;

  private:
    ISaveService& saves_;
    sig::LeaveSignal& leave_;
    sig::HoldChanged& hold_;
    sig::ContinueRequested& goOn_;
    IAppStateService& appState_;
};

// From here on the story is about this guest and this rumor.
class CharacterArrivalHandler : public FlowNodeOperation<db::CharacterArrival> {
  public:
    CharacterArrivalHandler(IArticyCollectionService& collection, sig::CollectibleToldSignal& told,
                            sig::HoldChanged& hold, sig::CharacterArrivedSignal& arrived)
        : collection_(collection), told_(told), hold_(hold), arrived_(arrived) {}

  protected:
    void Handle(db::CharacterArrival& node) override;

  private:
    IArticyCollectionService& collection_;
    sig::CollectibleToldSignal& told_;
    sig::HoldChanged& hold_;
    sig::CharacterArrivedSignal& arrived_;
};

// The player gets to know these characters; the first of them says their name.
class CharacterIntroductionHandler : public FlowNodeOperation<db::Introduction> {
  public:
    CharacterIntroductionHandler(ISaveService& saves, IArticyObjectRecordService& characters)
        : saves_(saves), characters_(characters) {}

  protected:
    void Handle(db::Introduction& node) override;

  private:
    ISaveService& saves_;
    IArticyObjectRecordService& characters_;
};

// The player is told something about a character.
class CharacterFactHandler : public FlowNodeOperation<db::CharacterFact> {
  public:
    CharacterFactHandler(IArticyObjectRecordService& characters, IDisplayNameService& names, ISaveService& saves,
                         sig::CharacterNoticeSignal& notice)
        : characters_(characters), names_(names), saves_(saves), notice_(notice) {}

  protected:
    void Handle(db::CharacterFact& node) override;

  private:
    IArticyObjectRecordService& characters_;
    IDisplayNameService& names_;
    ISaveService& saves_;
    sig::CharacterNoticeSignal& notice_;
};

// These characters stand in the journal from now on.
class CharacterDiscoveryHandler : public FlowNodeOperation<db::CharacterDiscovery> {
  public:
    CharacterDiscoveryHandler(ISaveService& saves, IArticyObjectRecordService& characters)
        : saves_(saves), characters_(characters) {}

  protected:
    void Handle(db::CharacterDiscovery& node) override;

  private:
    ISaveService& saves_;
    IArticyObjectRecordService& characters_;
};

// Takes away the glass that stands before this character.
class CharacterKeyHandler : public FlowNodeOperation<db::CharacterKey> {
  public:
    explicit CharacterKeyHandler(sig::ServedItemClearSignal& clear) : clear_(clear) {}

  protected:
    void Handle(db::CharacterKey& node) override;

  private:
    sig::ServedItemClearSignal& clear_;
};
