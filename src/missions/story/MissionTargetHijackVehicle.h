#pragma once

#include <string>

#include "engine/core/Routine.h"
#include "engine/maths/Vector.h"
#include "missions/story/MissionTargetBase.h"

class EntityBehavior;
class PointerPanel;

/// A vehicle that is made for the mission, and in which the player has to sit.
class MissionTargetHijackVehicle : public MissionTargetBase {
 public:
  std::string vehicleName;
  bool privateCar = false;  // it stands among those that players own
  Vector3 vehiclePosition, vehicleRotation;

  Ref<EntityBehavior> loadedCar;  // it stays when the mission is over
  Ref<PointerPanel> pointer;

  bool OnStartTarget() override;
  void OnUpdateTarget() override;
  void OnStopTarget() override;
  bool TargetIsComplete() const override { return false; }

 private:
  Routine BringVehicle();
  void MakeVehicle(const std::string& path);
  void RemoveLeftVehicles() const;
  void PutVehicleBack();

  RoutineHandle _bringing;
};
