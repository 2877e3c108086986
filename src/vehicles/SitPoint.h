#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class CarPointForShoot;
class Humanoid;

/// A place beside a vehicle where people step out.
class pointExitFromCar : public Component {
 public:
  float radius = 0.7f;

  /// Zero while another vehicle of the local player stands there.
  Vector3 point() const;
};

/// A seat of a vehicle. Who sits in it is a child of its object.
class SitPoint : public Component {
 public:
  using OnComplete = std::function<void(bool showAfterSit, bool left)>;

  bool showAfterSit = true;   // he stays visible
  float leapDuration = 0.4f;  // of getting in and out
  std::string animState;      // the trigger that has a character sit here
  Ref<CarPointForShoot> carPointForShoot;
  std::vector<Ref<::pointExitFromCar>> pointExitFromCar;  // the best one first

  Ref<Humanoid> inObject() const;
  bool free() const;

  /// It is taken at once; `onComplete` follows the leap, if he is still there.
  void GetIn(Humanoid& obj, OnComplete onComplete);
  /// Gives the exit that he takes; with none he stays where he is. It is free when `onComplete` is called.
  Ref<SceneObject> GetOut(const OnComplete& start, OnComplete onComplete, bool withAnim);
  /// Who is on his way out is out at once.
  void FinishLeaving();
  /// Empty, without a word to anybody.
  void Disable();

  /// Whether nothing but the vehicle stands between the seat and that exit, or any of them.
  bool CanGetOutOfCarExipPoint(const ::pointExitFromCar& exitPoint) const;
  bool CanGetOutOfCar() const;
  /// Of the first usable exit, else of the first one.
  Vector3 GetFreePoint() const;

  /// Its exits are switched with it.
  void OnEnable() override { SwitchExits(true); }
  void OnDisable() override { SwitchExits(IsEnabled()); }

 private:
  void SwitchExits(bool areOn);
  Ref<SceneObject> UsableExit() const;
  void HoldOccupant();
  Routine Leap(std::function<void()> land);

  Ref<Humanoid> _inObject;
  RoutineHandle _leap;
  std::function<void()> _stepOut;  // while he is on his way out
};
