#pragma once

#include "engine/anim/Tweens.h"
#include "engine/assets/Asset.h"
#include "framework/AudioEvent.h"
#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"
#include "game/input/IAppStateService.h"
#include "game/input/PressOfItsOwn.h"
#include "game/signals/ScreenSignals.h"

#include <optional>

// A panel of words and where it rises to.
struct RisingPanel {
    AssetRef<engine::Prefab> Prefab; // with a layout group at its root
    Ref<RectTransform> Parent;
    Color Tint; // of its texts
    static constexpr auto kFields = fields<&RisingPanel::Prefab, &RisingPanel::Parent, &RisingPanel::Tint>();
};

// Another look of the image beside it, for the layout that asks for it.
class ImageStyle : public Component {
  public:
    void Apply();

  private:
    Ref<Sprite> styleSprite_;
    Color styleColor_;

  public:
    static constexpr auto kFields = fields<&ImageStyle::styleSprite_, &ImageStyle::styleColor_>();
};

// A picture over which words rise, and a button that closes it.
class AttachedPanelView : public FrameworkBehaviour {
  public:
    ButtonSignal ClosePressed;
    EventSignal SlideFinished;

    void Build();
    virtual void OnOpen() {} // right after that
    CanvasGroup& WayOut() const { return *wayOut_; }

  protected:
    RisingPanel panel_;
    bool applyImageStyles_ = false;

  private:
    void slide(RectTransform& panel);
    Ref<CanvasGroup> wayOut_; // what the button stands in
    float slideSpeed_ = 300;  // pixels a second
    Ease slideEase_ = Ease::OutQuad;
    Subscription sliding_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &AttachedPanelView::ClosePressed, &AttachedPanelView::panel_,
               &AttachedPanelView::applyImageStyles_, &AttachedPanelView::wayOut_, &AttachedPanelView::slideSpeed_,
               &AttachedPanelView::slideEase_>();
};

// Base of the screens that close the story and lead back to the title.
template <class TView> class ScreenPresenter : public Presenter<TView> {
  public:
    ScreenPresenter(sig::ScreenSignal& screens, IAppStateService& appState, IAudioEventTracker& tracker)
        : screens_(screens), appState_(appState), tracker_(tracker) {}

    void Initialize() override {
        this->View->Build();
        this->View->OnOpen();
        appState_.SetAppState(AppStateId::AttachedPanel);
        appState_.DisableAllMaps();
        appState_.EnableMap(InputMapId::DefaultUI);
        appState_.EnableMap(InputMapId::Default);
        press_.Begin(this->View->WayOut()); // the last press read on to this
        this->Subscriptions += this->View->ClosePressed.AddListener([this] {
            if (press_.Counts()) Close();
        });
    }

  protected:
    void PlaySound(SoundId sound) {
        sound_.emplace(tracker_, sound);
        sound_->Play();
    }
    void Close() { // once: a late timer would throw the player out of the next game
        if (std::exchange(isClosed_, true)) return;
        if (sound_) sound_->Stop(true);
        screens_.Fire(ScreenId::Title);
    }
    IAppStateService& appState() const { return appState_; }

  private:
    sig::ScreenSignal& screens_;
    IAppStateService& appState_;
    IAudioEventTracker& tracker_;
    PressOfItsOwn press_;
    std::optional<AudioEvent> sound_;
    bool isClosed_ = false;
};
