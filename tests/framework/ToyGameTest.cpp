/*
 * Plays a small game through the installer framework and checks how states, scenes, signals and
 * presenters hold together. ToyInstaller is the root: a PlaceRequested makes it load a scene, and
 * the PlaceEntered that follows makes it change to the state for that place. That state binds
 * presenters to the views of its scene, if it has any, and on the next PlaceRequested cancels its
 * running rules and unloads the scene. Events on the way go into the shared `diary`, whose order
 * the tests compare. ToyGameTest holds the running game and waits for a state by its type.
 */
#include "engine/assets/Asset.h"
#include "engine/core/Transform.h"
#include "engine/core/Types.h"
#include "engine/test/TestApp.h"
#include "framework/InstallerRunner.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

// A game of three screens: a door, a room whose lamp must be lit, and a night that leads back to the door.
namespace {

enum class Place { Door, Room, Night };

// Asking for a place and having arrived there are two signals because loading takes time: the
// state changes on PlaceEntered, when the scene and its views already exist to be bound.
struct PlaceRequested : Signal<Place> {};
struct PlaceEntered : Signal<Place> {};
struct LampLit : EventSignal {};
struct Rung : EventSignal {};

// Bound as a single by RoomInstaller, so the presenters of one room count on the same `lit`.
struct Lamp {
    int lit = 0;
};
// Global so that it outlasts the game: presenters still write to it while they are disposed. SetUp
// empties it before a game starts.
std::vector<std::string> diary;

// ---- Views and presenters

struct DoorView : FrameworkBehaviour {
    EventSignal Knocked;
};
struct DoorPresenter : Presenter<DoorView> {
    explicit DoorPresenter(PlaceRequested& go) : go(go) {}
    void Initialize() override {
        Subscriptions += View->Knocked.AddListener([this] { go.Fire(Place::Room); });
    }
    PlaceRequested& go;
};

struct LampView : FrameworkBehaviour {
    int oil = 0;
    // Listing `oil` lets a scene file set it; a view whose entry leaves it out, like Spare, keeps
    // 0.
    static constexpr auto kFields = fields<FrameworkBehaviour, &LampView::oil>();
    EventSignal Touched;
};
struct LampPresenter : Presenter<LampView> {
    LampPresenter(Lamp& lamp, LampLit& lit, SharedList<LampView>& burning) : lamp(lamp), lit(lit), burning(burning) {}
    void Initialize() override {
        Subscriptions += View->Touched.AddListener([this] { light(); });
    }
    void OnDispose() override { diary.push_back("lamp is put away"); }
    void light() {
        // A touch counts only until `lit` has reached the oil. With oil 2 the first touch goes
        // from 0 to 1, the second goes to 2 and fires LampLit, and a third returns here, so the
        // signal comes once. With oil 0 even the first touch returns.
        if (lamp.lit == View->oil) return;
        ++lamp.lit;
        if (lamp.lit == View->oil) lit.Fire();
    }
    Lamp& lamp;
    LampLit& lit;
    SharedList<LampView>& burning;
};

// ---- Operations

struct GoToScene : Operation<std::string> {
    explicit GoToScene(PlaceEntered& entered) : entered(entered) {}
    void AwaitCompletion(std::string path) override {
        // The scene is made active before PlaceEntered is fired, so the state that starts then
        // finds it in place. Complete also comes before the signal, so the operation is done when
        // the state changes. The callback uses `this`, which is why its handle stays with the
        // operation in Delayed.
        Delayed += Scenes::load(path).onDone([this](Load<Scene>& scene) {
            Scenes::setActive(*scene.result());
            Complete();
            entered.Fire(Where);
        });
    }
    Place Where = {};
    // The rules pass only a path, so the place has to come from the signal that started them; this
    // names the member that takes it.
    static constexpr auto kArgs = std::tuple{&GoToScene::Where};
    PlaceEntered& entered;
};

struct LeaveScene : Operation<> {
    explicit LeaveScene(IInstaller& installer) : installer(installer) {}
    // A state resolves IInstaller to itself, so this unloads the scene of the state that is being
    // left. The root's rules hear PlaceRequested before the state's, so the next scene has been
    // asked for by then.
    void OnExecute() override { Scenes::unload(*installer.HomeScene()); }
    IInstaller& installer;
};

// ---- States

struct DoorInstaller : InstallerBase {
    void InstallBindings() override {
        BindPresenters<Pair<DoorPresenter, DoorView>>();

        On<sig::InstallerInitializedSignal>().Then<LogOperation>("door").Then<BindSceneViewsOperation>();
        On<Rung>().Then<LogOperation>("state");
        On<PlaceRequested>().ThenCancelOthers().Then<LeaveScene>();
    }
};

struct RoomInstaller : InstallerBase {
    void InstallBindings() override {
        BindSingle<LampLit, Lamp, SharedList<LampView>>();
        BindPresenters<Pair<LampPresenter, LampView>>();

        On<sig::InstallerInitializedSignal>().Then<LogOperation>("room").Then<BindSceneViewsOperation>();
        On<sig::InstallerInitializedSignal>().Then<WaitOperation>(60.f).Then([] { diary.push_back("bored"); });
        // The state binds no PlaceRequested of its own. Resolve finds the root's, and so the
        // root's rules hear the request.
        On<LampLit>().Then<WaitOperation>(0.5f).Then([this] { Resolve<PlaceRequested>().Fire(Place::Night); });
        // Without the cancelling, the 60 second wait above would outlive the room and write
        // "bored" into the diary.
        On<PlaceRequested>().ThenCancelOthers().Then<LeaveScene>();
    }
};

struct NightInstaller : InstallerBase {
    void InstallBindings() override {
        On<sig::InstallerInitializedSignal>().Then<LogOperation>("night").Then<WaitOperation>(1.f).Then(
            [this] { Resolve<PlaceRequested>().Fire(Place::Door); });
        On<PlaceRequested>().ThenCancelOthers().Then<LeaveScene>();
    }
};

struct DiaryLog : ILogService {
    void Log(const std::string& message) override { diary.push_back(message); }
};

struct Clock : Component {}; // a service that is part of no scene

struct ToyInstaller : InstallerBase {
    void InstallBindings() override {
        BindPersistentComponent<Clock>();
        BindSingle<PlaceRequested, PlaceEntered, Rung>();
        // LogOperation writes through ILogService, so this turns the messages of the rules into
        // diary entries.
        Rebind<ILogService, DiaryLog>().single();

        // Sets the game going. No state exists yet, so only the root's rules answer this first
        // request.
        On<sig::InstallerInitializedSignal>().Then([this] { Resolve<PlaceRequested>().Fire(Place::Door); });
        // The conditions compare the value last fired, and the three places differ, so one request
        // starts one load.
        On<PlaceRequested>().If(lastIs(Place::Door)).Then<GoToScene>("scenes/door.json");
        On<PlaceRequested>().If(lastIs(Place::Room)).Then<GoToScene>("scenes/room.json");
        On<PlaceRequested>().If(lastIs(Place::Night)).Then<GoToScene>("scenes/night.json");
        On<Rung>().Then<LogOperation>("root");
        On<PlaceEntered>().If(lastIs(Place::Door)).ThenChangeState<DoorInstaller>();
        On<PlaceEntered>().If(lastIs(Place::Room)).ThenChangeState<RoomInstaller>();
        On<PlaceEntered>().If(lastIs(Place::Night)).ThenChangeState<NightInstaller>();
    }
};

struct ToyGameTest : TestApp {
    // Weak, so that the test does not keep a game alive that the application has let go; the
    // restart test relies on it expiring.
    std::weak_ptr<InstallerRunner<ToyInstaller>> game;

    void SetUp() override {
        // The scene files below name their components by type, so the types must be known before
        // boot reads them.
        registerTypes<DoorView, LampView, SkipSceneInjection>();
        diary.clear();
        write("project.json", R"({ "scene": "scenes/project.json" })");
        write("scenes/project.json", R"({ "objects": [] })");
        write("scenes/door.json", R"({ "objects": [ { "name": "Door", "components": [ { "type": "DoorView" } ] } ] })");
        // The lamp is an inactive child, which binding must still reach, and its oil of 2 asks for
        // two touches. Spare has a view too but is marked to be passed over.
        write("scenes/room.json", R"({ "objects": [
            { "name": "Table", "components": [],
              "children": [ { "name": "Lamp", "active": false, "components": [ { "type": "LampView", "oil": 2 } ] } ] },
            { "name": "Spare", "components": [ { "type": "LampView" }, { "type": "SkipSceneInjection" } ] } ] })");
        write("scenes/night.json", R"({ "objects": [] })");
        boot([this](Scene&) {
            auto runner = std::make_shared<InstallerRunner<ToyInstaller>>();
            // Assigned inside the callback, so that after a restart `game` refers to the new
            // runner.
            game = runner;
            return runner;
        });
    }
    template <class TState> bool isIn() {
        // While there is no state yet, the cast of a null pointer gives null, and the waiting goes
        // on.
        return until([this] { return dynamic_cast<TState*>(game.lock()->Root().CurrentState()) != nullptr; });
    }
    template <class TView> TView& view(std::string_view name) {
        // Searches the active scene only, but inactive objects too, or Lamp would not be found.
        for (GameObject* root : Scenes::active().roots())
            for (TView* found : root->allInChildren<TView>(true))
                if (found->object().name == name) return *found;
        throw InvalidOperation("no such view");
    }
    void playToRoom() {
        // ASSERT_TRUE leaves only the function it stands in and needs that function to return
        // void, hence no result here.
        ASSERT_TRUE(isIn<DoorInstaller>());
        view<DoorView>("Door").Knocked.Fire();
        ASSERT_TRUE(isIn<RoomInstaller>());
    }
};

TEST_F(ToyGameTest, IsPlayedThroughAndComesBackToItsBeginning) {
    playToRoom();
    frames();
    EXPECT_EQ(Scenes::all().size(), 2u);                // the door's scene is gone, the project scene stays
    EXPECT_TRUE(view<LampView>("Lamp").HasPresenter()); // also though it is not active
    EXPECT_FALSE(view<LampView>("Spare").HasPresenter());

    view<LampView>("Lamp").Touched.Fire();
    view<LampView>("Lamp").Touched.Fire();
    ASSERT_TRUE(isIn<NightInstaller>());
    ASSERT_TRUE(isIn<DoorInstaller>());
    // The lamp is put away before "night" is written: the old state is disposed before the new one
    // starts its rules.
    EXPECT_THAT(diary, ElementsAre("door", "room", "lamp is put away", "night", "door"));
    // One second more than the room's long wait, so that a wait left running would show.
    run(61);
    EXPECT_EQ(diary.size(), 5u) << "a wait of the room went on after it was left";
}

TEST_F(ToyGameTest, ANewStartLeavesNothingOfTheOldOne) {
    for (int round = 0; round < 2; ++round) {
        playToRoom();
        // Copied, because the restart assigns `game` anew. The second round restarts a game that
        // itself came from a restart.
        const auto old = game;
        App::restart();
        frames(2);
        EXPECT_TRUE(old.expired());
        EXPECT_EQ(findObjects<Clock>().size(), 1u);
    }
    ASSERT_TRUE(isIn<DoorInstaller>());
}

TEST_F(ToyGameTest, AStateEndsWhollyWhateverHappensMeanwhile) {
    // Its scene is gone before it is left, a rule of its own leaves it, and what it tells of its end fails.
    struct Leaving : InstallerBase {
        void InstallBindings() override {
            // The rule ends the state it belongs to, so its next step must not run.
            On<Rung>().Then([this] { Parent()->ChangeState<NightInstaller>(); }).Then<LogOperation>("went on");
            // Runs in the middle of the state change: it disposes the parent that is just changing
            // state, then throws. The error is expected to be reported, not to reach the test.
            On<sig::InstallerDisposedSignal>().Then([this] {
                Parent()->Dispose();
                throw InvalidOperation("stuck door");
            });
        }
    };
    playToRoom();
    IInstaller& root = game.lock()->Root();
    root.ChangeState<Leaving>();
    Scenes::unload(*root.CurrentState()->HomeScene());
    frames(2);
    expectError("stuck door");
    root.Resolve<Rung>().Fire();
    frames(2);
    root.Resolve<Rung>().Fire();
    EXPECT_EQ(std::ranges::count(diary, "went on"), 0);
}

TEST_F(ToyGameTest, AStateHasAContainerOfItsOwn) {
    playToRoom();
    IInstaller& root = game.lock()->Root();
    EXPECT_EQ(root.Container().tryResolve<Lamp>(), nullptr);
    EXPECT_EQ(&root.CurrentState()->Resolve<PlaceRequested>(), &root.Resolve<PlaceRequested>());
    // If the two shared this signal, each new state would set off the root's first rule again and
    // send the game back to the door.
    EXPECT_NE(&root.CurrentState()->Resolve<sig::InstallerInitializedSignal>(),
              &root.Resolve<sig::InstallerInitializedSignal>());
    EXPECT_EQ(&root.CurrentState()->Resolve<IInstaller>(), root.CurrentState());
}

TEST_F(ToyGameTest, ListenersHearFirstThenTheRootsRulesThenTheStates) {
    ASSERT_TRUE(isIn<DoorInstaller>());
    // The way to the door has already written "door".
    diary.clear();
    auto& rung = game.lock()->Root().Resolve<Rung>();
    auto listening = rung.AddListener([] { diary.push_back("listener"); });
    rung.Fire();
    EXPECT_THAT(diary, ElementsAre("listener", "root", "state"));
}

TEST_F(ToyGameTest, DestroyingAViewDisposesItsPresenterAtOnceAndOnlyOnce) {
    playToRoom();
    auto& lamp = view<LampView>("Lamp");
    lamp.DestroyGameObject();
    EXPECT_EQ(diary.back(), "lamp is put away");
    lamp.Touched.Fire();
    frames(2);
    // Neither the touch nor the later frames, in which the destroyed object is cleared away, may
    // dispose the presenter again.
    EXPECT_EQ(std::count(diary.begin(), diary.end(), "lamp is put away"), 1);
}

TEST_F(ToyGameTest, PresentersOfALeftStateAreSetUpAgainWithoutHearingTwice) {
    playToRoom();
    auto& room = dynamic_cast<InstallerBase&>(*game.lock()->Root().CurrentState());
    auto& lamp = view<LampView>("Lamp");
    auto& copy = room.CreateView<LampView>();
    // With the default oil of 0 a touch would return at once; with 5 it counts without lighting
    // the lamp.
    copy.oil = 5;
    // Only the presenter of the created view is listed; the scene's own lamp has one as well but
    // is not counted.
    EXPECT_EQ(room.Presenters().size(), 1u);
    const int litBefore = room.Resolve<Lamp>().lit;
    auto& lampState = room.Resolve<Lamp>();
    room.Dispose();
    // The view outlives the room, so its presenter passes to the root.
    EXPECT_EQ(game.lock()->Root().Presenters().size(), 1u);
    copy.Touched.Fire();
    // One more and not two: the presenter was set up again without keeping its earlier
    // subscription.
    EXPECT_EQ(lampState.lit, litBefore + 1);
    copy.DestroyGameObject();
    EXPECT_TRUE(game.lock()->Root().Presenters().empty());
    EXPECT_TRUE(lamp.HasPresenter());
}

TEST_F(ToyGameTest, ViewsAreMadeFromTheirFilesUnderTheirRoot) {
    registerTypes<ViewRoot>();
    write("prefabs/view-root.json", R"({ "name": "Views", "components": [ { "type": "ViewRoot" } ] })");
    write("prefabs/lamp.json", R"({ "name": "New lamp", "components": [ { "type": "LampView", "oil": 1 } ] })");
    playToRoom();
    auto& room = dynamic_cast<InstallerBase&>(*game.lock()->Root().CurrentState());
    SharedValue<Ref<ViewRoot>> root;
    SpawnViewUnderRootOperation spawn(room, root);
    spawn.Init("prefabs/lamp.json");
    // The shared value is still empty, so there is no root to spawn under. The same operation
    // works once LoadViewRootOperation has filled it.
    EXPECT_THROW(spawn.Execute(), NullReference);
    LoadViewRootOperation(root).Execute();
    spawn.Execute();
    auto& lamp = view<LampView>("New lamp");
    EXPECT_EQ(lamp.transform().parent()->object().name, "Views");
    EXPECT_TRUE(lamp.HasPresenter());

    SpawnViewOperation missing(room);
    missing.Init("prefabs/none.json");
    missing.Execute();
    // A file that does not exist still completes the operation, so a chain of rules would not hang
    // on it.
    EXPECT_TRUE(missing.IsCompleted());
    destroy((*root.Value())->object());
    EXPECT_THROW(spawn.Execute(), NullReference) << "its scene has taken it along";
}

TEST_F(ToyGameTest, APresenterThatFailsKeepsNobodyElseFromWorking) {
    struct Broken : Presenter<LampView> {
        void Initialize() override { throw InvalidOperation("out of oil"); }
    };
    struct Cellar : InstallerBase {
        void InstallBindings() override {
            // The failing pair stands first, so the door's pair shows that binding goes on after
            // the error.
            BindPresenters<Pair<Broken, LampView>, Pair<DoorPresenter, DoorView>>();
            On<sig::InstallerInitializedSignal>().Then<BindSceneViewsOperation>().Then<LogOperation>("ready");
        }
    };
    playToRoom();
    auto& door = GameObject::create("Behind the lamps").add<DoorView>();
    expectError("out of oil");
    // No frame passes before the checks: the new state's first rules run within this call.
    game.lock()->Root().ChangeState<Cellar>();
    EXPECT_TRUE(door.HasPresenter());
    EXPECT_EQ(diary.back(), "ready");
}

TEST_F(ToyGameTest, ATreeMadeWhilePlayingIsBoundLikeAScene) {
    write("prefabs/shelf.json", R"({ "name": "Shelf", "components": [ { "type": "LampView" } ], "children": [
        { "name": "No pair here", "components": [ { "type": "DoorView" } ] },
        { "name": "Left alone", "components": [ { "type": "LampView" }, { "type": "SkipSceneInjection" } ] },
        { "name": "Hidden", "active": false, "components": [ { "type": "LampView" } ] } ] })");
    playToRoom();
    auto& room = dynamic_cast<InstallerBase&>(*game.lock()->Root().CurrentState());
    Transform& table = findByName("Table")->transform();
    auto& shelf = room.InstantiateView<LampView>(*Assets::get<Prefab>("prefabs/shelf.json"), &table);
    EXPECT_EQ(shelf.transform().parent(), &table);
    // A view without a pair is passed over silently inside a tree, whereas CreateView throws for
    // it.
    EXPECT_FALSE(view<DoorView>("No pair here").HasPresenter());
    EXPECT_FALSE(view<LampView>("Left alone").HasPresenter());
    EXPECT_TRUE(view<LampView>("Hidden").HasPresenter());
}

TEST_F(ToyGameTest, ASceneIsInjectedButForWhatIsMarked) {
    struct Wick : Component {
        void inject(Lamp& given) { lamp = &given; }
        Lamp* lamp = nullptr;
    };
    registerTypes<Wick>();
    playToRoom();
    IInstaller& room = *game.lock()->Root().CurrentState();
    auto& plain = GameObject::create("Wick").add<Wick>();
    auto& marked = GameObject::create("Marked wick").add<Wick>();
    // The mark must be there before the step runs, as it is looked for during injection.
    marked.object().add<SkipSceneInjection>();
    InjectSceneStep(room).Execute();
    EXPECT_EQ(plain.lamp, &room.Resolve<Lamp>());
    EXPECT_EQ(marked.lamp, nullptr);
}

TEST_F(ToyGameTest, AViewWithoutAPairIsNamed) {
    playToRoom();
    auto& room = dynamic_cast<InstallerBase&>(*game.lock()->Root().CurrentState());
    try {
        room.CreateView<DoorView>();
        FAIL();
    } catch (const InvalidOperation& error) {
        EXPECT_THAT(error.what(), testing::HasSubstr("DoorView"));
    }
    write("prefabs/sign.json", R"({ "name": "Sign", "components": [] })");
    EXPECT_THROW(room.InstantiateView<LampView>(*Assets::get<Prefab>("prefabs/sign.json")), InvalidOperation);
    // Checked without a frame in between, so the rejected objects must be gone at once.
    EXPECT_TRUE(findObjects<DoorView>().empty() && !findByName("Sign")) << "what cannot be used does not stay";
    DoorPresenter wrong(room.Resolve<PlaceRequested>());
    // SetView takes a view of whatever type and checks it while running: a lamp is no DoorView.
    EXPECT_THROW(wrong.SetView(view<LampView>("Lamp")), InvalidOperation);
}

}
