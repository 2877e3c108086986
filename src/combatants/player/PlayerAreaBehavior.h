#pragma once

#include "engine/core/Component.h"

class EntityBehavior;
class PlayerBehavior;

/// Looks around the local player for a vehicle, and shows the button that gets him in and out.
class PlayerAreaBehavior : public Component {
 public:
  float distance = 3;           // also a vehicle with a longer reach of its own has to be so near
  Ref<EntityBehavior> nearCar;  // as of the last second

  void CheckButton();
  /// Also a step before the button is there: whoever is so near wants to get in.
  bool IsAtDoor() const;

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override { _checkCars.Stop(); }

 private:
  Routine UpdateNearCar();
  bool IsNear(const EntityBehavior& vehicle, float reach) const;
  bool WantsButton() const;
  bool Sees(const EntityBehavior& vehicle) const;

  Ref<PlayerBehavior> scriptPlayer;
  RoutineHandle _checkCars;
};
