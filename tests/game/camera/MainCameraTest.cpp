/*
 * Checks the shape of the picture and how the main camera frames groups, moves, shakes and resets,
 * mostly inside the whole game once it has reached the title. A guest has to be in two places to
 * be framed: in the shared list of characters, which knows positions, and among the saved
 * visitors, who know seat and focus. Moves and shakes need game time, so the tests run for the
 * configured move time and a little more before they compare positions. The presenter is resolved
 * from the game, except where a test passes an empty or separate one.
 */
#include "game/camera/CameraOperations.h"
#include "game/camera/MainCameraPresenter.h"
#include "game/config/GameConfig.h"
#include "game/persistence/ISaveService.h"
#include "game/signals/InnSignals.h"
#include "tests/game/composition/GameFixture.h"

#include <utility>

namespace {

// A character that merely stands at x, with its anchor in the same spot, so that the middle of a
// group can be worked out from its seats.
struct Guest : ISceneCharacter {
    Guest(std::string name, float at) : id(std::move(name)), x(at) {}
    std::string id;
    float x;
    const std::string& Id() const override { return id; }
    Vec3 Position() const override { return {x, 0, 0}; }
    Vec3 AnchorPosition() const override { return Position(); }
    void Focus() override {}
};

struct MainCameraTest : GameFixture {
    void SetUp() override {
        GameFixture::SetUp();
        reachTitle();
    }
    // Adds both halves of a guest under the same id. Visitors keep the order of these calls, and
    // tests rely on it when they index visitors().
    void seat(const std::string& id, float x, int seat, bool inFocus = true) {
        present().Add(std::make_shared<Guest>(id, x));
        VisitorEntry visitor;
        visitor.CharacterId = FixedString64(id);
        visitor.SeatIndex = seat;
        visitor.InFocus = inFocus;
        visitors().push_back(visitor);
    }
    std::vector<VisitorEntry>& visitors() { return the<ISaveService>().GameState().Visitors; }
    SharedList<ISceneCharacter>& present() { return the<SharedList<ISceneCharacter>>(); }
    MainCameraPresenter& presenter() { return *the<SharedValue<MainCameraPresenter>>().Value(); }
    Vec3 place() { return Camera::main()->transform().position(); }
};

void expectNear(Vec3 actual, Vec3 expected) {
    EXPECT_NEAR(actual.x, expected.x, 0.001f);
    EXPECT_NEAR(actual.y, expected.y, 0.001f);
    EXPECT_NEAR(actual.z, expected.z, 0.001f);
}
void expectNear2(Vec2 actual, Vec2 expected) { expectNear(Vec3{actual.x, actual.y, 0}, {expected.x, expected.y, 0}); }

}

TEST(Letterbox, KeepsTheShapeOfThePicture) {
    // The picture is 16:9. At 2560x1080 it is 1920 wide, 0.75 of the screen, with 0.125 left on
    // either side. At 1280x1024 it is 720 high, 0.703125 of the screen, with 0.1484375 above and
    // below.
    const std::pair<Vec2, Rect> cases[] = {
        {{1920, 1080}, {0, 0, 1, 1}},
        {{2560, 1080}, {0.125f, 0, 0.75f, 1}},
        {{1280, 1024}, {0, 0.1484375f, 1, 0.703125f}},
    };
    for (auto& [screen, expected] : cases) {
        const Rect viewport = LetterboxFor(screen);
        expectNear2({viewport.x, viewport.y}, {expected.x, expected.y});
        expectNear2({viewport.width, viewport.height}, {expected.width, expected.height});
    }
}

TEST_F(MainCameraTest, FramesTheGroupInFocusByHowWideItSits) {
    const GameConfig& config = GameConfig::instance();
    struct Case {
        std::vector<int> seats;
        Vec2 framing;
        bool complains = false;
        float beside = 0; // room for the last glass
    };
    // The first value is the room beside a group three seats wide, the second that for wider ones.
    const auto [three, more] = config.RoomBesideGroup;
    // The span between the outermost seats decides, not the number of guests: two guests on seats
    // 0 and 2 are framed as three. Five seats still get the widest framing, but with an error in
    // the log.
    const Case cases[] = {
        {{}, config.DefaultCameraFraming},
        {{2}, config.SingleCameraFraming},
        {{0, 1}, config.PairCameraFraming},
        {{0, 2}, config.TrioCameraFraming, false, three},
        {{0, 3}, config.WideCameraFraming, false, more},
        {{0, 4}, config.WideCameraFraming, true, more},
        {{0, 1, 2, 3}, config.WideCameraFraming, false, more},
    };
    for (const Case& group : cases) {
        SCOPED_TRACE(group.seats.size());
        present().Clear();
        visitors().clear();
        // Out of focus and far away: if this one counted, the middle would shift visibly.
        seat("nobody we look at", 100, 0, false);
        // The names differ only in their last character, so ids have to be matched in full.
        for (int at : group.seats) seat("a guest with quite a long name, number " + std::to_string(at), float(at), at);
        if (group.complains) expectError("5 seats wide");
        const CameraPlace place = presenter().ComputeGroupFraming();
        expectNear2(place.Framing, group.framing);
        const bool isAnyone = !group.seats.empty();
        // The middle of the outer seats plus the extra room: seats 0 and 3 give 1.5 + more. With
        // nobody in focus the camera stays at 0.
        EXPECT_FLOAT_EQ(place.X, isAnyone ? float(group.seats.front() + group.seats.back()) / 2 + group.beside : 0);
    }
}

TEST_F(MainCameraTest, FocusMarksWhoIsThereAndWaitsForTheCamera) {
    seat("ottoline", 2, 1);
    seat("bram", -1, 0, false);
    sig::FramingSignal framing;
    CameraFocusOperation focus(the<SharedValue<MainCameraPresenter>>(), present(), framing, the<ISaveService>());

    const int before = Audio::playingCount();
    // An id that nobody present has is passed over. Bram gains the focus and Ottoline, who is not
    // named, loses it.
    focus.FocusIds = {"bram", "someone else"};
    focus.Execute();
    EXPECT_EQ(Audio::playingCount(), before + 1) << "the camera is heard";
    EXPECT_FALSE(visitors()[0].InFocus);
    EXPECT_TRUE(visitors()[1].InFocus);
    EXPECT_TRUE(focus.IsRunning());
    ASSERT_TRUE(until([&] { return !focus.IsRunning(); }, GameConfig::instance().CameraMoveTime + 0.1f));
    const Vec2 single = GameConfig::instance().SingleCameraFraming;
    // A framing holds the depth in x and the height in y, hence the swapped order here.
    expectNear(place(), {-1, single.y, single.x});
    EXPECT_EQ(framing.DispatchCount, 0);
    // Lets the sound of the first move end, so that a second one would be noticed in the count.
    run(1);
    focus.Execute();
    EXPECT_EQ(Audio::playingCount(), before) << "it stands there already";

    // With nobody to look at, the operation fires the framing signal instead.
    focus.FocusIds = {"someone else"};
    focus.Execute();
    EXPECT_EQ(framing.DispatchCount, 1);
    run(0.3f);
    CameraResetOperation(the<SharedValue<MainCameraPresenter>>()).Execute();
    const Vec2 usual = GameConfig::instance().DefaultCameraFraming;
    run(2);
    expectNear(place(), {0, usual.y, usual.x}); // the move no longer pulls at it
}

TEST_F(MainCameraTest, ShakesAndMovesLeaveEachOtherAlone) {
    const Vec2 middle = Camera::main()->pixelRect().center();
    // Measures what the picture shows rather than where the camera stands, so a shake counts
    // whether it shifts or turns the camera.
    auto seen = [&] { return Camera::main()->screenToPlane(middle).xy(); }; // in the middle of the picture
    presenter().PlaceCamera({1, {-8, 2}});
    the<sig::CameraShakeSignal>().Fire(0.5f, 1);
    run(0.4f);
    // Lasts half a second longer than the move, so about 0.4 seconds of shaking are left when the
    // measuring starts.
    the<sig::CameraShakeSignal>().Fire(0.5f, GameConfig::instance().CameraMoveTime + 0.5f); // in the first one's middle
    presenter().MoveCameraTo({3, {-6, 1}});
    run(GameConfig::instance().CameraMoveTime + 0.1f);
    float farthest = 0;
    // A single frame could catch the shake near its middle, so the farthest of six counts. Two
    // overlapping shakes may not add up to more than 0.5.
    for (int i = 0; i < 6; ++i) {
        frames();
        farthest = std::max(farthest, (seen() - Vec2{3, 1}).length());
    }
    EXPECT_GT(farthest, 0.02f) << "still shaking";
    EXPECT_LE(farthest, 0.5f);
    // With the shakes over, the camera must stand exactly at the goal, without any offset left
    // from them.
    run(1);
    expectNear(place(), {3, 1, -6});
    expectNear2(seen(), {3, 1});
}

TEST_F(MainCameraTest, OperationsSayThatNoCameraIsThere) {
    seat("bram", -1, 0);
    sig::FramingSignal framing;
    SharedValue<MainCameraPresenter> none;
    CameraFocusOperation focus(none, present(), framing, the<ISaveService>());
    focus.FocusIds = {"bram"};
    EXPECT_THROW(focus.Execute(), NullReference);
    EXPECT_THROW(CameraPlacementOperation(none, framing).Execute(), NullReference);
    CameraResetOperation(none).Execute(); // needs no presenter
    // No frame has run since the reset, so it takes effect at once.
    const Vec2 usual = GameConfig::instance().DefaultCameraFraming;
    expectNear(place(), {0, usual.y, usual.x});
}

TEST_F(MainCameraTest, OnlyTitleAndInnHaveDepth) {
    // A reference into the shared configuration. 75 makes the title's view distinguishable from
    // the usual one, and the old value has to be put back for later tests.
    float& titleView = GameConfig::instance().FirstScreenFieldOfView;
    const float usual = std::exchange(titleView, 75);
    struct Case {
        ScreenId screen;
        bool isFlat, hasTitleView;
    };
    // Only the camera hears of it: a screen that is entered would bring its own state.
    sig::ScreenEnteredSignal entered;
    sig::CameraShakeSignal shake;
    SharedValue<MainCameraPresenter> current;
    // A second presenter beside the game's own, with its own signals and holder but working on the
    // same main camera.
    auto camera = std::make_shared<MainCameraPresenter>(the<ISaveService>(), current, present(), entered, shake,
                                                        the<IAudioEventTracker>());
    camera->SetView(*findObjects<ViewportFitter>().front());
    camera->Initialize();
    for (const Case& change : {Case{ScreenId::Inn, false, false}, Case{ScreenId::DrinkMixing, true, false},
                               Case{ScreenId::Title, false, true}}) {
        entered.Fire(change.screen);
        EXPECT_EQ(Camera::main()->orthographic, change.isFlat) << int(change.screen);
        EXPECT_EQ(Camera::main()->fieldOfView, change.hasTitleView ? 75 : usual) << int(change.screen);
    }
    titleView = usual;
    current.Clear();
    camera->Dispose();
}
