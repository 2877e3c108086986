#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Mortal;
class Sprite;
class TitanBehavior;

/// Marks the target of the player's mech, and locks it once it was held long enough. Places are in widget units from
/// the middle of the screen.
// STAND-IN: it marks nothing
class MechdropControllerUI : public Component {
 public:
  /// None outside of match scenes.
  static thread_local Ref<MechdropControllerUI> instance;

  Ref<Sprite> aimSprite;  // the weapons that do not home fire at what lies below it

  Vector3 PositionOnScreen(Vector3 target) const;
  bool TargetIsOnScreen(Vector3 target) const;
  float GetAimZoneWidthForLastTarget(float aimZoneWidth, Vector3 enemyPosition) const;

  /// The next capture takes so many times as long as usual.
  void StretchCapture(float factor);
  void UpdateFocusOnTarget(const Ref<Mortal>& target, float distance, const Ref<TitanBehavior>& titan, bool newTarget);
  void DisableAllInterface();

  void Wake() override { instance = this; }
};
