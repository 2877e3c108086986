#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "foundation/Team.h"

class Camera;
namespace ZAV::UI::Animation {
class UIAnimator;
}

/// The fixed cameras of a level. One of them shows it before the first round, behind the results, and to a dead player
/// who asks for it.
class StaticCamerasController : public Component {
 public:
  struct CameraInfo {
    Team typeCamera = Team::None;  // a player with a team sees only those of his own
    Ref<Camera> camera;
  };

  /// None in levels without any.
  static thread_local Ref<StaticCamerasController> instance;

  std::vector<CameraInfo> _cameras;  // if empty, all below it

  /// Seconds from asking for a change until it happens; 0 in levels without any.
  static float Delay();

  /// Once in a scene, and not in every mode.
  void ChangeCameraByStartRaund();
  void ActivateCamera(float delay, bool isKillCam);
  bool IsOn() const { return bool(_currentActiveCamera); }
  /// Back to the player's own.
  void Reset(bool isKillCam);
  /// Moves the marked parts of the HUD out of view, or back; `isCustom` means those of the inventory.
  void Shift(bool isActivate, bool isCustom);
  Ref<Camera> GetRandomIndexCamera() const;

  void Wake() override;
  void Start() override;

 private:
  void ShowFixedCamera(bool isKillCam);
  Routine SwitchAfter(float time, bool isKillCam);

  std::vector<Ref<Component>> _listInvisibleItem, _listInvisibleItemOnPause;
  Ref<Camera> _currentActiveCamera;  // is shown, or about to be
  RoutineHandle _switching;
  Team _myTeam = Team::None;
  bool isFirstChangeCamera = false;
};

/// The dark that covers a change of the camera.
class ChangeCameraUi : public Component {
 public:
  /// None in levels without fixed cameras.
  static thread_local Ref<ChangeCameraUi> instance;

  Ref<SceneObject> _sprite;
  Ref<ZAV::UI::Animation::UIAnimator> _animatorOnEnable;  // fades it in

  float GetTimeDurationVesible() const;
  /// It is there a moment before so many seconds have passed,
  void Activate(float time, bool isKillCam);
  /// and gone a moment after.
  void Diactivate(float time, bool isKillCam);

  void Wake() override { instance = this; }

 private:
  Routine ShowAfter(float seconds, bool isShown);
};
