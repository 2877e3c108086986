#pragma once

#include <optional>

#include "engine/core/Component.h"

class NetPlayer;

/// Gathers the players of a room for a common start: once there are enough, more may come for a while; then a final
/// countdown runs. The room holds both moments, which its master writes. Who arrives before the start takes part.
class StartCountdown : public Component {
 public:
  int timeFindPlayers = 15;  // seconds
  int timeFinalCountdown = 5;

  bool leaveRoom = false;           // this player came too late
  bool gameIsStarted = false;       // the search has begun
  bool gameIsFinalStarted = false;  // the match has
  bool gameIsEnded = false;
  bool timeStarted = false;

  /// Begins to look for players.
  virtual void Restart() = 0;
  /// Parties follow their leader some time after him.
  static int CountMatesOnTheirWay();
  /// How many of that player's party have no character yet, he himself included. None where he does not lead it.
  static int CountOnTheirWayWith(const NetPlayer& leader);

 protected:
  virtual void StartGame() = 0;
  virtual bool CheckStartGame() { return !gameIsFinalStarted; }
  virtual void StartFinalCountdown();
  virtual bool IsEnoughPlayers() const = 0;
  /// Whether the others need this player, who came after their countdown.
  virtual bool IsWaitPlayerForStart() const = 0;
  bool IsRoomFull() const;

  void StopChecking();
  void StartChecking();
  /// Takes over what the room says. False where this player has come too late.
  bool ReadTimers();
  /// For one who has: nobody is sent away who wants to play.
  void GoToAnotherRoom();
  /// Begins the search and the final countdown when they are due.
  void AdvanceTimers();
  /// So that the server replaces a master who does not.
  void TellWaiting() const;
  bool IsStartDue();
  void SetStartGame(float time);
  void SetFinalCountdown(float time);

  float currentTimer = 0;  // the end of the present phase, by the shared clock
  bool isFindPlayerState = false;
  bool isFinalCountdownState = false;
  RoutineHandle _checkTimers;

 private:
  /// Every frame in a room.
  virtual void Check() = 0;
  Routine CheckTimers();
  void ShowCountdown(bool isSearch) const;
  /// The final one.
  bool IsCountdownDue() const;

  bool _isSearchOver = false;  // nobody finds the room any more
  float _finalCountdown = 0;   // its end as it was first heard: nobody moves it any more
};

/// Counts all players alike.
class CheckTimerBaseController : public StartCountdown {
 public:
  int minPlayerCount = 2;
  int minPartyCount = 0;

  int GetMinPlayerCount() const { return minPlayerCount; }
  /// Leaves the room instead, once its match has ended.
  void Restart() override;

 protected:
  bool IsEnoughPlayers() const override;
  bool IsWaitPlayerForStart() const override;

 private:
  void Check() override;
};

/// Counts those of each team who are ready.
class CheckTimerTeamBaseControll : public StartCountdown {
 public:
  int minPlayerCountOneTeam = 1;
  int minPlayerCountTwoTeam = 1;

  void Restart() override;
  void Wake() override;

 protected:
  void StartGame() override {}
  virtual void EndGame();
  bool IsEnoughPlayers() const override;
  bool IsWaitPlayerForStart() const override;
  /// The room forgets both moments.
  void CleareCooldown();

 private:
  void Check() override;
  void ShowMissingPlayers(std::optional<int> count) const;
  Routine ClearCooldownByTime();

  RoutineHandle _clearCooldown;
};
