#pragma once

#include <optional>

#include "engine/core/Component.h"

class EntityBehavior;
class PlayerBehavior;

/// Looks around the local player for a vehicle, and shows the button that gets him in and out.
class PlayerAreaBehavior : public Component {
 public:
  float distance = 3;           // also the bodywork of a vehicle with a longer reach of its own has to be so near
  Ref<EntityBehavior> nearCar;  // that he can get into

  void CheckButton();

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override { _checkCars.Stop(); }

 private:
  Routine UpdateNearCar();
  Ref<EntityBehavior> NearestVehicle() const;
  static bool IsOpen(const EntityBehavior& vehicle);
  bool WantsButton() const;
  std::optional<float> WayTo(const EntityBehavior& vehicle, float reach) const;

  Ref<PlayerBehavior> scriptPlayer;
  RoutineHandle _checkCars;
};
