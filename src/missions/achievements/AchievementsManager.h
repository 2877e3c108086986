#pragma once

#include <deque>
#include <vector>

#include "missions/achievements/Achievement.h"

/// Knows all achievements of the scene, counts what the player does for them, and announces those that he has reached,
/// one after the other. Lobby and matches have one each.
class AchievementsManager : public Component {
 public:
  /// None where there are no achievements.
  static thread_local Ref<AchievementsManager> instanse;

  std::vector<Ref<Achievement>> allAchievements;
  std::vector<Ref<KillAchievement>> allKillAchievements;
  std::vector<Ref<DestroyAchievement>> allDestroyAchievements;

  /// The player here has done this once more, or so many metres or seconds of it.
  static void Count(Deed deed, int amount = 1);
  /// Once it is so long: its whole metres, and it begins anew.
  static void CountWay(Deed deed, float& way, float least = 500);

  // --- Announcing ---
  std::deque<Ref<Achievement>> achievementUnlokedMessagesList;  // that wait
  bool achievementUnlokedMessage = false;                       // one is on the screen
  Ref<SceneObject> achivmentUnlokedPanelGO;

  void ShowAchievementUnlokedPanel(Achievement& achievement);
  void TryShowAchievementUnlokedPanel();
  static void GiveAchievementReward(const Reward& reward, Vector3 position);

  // --- The store ---
  void SaveAllAchievementsStates();
  void UnsetAllAchievements();

  void Wake() override { instanse = this; }
  void Start() override;
  void OnDestroy() override;

 private:
  void FindPanel();
};
