#include "controls/buttons/ButtonPositionLoader.h"

#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"

DESCRIBE(ButtonPositionLoader, Component) {
  FIELD(_objectToDisable).Required();
  FIELD(_collider).Required();
}

void ButtonPositionLoader::TurnOnButton(bool isOn) {
  _objectToDisable->SetActive(isOn);
  _collider->SetEnabled(isOn);
}
