#pragma once

#include <vector>

#include "backend/config/GameSettings.h"
#include "engine/core/Component.h"

/// By how much the zombies of a band of levels are stronger.
struct BoilerSerttings {
  int damage = 0;
  int health = 0;
};

/// The bands of levels that play together.
class BoilerManager : public Component {
 public:
  static thread_local Ref<BoilerManager> instance;

  std::vector<LevelInterval> boilerConfig;  // for levels that the server's game settings do not name

  /// The number of the player's band.
  static int CurrentBoiler();

  void Wake() override;
};
