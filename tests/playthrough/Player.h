#pragma once

#include "engine/dialogue/DialogueDatabase.h"
#include "game/dialogue/popups/DialogueChoice.h"
#include "game/evening/IAudioParameterModel.h"
#include "game/inn/Toasts.h"
#include "game/persistence/ISaveService.h"
#include "game/things/IArticyCollectionService.h"
#include "game/things/RumorMatching.h"
#include "game/title/TitleScreen.h"
#include "tests/game/mixing/TableHands.h"
#include "tests/game/rumors/BoardHands.h"

// A player who can do everything that an evening in the inn consists of.
struct Player : TableHands, BoardHands {
    AppStateId state() { return appState().CurrentAppState(); }
    ISaveService& saves() { return the<ISaveService>(); }
    std::string place() { // in the story
        const DatabaseObject* object = DialogueDatabase::instance().find(saves().GameState().FlowObjectId);
        return object ? object->technicalName() : "";
    }
    bool takes(InputMapId input) { return std::ranges::count(appState().GetEnabledMaps(), input) > 0; }
    bool reaches(AppStateId wanted, float seconds = 15) {
        const bool reached = until([&] { return state() == wanted; }, seconds);
        run(0.2f);
        return reached;
    }

    void openTitleMenu() {
        ASSERT_TRUE(until([] { return !findObjects<TitleScreenView>().empty(); }));
        run(0.5f);
        tapOn("mouse/left", "keyboard/space", "pad/south");
        ASSERT_TRUE(reaches(AppStateId::TitleMenu));
    }
    void startStory(const char* button = "New game") {
        use(button);
        run(0.2f);
        if (state() == AppStateId::ConfirmDialog) use("Yes"); // there is an earlier evening
        ASSERT_TRUE(reaches(AppStateId::OptionPicker));
        use("Confirm");
    }

    // ---- The inn ----

    void readOn() {
        if (hand == Hand::Mouse) pointAt({20, 540}); // beside everything that can be clicked
        tapOn("mouse/left", "keyboard/space", "pad/south");
    }
    static std::vector<DialogueChoiceView*> answers() {
        auto answers = findObjects<DialogueChoiceView>();
        std::ranges::sort(answers, {}, &DialogueChoiceView::Index);
        return answers;
    }
    bool readsUntil(std::function<bool()> reached, float seconds = 240) {
        return until(
            [&] {
                if (reached()) return true;
                const bool isTold = state() == AppStateId::Inn || state() == AppStateId::TutorialOverlay;
                if (isTold && answers().empty()) readOn();
                run(0.1f);
                return false;
            },
            seconds / 8);
    }
    void readToAnswers() {
        ASSERT_TRUE(readsUntil([] { return !answers().empty(); })) << "at " << place();
        run(1); // nobody answers without having read
    }
    void readTo(AppStateId screen) {
        do {
            ASSERT_TRUE(readsUntil([&] { return state() == screen; })) << "at " << place();
            run(0.5f);
        } while (state() != screen); // at the first table something is explained
    }
    void readTo(const char* object) {
        ASSERT_TRUE(readsUntil([&] { return place() == object; })) << "at " << place();
    }
    void readToNews() {
        ASSERT_TRUE(readsUntil([] { return !findObjects<FadingToast>().empty(); })) << "at " << place();
        run(0.5f);
    }
    void openNews() {
        hand == Hand::Mouse ? click(findObjects<FadingToast>().front()->object())
                            : tapOn("", "keyboard/r", "pad/leftShoulder");
        ASSERT_TRUE(reaches(AppStateId::Journal)) << "at " << place();
        run(1);
    }
    void answer(size_t number) {
        use(answers().at(number)->object());
        EXPECT_TRUE(answers().empty()) << "at " << place();
    }
    void mixAndServe(std::string_view main, std::string_view side) {
        pour(main, 0.6f);
        pour(side, 1);
        run(2);
        const int &told = the<sig::DialogueLineSignal>().DispatchCount, before = told;
        serve();
        EXPECT_TRUE(until([&] { return told > before; }, 5)) << "nobody waits longer for a word about their drink";
        ASSERT_TRUE(reaches(AppStateId::Inn)) << "at " << place();
    }

    // ---- The rumor board ----

    void putRumorTogether() { // the next one that is ready
        ASSERT_TRUE(until([this] { return takes(InputMapId::Rumor) && !board().Pieces.All().empty(); }));
        run(1.5f); // everything has flown in
        const auto& collection = the<IArticyCollectionService>();
        const auto rumors = the<IRumorRecordService>().GetAll();
        const auto ready = std::ranges::find_if(rumors, [&](const RumorGroupRecord& rumor) {
            return IsReady(rumor, collection.CollectedPieceIds(), collection.CompletedGroupIds());
        });
        ASSERT_NE(ready, rumors.end());
        for (int i = 0; i < 3; ++i) pin(ready->Pieces[size_t(i)], i);
        handIn();
        EXPECT_TRUE(collection.IsCompleted(ready->Id)) << ready->MatchKey;
        run(3);
        tapOn("mouse/left", "keyboard/space", "pad/south"); // puts the card away
        run(1);
    }

    // ---- Journal and menus ----

    bool mayLookAbout() { // not on the way to another screen, nor while the evening's page is written
        return takes(InputMapId::InGame) && the<IAudioParameterModel>().Step() != EveningStep::Page;
    }

    void openJournal() {
        hand == Hand::Mouse ? use("Open journal") : tapOn("", "keyboard/j", "pad/select");
        ASSERT_TRUE(reaches(AppStateId::Journal)) << "at " << place();
        run(1);
    }
    void openMenu() {
        hand == Hand::Mouse ? use("Open menu") : tapOn("", "keyboard/escape", "pad/start");
        ASSERT_TRUE(reaches(AppStateId::GameMenu)) << "at " << place();
        run(1);
    }
    void goBackTo(AppStateId below, const char* closeButton) {
        hand == Hand::Mouse ? use(closeButton) : tapOn("", "keyboard/escape", "pad/east");
        ASSERT_TRUE(reaches(below)) << "at " << place();
        run(1);
    }
    void save(const char* card) {
        const AppStateId below = state();
        openMenu();
        use("Save");
        ASSERT_TRUE(reaches(AppStateId::SaveSlotBook));
        use(card);
        run(0.2f);
        if (state() == AppStateId::ConfirmDialog) use("Yes"); // there is an older evening on it
        ASSERT_TRUE(reaches(AppStateId::GameMenu)) << "at " << place();
        goBackTo(below, "Resume");
    }
    void returnToTitle() {
        openMenu();
        use("To the title");
        ASSERT_TRUE(reaches(AppStateId::ConfirmDialog));
        use("Yes");
        frames(2);
        openTitleMenu();
    }
    void load(const char* card) { // from the title or the game menu
        use("Load");
        ASSERT_TRUE(reaches(AppStateId::SaveSlotBook));
        use(card);
        run(0.2f);
        if (state() == AppStateId::ConfirmDialog) use("Yes"); // the evening last played is on no page
        ASSERT_TRUE(until([this] { return state() == AppStateId::Inn || state() == AppStateId::Location; }));
        run(2);
    }
};
