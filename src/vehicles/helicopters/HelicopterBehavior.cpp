#include "vehicles/helicopters/HelicopterBehavior.h"

#include "engine/core/content/Describe.h"
#include "vehicles/helicopters/HeliController.h"

DESCRIBE(HelicopterBehavior, EntityBehavior) { FIELD(AimObject); }

void HelicopterBehavior::Wake() {
  EntityBehavior::Wake();
  heliContollerScript = object.Find<HeliController>();
}

void HelicopterBehavior::StartAnimationPropeler() {}
void HelicopterBehavior::StopAnimationPropeler() {}
