#include "vehicles/helicopters/HeliPropeller.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"

DESCRIBE(HeliPropeller, Component) {
  FIELD(RotorType);
  FIELD(HeliBlades).Required();
  FIELD(HitParticles);
  FIELD(BladesBlur);
}

void HeliPropeller::StartRotors() {}
void HeliPropeller::StopRotors() {}
