#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "progression/rewards/Reward.h"

struct LevelInfo {
  int experienceForNextLevel = 100;
  std::vector<Reward> rewards;  // for passing it
};

/// The player's level and experience. The component carries the table.
class LevelManager : public Component {
 public:
  /// A copy of the template "LevelSystem/LevelManager" at the first call. None while the content is still to come.
  static Ref<LevelManager> instance();

  /// Once for each level passed.
  static thread_local Event<> onLevelChanged;
  static thread_local Event<> onExpirianceChanged;
  static thread_local int lastAddedExpiriance, levelBeforeLastAddExpirinace;
  static thread_local int oldLevel;  // before the level was last set

  std::vector<LevelInfo> playerLevelList;  // by level; the first entry is not read, the top level has none

  // --- The table ---
  static int MaxLevel();
  static LevelInfo GetPlayerLevelInfo(int level);
  /// From the very beginning up to that level, or through it.
  static int GetSumExperienceForLevel(int level, bool included);
  /// For passing those levels, both included; equal ones summed up.
  static std::vector<Reward> GetRewards(int startLevel, int endLevel);

  // --- The player ---
  /// From 1 on.
  static int CurrentLevel();
  static void SetCurrentLevel(int level);
  /// Within the level.
  static int CurrentExpiriance();
  /// What is more than the level takes leads on to the next ones.
  static void SetCurrentExpiriance(int value);
  static void AddExpiriance(int amount);
  static int SumExpiriance();
  static bool AddExpirianceimmediately();
  /// Off for the length of a round; switched on, it credits what was held back.
  static void SetAddExpirianceimmediately(bool value);

  // --- For developers ---
  static void AddLevel();
  static void SubstractLevel();

  void Wake() override;
  void Start() override { InLobbyOperations(); }
  void OnSceneLoaded(const std::string&) override { InLobbyOperations(); }

 private:
  static void InLobbyOperations();
  /// Answers what is left for the level reached.
  static int PassLevels(int experience);
};
