#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Shapes.h"

/// Where the device feels it, pressing hard here makes the player jump, and again twice a second.
class Jump3DTouchZone : public Component {
 public:
  float _timeBetweenJump = 0.5f;

  static bool touchPressureSupported();

  void OnPress(bool isDown);
  /// A button hands its press on. Unless it allows it, pressing hard counts only once the finger has left it.
  void OnPressFromButton(bool isDown, bool allow3dTouch, const Rect& buttonRect = {});
  void SetFingerId();
  void ReturnFingerId() { _fingerId = -1; }

  void Update() override;

 private:
  static bool MayJump();

  int _fingerId = -1;
  bool _allow3dTouch = true;
  Rect currentButtonRect;
  bool _canJumpNow = true;
  float _timeSinceLastJump = 0;
};

/// Switches on that zone which suits the player's hand.
class Jump3DTouchZoneEnabler : public Component {
 public:
  static thread_local Ref<Jump3DTouchZoneEnabler> instance;

  Ref<Jump3DTouchZone> leftJumpZone, rightJumpZone;  // with left-hand control it is the right one

  Jump3DTouchZone& GetJumpZone() const;
  /// Also where the hand is changed during a match.
  void FollowHand();

  void Wake() override { instance = this; }
  void OnEnable() override { FollowHand(); }
};
