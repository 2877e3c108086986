#pragma once

#include "controls/camera/BaseCamera.h"
#include "engine/text/Enums.h"

class FPSCamera;
class PlayerBehavior;
class TPSCamera;

/// The player's choice. Its number is stored.
NAMED_ENUM(MainCameraType, TPSCamera = 0, FPSCamera = 1);

/// Chooses between the third- and the first-person camera of a match.
class CameraModeControl : public Component {
 public:
  static thread_local Ref<CameraModeControl> instance;

  Ref<TPSCamera> TPS;
  Ref<FPSCamera> FPS;
  bool lookAt = false;  // the camera turns to the local player in every frame, until he respawns

  MainCameraType mainCameraType = MainCameraType::TPSCamera;
  bool sniperMode = false;

  void Wake() override;
  void Start() override;
  void Update() override;

  /// The one that is switched on, or none.
  Ref<BaseCamera> GetCurrentCamera() const;
  /// As the player has chosen. Neither this nor the next one makes anything of its two switches.
  void EnablePlayerSelectedCamera(bool smoothTargetChange, bool resetPosition);
  void EnableTpsCamera(bool smoothTargetChange, bool resetPosition);
  void EnableFPSCamera() { EnableTpsCamera(false, false); }
  void DisableSelectedCamera();
  /// Whether the third-person camera may take this type. If not, the first-person camera has taken over.
  bool NeedActivateTPS(BaseCamera::CameraType type);
  void ResetSensitivityForAllCameras();

  void OnEnterSniperMode();
  void OnExitSniperMode();
  void OnRespawn();
  void OutFromCar();
  void ShakeCameraExplosion(const SceneObject& explosion, float maxDistance);

 private:
  void ReportChoice();
  static void ShowLoot(const PlayerBehavior& player, bool isShown);
  void ActivateTPSCamera(BaseCamera::CameraType type, bool forceChange);
  void ActivateFPSCamera();
};
