#include "vehicles/helicopters/HeliController.h"

#include "engine/core/content/Describe.h"
#include "vehicles/helicopters/HeliSounds.h"

DESCRIBE(HeliController, Component) {
  FIELD(helisound1);
  FIELD(helisound2);
  FIELD(MouseControl);
  FIELD(MaxHeight);
  FIELD(MaxSpeed);
  FIELD(MaxAngle);
  FIELD(MaxEngineForce);
  FIELD(Acceleration);
  FIELD(RotationSpeed);
  FIELD(TiltSpeed);
  FIELD(StabilizationForce);
}

void HeliController::StartRotors() {}
void HeliController::StopRotors() {}
void HeliController::RotateAround(float) {}
void HeliController::EngineSlowDown(float) {}
float HeliController::GetEngineForceValue() const { return 0; }
