#pragma once

#include <vector>

#include "backend/config/GameSettings.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// A tier is a band of levels; the first is 0.
class TierManager : public Component {
 public:
  /// There from the start-up on.
  static thread_local Ref<TierManager> instance;
  static thread_local Event<> onTierChanged;

  std::vector<LevelInterval> tierConfig;  // for levels of which the game settings say nothing

  static int GetTier(int level);
  static int CurrentTier();
  /// Before the level was last set.
  static int OldTier();

  void Wake() override;

 private:
  void OnChangeLevel();
};
