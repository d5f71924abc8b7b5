#pragma once

#include "framework/AudioEvent.h"
#include "framework/Presenter.h"
#include "framework/SharedValue.h"
#include "game/camera/ViewportFitter.h"
#include "game/evening/ISceneCharacter.h"
#include "game/signals/FaderSignals.h"
#include "game/signals/ScreenSignals.h"

class ISaveService;

// Where the camera stands: x, and (depth, height).
struct CameraPlace {
    float X = 0;
    Vec2 Framing;
    int Visitors = 0; // how many it was chosen for
};

class MainCameraPresenter : public Presenter<ViewportFitter> {
  public:
    MainCameraPresenter(ISaveService& saves, SharedValue<MainCameraPresenter>& current,
                        SharedList<ISceneCharacter>& present, sig::ScreenEnteredSignal& screenEntered,
                        sig::CameraShakeSignal& shake, IAudioEventTracker& tracker)
        : saves_(saves), current_(current), present_(present), screenEntered_(screenEntered), shake_(shake),
          tracker_(tracker) {}
    void Initialize() override;

    Tween MoveCameraTo(CameraPlace place); // a new move or placement replaces it
    void PlaceCamera(CameraPlace place);
    bool IsTurnedTo(CameraPlace place) const; // or on its way there
    void PlaySound();                         // of a camera that turns; the next screen fades it out
    CameraPlace ComputeGroupFraming() const;  // frames the visitors in focus; the default place when nobody is

  protected:
    void OnDispose() override;

  private:
    void onScreenEntered(ScreenId screen);
    void setGoal(CameraPlace place);

    ISaveService& saves_;
    SharedValue<MainCameraPresenter>& current_;
    SharedList<ISceneCharacter>& present_;
    sig::ScreenEnteredSignal& screenEntered_;
    sig::CameraShakeSignal& shake_;
    IAudioEventTracker& tracker_;
    std::optional<AudioEvent> sound_;
    std::array<Tween, 3> move_;
    Vec3 goal_;              // where it stands once a move is over
    CameraPlace titlePlace_; // where the camera stands when the program begins
};
