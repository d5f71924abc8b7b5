#include "game/inn/InnScene.h"

#include "engine/core/Log.h"
#include "engine/time/Timers.h"
#include "framework/internal/ChannelLogger.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/config/SoundBank.h"
#include "game/input/InputDeviceManager.h"
#include "game/mixing/MixingConfig.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/things/IArticyCollectionService.h"
#include "game/things/catalogues/CharacterCatalogue.h"
#include "game/things/catalogues/ThingCatalogues.h"

std::vector<int> SeatOrder(int seats) {
    std::vector<int> order;
    const int middle = seats / 2;
    for (int distance = 0; int(order.size()) < seats; ++distance)
        for (int seat : {middle + distance, middle - distance})
            if (seat >= 0 && seat < seats && (distance > 0 || order.empty())) order.push_back(seat);
    return order;
}

// The story's flag of guests who leave the glass before them alone.
static constexpr const char* kAbstains = "abstains";

// Their drink stays when they go. In a saved game it is a flag of the seat.
static FixedString64 seatName(int seat) { return "seat " + std::to_string(seat); }

void InnScenePresenter::Initialize() {
    View->SetupSlots(tracker_);
    View->LoadVariants(1, binder_);
    seats_.assign(View->SlotCount(), "");
    View->ShowIndicator(false);
    focusSound_.emplace(tracker_, SoundBank::instance().InnFocusSound);

    Subscriptions += slotRequest_.AddListener([this](const std::string& id, bool atOnce) { assignSeat(id, atOnce); });
    Subscriptions += leave_.AddListener([this](const std::string& id) { freeSeat(id); });
    Subscriptions += restoreServed_.AddListener([this] {
        for (const VisitorEntry& visitor : saves_.GameState().Visitors) putDrinkBack(visitor.CharacterId.str());
        showLeftDrinks();
    });
    Subscriptions += glassLifted_.AddListener(
        [this](const std::string& id, bool lifted) { lifted ? View->HideServedItem(seatOf(id)) : putDrinkBack(id); });
    Subscriptions += serve_.AddListener([this] { serve(); });
    Subscriptions += servedItemClear_.AddListener([this](const std::string& id) { clearServedItem(id); });
    Subscriptions += indicatorCheck_.AddListener([this] {
        const GameStateRecord& game = saves_.GameState();
        const auto isOpen = [&](uint64_t rumor) { return !game.GetEntryFlag(rumor) && !game.GetEntryEnabled(rumor); };
        if (std::ranges::any_of(collection_.CompletedGroupIds(), isOpen)) View->ShowIndicator(true);
    });
    Subscriptions += music_.AddListener([this](MusicId music) { View->ShowVariant(int(music)); });
    Subscriptions += arrived_.AddListener([this](const std::string& id, uint64_t) { focus(id); });

    Subscriptions += command_.AddListener([this](const std::string& id) { View->Stir(id); });

    Subscriptions += openJournal_.AddListener([this] {
        release_.end();
        blocked_.Value = true;
        View->UnmarkNews();
    });
    const auto takeInput = [this](bool takes) { release_ = nextFrame([this, takes] { blocked_.Value = !takes; }); };
    Subscriptions += journalClosed_.AddListener([=] { takeInput(true); }); // the press that closes it does not read on
    Subscriptions += inputUnblock_.AddListener([=] { takeInput(true); });
    Subscriptions += inputReblock_.AddListener([this, takeInput] {
        inputUnblock_.Fire();
        takeInput(false);
    });
    Subscriptions += View->ProceedRequested.AddListener([this] {
        if (!blocked_.Value) proceed_.Fire();
    });
    Subscriptions += View->MarkerActivated.AddListener([this] { openRumors(); });
    if (View->Book) Subscriptions += View->Book->Clicked.AddListener([this] { openRumors(); });
    const GameInputActions& actions = GameConfig::instance().InputActions();
    Subscriptions += actions[InnActions::Advance].performed.on([this](InputAction&) { onAdvance(); });
    Subscriptions += actions[InnActions::OpenRumors].performed.on([this](InputAction&) { openRumors(); });
}

void InnScenePresenter::onAdvance() {
    // Keys read on wherever the pointer rests.
    const bool byMouse = appState_.CurrentInputMode() == InputMode::KeyboardMouse && IsMouseHeld();
    byMouse ? View->OnPointerConfirm() : View->RequestProceed();
}

void InnScenePresenter::openRumors() {
    if (blocked_.Value) return;
    journalTab_.Fire(JournalTab::Rumors);
    openJournal_.Fire();
}

void InnScenePresenter::assignSeat(const std::string& characterId, bool atOnce) {
    if (VisitorEntry* visitor = saves_.GameState().FindVisitor(characterId)) takeSeat(*visitor);
    slotAssigned_.Fire({characterId, View->SlotPosition(seatOf(characterId)), View->EntryPoint, atOnce});
}

// A seat that a saved game or the story names is theirs if the room has it and nobody else sits there.
void InnScenePresenter::takeSeat(VisitorEntry& visitor) {
    const std::string id = visitor.CharacterId.str();
    if (const int current = seatOf(id); current >= 0) {
        visitor.SeatIndex = current;
        return;
    }
    const auto isFree = [this](int seat) { return seat >= 0 && seat < int(seats_.size()) && seats_[seat].empty(); };
    if (visitor.SeatIndex != -1 && !isFree(visitor.SeatIndex)) {
        ChannelLogger::Write(
            [&] { return id + " can't have seat " + std::to_string(visitor.SeatIndex) + " and takes another"; },
            LogKind::Warning, LogLevel{1});
        visitor.SeatIndex = -1;
    }
    if (visitor.SeatIndex == -1) {
        const std::vector<int> order = SeatOrder(int(seats_.size()));
        const auto free = std::ranges::find_if(order, isFree);
        if (free == order.end()) return Log::warning("there is no seat for " + id);
        visitor.SeatIndex = *free;
        ChannelLogger::Write([&] { return id + " had no seat and takes " + std::to_string(*free); }, LogKind::Warning,
                             LogLevel{1});
    }
    seats_[visitor.SeatIndex] = id;
    clearLeftDrink(visitor.SeatIndex);
}

int InnScenePresenter::seatOf(std::string_view characterId) const {
    const auto seat = std::ranges::find(seats_, characterId);
    return seat == seats_.end() ? -1 : int(seat - seats_.begin());
}

void InnScenePresenter::freeSeat(const std::string& characterId) {
    const int seat = seatOf(characterId);
    if (seat < 0) return;
    seats_[seat].clear();
    GameStateRecord& game = saves_.GameState();
    const VisitorEntry* visitor = game.FindVisitor(characterId);
    if (!visitor || visitor->ServedDrinkKey.empty() || !game.HasFlag(characterId, kAbstains))
        return View->HideServedItem(seat);
    game.FlagsOf(seatName(seat).view())[visitor->ServedDrinkKey.view()] = true;
    game.FlagsOf(characterId)[kAbstains] = false; // the next one is theirs again
}

void InnScenePresenter::showLeftDrinks() {
    for (int seat = 0; seat < View->SlotCount(); ++seat) {
        for (const KeyedFlagsRecord& known : saves_.GameState().CharacterFlags) {
            if (known.Id != seatName(seat) || known.Flags.empty()) continue;
            showDrink(known.Id.str(), seat, known.Flags.begin()->first.str(), true);
            View->LetSteam(seat);
        }
    }
}

void InnScenePresenter::clearLeftDrink(int seat) {
    if (std::erase_if(saves_.GameState().CharacterFlags, [&](auto& known) { return known.Id == seatName(seat); }) > 0)
        View->HideServedItem(seat);
}

void InnScenePresenter::showDrink(const std::string& characterId, int seat, const std::string& drinkKey,
                                  bool wasThere) {
    const DrinkCatalogue& drinks = DrinkCatalogue::instance();
    const auto sprite = drinks.GetServedSprite(drinkKey);
    if (!sprite) return Log::error("no picture of the drink " + drinkKey);
    const auto guest = CharacterCatalogue::instance().GetEntry(characterId);
    View->ShowServedItem(seat, drinks.GetServedPrefab(drinkKey).get(), sprite, drinks.GetServedHeight(drinkKey),
                         guest ? guest->ServingOffset : Vec2(), wasThere);
    if (saves_.GameState().HasFlag(characterId, kAbstains)) View->LetSteam(seat);
}

void InnScenePresenter::putDrinkBack(const std::string& characterId) {
    const VisitorEntry* visitor = saves_.GameState().FindVisitor(characterId);
    if (visitor && !visitor->ServedDrinkKey.empty())
        showDrink(characterId, seatOf(characterId), visitor->ServedDrinkKey.str(), true);
}

// The glass that was just mixed, before the guest who ordered it. Without one there is nothing to wait for.
void InnScenePresenter::serve() {
    if (collection_.ServedDrinkKey.empty() || !currentVisitor_.HasValue()) return servingFinished_.Fire();
    const std::string drinkKey = std::exchange(collection_.ServedDrinkKey, "");
    const std::string& guest = currentVisitor_->Id();
    showDrink(guest, seatOf(guest), drinkKey, false);
    if (VisitorEntry* visitor = saves_.GameState().FindVisitor(guest)) visitor->ServedDrinkKey = drinkKey;
    constexpr float kReaches = 0.35f; // seconds: the hand is there when the glass has come to rest
    firstSip_ = after(kReaches, [this, guest] {
        if (const auto character = present_.Find([&](auto& one) { return one.Id() == guest; })) character->Drink();
    });
    servingEnds_ = after(MixingConfig::instance().ServeFinishDelay, [this] { servingFinished_.Fire(); });
}

void InnScenePresenter::clearServedItem(const std::string& characterId) {
    VisitorEntry* visitor = saves_.GameState().FindVisitor(characterId);
    if (!visitor) return;
    visitor->ServedDrinkKey = {};
    View->HideServedItem(seatOf(characterId));
}

void InnScenePresenter::focus(const std::string& characterId) {
    const auto character = present_.Find([&](auto& one) { return one.Id() == characterId; });
    if (!character) return Log::error(characterId + " is not in the room");
    character->Focus();
    focusSound_->Play();
    markNews_ = after(1.7f, [this] {
        View->ShowIndicator(false);
        View->MarkNews();
    });
}
