#pragma once

#include "weapons/aiming/TargetMarks.h"

class TitanBehavior;

/// Marks the target of the player's mech, and locks it for the weapons that home.
class MechdropControllerUI : public TargetMarks {
 public:
  /// None outside of match scenes.
  static thread_local Ref<MechdropControllerUI> instance;

  void UpdateFocusOnTarget(const Ref<Mortal>& target, float distance, const Ref<TitanBehavior>& titan, bool newTarget);
  void DisableAllInterface();

  void Wake() override;

 protected:
  Ref<TargetDetector> Detector() const override;

 private:
  void EnableAim(bool enable);
  void EnableHomingAim(bool enable);

  Ref<TitanBehavior> _titan;
};
