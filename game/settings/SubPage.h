#pragma once

#include "framework/AudioEvent.h"
#include "framework/Presenter.h"
#include "game/config/SoundBank.h"
#include "game/input/IAppStateService.h"
#include "game/persistence/ISaveService.h"
#include "game/settings/SettingRow.h"
#include "game/signals/MenuSignals.h"

#include <optional>

// A page of the settings menu.
class SubPageView : public FrameworkBehaviour {
  public:
    const std::vector<SettingRow>& Rows() const { return rows_; }
    void ResetSelection(); // selects the first control, also when it is selected already; while it is off the next below
    void ResetTextStyles();

  protected:
    Ref<GameObject> firstSelected_;

  private:
    std::vector<SettingRow> rows_;

  public:
    static constexpr auto kFields = fields<FrameworkBehaviour, &SubPageView::firstSelected_, &SubPageView::rows_>();
};

// What all pages need.
struct SubPageServices {
    SubPageServices(ISaveService& saves, IAppStateService& appState, IAudioEventTracker& tracker,
                    sig::MenuEntrySelected& entrySelected, sig::MainMenuClosed& menuClosed)
        : Saves(saves), AppState(appState), Tracker(tracker), EntrySelected(entrySelected), MenuClosed(menuClosed) {}

    ISaveService& Saves;
    IAppStateService& AppState;
    IAudioEventTracker& Tracker;
    sig::MenuEntrySelected& EntrySelected;
    sig::MainMenuClosed& MenuClosed;
};

// Opens the page when its entry of the menu is chosen, shows the settings of its rows, stores what the player changes,
// and saves it when the page is left. A page of its own kind says what a change brings about.
template <class TView> class SubPagePresenter : public Presenter<TView> {
  public:
    void Initialize() override {
        this->View->Hide();
        this->Subscriptions +=
            services_.EntrySelected.AddListener([this](MainMenuEntryId entry) { entry == entry_ ? Open() : Close(); });
        this->Subscriptions += services_.MenuClosed.AddListener([this] { Close(); });
        this->Subscriptions += services_.AppState.SelectionRequested().AddListener([this] {
            if (isOpen_ && services_.AppState.CurrentAppState() == AppStateId::MainMenu) this->View->ResetSelection();
        });
        for (const SettingRow& row : this->View->Rows()) listenTo(row);
    }

  protected:
    SubPagePresenter(MainMenuEntryId entry, SubPageServices& services) : services_(services), entry_(entry) {}

    virtual void OnOpen() {}
    virtual void OnChanged(SettingKey setting) {} // by the player; it is stored
    virtual void OnClose() {}

    SettingsStore& Settings() { return services_.Saves.Settings(); }
    bool IsOpen() const { return isOpen_; }

    SubPageServices& services_;

  private:
    void Open() {
        for (const SettingRow& row : this->View->Rows()) row.Show(Settings());
        this->View->Show();
        isOpen_ = true;
        OnOpen();
        if (!services_.AppState.IsPointing()) this->View->ResetSelection();
    }

    void Close() {
        if (!std::exchange(isOpen_, false)) return;
        OnClose();
        this->View->ResetTextStyles();
        this->View->Hide();
        services_.Saves.SaveSettings();
    }

    void listenTo(const SettingRow& row) {
        this->Subscriptions += row.WhenChanged([this, &row] {
            if (row.Store(Settings())) OnChanged(row.Setting);
        });
        if (!row.Slider || row.Slider->whole) return;
        this->Subscriptions += row.Slider->dragBegan.on([this] {
            if (!feedback_) feedback_.emplace(services_.Tracker, SoundBank::instance().SliderFeedback);
            feedback_->Play();
        });
        this->Subscriptions += row.Slider->dragEnded.on([this] { feedback_->Stop(true); });
    }

    MainMenuEntryId entry_;
    bool isOpen_ = false;
    std::optional<AudioEvent> feedback_; // heard while a slider is dragged
};
