#include "engine/input/InputActions.h"
#include "engine/system/Screen.h"
#include "engine/ui/EventSystem.h"
#include "game/config/GameConfig.h"
#include "game/controls/FlowButton.h"
#include "game/dialogue/popups/TypewriterText.h"
#include "game/menus/MainMenu.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/records/ProfileRecord.h"
#include "game/settings/AudioSettings.h"
#include "game/settings/ControlsSettings.h"
#include "game/settings/DisplaySettings.h"
#include "game/settings/GeneralSettings.h"
#include "game/settings/TextSettings.h"
#include "tests/game/composition/GameFixture.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

struct SettingsMenuTest : GameFixture {
    void openSettings() {
        openMenu();
        for (FlowButtonView* button : findObjects<FlowButtonView>()) button->get<Button>()->click();
        run(0.1f);
        ASSERT_EQ(appState().CurrentAppState(), AppStateId::MainMenu);
    }
    SettingsStore& settings() { return the<ISaveService>().Settings(); }

    static SubPageView* openPage() {
        const auto pages = findObjects<SubPageView>();
        return pages.size() == 1 ? pages[0] : nullptr;
    }
    template <class TView> void show(MainMenuEntryId entry) {
        the<sig::MenuEntrySelected>().Fire(entry);
        frames(2);
        ASSERT_TRUE(dynamic_cast<TView*>(openPage()));
    }
    static GameObject& controlOf(const SettingRow& row) {
        if (row.Toggle) return row.Toggle->object();
        return row.Selector ? row.Selector->object() : row.Slider->object();
    }
    static float valueOf(const SettingRow& row, SettingsStore& settings) {
        if (row.Toggle) return settings.GetBool(row.Setting);
        return row.Selector || row.Slider->whole ? float(settings.GetInt(row.Setting)) : settings.GetFloat(row.Setting);
    }
};

struct Hands { // what a device calls the same things
    std::string down, less, more, confirm, previousPage, back;
};

struct SettingsByDevice : SettingsMenuTest {
    // Changes every setting of every page, and finds them all after the next start.
    void changeEverything(const Hands& hands, const std::function<void(const SettingRow&)>& change) {
        Window::setVSync(true);
        std::map<SettingKey, float> chosen;
        for (int page = 0; page < 6; ++page) {
            for (const SettingRow& row : openPage()->Rows()) {
                const float before = valueOf(row, settings());
                change(row);
                EXPECT_NE(chosen[row.Setting] = valueOf(row, settings()), before) << controlOf(row).path();
            }
            if (auto* display = dynamic_cast<DisplaySettingsView*>(openPage())) {
                use(display->VSync().object(), hands);
                use(*findByName("Apply"), hands);
                frames(2);
                use(*findByName("Yes"), hands);
            }
            if (!hands.previousPage.empty()) {
                tap(hands.previousPage);
            } else {
                const MainMenuEntryId entries[] = {MainMenuEntryId::Twitch, MainMenuEntryId::Text,
                                                   MainMenuEntryId::Controls, MainMenuEntryId::Display,
                                                   MainMenuEntryId::Audio};
                for (MenuEntryButton* entry : findObjects<MenuEntryButton>())
                    if (page < 5 && entry->Id == entries[page]) click(entry->object());
            }
            frames(2);
        }
        hands.back.empty() ? click(*findByName("Back")) : tap(hands.back);
        frames(2);
        EXPECT_EQ(appState().CurrentAppState(), AppStateId::TitleMenu);
        EXPECT_THAT(appState().GetEnabledMaps(), ElementsAre(InputMapId::Default, InputMapId::DefaultUI));
        EXPECT_GT(the<sig::LanguageChanged>().DispatchCount, 0);

        const std::string buttons = InputActions::current()->mask(); // for confirm and back
        App::restart();
        frames();
        openSettings();
        EXPECT_EQ(InputActions::current()->mask(), buttons);
        const size_t changed = chosen.size();
        size_t found = 0;
        for (SubPageView* page : findByName("Settings")->allInChildren<SubPageView>(true))
            for (const SettingRow& row : page->Rows()) {
                EXPECT_EQ(valueOf(row, settings()), chosen[row.Setting]) << controlOf(row).path();
                ++found;
            }
        EXPECT_EQ(found, changed);
        EXPECT_FALSE(Window::vSync());
        EXPECT_EQ(Locales::selected(), 1);
        EXPECT_EQ(Audio::bus("master/music")->volume, chosen[SettingKey::BusVolume2]);
    }
    void changeByKeys(const Hands& hands) {
        changeEverything(hands, [&](const SettingRow& row) {
            if (row.Toggle) return use(controlOf(row), hands);
            walkTo(controlOf(row), hands);
            tap(row.Slider ? hands.less : hands.more);
        });
    }
    void use(GameObject& control, const Hands& hands) {
        if (hands.confirm.empty()) return click(control);
        walkTo(control, hands);
        const bool isSwapped = hands.confirm == "pad/south" && settings().GetInt(SettingKey::InputOption) == 1;
        tap(isSwapped ? "pad/east" : hands.confirm);
    }
    void walkTo(GameObject& control, const Hands& hands) {
        const bool isAnswer = appState().CurrentAppState() == AppStateId::ConfirmDialog; // they lie side by side
        for (int i = 0; i < 6 && EventSystem::selected() != &control; ++i) tap(isAnswer ? hands.less : hands.down);
        ASSERT_EQ(EventSystem::selected(), &control) << "the focus has to reach " << control.path();
    }
};

}

TEST_F(SettingsByDevice, Keyboard) {
    openSettings();
    changeByKeys(
        {"keyboard/down", "keyboard/left", "keyboard/right", "keyboard/enter", "keyboard/q", "keyboard/escape"});
}

TEST_F(SettingsByDevice, Gamepad) {
    plugPad(PadKind::Xbox);
    openSettings();
    changeByKeys({"pad/dpadDown", "pad/dpadLeft", "pad/dpadRight", "pad/south", "pad/leftShoulder", "pad/south"});
}

TEST_F(SettingsByDevice, Mouse) {
    openSettings();
    changeEverything({}, [&](const SettingRow& row) {
        if (row.Toggle) return click(controlOf(row));
        if (row.Selector) return click(row.Selector->transform().find("Next")->object());
        const auto corners = row.Slider->object().rect()->worldCorners();
        pointAt({corners[0].x + 45, (corners[0].y + corners[2].y) / 2});
        tap("mouse/left");
    });
}

TEST_F(SettingsMenuTest, LastWhenTheProgramEndsOnTheirPage) {
    openSettings();
    show<AudioSettingsView>(MainMenuEntryId::Audio);
    const float before = settings().GetFloat(SettingKey::BusVolume1);
    openPage()->Rows().front().Slider->setValue(0.35f);
    ASSERT_NE(settings().GetFloat(SettingKey::BusVolume1), before);
    App::restart();
    reachTitle();
    EXPECT_FLOAT_EQ(settings().GetFloat(SettingKey::BusVolume1), 0.35f);
}

TEST_F(SettingsMenuTest, AnEntryUnderARestingPointerIsNotLitBesideWhatKeysSelect) {
    openSettings();
    MenuEntryButton* entry = findObjects<MenuEntryButton>().back();
    const auto isLit = [&] { return entry->get<Animator>()->isIn("Highlighted"); };
    const Vec2 place = entry->object().rect()->screenBounds().center();
    pointAt(place);
    run(0.2f);
    ASSERT_TRUE(isLit());
    tap("keyboard/down");
    run(0.2f);
    EXPECT_FALSE(isLit());
    pointAt(place + Vec2{3, 0});
    run(0.2f);
    EXPECT_TRUE(isLit());
}

TEST_F(SettingsMenuTest, PagesGoInACircleAndCloseWithTheScreen) {
    openSettings();
    std::vector<MainMenuEntryId> seen;
    const auto watching =
        the<sig::MenuEntrySelected>().AddListener([&](MainMenuEntryId entry) { seen.push_back(entry); });
    for (int i = 0; i < 6; ++i) tap("keyboard/e");
    tap("keyboard/q");
    frames(3);
    for (MenuEntryButton* entry : findObjects<MenuEntryButton>())
        EXPECT_EQ(entry->get<Animator>()->isIn("Selected"), entry->Id == MainMenuEntryId::Twitch);
    using enum MainMenuEntryId;
    EXPECT_THAT(seen, ElementsAre(Audio, Display, Controls, Text, Twitch, General, Twitch));

    settings().SetBool(SettingKey::VSync, false);
    the<sig::ScreenSignal>().Fire(ScreenId::Title);
    frames(2);
    EXPECT_EQ(openPage(), nullptr);
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::MainMenu) << "the next screen sets its own";
    the<ISaveService>().LoadSettings();
    EXPECT_FALSE(settings().GetBool(SettingKey::VSync)) << "saved all the same";
    tap("keyboard/e");
    EXPECT_EQ(seen.size(), 7u);
}

TEST_F(SettingsMenuTest, ADisplayModeIsTakenBackUnlessThePlayerSeesIt) {
    openSettings();
    show<DisplaySettingsView>(MainMenuEntryId::Display);
    auto& view = dynamic_cast<DisplaySettingsView&>(*openPage());
    const auto apply = [&] {
        view.Modes().SetIndex(1);
        view.VSync().setOn(false);
        click(*findByName("Apply"));
        EXPECT_EQ(Window::mode(), WindowMode::Borderless);
    };
    const WindowMode before = Window::mode();
    apply();
    run(59);
    EXPECT_EQ(Window::mode(), WindowMode::Borderless);
    run(2);
    EXPECT_EQ(Window::mode(), before);
    EXPECT_TRUE(Window::vSync());
    EXPECT_TRUE(view.VSync().isOn());
    EXPECT_EQ(view.Modes().Index(), 0);

    apply();
    click(*findByName("Yes"));
    EXPECT_EQ(Window::mode(), WindowMode::Borderless);
    EXPECT_FALSE(settings().GetBool(SettingKey::VSync));
    EXPECT_EQ(settings().GetInt(SettingKey::DisplayModeIndex), 1);
    Window::setResolution(1920, 1080, before);
    Window::setVSync(true);
}

TEST(DisplaySettings, OffersEachSizeOnceAndFindsTheNearest) {
    const std::vector<Vec2i> sizes =
        UniqueResolutions({{1536, 864}, {1920, 1080}, {1920, 1080}, {1664, 936}, {2560, 1080}});
    EXPECT_EQ(sizes, (std::vector<Vec2i>{{1536, 864}, {1920, 1080}, {1664, 936}, {2560, 1080}}));
    EXPECT_EQ(FindResolution(sizes, {1920, 1080}), 1) << "not the other of this height";
    EXPECT_EQ(FindResolution(sizes, {1600, 900}), 2) << "of two as near the later";
    EXPECT_EQ(FindResolution({}, {1600, 900}), 0);
}

TEST_F(SettingsMenuTest, ForgetsWhatWasReadOnlyWhenThePlayerMeansIt) {
    openSettings();
    auto& saves = the<ISaveService>();
    saves.Profile().SeenLineIds.add(213);
    saves.SaveProfile();
    click(*findByName("Reset"));
    tap("keyboard/escape");
    EXPECT_EQ(saves.Profile().SeenLineIds.size(), 1u);
    click(*findByName("Reset"));
    click(*findByName("Yes"));
    EXPECT_TRUE(saves.Profile().SeenLineIds.empty());
}

TEST_F(SettingsMenuTest, ASliderGoesBackToWhereItWas) {
    openSettings();
    settings().SetFloat(SettingKey::PointerSpeed, 0.3f);
    show<ControlsSettingsView>(MainMenuEntryId::Controls);
    tap("keyboard/down");
    tap("keyboard/right");
    tap("keyboard/right");
    EXPECT_GT(settings().GetFloat(SettingKey::PointerSpeed), 0.35f);
    tap("keyboard/x");
    EXPECT_FLOAT_EQ(settings().GetFloat(SettingKey::PointerSpeed), 0.3f);
}

TEST_F(SettingsMenuTest, TheMouseIsHeardAtEachStepButNotAllTheWayOfASlider) {
    openSettings();
    const auto goTo = [this](const GameObject& object, float aside = 0) {
        pointAt(object.rect()->screenBounds().center() + Vec2{aside, 0});
    };
    show<AudioSettingsView>(MainMenuEntryId::Audio);
    const Slider& slider = *openPage()->Rows().front().Slider;
    goTo(slider.object(), -50);
    goTo(slider.object());
    press("mouse/left");
    run(1);
    const int held = Audio::playingCount();
    const float volume = slider.value();
    goTo(slider.object(), 50);
    EXPECT_NE(slider.value(), volume);
    EXPECT_EQ(Audio::playingCount(), held);
    release("mouse/left");

    show<ControlsSettingsView>(MainMenuEntryId::Controls);
    for (const char* arrow : {"Next", "Previous"}) { // there are two options
        goTo(*findByName(arrow));
        run(2);
        const int before = Audio::playingCount();
        tap("mouse/left");
        EXPECT_EQ(Audio::playingCount(), before + 1) << arrow;
    }
}

TEST_F(SettingsMenuTest, AHeldKeyTakesOneStepThroughOptions) {
    openSettings();
    show<ControlsSettingsView>(MainMenuEntryId::Controls);
    OptionSelector& options = *findObjects<IconOptionSelector>().front();
    options.SetOptions({"a", "b", "c", "d"}, 0);
    options.select();
    press("keyboard/right");
    run(2);
    release("keyboard/right");
    EXPECT_EQ(options.Index(), 1);
    press("keyboard/up");
    run(0.7f);
    release("keyboard/up");
    EXPECT_FALSE(options.isSelected());
}

TEST_F(SettingsMenuTest, AStickCountsAsSoonAsThePlayerWants) {
    openSettings();
    show<ControlsSettingsView>(MainMenuEntryId::Controls);
    plugPad(PadKind::Xbox);
    const auto pushed = [this] {
        Input::feedStick("pad/rightStick", {0.15f, 0});
        frames(2);
        const bool counts = Input::find("pad/rightStick")->value() != Vec2{};
        Input::feedStick("pad/rightStick", {});
        frames(2);
        return counts;
    };
    EXPECT_TRUE(pushed());
    for (int i = 0; i < 10; ++i) tap("pad/dpadRight");
    EXPECT_FALSE(pushed());
    for (int i = 0; i < 20; ++i) tap("pad/dpadLeft");
    EXPECT_TRUE(pushed());
}

TEST_F(SettingsMenuTest, SamplesFitInEverySizeAndLanguage) {
    openSettings();
    for (const MainMenuEntryId page : {MainMenuEntryId::General, MainMenuEntryId::Text})
        for (int language = 0; language < int(Locales::available().size()); ++language)
            for (int size = 0; size < int(GameConfig::instance().TextSizeOptions.size()); ++size) {
                settings().SetLanguage(language);
                settings().SetInt(SettingKey::TextOption, size);
                the<sig::MenuEntrySelected>().Fire(MainMenuEntryId::Audio);
                the<sig::MenuEntrySelected>().Fire(page);
                const Label& sample = *openPage()->object().getInChildren<TypewriterText>()->get<Label>();
                EXPECT_TRUE(sample.fits()) << sample.text() << " at " << sample.fontSize;
            }
}
