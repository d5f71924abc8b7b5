/*
 * Runs the whole game to see that its parts fit together: each catalogued screen is entered and
 * searched for views without a presenter, and the game is restarted many times to see that nothing
 * piles up. Both tests start from the title.
 */
#include "engine/core/Phases.h"
#include "framework/internal/SceneViews.h"
#include "game/composition/SceneCatalogue.h"
#include "game/things/IArticyCollectionService.h"
#include "game/things/records/RumorGroupRecord.h"
#include "tests/game/composition/GameFixture.h"

#include <malloc.h>

using CompositionTest = GameFixture;

TEST_F(CompositionTest, EveryViewOfEveryScreenHasItsPresenter) {
    reachTitle();
    root().CheckPresenters();
    the<IArticyCollectionService>().UseFirstStartObject();
    for (const RumorPiece& piece : the<IRumorRecordService>().GetAll().front().Pieces)
        the<IArticyCollectionService>().MarkPieceCollected(piece.Id); // else the board would be left at once
    for (const SceneCatalogueEntry& entry : SceneCatalogue::instance().Entries) {
        SCOPED_TRACE(entry.Scene);
        the<sig::ScreenSignal>().Fire(entry.Screen);
        // Gives the change of screens time to finish before the active scene is compared.
        run(4);
        ASSERT_EQ(Scenes::active().name, entry.Scene);
        static_cast<InstallerBase*>(root().CurrentState())->CheckPresenters();
        for (Scene* scene : Scenes::all())
            for (FrameworkBehaviour* view : FindUnboundViews(*scene))
                ADD_FAILURE() << view->object().path() << " has no presenter";
    }
}

TEST_F(CompositionTest, ReturnsToTheTitleLeaveNothingBehind) {
    struct Living {
        size_t objects, listeners;
        int timers, tweens, inputHandlers;
        auto operator<=>(const Living&) const = default;
    };
    // Counting ends them all, so that only a new start can follow.
    auto count = [] {
        const size_t objects = findObjects<Component>().size();
        const size_t listeners =
            Input::anyButton().handlerCount() + Input::deviceChanged().handlerCount() + App::quitting().handlerCount();
        // Each of these calls returns how many there were and removes them, so count() cannot be
        // called twice for the same run.
        return Living{objects, listeners, phases::clearTimers(), phases::clearTweens(), phases::clearInput()};
    };
    auto restart = [this] {
        App::restart();
        App::step(0.1f);
        // The same number of steps each time, about three seconds in all, so that two counts are
        // taken at the same point.
        for (int frame = 0; frame < 30; ++frame) App::step(0.1f);
    };
    reachTitle();
    restart(); // what stays loaded for good is there now
    const Living first = count();
    // Otherwise the comparison at the end could hold for the mere reason that nothing runs.
    EXPECT_GT(first.timers, 0);
    restart();
    // Measured only after a fresh start, since count() has emptied the run before. All 25 restarts
    // together may add less than 100,000 bytes, about 4,000 each.
    const size_t memory = mallinfo2().uordblks;
    for (int i = 0; i < 25; ++i) restart();
    EXPECT_LT(mallinfo2().uordblks, memory + 100'000);
    EXPECT_EQ(Scenes::active().name, "scenes/title.json");

    const Living last = count();
    EXPECT_EQ(last.objects, first.objects);
    EXPECT_EQ(last.listeners, first.listeners);
    EXPECT_EQ(last.timers, first.timers);
    EXPECT_EQ(last.tweens, first.tweens);
    EXPECT_EQ(last.inputHandlers, first.inputHandlers);
}
