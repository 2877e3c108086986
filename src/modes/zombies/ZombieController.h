#pragma once

#include <map>
#include <string>

#include "engine/maths/Vector.h"
#include "match/rounds/CheckTimerBaseController.h"
#include "match/rounds/GameModeControllerBase.h"

class PlayerBehavior;
class TeamControllerForZombie;

/// What an infection remembers for one round. It is begun anew when the room begins one, also for who watches.
struct InfectionRound {
  bool zombieWin = false;
  std::map<int, std::string> infected;         // ids by numbers, so that a new master goes on with them
  std::map<int, double> lastThere;             // by the shared clock, of those whose links may be broken
  int countInOneTeam = 0, countInTwoTeam = 0;  // as last told
  bool _showInfo = false;                      // a human has died since
  std::map<int, Vector3> restingPlaces;        // of the zombies, by their numbers
  float restingTime = 0;                       // seconds in which none came forward, and the one here could have

  // --- What the one who plays here had done when he was infected ---
  int _killPerRound = 0;
  float _damagePerRound = 0;
};

/// Gathers its players. Latecomers are welcome, as zombies.
class InfectionStart : public CheckTimerTeamBaseControll {
 public:
  bool IsGathering() const { return _checkTimers.IsRunning(); }
  void Restart() override;
  void EndGame() override { CheckTimerTeamBaseControll::EndGame(); }

 protected:
  void StartGame() override;
  bool IsWaitPlayerForStart() const override { return true; }
};

/// Every human who dies is a zombie from then on, until none is left or the time is over. Its scene object stands in
/// the levels that are about an infection.
class ZombieController : public GameModeControllerBase, private InfectionRound {
 public:
  static thread_local Ref<ZombieController> instance;

  Ref<InfectionStart> start;
  Ref<TeamControllerForZombie> teamController;
  bool _soloPlayer = false;  // for trying a level out: an empty side ends nothing

  /// The player here takes part: from the beginning, or in the round that runs.
  void Join();
  void EndGame(const Verdict& verdict) override;
  Participant GetParticipant() const override;
  int CountTeam(Team team) const;

  /// The master has seen that character take what a fallen human has left.
  void SendWhoUseBonuse(int view);
  void UseBoost(int view);

  void Wake() override;
  void OnEnable() override;
  void Start() override;
  void OnDestroy() override;

 protected:
  void Pay(const Verdict& verdict) const override;
  void ShowResult(const Verdict& verdict) const override;
  void Close() override;

 private:
  void KillPlayer(PlayerBehavior& dead);
  void InfectMe(PlayerBehavior& me);
  void OnPlayerChangeTeam(PlayerBehavior& player);
  void TellWhoIsLeft() const;
  Routine WatchTeams();
  bool HasMissedRound() const;
  void LeaveIfAllRest();
  /// Nobody counts down to a round while he reads the results of the last one.
  void LeaveLeadToWhoWaits() const;
  bool IsOneSideEmpty() const;
  void CheckWinner();
};
