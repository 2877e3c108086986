#pragma once

#include <array>
#include <vector>

#include "net/sync/SynchronizedGameObject.h"

class AudioClip;
class Line;
class ParachuteController;
class PlayerBehavior;
class SyncTransformNet;

/// A player's parachute: he hangs on it on every device, and his own flies it. It is switched off while it is packed.
class ParachuteBehavior : public SynchronizedGameObject {
 public:
  float cameraAngle = 0;  // how far the view looks down on it
  Ref<ParachuteController> parachuteController;
  Ref<AudioClip> audioClipGetIn, audioClipGetOut;
  Ref<SceneObject> _playerSitPoint;
  Ref<SceneObject> _backpack, _handleLeft, _handleRight;  // worn while he hangs on it
  Ref<SceneObject> _jointLeft, _jointRight, _backShoulderL, _backShoulderR;
  Ref<Line> _slingToLeftHand, _slingToRightHand, _slingToLeftShoulder, _slingToRightShoulder;
  std::vector<Ref<SceneObject>> skins;  // of the canopy: neighbours in the room have different ones

  Ref<PlayerBehavior> currentParachutist;

  void GetIn(PlayerBehavior& player);
  void GetOut();
  float GetCurrentSpeed() const;

  void Wake() override;
  void LateUpdate() override;
  /// Whoever still hangs on it is set free.
  void OnBeforeDestroy();

 private:
  void ShowSkin();
  void PlaySound(const Ref<AudioClip>& sound) const;
  void PutOn(const PlayerBehavior& player);
  void TakeOff();
  void TakeControls(PlayerBehavior& player);
  void GiveControlsBack(PlayerBehavior& player);
  void HoldFast();

  Ref<SyncTransformNet> _syncScript;
};
