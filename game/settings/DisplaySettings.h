#pragma once

#include "engine/assets/Asset.h"
#include "engine/render/Atmosphere.h"
#include "engine/system/Screen.h"
#include "framework/ButtonSignal.h"
#include "game/menus/Question.h"
#include "game/settings/SubPage.h"

struct DisplayState {
    WindowMode Mode{};
    Vec2i Size;
    int DisplayIndex = 0; // among Window::displays()
    bool VSync = true;
    Vec2i Position; // of the window on its display
};

// Each size once, in the given order.
std::vector<Vec2i> UniqueResolutions(const std::vector<Vec2i>& sizes);
// The same size, or the nearest in height; of two as near the later. 0 when there is none.
int FindResolution(const std::vector<Vec2i>& sizes, Vec2i wanted);

class DisplaySettingsView : public SubPageView {
  public:
    ButtonSignal ApplyClicked;
    EventSignal DisplaysChanged; // a monitor was plugged in or pulled out
    LocalizedString ConfirmPrompt;

    OptionSelector& Modes() const { return *modes_; }
    OptionSelector& Resolutions() const { return *resolutions_; }
    OptionSelector& Displays() const { return *displays_; }
    Toggle& VSync() const { return *vSync_; }

  protected:
    void start() override;
    void update() override;

  private:
    Ref<OptionSelector> modes_, resolutions_, displays_;
    Ref<Toggle> vSync_;
    AssetRef<Prefab> volumePrefab_; // may be missing
    Ref<PostVolume> volume_;
    size_t displayCount_ = Window::displays().size();

  public:
    static constexpr auto kFields =
        fields<SubPageView, &DisplaySettingsView::ApplyClicked, &DisplaySettingsView::ConfirmPrompt,
               &DisplaySettingsView::modes_, &DisplaySettingsView::resolutions_, &DisplaySettingsView::displays_,
               &DisplaySettingsView::vSync_, &DisplaySettingsView::volumePrefab_>();
};

// Changes nothing before the player applies it all together, and takes it back unless they say in time that it is well.
class DisplaySettingsPage : public SubPagePresenter<DisplaySettingsView> {
  public:
    DisplaySettingsPage(SubPageServices& services, sig::ConfirmRequested& ask, sig::ConfirmAnswered& answered)
        : SubPagePresenter(MainMenuEntryId::Display, services), applied_(ask, answered) {}
    void Initialize() override;

  protected:
    void OnOpen() override { showCurrent(); }

  private:
    void showCurrent();
    DisplayState chosen() const;
    void apply();
    void keep();
    void revert();
    void moveTo(const DisplayState& state, std::function<void()> then); // the window, to the display of the state

    Question applied_;
    std::vector<Vec2i> resolutions_;
    DisplayState kept_; // to go back to
    Subscription moved_;
};
