#pragma once

#include <functional>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class PlayerBehavior;

/// What the rounds of an online match have in common. Its view carries the calls of the teams too.
class PVPManager : public Component {
 public:
  static thread_local Ref<PVPManager> instance;
  static thread_local Event<> onPVPStarted;  // a round has begun for the player here

  int countPlayerForStart = 2;  // of a team mode that does not say it itself
  int myPlayerPlace = -1;       // at the end of the match, from 1 on

  // --- Rounds that count from the room's "StartRoundTime"; the others have a RoomTimer ---
  int CountPlayerForStart() const { return countPlayerForStart; }
  int CurrentRound() const { return _currentRound; }
  /// For all, if this is the master.
  void SetCurrentRound(int round);
  void UpdateRondCount(int round) { _currentRound = round; }
  void ResetRoundCount() { _currentRound = 0; }
  /// Seconds since the round began.
  double GetTime() const;
  /// -1 where the room does not say.
  double TimeOfRoundStart() const;
  void TimeOut();

  // --- Coming in ---
  void Init();
  /// Runs the action in the next frame.
  static Routine WaitForSectorsLoad(std::function<void()> action);
  /// The other players are there: they take the seats that they say.
  void ReadyToTakeInfo();
  /// His own car goes to where he says. For the first player only.
  void UpdatePlayer(PlayerBehavior& player);

  // --- Ends (PVPManagerResults.cpp); each game runs them for itself ---
  /// For so long the end of a team round moves nobody: it is late news of the round before.
  static void SetCancelEndTdm(float seconds);
  static thread_local bool shouldCancelEndTdm;

  void EndTDMwithDelay();
  void EndTDM();
  /// Before the rules end the round, and forget what decided it.
  static void SendTDMStatistics();
  void EndSandbox();
  void EndPVPGame();
  void ResetAllCar();
  /// For the one who leads alone.
  int GetCountWinCash() const;
  void AddReward();
  /// What the match adds to the profile, once however often it is told: as he leaves it for the lobby or another one,
  /// and when the game is put aside or ends.
  static void SaveCounters();
  void winerNameMessage(const std::string& name);

  void Wake() override;
  void Start() override;
  void Update() override;
  void OnPause(bool isPaused) override {
    if (isPaused) SaveCounters();
  }
  void OnDestroy() override { SavePoints(); }

 private:
  void CountPoints();
  void SavePoints();
  Routine UpdateOtherPlayers();
  Routine KeepSeats();
  static bool SitsAsHeSays(const PlayerBehavior& player);
  static void UpdateOtherCarsWhenConnect(PlayerBehavior& player);
  static void ClearTheField();
  static void ResetFlags();
  static void ParkPlayers();

  int _currentRound = 0;
  bool _firstCall = true;
  bool _isInRound = false;
  int _points = 0, _savedPoints = 0;  // of the player here
};
