#pragma once

#include "framework/IInstaller.h"
#include "framework/OneShotOperation.h"
#include "game/signals/ScreenSignals.h"

// Going from one screen's scene to the next.

class ShowScreenOperation : public Operation<ScreenId> {
  public:
    explicit ShowScreenOperation(sig::ScreenSignal& requests) : requests_(requests) {}

  protected:
    void OnExecute(ScreenId screen) override { requests_.Fire(screen); }

  private:
    sig::ScreenSignal& requests_;
};

class FireBoolOperation : public Operation<bool> {
  public:
    explicit FireBoolOperation(sig::GlobalFlagSignal& flag) : flag_(flag) {}

  protected:
    void OnExecute(bool value) override { flag_.Fire(value); }

  private:
    sig::GlobalFlagSignal& flag_;
};

// While the old screen is still leaving, the next one's pictures are read.
class PictureReader : public Operation<> {
  public:
    explicit PictureReader(sig::ScreenSignal& requests) : requests_(requests) {}

  protected:
    void OnExecute() override;

  private:
    sig::ScreenSignal& requests_;
};

// Once a screen stands, the pictures of all that is not on it are read little by little: no frame shall notice.
class WaitingPicturesReader : public Operation<> {
  protected:
    void OnExecute() override;

  private:
    Subscription reading_;
};

// Loads the requested screen's scene beside the others, makes it the active one and announces the screen. Only the
// latest request counts: whatever is loaded for an older one goes again unannounced. Where there is no scene, the
// player gets back to the title.
class AdditiveSceneLoader : public Operation<> {
  public:
    AdditiveSceneLoader(sig::ScreenSignal& requests, sig::ScreenEnteredSignal& entered)
        : requests_(requests), entered_(entered) {}

    ScreenId RequestedScreen{};
    static constexpr auto kArgs = std::tuple{&AdditiveSceneLoader::RequestedScreen};

  protected:
    void OnExecute() override;

  private:
    void backToTitle(ScreenId from);
    sig::ScreenSignal& requests_;
    sig::ScreenEnteredSignal& entered_;
};

// Unloads the scene its state was entered with; never the project's.
class UnloadActiveSceneStep : public Operation<> {
  public:
    explicit UnloadActiveSceneStep(IInstaller& state) : scene_(state.HomeScene()) {}

  protected:
    void OnExecute() override;

  private:
    Ref<Scene> scene_;
};
