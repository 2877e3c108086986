#include "vehicles/titans/TitanController.h"

#include "engine/core/content/Describe.h"
#include "engine/physics/CharacterController.h"
#include "vehicles/titans/TitanBehavior.h"

DESCRIBE(TitanController, Component) {
  FIELD(moveSpeed);
  FIELD(armRotateSpeed);
  FIELD(jumpSpeed);
  FIELD(directionLerp);
  FIELD(gravity);
  FIELD(topPartRotationSpeed);
  FIELD(bottomPartRotationSpeed);
  FIELD(angelEpsilon);
  FIELD(titanBehavior).Required();
  FIELD(characterController).Required();
}
