#pragma once

#include <functional>
#include <optional>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "foundation/runtime/GameTimer.h"

class GameTimerUI;
struct Verdict;

/// The clock of the round. The room holds the moment of its end, and every game counts down to that. The master writes
/// it, also while he only watches: each game tells him when it is ready for a round.
class RoomTimer : public Component {
 public:
  static constexpr float kickDelay = 60;  // seconds that one may watch a round without joining it

  static thread_local Ref<RoomTimer> instance;
  /// The round is over for the player here; its results come a second later.
  static thread_local Event<> preEndTimer;
  /// In the master's game alone, also where he only watches: now the points for its outcome are given.
  static thread_local Event<> judging;

  bool startSoloGame = false;      // without asking the mode
  bool endTimerImmidetly = false;  // served in the next frame
  bool tmpBlocked = false;         // from the end of a round until this player begins the next
  GameTimer countdown;

  void InitTimer(float roundTime, std::function<void(const Verdict&)> endAction,
                 const Ref<GameTimerUI>& timeLabel = {});
  /// Seconds left of the round.
  float GetTime() const { return countdown.GetTime(); }
  bool TimerIsStarted() const { return countdown.TimerIsStarted(); }
  /// In the room, whether or not this player takes part.
  static bool IsRoundRunning();
  /// From its beginning until its results stand: what is won meanwhile counts.
  static bool RoomSaysStarted();
  static float GetTimeSinseRoundStarted();
  /// The player here is ready for the next round, and too few others are.
  static bool IsWaitingForOthers();
  /// A team battle waits for the friends who follow somebody who has just come: else they may fight each other.
  bool AwaitsParty() const;
  /// Of the pay for a whole round, from 0 to 1: so that nobody earns by rounds that end as they begin.
  float EarnedShare() const { return _earnedShare; }
  /// Of one who is paid at that moment, by the shared clock, because he cannot stay until the end: what he has played
  /// of the round's time. If he comes into the same round again, that much less is left to be earned.
  float TakePlayedShare(double moment);
  /// Ends the round for all, where the master calls it.
  void EndTimerImmidetly();
  /// His round is over, and he has not read how it ended. The others may play the next one already.
  bool HasResultsToCome() const;
  /// From the end of his round until he begins the next one.
  static bool IsOverHere() { return instance && (instance->tmpBlocked || instance->HasResultsToCome()); }
  /// Whether the room leaves the lobby's list towards the end of a round.
  void VisibleRoomByTimer(bool isOn) { _visibleRoomFromTime = isOn; }

  /// Whether the rules may end the round before its time.
  std::function<bool()> isDecided;

  void Wake() override { instance = this; }
  void Update() override;

 private:
  static std::optional<double> EndOfRound();
  void CheckTimer();
  void TellReadiness(bool isAllowed);
  void KeepRound();
  void Judge(double end);
  bool MustEndNow(double end) const;
  bool IsDeserted(double left) const;
  bool IsOver() const;
  void Follow(double endTime);
  void StartCountdown(float seconds);
  bool IsClosing() const;
  float PlayedShare(double moment) const;
  /// Whoever has played a quarter of a round to its end has earned all of it.
  float ShareAtEnd(float played) const;
  void ListRoom(bool isListed);
  void EndTimer();
  Routine CloseRound();
  void ShowResults(const Verdict& verdict);
  void TryKickInactive();
  Routine KickInactive(float delay);
  void ShowTime();

  float _roundTime = 0;
  std::function<void(const Verdict&)> _endAction;
  Ref<GameTimerUI> _timeLabel;
  bool _visibleRoomFromTime = true;
  std::optional<bool> _isListed;  // as this game said last
  double _countingSince = 0;
  double _round = 0, _end = 0;  // that it counts: by the moment of its beginning
  double _hadOpponentsAt = 0;   // last, by the shared clock
  float _earnedShare = 1;
  float _waitedForParties = 0;  // seconds, in the whole match
  int _lastOfRound = 0;         // the number of the last one who came before the end of a round
  RoutineHandle _kick, _closing;
};
