#include "controls/buttons/ButtonPositionLoader.h"

#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"

DESCRIBE(ButtonPositionLoader, Component) {
  field("_objectToDisable", &ButtonPositionLoader::_objectToDisable).Required();
  field("_collider", &ButtonPositionLoader::_collider).Required();
}

void ButtonPositionLoader::TurnOnButton(bool isOn) {
  _objectToDisable->SetActive(isOn);
  _collider->SetEnabled(isOn);
}
