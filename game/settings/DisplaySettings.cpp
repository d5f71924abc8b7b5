#include "game/settings/DisplaySettings.h"

#include "engine/core/Log.h"
#include "game/config/GameConfig.h"

#include <cstdlib>

namespace {

constexpr int kSecondsToConfirm = 60;

int currentDisplay() {
    const auto displays = Window::displays();
    const auto current = std::ranges::find(displays, Window::display());
    return current == displays.end() ? 0 : int(current - displays.begin());
}

DisplayState currentState() {
    return {Window::mode(), Window::size(), currentDisplay(), Window::vSync(), Window::position()};
}

int indexOfMode(WindowMode mode) {
    const auto& modes = GameConfig::instance().FullScreenModeOptions;
    const auto found = std::ranges::find(modes, int32_t(mode), &DisplayModeOption::Mode);
    return found == modes.end() ? 0 : int(found - modes.begin());
}

// A full screen fills another monitor; a window gets what that one offers next to the size that was chosen.
Vec2i sizeOnThisDisplay(const DisplayState& state) {
    const DisplayInfo display = Window::display();
    if (state.Mode != WindowMode::Windowed) return {display.width, display.height};
    const auto sizes = UniqueResolutions(Window::resolutions());
    return sizes[size_t(FindResolution(sizes, state.Size))];
}

}

std::vector<Vec2i> UniqueResolutions(const std::vector<Vec2i>& sizes) {
    std::vector<Vec2i> unique;
    for (const Vec2i size : sizes)
        if (std::ranges::find(unique, size) == unique.end()) unique.push_back(size);
    return unique;
}

int FindResolution(const std::vector<Vec2i>& sizes, Vec2i wanted) {
    const auto same = std::ranges::find(sizes, wanted);
    if (same != sizes.end()) return int(same - sizes.begin());
    int nearest = 0;
    for (int i = 0; i < int(sizes.size()); ++i)
        if (std::abs(sizes[size_t(i)].y - wanted.y) <= std::abs(sizes[size_t(nearest)].y - wanted.y)) nearest = i;
    return nearest;
}

void DisplaySettingsView::start() {
    if (volumePrefab_.set()) volume_ = Assets::instantiate(*volumePrefab_.get()).get<PostVolume>();
}

void DisplaySettingsView::update() {
    const size_t displays = Window::displays().size();
    if (std::exchange(displayCount_, displays) != displays) DisplaysChanged.Fire();
}

void DisplaySettingsPage::Initialize() {
    SubPagePresenter::Initialize();
    Window::setVSync(Settings().GetBool(SettingKey::VSync));
    Subscriptions += View->ApplyClicked.AddListener([this] { apply(); });
    Subscriptions += View->DisplaysChanged.AddListener([this] {
        Log::info("the monitors have changed");
        showCurrent();
    });
}

void DisplaySettingsPage::showCurrent() {
    const DisplayState now = currentState();
    std::vector<std::string> modes, sizes, displays;
    for (const DisplayModeOption& mode : GameConfig::instance().FullScreenModeOptions)
        modes.push_back(mode.Label.text());
    resolutions_ = UniqueResolutions(Window::resolutions());
    for (const Vec2i size : resolutions_) sizes.push_back(std::to_string(size.x) + " × " + std::to_string(size.y));
    for (const DisplayInfo& display : Window::displays()) displays.push_back(display.name);

    View->Modes().SetOptions(std::move(modes), indexOfMode(now.Mode));
    View->Resolutions().SetOptions(std::move(sizes), FindResolution(resolutions_, now.Size));
    View->Displays().SetOptions(std::move(displays), now.DisplayIndex);
    View->VSync().setOn(now.VSync);
}

DisplayState DisplaySettingsPage::chosen() const {
    const auto& modes = GameConfig::instance().FullScreenModeOptions;
    return {.Mode = WindowMode(modes[size_t(View->Modes().Index())].Mode),
            .Size = resolutions_[size_t(View->Resolutions().Index())],
            .DisplayIndex = View->Displays().Index(),
            .VSync = View->VSync().isOn()};
}

void DisplaySettingsPage::apply() {
    kept_ = currentState();
    const DisplayState state = chosen();
    Window::setLasting(false); // a player who sees nothing may end the program instead of waiting
    Window::setVSync(state.VSync);
    moveTo(state, [state, moves = state.DisplayIndex != currentDisplay()] {
        const Vec2i size = moves ? sizeOnThisDisplay(state) : state.Size;
        Window::setResolution(size.x, size.y, state.Mode);
    });
    const auto whenAnswered = [this](bool isWell) { isWell ? keep() : revert(); };
    applied_.Ask(View->ConfirmPrompt.text(), whenAnswered, kSecondsToConfirm);
}

void DisplaySettingsPage::keep() {
    Window::setLasting(true);
    Settings().SetBool(SettingKey::VSync, Window::vSync());
    Settings().SetInt(SettingKey::DisplayModeIndex, indexOfMode(Window::mode()));
    services_.Saves.SaveSettings();
    showCurrent();
}

void DisplaySettingsPage::revert() {
    Window::setVSync(kept_.VSync);
    moveTo(kept_, [this] {
        Window::setResolution(kept_.Size.x, kept_.Size.y, kept_.Mode);
        Window::setLasting(true);
        showCurrent();
    });
}

void DisplaySettingsPage::moveTo(const DisplayState& state, std::function<void()> then) {
    if (state.DisplayIndex == currentDisplay()) return then();
    const auto displays = Window::displays();
    const size_t display = std::min(size_t(state.DisplayIndex), displays.size() - 1);
    moved_ = Window::moveTo(displays[display], state.Position).onDone([then = std::move(then)](auto&) { then(); });
}
