#pragma once

#include <vector>

#include "engine/core/Component.h"

class Humanoid;
class SitPoint;

/// One seat on the map of seats. Of its marks, one is shown.
class CarSitPointUI : public Component {
 public:
  Ref<SceneObject> mySitPoint, teamSitPoint, emptySitPoint, enemySitPoint;

  void Show(const Ref<Humanoid>& occupant);
};

/// The map of the seats of one kind of car.
class CarSitPointControllerUI : public Component {
 public:
  std::vector<Ref<CarSitPointUI>> sitPointsUI;

  void Init(const std::vector<Ref<SitPoint>>& sitPoints);
};

/// Shows who sits where in the local player's car.
class CarSitPointManager : public Component {
 public:
  /// None before the HUD has shown it.
  static thread_local Ref<CarSitPointManager> instance;

  Ref<CarSitPointControllerUI> sitPointController5, sitPointController2;

  void Wake() override { instance = this; }
  void Refresh();
};
