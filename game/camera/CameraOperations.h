#pragma once

#include "framework/OneShotOperation.h"
#include "framework/SharedValue.h"
#include "game/evening/ISceneCharacter.h"

#include <string>
#include <vector>

class ISaveService;
class MainCameraPresenter;
struct CameraPlace;

namespace sig {
struct FramingSignal;
}

// Base of what frames the visitors in focus; without any the camera stands at its default place.
class CameraFramingOperation : public Operation<> {
  public:
    CameraFramingOperation(SharedValue<MainCameraPresenter>& camera, sig::FramingSignal& framing)
        : camera_(camera), framing_(framing) {}

  protected:
    CameraPlace placeOfGroup(); // says so when it frames nobody
    SharedValue<MainCameraPresenter>& camera_;

  private:
    sig::FramingSignal& framing_;
};

// Turns the camera to these characters; the rule goes on when it has arrived.
class CameraFocusOperation : public CameraFramingOperation {
  public:
    CameraFocusOperation(SharedValue<MainCameraPresenter>& camera, SharedList<ISceneCharacter>& present,
                         sig::FramingSignal& framing, ISaveService& saves)
        : CameraFramingOperation(camera, framing), present_(present), saves_(saves) {}

    std::vector<std::string> FocusIds;
    static constexpr auto kArgs = std::tuple{&CameraFocusOperation::FocusIds};

  protected:
    void AwaitCompletion() override;
    SharedList<ISceneCharacter>& present_;

  private:
    ISaveService& saves_;
};

// Turns the camera to one guest, and to all who are there or, when the last has gone, back to the room.
class GuestFocusOperation : public CameraFocusOperation {
  public:
    using CameraFocusOperation::CameraFocusOperation;
    std::string GuestId;
    static constexpr auto kArgs = std::tuple{&GuestFocusOperation::GuestId};

  protected:
    void AwaitCompletion() override;
};
class CompanyFocusOperation : public CameraFocusOperation {
  public:
    using CameraFocusOperation::CameraFocusOperation;
    static constexpr std::tuple<> kArgs{};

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
