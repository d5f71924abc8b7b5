#include "engine/ui/EventSystem.h"
#include "game/controls/FocusGroup.h"
#include "game/persistence/ISaveService.h"
#include "game/signals/JournalSignals.h"
#include "game/signals/MenuSignals.h"
#include "tests/engine/system/FullDisk.h"
#include "tests/game/composition/GameFixture.h"

namespace {

struct Overlay {
    AppStateId state;
    const char* object; // that is there only while it is open
    const char* closeButton;
    void (*open)(InstallerBase& root);
};

// From the lowest to the uppermost: each may be opened on any before it, but none on the journal.
const Overlay kInGame[] = {
    {AppStateId::Journal, "Journal", "Close",
     [](InstallerBase& root) { root.Resolve<sig::OpenJournalSignal>().Fire(); }},
    {AppStateId::GameMenu, "Game menu", "Resume",
     [](InstallerBase& root) { root.Resolve<sig::OpenMenuRequested>().Fire(); }},
    {AppStateId::MainMenu, "Settings menu", "Back",
     [](InstallerBase& root) { root.Resolve<sig::MainMenuOpenRequested>().Fire(); }},
    {AppStateId::SaveSlotBook, "Save book", "Close book",
     [](InstallerBase& root) { root.Resolve<sig::OpenForSaving>().Fire(); }},
    {AppStateId::SaveSlotBook, "Save book", "Close book",
     [](InstallerBase& root) { root.Resolve<sig::OpenForLoading>().Fire(); }},
    {AppStateId::ConfirmDialog, "Dialog", "No",
     [](InstallerBase& root) { root.Resolve<sig::ConfirmRequested>().Fire("Is it late?", 0); }},
};
const Overlay kAtTitle[] = {
    kInGame[2],
    {AppStateId::OptionPicker, "Picker", "Cancel",
     [](InstallerBase& root) { root.Resolve<sig::NewGameStarted>().Fire(); }},
    kInGame[4],
    kInGame[5],
};

// What a player plays on with when everything is closed again.
struct InputState {
    AppStateId state{};
    std::vector<InputMapId> maps;
    std::string selected;
    bool operator==(const InputState&) const = default;
};
void PrintTo(const InputState& input, std::ostream* out) {
    *out << "state " << int(input.state) << ", maps " << testing::PrintToString(input.maps) << ", " << input.selected;
}

struct OverlayTest : GameFixture {
    void SetUp() override {
        startWith({ScreenId::Reserved10}, R"({ "objects": [
            { "id": "screen", "name": "Screen", "rect": { "anchorMin": [0, 0], "anchorMax": [1, 1], "size": [0, 0] },
              "components": [ { "type": "Canvas" }, { "type": "CanvasGroup" },
                { "type": "FocusGroupView", "state": "Location", "group": "#screen", "firstSelected": "#one" } ],
              "children": [
                { "id": "one", "name": "One", "rect": { "pos": [0, 100], "size": [200, 60] }, "components": [ { "type": "Button" } ] },
                { "id": "two", "name": "Two", "rect": { "pos": [0, -100], "size": [200, 60] }, "components": [ { "type": "Button" } ] } ] }
        ] })");
        reachTitle();
    }
    void enterScreen() {
        the<sig::ScreenSignal>().Fire(ScreenId::Reserved10);
        run(2);
        for (GameObject* object : Scenes::active().roots())
            for (FocusGroupView* view : object->allInChildren<FocusGroupView>()) root().Bind(*view);
        appState().EnableMap(InputMapId::DefaultUI);
        appState().EnableMap(InputMapId::InGame);
        appState().SetAppState(AppStateId::Location);
        frames(2);
        tap("keyboard/down");
        ASSERT_EQ(EventSystem::selected(), findByName("Two"));
    }
    InputState input() {
        return {appState().CurrentAppState(), appState().GetEnabledMaps(),
                EventSystem::selected() ? EventSystem::selected()->name : ""};
    }
    void open(const Overlay& overlay) {
        overlay.open(root());
        run(1.1f);
        ASSERT_EQ(appState().CurrentAppState(), overlay.state);
        ASSERT_TRUE(isOpen(overlay));
        ASSERT_TRUE(EventSystem::selected()) << "the focus must be visible";
    }
    static bool isOpen(const Overlay& overlay) { return findByName(overlay.object) != nullptr; }
    static void close(const Overlay& overlay) { findByName(overlay.closeButton)->get<Button>()->click(); }

    // Opens each of them, others on top of it, and closes it by going back and by its button.
    void openAndClose(std::span<const Overlay> overlays, int depth = 1) {
        for (size_t i = 0; i < overlays.size(); ++i) {
            const Overlay& overlay = overlays[i];
            if (isOpen(overlay)) continue;
            SCOPED_TRACE(std::string(overlay.object) + " as number " + std::to_string(depth));
            for (const bool byButton : {false, true}) {
                const InputState before = input();
                open(overlay);
                if (HasFatalFailure()) return;
                if (!byButton && depth < 3 && overlay.state != AppStateId::Journal)
                    openAndClose(overlays.subspan(i + 1), depth + 1);
                byButton ? close(overlay) : tap("keyboard/escape");
                run(1.1f);
                EXPECT_EQ(input(), before);
                EXPECT_FALSE(isOpen(overlay));
            }
        }
    }
};

}

TEST_F(OverlayTest, ClosedInAnyOrderTheyGiveTheInputBack) {
    enterScreen();
    openAndClose(kInGame);
}

TEST_F(OverlayTest, SoTheyDoAtTheTitle) {
    openMenu();
    openAndClose(kAtTitle);
}

TEST_F(OverlayTest, WhoKnowsTheGameMenuNeedNotWaitForIt) {
    for (const float pause : {0.05f, 0.16f, 0.4f}) {
        enterScreen();
        tap("keyboard/escape");
        run(pause);
        tap("keyboard/down");
        EXPECT_EQ(EventSystem::selected(), findByName("Save"));
        run(pause);
        tap("keyboard/enter");
        run(0.3f);
        const bool isTooFast = pause < 0.1f; // to have seen what is pressed
        EXPECT_EQ(appState().CurrentAppState(), isTooFast ? AppStateId::GameMenu : AppStateId::SaveSlotBook);
    }
}

TEST_F(OverlayTest, ChangeOfScreenClosesThemAllAndGivesNothingBack) {
    for (int round = 0; round < 2; ++round) {
        enterScreen();
        for (const Overlay& overlay : std::span(kInGame).subspan(1)) open(overlay);
        the<sig::ScreenSignal>().Fire(ScreenId::Reserved10);
        for (const Overlay& overlay : kInGame) EXPECT_FALSE(isOpen(overlay)) << overlay.object;
        run(2);
        EXPECT_TRUE(appState().GetEnabledMaps().empty());
    }
    enterScreen();
    the<sig::OpenMenuRequested>().Fire(); // still on its way when the screen changes
    run(0.2f);
    the<sig::ScreenSignal>().Fire(ScreenId::Reserved10);
    run(2);
    EXPECT_TRUE(appState().GetEnabledMaps().empty());
}

TEST_F(OverlayTest, StorysEndLeadsToTheTitle) {
    enterScreen();
    the<sig::SystemMenuOpenRequested>().Fire();
    run(0.1f);
    tap("keyboard/escape"); // there is nothing to go back to
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::SystemMenu);
    {
        const FullDisk disk(50000);
        the<ISaveService>().SaveCurrent();
        expectError("cannot save GameStateRecord-current");
        for (const char* way : {"To the title", "Quit"}) {
            findByName(way)->get<Button>()->click();
            EXPECT_EQ(appState().CurrentAppState(), AppStateId::ConfirmDialog) << way << " would lose the last lines";
            findByName("No")->get<Button>()->click();
            EXPECT_FALSE(App::quitRequested());
        }
    }
    tap("keyboard/enter");
    run(0.3f);
    openMenu();
}
