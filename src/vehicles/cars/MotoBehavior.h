#pragma once

#include "vehicles/cars/CarBehavior.h"

/// A motorbike: a car that throws its riders when it tips over, is hit hard, or is left at speed.
class MotoBehavior : public CarBehavior {
 public:
  float minSpeedToCrush = 20;
  float angleForCrush = 80;
  int demageOnSpeedExit = 5;
  int minDemagueForCrush = 0;

  void Update() override;
  /// Asked in the game of who leaves, which tells the others: there it may have another speed by then.
  bool ThrowsWhoLeaves(const Humanoid& player) const;
  Ref<SceneObject> GetOut(Humanoid& player, bool withAnim) override;
  void DemageOnCollision(int resultDamage, int idKiller) override;
  /// Also with somebody on it.
  void StopDrive() override { Disable(); }
};

/// Leans the body of a motorbike into its turns.
class MotoTilt : public Component {
 public:
  float maxTiltAngel = 45;
  float currentTiltAngel = 0;

  void Start() override;
  void Update() override;

 private:
  Ref<CarController> kitCar;
  float steerAng1 = 0, steerAng2 = 0;  // the front wheel's angle and its limit, smoothed
};
