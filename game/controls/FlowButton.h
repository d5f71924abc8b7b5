#pragma once

#include "framework/Presenter.h"
#include "game/controls/SoundButtonView.h"
#include "game/signals/MenuSignals.h"

// Asks the game's flow for one step, for instance to open the main menu.
class FlowButtonView : public SoundButtonView {
  public:
    FlowRequest Request{};
    static constexpr auto kFields = fields<SoundButtonView, &FlowButtonView::Request>();
};

class FlowButtonPresenter : public Presenter<FlowButtonView> {
  public:
    FlowButtonPresenter(sig::FlowRequested& flowRequested, IAudioEventTracker& tracker)
        : flowRequested_(flowRequested), tracker_(tracker) {}
    void Initialize() override {
        Subscriptions += View->Clicked.AddListener([this] { flowRequested_.Fire(View->Request); });
        View->SetupSounds(tracker_, false);
    }

  private:
    sig::FlowRequested& flowRequested_;
    IAudioEventTracker& tracker_;
};
