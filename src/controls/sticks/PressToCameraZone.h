#pragma once

#include "engine/core/Component.h"

class TouchButtonDelayed;

/// The finger that presses this button turns the view too.
class PressToCameraZone : public Component {
 public:
  bool _allow3DToch = false;              // and aims, by pressing hard
  Ref<TouchButtonDelayed> delayedButton;  // but not while it is on this one

  void OnPress(bool isDown);

 private:
  bool _isRelayed = false;  // not where another finger, or the mouse, turns the view already
};

/// The finger that presses this button jumps, by pressing hard.
class PressToJump3DTouchZone : public Component {
 public:
  void OnPress(bool isDown);
};
