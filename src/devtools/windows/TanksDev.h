#pragma once

#include "engine/core/Component.h"

class InputField;

/// The window of the tank that the player sits in: how fast it and its turret are.
class TanksDev : public Component {
 public:
  Ref<InputField> towerRotationSpeed, tankRotationSpeed;  // degrees a second; a physics step
  Ref<InputField> maxTankSpeed;                           // km/h

  void ShowTanksDev();
  void HideTanksDev();
  void SetTankSettings();

 private:
  void GetTankSettings();
};
