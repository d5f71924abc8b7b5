/*
 * Binds properties to members of engine objects and checks that values travel as the binding mode
 * says. The first test is a table: each row goes through `bothWays`, which makes a target and
 * binds it once to a Property and once to a pair of functions, then hands both to `follows` for
 * the journey there, back and there again. The other tests take what does not fit such a row:
 * values that only follow, triggers, limits, conversions, and lists that become options or
 * children. A Property source usually acts at once, while changes of the target and sources given
 * as functions need a frame to be noticed.
 */
#include "engine/test/TestApp.h"
#include "framework/binding/AnimatorBindings.h"
#include "framework/binding/ControlBindings.h"
#include "framework/binding/DropdownBindings.h"
#include "framework/binding/SceneBindings.h"
#include "framework/binding/TextBindings.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

struct PropertiesOfObjectsTest : TestApp {
    void SetUp() override {
        // The order of the parameters matters: tests that bind by id use 0 for "open" and 3 for
        // "knock". Heard has no way out, so only a rebind leads back to Shut. The second layer is
        // there for the layer weight at index 1.
        write("door.json", R"({"params":{"open":"bool","width":"float","locks":"int","knock":"trigger"},
            "layers":[{"default":"Shut","states":{"Shut":{"to":[{"state":"Heard","if":{"knock":true}}]},"Heard":{}}},
                      {"default":"Still","states":{"Still":{}}}]})");
        write("child.json", R"({ "name": "Child" })");
        boot();
    }

    template <class Target> Target& make() {
        GameObject& object = GameObject::createUi("Bound");
        if constexpr (std::is_same_v<Target, GameObject>)
            return object;
        else if constexpr (std::is_base_of_v<Target, RectTransform>)
            return *object.rect();
        else {
            auto& target = object.add<Target>();
            // The graph must be set before a test binds, since it is what declares the parameters.
            if constexpr (std::is_same_v<Target, Animator>) target.setGraph(Assets::get<AnimatorGraph>("door.json"));
            // A field shows its text through a label, and the row for the letters' colour reads
            // that label.
            if constexpr (std::is_same_v<Target, TextField>) target.label = &object.add<Label>();
            return target;
        }
    }
    // The two overloads let `bothWays` find the object to destroy, whether the target is the
    // object itself or a component on it.
    static GameObject& objectOf(GameObject& object) { return object; }
    static GameObject& objectOf(Component& component) { return component.object(); }

    // There and back and there again, until the bound object is gone.
    template <class T>
    void follows(const Binding& binding, Property<T>& source, GameObject& bound, std::function<T()> get,
                 std::function<void(T)> set, T first, T second, T third) {
        frames();
        EXPECT_TRUE(get() == first) << "from the source";
        set(second);
        frames(2); // back, and seen once more on the way there
        EXPECT_TRUE(source.get() == second) << "back to the source";
        source.set(third);
        frames();
        EXPECT_TRUE(get() == third) << "from the source again";
        // The binding must notice the end of its object by itself. The new value and the two
        // frames after it then show that nothing reaches for the destroyed target; there is no
        // value left to compare.
        destroy(bound);
        EXPECT_FALSE(binding.Live());
        source.set(first);
        frames(2);
    }

    template <class T> static std::function<T()> reading(Property<T>& source) {
        // Refers to the Property itself and not to a copy, so the Property has to outlive the
        // binding that polls it.
        return [&] { return source.get(); };
    }
    template <class T> static std::function<void(const T&)> writing(Property<T>& source) {
        return [&](const T& value) { source.set(value); };
    }

    // `get` and `set` name the property once more, so that a wrong one in the table of bindings is found out.
    template <class Target, class Bind, class T, class... Keys>
    void bothWays(std::string name, const Bind& bind, auto get, auto set, T first, T second, T third, Keys... keys) {
        SCOPED_TRACE(name);
        // The first round binds the Property directly, the second a reader and a writer. The keys,
        // such as "open" for BindBool, go between target and source in the call, but stand last in
        // the parameters here so that the pack can be deduced.
        for (const bool polled : {false, true}) {
            auto& target = make<Target>();
            Property<T> source(first);
            const Binding binding = polled
                                        ? bind(target, keys..., reading(source), writing(source), BindingMode::TwoWay)
                                        : bind(target, keys..., source, BindingMode::TwoWay);
            // T is named because a lambda cannot be deduced as a std::function.
            follows<T>(
                binding, source, objectOf(target), [&] { return get(target); }, [&](T value) { set(target, value); },
                first, second, third);
        }
    }
};

// The lambda returns by value, so the result is a copy and not a view into the target. A comma in
// the expression has to stand inside parentheses, or the macro takes it for a second argument.
#define AT(expression) [](auto& o) { return expression; }
// Several statements may be given, parted by semicolons, as the row for the normalized slider
// does.
#define PUT(expression) [](auto& o, auto v) { expression; }

TEST_F(PropertiesOfObjectsTest, FollowTheirSourceAndTellIt) {
    const Vec3 a{1, 2, 3}, b{4, 5, 6}, c{7, 8, 9};
    const Quat q = Quat::fromEuler({0, 0, 0}), r = Quat::fromEuler({0, 0, 90}), s = Quat::fromEuler({0, 0, 180});
    const Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};
    using std::string;

    using O = GameObjectBindings;
    bothWays<GameObject>("active", O::BindActiveSelf, AT(o.activeSelf()), PUT(o.setActive(v)), false, true, false);
    bothWays<GameObject>("layer", O::BindLayer, AT(o.layer), PUT(o.layer = v), 1, 2, 3);
    // The type of the values is deduced from these three, so a bare literal would make it a
    // character pointer instead of a string.
    bothWays<GameObject>("name", O::BindName, AT(o.name), PUT(o.name = v), string("a"), string("b"), string("c"));
    bothWays<GameObject>("tag", O::BindTag, AT(o.tag), PUT(o.tag = v), string("a"), string("b"), string("c"));
    bothWays<Image>("enabled", BehaviourBindings::BindEnabled, AT(o.enabled()), PUT(o.setEnabled(v)), false, true,
                    false);

    using T = TransformBindings;
    bothWays<Transform>("position", T::BindPosition, AT(o.position()), PUT(o.setPosition(v)), a, b, c);
    bothWays<RectTransform>("rotation", T::BindRotation, AT(o.rotation()), PUT(o.setRotation(v)), q, r, s);
    bothWays<Transform>("scale", T::BindLocalScale, AT(o.localScale()), PUT(o.setLocalScale(v)), a, b, c);
    using E = CanvasElementBindings;
    // Bound through the image but checked on its transform, where the value has to arrive.
    bothWays<Image>("element's position", E::BindPosition, AT(o.transform().position()),
                    PUT(o.transform().setPosition(v)), a, b, c);
    bothWays<Image>("element's rotation", E::BindRotation, AT(o.transform().rotation()),
                    PUT(o.transform().setRotation(v)), q, r, s);
    bothWays<Image>("element's scale", E::BindLocalScale, AT(o.transform().localScale()),
                    PUT(o.transform().setLocalScale(v)), a, b, c);

    using P = ParticleSystemBindings;
    bothWays<ParticleSystem>("playing", P::BindIsPlaying, AT(o.isPlaying()), PUT(v ? o.play() : o.stop()), false, true,
                             false);

    using A = AnimatorBindings;
    bothWays<Animator>("root motion", A::BindApplyRootMotion, AT(o.extras.applyRootMotion),
                       PUT(o.extras.applyRootMotion = v), true, false, true);
    bothWays<Animator>("root position", A::BindRootPosition, AT(o.extras.rootPosition), PUT(o.extras.rootPosition = v),
                       a, b, c);
    bothWays<Animator>("root rotation", A::BindRootRotation, AT(o.extras.rootRotation), PUT(o.extras.rootRotation = v),
                       q, r, s);
    bothWays<Animator>("events", A::BindFireEvents, AT(o.fireEvents), PUT(o.fireEvents = v), false, true, false);
    bothWays<Animator>("feet", A::BindStabilizeFeet, AT(o.extras.stabilizeFeet), PUT(o.extras.stabilizeFeet = v), true,
                       false, true);
    bothWays<Animator>("bool", A::BindBool, AT(o.getBool("open")), PUT(o.setBool("open", v)), true, false, true,
                       "open");
    // Id 0 is "open", the first parameter of door.json. Reading and writing still go by name, so a
    // wrong id would show.
    bothWays<Animator>("bool by id", A::BindBool, AT(o.getBool("open")), PUT(o.setBool("open", v)), true, false, true,
                       0);
    bothWays<Animator>("float", A::BindFloat, AT(o.getFloat("width")), PUT(o.setFloat("width", v)), 1.f, 2.f, 3.f,
                       "width");
    bothWays<Animator>("integer", A::BindInteger, AT(o.getInt("locks")), PUT(o.setInt("locks", v)), 1, 2, 3, "locks");
    bothWays<Animator>("layer weight", A::BindLayerWeight, AT(o.layerWeight(1)), PUT(o.setLayerWeight(1, v)), 0.1f,
                       0.2f, 0.3f, 1);
    bothWays<Animator>("speed", A::BindSpeed, AT(o.speed), PUT(o.speed = v), 1.f, 2.f, 3.f);
    // RightHand must land in goals[3] and, below, LeftElbow in hints[2]; the rows name the place
    // in the array so that a mix-up is found.
    const auto hand = AvatarIKGoal::RightHand;
    bothWays<Animator>("hint", A::BindIKHintPosition, AT(o.extras.hints[2]), PUT(o.extras.hints[2] = v), a, b, c,
                       AvatarIKHint::LeftElbow);
    bothWays<Animator>("goal", A::BindIKPosition, AT(o.extras.goals[3].position), PUT(o.extras.goals[3].position = v),
                       a, b, c, hand);
    bothWays<Animator>("goal's rotation", A::BindIKRotation, AT(o.extras.goals[3].rotation),
                       PUT(o.extras.goals[3].rotation = v), q, r, s, hand);
    bothWays<Animator>("goal's weight", A::BindIKPositionWeight, AT(o.extras.goals[3].positionWeight),
                       PUT(o.extras.goals[3].positionWeight = v), 1.f, 2.f, 3.f, hand);
    bothWays<Animator>("turn's weight", A::BindIKRotationWeight, AT(o.extras.goals[3].rotationWeight),
                       PUT(o.extras.goals[3].rotationWeight = v), 1.f, 2.f, 3.f, hand);

    using S = SliderBindings;
    bothWays<Slider>("slider", S::BindValue, AT(o.value()), PUT(o.setValue(v)), 0.2f, 0.4f, 0.6f);
    bothWays<Slider>("maximum", S::BindMaxValue, AT(o.max), PUT(o.max = v), 2.f, 3.f, 4.f);
    bothWays<Slider>("minimum", S::BindMinValue, AT(o.min), PUT(o.min = v), -2.f, -3.f, -4.f);
    // Value over maximum is the normalized value as long as the minimum is 0. Writing 0.5 sets the
    // maximum to 10 and the value to 5, and 5 / 10 reads 0.5 again. The numbers chosen are exact
    // in binary, which the comparison with == needs.
    bothWays<Slider>("normalized", S::BindNormalizedValue, AT(o.value() / o.max), PUT(o.max = 10; o.setValue(v * 10)),
                     0.f, 0.5f, 0.25f);
    using B = ScrollbarBindings;
    bothWays<Scrollbar>("handle", B::BindSize, AT(o.size), PUT(o.size = v), 0.2f, 0.4f, 0.6f);
    bothWays<Scrollbar>("scrollbar", B::BindValue, AT(o.value()), PUT(o.setValue(v)), 0.2f, 0.4f, 0.6f);
    bothWays<Scrollbar>("steps", B::BindNumberOfSteps, AT(o.steps), PUT(o.steps = v), 2, 3, 4);
    using R = ScrollRectBindings;
    bothWays<ScrollArea>("deceleration", R::BindDecelerationRate, AT(o.decelerationRate), PUT(o.decelerationRate = v),
                         0.2f, 0.4f, 0.6f);
    bothWays<ScrollArea>("elasticity", R::BindElasticity, AT(o.elasticity), PUT(o.elasticity = v), 0.2f, 0.4f, 0.6f);
    bothWays<ScrollArea>("horizontal", R::BindHorizontal, AT(o.horizontal), PUT(o.horizontal = v), true, false, true);
    bothWays<ScrollArea>("vertical", R::BindVertical, AT(o.vertical), PUT(o.vertical = v), false, true, false);
    bothWays<Toggle>("toggle", ToggleBindings::BindIsOn, AT(o.isOn()), PUT(o.setOn(v)), true, false, true);

    using F = InputFieldBindings;
    // These functions have several forms, and such a name cannot be passed as an argument. The
    // lambda puts off the choice until the arguments are known.
    auto text = [](auto&&... arguments) { return F::BindText(arguments...); };
    auto letters = [](auto&&... arguments) { return F::BindTextColor(arguments...); };
    auto label = [](auto&&... arguments) { return TextBindings::BindColor(arguments...); };
    bothWays<TextField>("field", text, AT(o.text()), PUT(o.setText(v)), string("a"), string("b"), string("c"));
    // The caret's colour is optional; it is read only after the binding has given it a value.
    bothWays<TextField>("caret", F::BindCaretColor, AT(*o.caretColor), PUT(o.caretColor = v), red, green, blue);
    bothWays<TextField>("letters", letters, AT(o.label->color()), PUT(o.label->setColor(v)), red, green, blue);
    bothWays<Label>("label", label, AT(o.color()), PUT(o.setColor(v)), red, green, blue);
}

TEST_F(PropertiesOfObjectsTest, ASlidersHandleStaysBetweenItsEnds) {
    auto& slider = make<Slider>();
    slider.handle = GameObject::createUi("Handle", &slider.transform()).rect();
    slider.setValue(1);
    Property<float> max(4), min(0);
    SliderBindings::BindMaxValue(slider, max, BindingMode::OneWay);
    SliderBindings::BindMinValue(slider, min, BindingMode::OneWay);
    // The value 1 between 0 and 4 puts the handle at (1 - 0) / (4 - 0) = 0.25.
    EXPECT_EQ(slider.handle->anchorMin.x, 0.25f);
    min.set(2);
    // The new minimum lies above the value 1, so the value is pushed up to 2, without waiting for
    // a frame.
    EXPECT_EQ(slider.value(), 2);
}

TEST_F(PropertiesOfObjectsTest, ParticlesKeepTheirTime) {
    auto& particles = make<ParticleSystem>();
    particles.loop = true;
    // Stopped, so that the time does not run on by itself while frames pass.
    particles.stop();
    Property<float> source(3);
    ParticleSystemBindings::BindTime(particles, source, BindingMode::TwoWay);
    EXPECT_EQ(particles.time, 3);
    particles.time = 5;
    frames(2);
    EXPECT_NEAR(source.get(), 5, 0.1f);

    Property<bool> playing(false);
    ParticleSystemBindings::BindIsPlaying(particles, playing, BindingMode::TwoWay);
    particles.play();
    // Moved away from the beginning, so that a restart would show. The binding passes the `true`
    // it reads back to its source, and hearing it return must not call for a new start.
    particles.time = 5;
    frames(2);
    EXPECT_TRUE(playing.get());
    EXPECT_GE(particles.time, 5) << "it has not begun again";
}

TEST_F(PropertiesOfObjectsTest, ALayerIsItsMasksNumber) {
    auto& object = make<GameObject>();
    Property<LayerMask> source(LayerMask{5});
    GameObjectBindings::BindLayerMask(object, source, BindingMode::TwoWay);
    EXPECT_EQ(object.layer, 5);
    object.layer = 8;
    frames();
    // The mask's bits hold the layer's number itself: layer 8 gives 8 and not 1 << 8 = 256.
    EXPECT_EQ(source.get().bits, 8u);
}

TEST_F(PropertiesOfObjectsTest, AMaterialStaysBoundUntilItsOwnerEndsIt) {
    Material material;
    Property<Color> color(Color{1, 0, 0, 1});
    Property<std::string> effect("glow");
    Property<Ref<Sprite>> texture;
    // A material is no component and has no object whose end could be noticed, so this binding
    // lasts until End is called.
    const Binding binding = MaterialBindings::BindColor(material, color, BindingMode::TwoWay);
    MaterialBindings::BindShader(material, effect, BindingMode::TwoWay);
    MaterialBindings::BindMainTexture(material, texture, BindingMode::TwoWay);
    EXPECT_EQ(material.effect, "glow");
    material.color = {0, 1, 0, 1};
    material.effect = "frost";
    Sprite sprite;
    material.texture = &sprite;
    frames();
    EXPECT_TRUE(color.get() == material.color);
    EXPECT_EQ(effect.get(), "frost");
    EXPECT_TRUE(texture.get() == &sprite);
    binding.End();
    color.set({0, 0, 1, 1});
    // The green set by hand stays, although the source has turned blue since.
    EXPECT_TRUE(material.color == (Color{0, 1, 0, 1}));
}

TEST_F(PropertiesOfObjectsTest, TextSizeAndFillingOnlyFollow) {
    auto& label = make<Label>();
    auto& image = make<Image>();
    Property<int> coins(3), size(20);
    Property<double> half(0.5);
    Property<DateTime> day(DateTime{2024, 3, 5});
    // `period::den` is the number of ticks in a second, so this is half a minute.
    Property<TimeSpan> time(TimeSpan(30 * TimeSpan::period::den));
    Property<Color> red(Color{1, 0, 0, 1});
    // The stream also hands on the value that is already there, so the label is red without a
    // change.
    Stream<Color> colors = red.stream();
    TextBindings::BindColor(label, colors);
    EXPECT_TRUE(label.color() == red.get());
    TextBindings::BindFontSize(label, size);
    EXPECT_EQ(label.fontSize, 20);
    ImageBindings::BindFillAmount(image, half);
    EXPECT_EQ(image.fillAmount, 0.5f);
    // The text is written at once while binding, so it can be ended straight away. Otherwise it
    // would stay on the label beside the next binding.
    TextBindings::BindText(label, time).End();
    EXPECT_EQ(label.text(), "00:00:30");
    TextBindings::BindText(label, day, "d MMMM").End();
    EXPECT_EQ(label.text(), "5 March");
    // This source is a function, so the text comes only with the next frame.
    TextBindings::BindText(
        label, [&] { return coins.get(); }, std::make_shared<IntStringConverter>());
    frames();
    EXPECT_EQ(label.text(), "3");
    // What is changed by hand stays until the source has a new value: the bindings neither write
    // back nor repeat the old one. Only the 4 below replaces "three".
    label.setText("three");
    label.fontSize = 30;
    image.fillAmount = 1;
    frames(2);
    EXPECT_EQ(label.text(), "three");
    EXPECT_THAT(std::tuple(coins.get(), size.get(), half.get()), testing::FieldsAre(3, 20, 0.5));
    coins.set(4);
    frames();
    EXPECT_EQ(label.text(), "4");
}

TEST_F(PropertiesOfObjectsTest, AFieldForNumbersIsReadBack) {
    auto& field = make<TextField>();
    Property<int> age(42);
    const BindingFilters<std::string> unfiltered;
    InputFieldBindings::BindText(field, age, BindingMode::TwoWay, unfiltered);
    EXPECT_EQ(field.text(), "42");
    // Read back as 7, which then returns to the field in its plain form.
    field.setText("007");
    frames();
    EXPECT_EQ(age.get(), 7);
    EXPECT_EQ(field.text(), "7");
    // Not a number. With these filters it is not held back but converted to 0, which the field
    // then shows.
    field.setText("old");
    frames();
    EXPECT_EQ(field.text(), "0");
}

// Shut and Heard take turns whenever the trigger comes.
TEST_F(PropertiesOfObjectsTest, EveryNewValueSetsATrigger) {
    // Tells whether the trigger came since the last call. The rebind returns to Shut, since no
    // transition does, so each call starts afresh.
    auto heard = [&](Animator& animator) {
        frames();
        const bool was = animator.isIn("Heard");
        animator.rebind();
        return was;
    };
    auto& byName = make<Animator>();
    Property<bool> knock(false);
    AnimatorBindings::BindTrigger(byName, "knock", knock);
    // Binding counts as a first value, so the trigger is set although `knock` is false.
    EXPECT_TRUE(heard(byName));
    EXPECT_FALSE(heard(byName));
    knock.set(true);
    EXPECT_TRUE(heard(byName));
    // Any new value sets the trigger, also a change to false.
    knock.set(false);
    EXPECT_TRUE(heard(byName));

    auto& byId = make<Animator>();
    Property<bool> once(false);
    // 3 is the id of "knock", the fourth parameter. Here the binding sets the property back to
    // false after use, so that it can be set to true again.
    AnimatorBindings::BindTrigger(byId, 3, once);
    EXPECT_TRUE(heard(byId));
    once.set(true);
    EXPECT_FALSE(once.get());
    EXPECT_TRUE(heard(byId));
    // Setting the property back must not count as a further knock.
    EXPECT_FALSE(heard(byId));
}

std::vector<std::string> textsOf(const Dropdown& dropdown) {
    std::vector<std::string> texts;
    for (auto& option : dropdown.options) texts.push_back(option.text.text());
    return texts;
}

TEST_F(PropertiesOfObjectsTest, OptionsFollowAList) {
    auto& dropdown = make<Dropdown>();
    ObservableList<std::string> items;
    items.add("a");
    items.add("b");
    DropdownBindings::BindOptions(dropdown, items);
    // The options go from a, b to a, c, b, then by the two changes below to z, c, b and z, c.
    items.insert(1, "c");
    EXPECT_THAT(textsOf(dropdown), ElementsAre("a", "c", "b"));
    items.set(0, "z");
    items.removeAt(2);
    EXPECT_THAT(textsOf(dropdown), ElementsAre("z", "c"));
    items.clear();
    // Clearing the list leaves the options as they are.
    EXPECT_EQ(dropdown.options.size(), 2u);
    items.add("a");
    dropdown.options.clear(); // by somebody else
    expectError("Bound has no option 0");
    // The list has an entry 0 but the dropdown no longer does. This is reported with the object's
    // name, which `make` has set to "Bound".
    items.set(0, "b");

    auto& counted = make<Dropdown>();
    std::vector<int> numbers{1, 2};
    // With a plain vector nobody tells of changes, so its size is compared in each frame. The two
    // numbers present while binding count as already seen; the third makes all of them appear.
    DropdownBindings::BindOptions(counted, numbers, [](int n) { return std::to_string(n); });
    frames();
    EXPECT_TRUE(counted.options.empty()); // until their number changes
    numbers = {1, 2, 3};
    frames();
    EXPECT_THAT(textsOf(counted), ElementsAre("1", "2", "3"));
}

TEST_F(PropertiesOfObjectsTest, AChoiceIsBoundByPlaceOrText) {
    auto& dropdown = make<Dropdown>();
    ObservableList<std::string> items;
    for (const char* drink : {"ale", "tea", "ale"}) items.add(drink);
    DropdownBindings::BindOptions(dropdown, items);
    Property<std::string> drink("tea");
    Property<int> place(1);
    DropdownBindings::BindSelectedText(dropdown, drink, BindingMode::TwoWay);
    DropdownBindings::BindValue(dropdown, place, BindingMode::TwoWay);
    // The third option reads "ale", so `drink` becomes "ale". Going back by text, the binding
    // selects the first "ale", at 0, and `place` follows there.
    dropdown.setValue(2);
    frames();
    EXPECT_EQ(drink.get(), "ale"); // whose first option it then takes
    EXPECT_EQ(place.get(), 0);
    drink.set("wine");
    // No option is called "wine", so the choice stays where it was.
    EXPECT_EQ(dropdown.value(), 0);
    // Beyond the end: the dropdown takes its last option, 2, and the source is corrected to match.
    place.set(9);
    frames();
    EXPECT_EQ(place.get(), 2);
}

TEST_F(PropertiesOfObjectsTest, ChildrenFollowAList) {
    auto& parent = make<GameObject>();
    // A child from before the binding. It has to go, but is still there until the frame ends, so
    // places in the list and among the children differ for a while.
    GameObject::create("old", &parent.transform());
    ObservableList<std::string> items;
    for (const char* name : {"a", "b", "c"}) items.add(name);
    std::string log;
    GameObjectBindings::BindChildren(
        parent, items, *Assets::get<Prefab>("child.json"), [](auto& item, GameObject& child) { child.name = item; },
        [&](auto& item, GameObject& child) { log += item + child.name; });
    items.removeAt(0); // in the frame in which the old child still stands before them
    items.removeAt(0);
    // The list is down to c here; it becomes d, c and then d, e.
    items.insert(0, "d");
    items.set(1, "e");
    frames(2);
    std::string names;
    for (int i = 0; i < parent.childCount(); ++i) names += parent.child(i).name;
    EXPECT_EQ(names, "de");
    // The second callback runs for the two removed entries only. Replacing c by e renames the
    // child that is there and is not logged.
    EXPECT_EQ(log, "aabb");
    items.clear();
    // As with the options, clearing the list leaves the children in place.
    EXPECT_EQ(parent.childCount(), 2);
    destroy(parent);
    // The parent is gone, so the list's change must find nothing to add to; the test passes if
    // this does no harm.
    items.add("f");
}

}
