#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/Routine.h"

class EnemyBehavior;
class MissionBase;
class MissionHUD;
struct TargetParameter;

/// Runs the story missions, and says which of them the lobby offers. Lobby and city each have one of their own, so a
/// mission ends with its scene; what was done of it is stored.
class ManagerMissions : public Component {
 public:
  static thread_local Ref<ManagerMissions> instance;
  /// The one that was started last, or that the player has picked in the lobby.
  static thread_local Ref<MissionBase> currMission;
  /// The beacon that the city points out, until the player is there. Chosen in the lobby.
  static thread_local std::string soughtGiver;

  Ref<MissionHUD> hud;                        // else that of the match
  std::vector<Ref<MissionBase>> listMission;  // templates, as the story goes
  int MaxCountAccessMissions = 1;             // offered at once

  std::vector<Ref<MissionBase>> startedMission;  // also those that are complete, until others take their place
  std::vector<std::string> listIdCurMissions;    // those on offer
  std::vector<std::string> listIDNewMissions;    // of these the ones that the player was not told of

  // --- Running them; the name of a mission's template is its id ---
  /// Instead of all that run. None where it may not be played here.
  Ref<MissionBase> StartMissionWithId(const std::string& id, bool reset);
  Ref<MissionBase> StartMission(const MissionBase& original, bool reset);
  void StopAllMission();
  /// Of one that runs.
  bool MissionIsComplete(const std::string& id) const;
  /// Whether there is progress to lose.
  bool ExistStartedMissions() const;
  /// The present steps of all that run.
  std::vector<TargetParameter> GetStartedTargetsAllMission() const;
  void LocalizeMissionText();

  /// On a new day there is all work again. What was never done comes first.
  void FollowDay();
  std::vector<Ref<MissionBase>> DoneToday() const;

  // --- The lobby goes through these ---
  /// Those that were completed in a city that he left before he was told run again, so that they can be announced.
  void TakeUpCompletedMissions();
  /// Announces one that is complete. Those that are new just join its list.
  void CheckIsExistCompleteMissions();
  void UpdateListAccessMissions();
  void ShowInfoAndStartNewMissions();
  /// It is neither run nor offered any more.
  void RemoveIdCurrentMissions(const MissionBase& mission);
  void StartAllCurrentMissions();

  // --- Windows of a match ---
  /// None in the lobby.
  Ref<MissionHUD> Hud();
  void ShowNewMissionWindow(MissionBase& mission);
  void HideMissionWindow();
  /// That the present one is lost.
  void ShowMissionFalled(bool isShown);
  void ShowMissionCompleate();
  void MissionCompleteSuccess(const std::string& id);
  /// The player sees that it is complete.
  static void OnAnnounced(const MissionBase& mission);

  // --- For developers ---
  /// As if the story had come to that one: those before it are done and paid.
  void ForceStartMissionWithNumberInArray(int index);
  void ClearAllMissions();
  void GetListMission();

  // --- What happens; the steps themselves raise the first two ---
  static thread_local Event<> updateTarget;    // a counter has changed
  static thread_local Event<> completeTarget;  // a step is done
  static thread_local Event<> startMission, completeMission, stopMission;
  static thread_local Event<EnemyBehavior&> killMob;  // this and the next only while there is a manager
  static thread_local Event<> killPlayer;

  static void OnUpdateTargetValue() { updateTarget(); }
  static void OnCompleteTarget() { completeTarget(); }
  /// A step ran out of time.
  static void OnMissionFaled();
  /// The present one is complete, and present no more.
  static void OnCompleteMission();
  static void OnKillMob(EnemyBehavior& enemy);
  static void OnKillPlayer();

  void Wake() override { instance = this; }
  void Start() override { StartRoutine(FollowDays()); }
  void Update() override;

 private:
  Routine FollowDays();
  Ref<MissionBase> Running(const std::string& id) const;
  Ref<MissionBase> GetCurCompleteMission() const;
  void SaveListIdAccessMissions() const;
  bool OffersOneOf(const std::string& giver) const;

  static thread_local std::vector<std::string> _untold;  // complete, and not announced
  bool isStarted = false;                                // in a match
};
