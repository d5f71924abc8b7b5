#pragma once

#include "framework/OneShotOperation.h"
#include "framework/SharedValue.h"
#include "game/inn/ISceneCharacter.h"

#include <string>
#include <vector>

class ISaveService;
class MainCameraPresenter;

namespace sig {
struct FramingSignal;
}

// Base of what frames the visitors in focus; without any the camera stands at its default place.
class CameraFramingOperation : public Operation<> {
  public:
    CameraFramingOperation(SharedValue<MainCameraPresenter>& camera, SharedList<ISceneCharacter>& present,
                           sig::FramingSignal& framing, ISaveService& saves)
        : camera_(camera), present_(present), framing_(framing), saves_(saves) {}

  protected:
    SharedValue<MainCameraPresenter>& camera_;
    SharedList<ISceneCharacter>& present_;
    sig::FramingSignal& framing_;
    ISaveService& saves_;
};

// Turns the camera to these characters; the rule goes on when it has arrived.
class CameraFocusOperation : public CameraFramingOperation {
  public:
    using CameraFramingOperation::CameraFramingOperation;
    std::vector<std::string> FocusIds;
    static constexpr auto kArgs = std::tuple{&CameraFocusOperation::FocusIds};

  protected:
    void AwaitCompletion() override;
};

// Puts the camera at once where the saved game has it.
class CameraPlacementOperation : public CameraFramingOperation {
  public:
    using CameraFramingOperation::CameraFramingOperation;

  protected:
    void OnExecute() override;
};

class CameraResetOperation : public Operation<> {
  public:
    explicit CameraResetOperation(SharedValue<MainCameraPresenter>& camera) : camera_(camera) {}

  protected:
    void OnExecute() override;

  private:
    SharedValue<MainCameraPresenter>& camera_;
};
