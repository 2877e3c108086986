/*
 * Reacts to the start of a step by switching colliders and panels on the reputation map. One
 * lesson takes the step on when its district matches the stored one, and gives its collider back
 * in OnEnd; the other two do their switching and still answer false.
 */
#include "tutorial/guided/DistrictLessons.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "foundation/storage/ZAVStorage.h"
#include "hud/Showing.h"
#include "progression/reputation/MapDistrict.h"
#include "progression/reputation/ReputationInterfaceController.h"
#include "tutorial/guided/TutorialGoals.h"

DESCRIBE(InGameTutorialDistCaptured, InGametutorialWatetime) {
  FIELD(district);
  FIELD(collider);
}

DESCRIBE(InGameTutorialObjectEnableBlock, InGameTutorialObject) {}

DESCRIBE(inGameTutorialUnlockDistrict, InGameTutorialObject) {
  FIELD(mapDistrict).Required();
  FIELD(topPanel);
  FIELD(collider);
}

namespace {

void SwitchOn(const Ref<Collider>& collider, bool isOn) {
  if (collider) collider->SetEnabled(isOn);
}

}  // namespace

void InGameTutorialDistCaptured::Wake() {
  InGametutorialWatetime::Wake();
  if (!district) district = object.FindAbove<MapDistrict>();
}

bool InGameTutorialDistCaptured::OnStepStart(const std::string& name) {
  // Asked ahead of the base, so that for another district nothing of the wait begins.
  if (!district || district->distName() != ZAVStorage::Get<std::string>(inGameTutorialGetPoints::districtKey))
    return false;
  if (!InGametutorialWatetime::OnStepStart(name)) return false;
  SwitchOn(collider, false);
  return true;
}

void InGameTutorialDistCaptured::OnEnd() {
  // Only a started lesson has switched its collider off. This is asked before the base's OnEnd,
  // which may change the answer.
  if (IsStarted()) SwitchOn(collider, true);
  InGametutorialWatetime::OnEnd();
}

bool InGameTutorialObjectEnableBlock::OnStepStart(const std::string& name) {
  const Ref<ReputationInterfaceController> map = ReputationInterfaceController::instance;
  if (!InGameTutorialObject::OnStepStart(name) || !map) return false;
  SwitchOn(map->mapBackgroundCollider, true);
  SetShown(map->mapBackground, true);
  return false;
}

bool inGameTutorialUnlockDistrict::OnStepStart(const std::string& name) {
  const Ref<ReputationInterfaceController> map = ReputationInterfaceController::instance;
  // The buttons are looked at once, as the step starts; if they are hidden then, this call
  // switches nothing on the map.
  if (!InGameTutorialObject::OnStepStart(name) || !map || !mapDistrict->isButtonsVisible) return false;
  SwitchOn(map->mapBackgroundCollider, true);
  SetShown(topPanel, false);
  SwitchOn(collider, false);
  return false;
}
