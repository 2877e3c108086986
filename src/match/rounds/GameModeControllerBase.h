#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "match/objectives/Participant.h"

class GameTypeRulesBase;
class MatchSettings;
class RoomTimer;

/// Base of the controllers of modes that play rounds against the clock. It owns that clock and the victory points.
class GameModeControllerBase : public Component {
 public:
  /// As the room says it, whether or not this player takes part.
  static thread_local Event<> OnStartRound;
  static thread_local Event<> OnEndRound;

  Ref<MatchSettings> matchSettings;  // none where the map has none for this game type: then there are no rounds
  Ref<RoomTimer> roomTimer;

  bool RoundIsStarted() const { return _roundIsStarted; }
  /// A second after the round's time has run out.
  virtual void EndGame() = 0;
  /// Whose victory points are this player's.
  virtual Participant GetParticipant() const = 0;

  void Wake() override;
  void Start() override;
  void Update() override;

 private:
  void SetGameTypeRuleSettings(const Ref<GameTypeRulesBase>& rule);
  bool IsDecided() const;
  bool IsDecidedBySomebody() const;
  void SetRoundIsStarted(bool isStarted);

  bool _roundIsStarted = false;
};
