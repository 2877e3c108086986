#pragma once

#include "controls/buttons/TouchButtonDelayed.h"

class PlayerBehavior;

/// Jumps, and flies with the jetpack while it is held. Only who stands can.
class ButtonJump : public TouchButtonDelayed {
 public:
  float timeDelay = 0.35f;  // that a press on the ground lasts before the jetpack starts

  void OnDisable() override;
  void Update() override;

  // Called by name, later.
  void ActivateJetpack();
  void StopJetpackTimer();

 protected:
  void SetPressed(bool isDown) override;

 private:
  void Press(const PlayerBehavior& player);
  void Release(PlayerBehavior& player);
  void CreditFlight();

  bool onJetpack = false;  // a flight is being timed
  float timeOnJetpack = 0;
  bool _needDisable = false;  // the flame may be on
};
