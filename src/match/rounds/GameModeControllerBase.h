#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "match/objectives/Participant.h"

class GameTypeRulesBase;
class MatchSettings;
class RoomTimer;
struct Verdict;

/// Whether a round is on, as the room says it, whether or not this player takes part.
class RoundSignal {
 public:
  bool IsOn() const { return _isOn; }
  /// In each frame. It raises the two events of the controllers below; they clear what the player here has done, so
  /// that his results come first.
  void Follow(const RoomTimer& timer);

 private:
  bool _isOn = false;
  double _begun = 0;  // as the room has it
};

/// Base of the controllers of modes that play rounds against the clock. It owns that clock and the victory points.
class GameModeControllerBase : public Component {
 public:
  static thread_local Event<> OnStartRound;
  static thread_local Event<> OnEndRound;

  Ref<MatchSettings> matchSettings;  // none where the map has none for this game type: then there are no rounds
  Ref<RoomTimer> roomTimer;

  bool RoundIsStarted() const { return _round.IsOn(); }
  /// The player here reads how his round has ended, and is paid.
  virtual void EndGame(const Verdict& verdict);
  /// Whose victory points are this player's.
  virtual Participant GetParticipant() const = 0;
  /// What the killers' team gets, or the killer.
  virtual int PointsForKill(Team killers) const;

  void Wake() override;
  void Start() override;
  void Update() override;

 protected:
  virtual void Pay(const Verdict& verdict) const;
  virtual void ShowResult(const Verdict&) const {}
  /// Half a second later he is taken out of the level.
  virtual void Close() {}

 private:
  Routine CloseRound();
  void SetGameTypeRuleSettings(const Ref<GameTypeRulesBase>& rule);
  bool IsDecided() const;

  RoundSignal _round;
};
