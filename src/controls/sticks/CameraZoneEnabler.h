#pragma once

#include "engine/core/Component.h"

class CameraZone;

/// Switches on that camera zone which suits the player's hand, and tells everybody which one it is.
class CameraZoneEnabler : public Component {
 public:
  static thread_local Ref<CameraZoneEnabler> instance;

  Ref<SceneObject> zoneLeft, zoneRight;  // with left-hand control it is the right one
  Ref<CameraZone> leftCameraZone, rightCameraZone;

  static Ref<CameraZone> GetCameraZone();
  /// A finger rests on it.
  static bool IsPointerDown();

  /// Also where the hand is changed during a match.
  void FollowHand();

  void Wake() override { instance = this; }
  void OnEnable() override { FollowHand(); }
};
