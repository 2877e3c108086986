#pragma once

#include "engine/core/Component.h"
#include "engine/core/content/Value.h"
#include "engine/network/StateStream.h"
#include "match/objectives/Participant.h"

/// The victory points that others have earned by killing this character in a round. Only his own game counts them. When
/// he leaves they stay in the room until the round ends.
class VictoryPointSource : public Component, public Streamed {
 public:
  static constexpr int MAX_POINT_VALUE = 999;
  static constexpr int DATA_PACKER_SIZE = 3;  // words at least

  const IntTable& Points() const { return _points; }
  bool IsMine() const;
  void AddPoints(const Participant& participant, int value);
  void Reset();
  /// Its player has left. Not whenever a character goes: after a broken link all are made anew, and would count twice.
  void LeaveInRoom() const;

  void Start() override;
  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;

 private:
  IntTable _points;
};

/// Keeps the sources of players who have left in the room's properties, each character's under a key of its own.
/// Whoever returns begins a new source: all games write the cast, at different moments, so he could not take it over
/// without losing or doubling it.
class VictoryPointsCastManager {
 public:
  static constexpr std::string_view PREFIX = "VictoryPointsCast_";

  static std::string GetKey(std::string_view idSource) { return Join(PREFIX, idSource); }
  static void CreateCast(std::string_view idSource, const VictoryPointSource& source);
  /// Of all casts, added up.
  static IntTable GetCastsPoints();
  static void ResetCasts();
};

/// The participant's entry; a new one is 0.
int32_t& PointsOf(IntTable& table, std::string_view id);
