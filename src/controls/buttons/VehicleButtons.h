#pragma once

#include "engine/core/Component.h"

class ButtonPositionLoader;
class HeliController;

/// The car turns while it is held.
class ButContolRotateCar : public Component {
 public:
  bool butRotateLeft = false;

  void OnPress(bool isPressed);
  void OnDisable() override { OnPress(false); }
};

/// The helicopter climbs while a finger is on it, also one that slid there.
class butFly : public Component {
 public:
  virtual void OnPress(bool isDown);
  void OnDragOver() { OnPress(true); }
  void OnDragOut() { OnPress(false); }
  void OnDrop() { OnPress(false); }
  /// Whoever lets go of it while it is hidden tells nobody.
  void OnDisable() override { OnPress(false); }

 protected:
  /// None unless the local player flies a helicopter.
  static Ref<HeliController> controller();
};

/// The same for sinking.
class butFlyDown : public butFly {
 public:
  void OnPress(bool isDown) override;
};

/// Applies the stored layout of the controls that the player steers this vehicle with. Each loader may be none.
class SwitchButtonPositionLoader : public Component {
 public:
  Ref<ButtonPositionLoader> _joystickCar, _buttonCar, _gyroscopeCar, _joystickTank;

  void OnEnable() override;

 private:
  void EnableOnly(const Ref<ButtonPositionLoader>& chosen) const;
};
