#pragma once

#include <string>

#include "engine/core/Routine.h"
#include "engine/maths/Vector.h"
#include "missions/story/MissionTargetBase.h"

class EntityBehavior;
class PointerPanel;

/// A vehicle that is made for the mission, and in which the player has to sit. Who loses it in the next step is led
/// back to it.
class MissionTargetHijackVehicle : public MissionTargetBase {
 public:
  std::string vehicleName;
  bool privateCar = false;  // it stands among those that players own
  Vector3 vehiclePosition, vehicleRotation;

  Ref<EntityBehavior> loadedCar;  // it stays when the mission is over
  Ref<PointerPanel> pointer;

  bool IsDriven() const;
  /// Points it out in each frame in which he needs it; a wreck is replaced.
  void LeadBack();
  void StopLeading();
  /// Whole and at its place, with him in it.
  void SeatPlayer();

  bool OnStartTarget() override;
  void OnUpdateTarget() override;
  void OnStopTarget() override;
  bool TargetIsComplete() const override { return false; }

 private:
  Routine BringVehicle();
  Routine ReplaceWreck();
  Routine Board();
  void PointOut();
  std::string Path() const;
  void MakeVehicle();
  void RemoveLeftVehicles() const;
  void PutVehicleBack();
  Vector3 FreePlace() const;

  RoutineHandle _bringing, _boarding;
};
