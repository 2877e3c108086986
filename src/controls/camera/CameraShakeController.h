#pragma once

#include "controls/camera/CameraShakeConfig.h"

/// Jolts the player's view: one kind at a time, and a more important one takes over. It moves two nodes of the camera
/// rig; what aims the cameras does not notice.
class CameraShakeController : public Component {
 public:
  using ShakeSettingsItem = CameraShakeConfig::ShakeSettingsItem;

  static thread_local Ref<CameraShakeController> instance;

  std::vector<StateCameraShake> _listPriorityStateCameraShakes{
      StateCameraShake::FreeFall, StateCameraShake::Explosion, StateCameraShake::Fall, StateCameraShake::Damage,
      StateCameraShake::Shoot,    StateCameraShake::Movement,  StateCameraShake::None};
  StateCameraShake CurrentStateCameraShake = StateCameraShake::None;

  void SetPivots(const Ref<SceneObject>& pivotShake, const Ref<SceneObject>& pivotZoom);
  /// As configured. `None` ends the jolts of walking and no others.
  void SetSettingsShakeCamera(StateCameraShake stateCameraShake);
  void SetSettingsShakeCamera(StateCameraShake stateCameraShake, const ShakeSettingsItem& shakeSettingsItem);
  void ResetCameraShake();
  /// The stronger, the nearer to the player's character.
  void ShakeCameraExplosion(const SceneObject& explosionTransform, float maxDistance);

  void Wake() override { instance = this; }

 private:
  void StopKicks();
  void NextKicks();
  Vector3 ShakeTarget() const;
  /// Out to a place and back.
  void Kick(const Ref<SceneObject>& pivot, Vector3 to, float secondsOut, float secondsBack);

  Ref<SceneObject> _pivotShake, _pivotZoom;
  ShakeSettingsItem _playing;  // its counters say what is still to come
  int _kicksUnderWay = 0;
};
