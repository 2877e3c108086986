/*
 * Shows the marks for the target of a homing weapon and starts or stops its capture. The weapon
 * last passed in is remembered, because the capture's result is written to that weapon's detector.
 */
#include "weapons/aiming/TargetDetectorUI.h"

#include "combatants/health/Mortal.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Sprite.h"
#include "weapons/aiming/WeaponTargetDetector.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(TargetDetectorUI, TargetMarks) {}

thread_local Ref<TargetDetectorUI> TargetDetectorUI::instance;

void TargetDetectorUI::Wake() {
  instance = this;
  TargetMarks::Wake();
}

Ref<TargetDetector> TargetDetectorUI::Detector() const {
  if (!myWeapon || myWeapon->object.IsDying()) return nullptr;
  return myWeapon->WeaponTargetDetector();
}

void TargetDetectorUI::UpdateFocusOnTarget(const Ref<Mortal>& mortalTarget, float distance,
                                           const Ref<BaseWeapon>& weapon, bool newTarget) {
  // A null weapon leaves the old one in place, so that switching off below still clears the flag
  // of its detector.
  if (weapon) myWeapon = weapon;
  // Switching off first stops the running capture, so a new target has to be held for the full
  // time.
  if (newTarget) DisableAllInterface();
  if (!mortalTarget || !weapon || distance > maxFocusDistance || distance >= weapon->maxDistance)
    return DisableAllInterface();
  EnableHomingAim(true);
  PlaceMarkers(*mortalTarget, distance);
}

void TargetDetectorUI::EnableHomingAim(bool enable) {
  for (const Ref<SceneObject>& marker : {Ref(targetFocusSprite->object), Ref(targetCatchSprite->object), leftMargin,
                                         rightMargin, targetDistanceIndicator, aim})
    if (marker) marker->SetActive(enable);
  SetCapturing(enable);
}
