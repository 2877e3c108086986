#pragma once

#include "weapons/aiming/TargetMarks.h"

class BaseWeapon;

/// Marks and locks the target of a homing weapon in the player's hands.
class TargetDetectorUI : public TargetMarks {
 public:
  /// None outside of match scenes.
  static thread_local Ref<TargetDetectorUI> instance;

  void UpdateFocusOnTarget(const Ref<Mortal>& mortalTarget, float distance, const Ref<BaseWeapon>& weapon,
                           bool newTarget);
  void DisableAllInterface() { EnableHomingAim(false); }

  void Wake() override;

 protected:
  Ref<TargetDetector> Detector() const override;

 private:
  void EnableHomingAim(bool enable);

  Ref<BaseWeapon> myWeapon;
};
