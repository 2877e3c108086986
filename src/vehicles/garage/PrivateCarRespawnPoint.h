#pragma once

#include <vector>

#include "vehicles/garage/PrivateCarManager.h"

/// The places of a level to which own vehicles are brought. Its operations are for those who build the level: they
/// turn markers below its object, tagged "Respawn", into the list and back.
class PrivateCarRespawnPoint : public Component {
 public:
  /// None in a level without such places.
  static thread_local Ref<PrivateCarRespawnPoint> instance;

  std::vector<PositionCar> listCarRespawn;
  Ref<SceneObject> emptyObject;  // a marker

  void Wake() override { instance = this; }

  void SavePoint();
  void DeletePoint();
  void ShowPoint();
  /// Two metres above what lies below each.
  void PutAllPoint();
};
