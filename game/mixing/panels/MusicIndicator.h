#pragma once

#include "framework/Presenter.h"
#include "game/signals/StorySignals.h"

// Shows which music is playing.
class MusicIndicatorView : public FrameworkBehaviour {
  public:
    void HideAll();
    void Select(int music); // one without a sign gets the first

  private:
    std::vector<Ref<GameObject>> signs_; // one for each music

  public:
    static constexpr auto kFields = fields<FrameworkBehaviour, &MusicIndicatorView::signs_>();
};

class MusicIndicatorPresenter : public Presenter<MusicIndicatorView> {
  public:
    explicit MusicIndicatorPresenter(sig::MusicSignal& music) : music_(music) {}
    void Initialize() override {
        Subscriptions += music_.AddListener([this](MusicId music) { View->Select(int(music)); });
    }

  private:
    sig::MusicSignal& music_;
};
