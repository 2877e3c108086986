/*
 * Decides by distance which marks lie on the target of the player's mech. Weapons that do not home
 * ask for the aim mark, homing ones for the lock marks and the capture, and either kind brings up
 * the shared ones. The mech passed in with each update is remembered, since Detector needs it
 * between updates.
 */
#include "vehicles/titans/MechdropControllerUI.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/Sprite.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanTargetDetector.h"

DESCRIBE(MechdropControllerUI, TargetMarks) {}

thread_local Ref<MechdropControllerUI> MechdropControllerUI::instance;

void MechdropControllerUI::Wake() {
  instance = this;
  TargetMarks::Wake();
}

Ref<TargetDetector> MechdropControllerUI::Detector() const {
  if (!_titan || _titan->object.IsDying()) return nullptr;
  return _titan->TargetDetector();
}

void MechdropControllerUI::UpdateFocusOnTarget(const Ref<Mortal>& target, float distance,
                                               const Ref<TitanBehavior>& titan, bool newTarget) {
  // A later call without a mech leaves the last one in place, so Detector still has it.
  if (titan) _titan = titan;
  // Off here and, if the target can be locked, on again below within the same call.
  if (newTarget) DisableAllInterface();  // the capture begins anew
  if (!target || !titan || distance > maxFocusDistance) return DisableAllInterface();

  // The near end counts and the far end does not: with a range of 20 to 100, a target at 20 is
  // reached and one at 100 is not. A group without weapons has a range of 0 to 0, which nothing
  // fits.
  const auto reaches = [&](bool isMeant, float from, float to) { return isMeant && from <= distance && distance < to; };
  const bool canAim = reaches(!titan->mainWeaponsIsHoming, 0, titan->MainWeaponsMaxDistance()) ||
                      reaches(!titan->additionalWeaponsIsHoming, 0, titan->AdditionalWeaponsMaxDistance());
  const bool canLock =
      reaches(titan->mainWeaponsIsHoming, titan->MainWeaponsMinDistance(), titan->MainWeaponsMaxDistance()) ||
      reaches(titan->additionalWeaponsIsHoming, titan->AdditionalWeaponsMinDistance(),
              titan->AdditionalWeaponsMaxDistance());
  EnableAim(canAim);
  EnableHomingAim(canLock);
  for (const Ref<SceneObject>& mark : {targetDistanceIndicator, aim}) mark->SetActive(canAim || canLock);
  if (canAim || canLock) PlaceMarkers(*target, distance);
}

void MechdropControllerUI::DisableAllInterface() {
  EnableAim(false);
  EnableHomingAim(false);
  for (const Ref<SceneObject>& mark : {targetDistanceIndicator, aim}) mark->SetActive(false);
}

void MechdropControllerUI::EnableAim(bool enable) { targetFocusSprite->object.SetActive(enable); }

// The capture is switched together with its marks, so it never runs while they are hidden by this
// call.
void MechdropControllerUI::EnableHomingAim(bool enable) {
  for (const Ref<SceneObject>& mark : {Ref(targetCatchSprite->object), leftMargin, rightMargin})
    mark->SetActive(enable);
  SetCapturing(enable);
}
