#pragma once

#include <string>

#include "engine/core/Component.h"

class Sprite;
enum class CarType : int;

/// Gets the local player into the vehicle next to him, and out of his own.
class ButtonCar : public Component {
 public:
  Ref<Sprite> sprite;  // else the one on the same object
  std::string carDoor, motoDoor, tankDoor, boatDoor, helicopterDoor;

  void Wake() override;
  void OnEnable() override;
  void Update() override;
  void OnPress(bool isDown);
  void SetCarType(CarType types);
};
