#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/content/Value.h"
#include "engine/network/NetProperties.h"
#include "match/objectives/Participant.h"

class VictoryPointSource;

/// The score of each participant: what he has earned by kills, and what the rules have awarded him.
class VictoryPointManager {
 public:
  static constexpr std::string_view ROOM_PROP_HASH_KEY = "VictoryPointManager";
  static constexpr std::string_view ROOM_PROP_CAST = "ROOM_PROP_CAST";
  static constexpr std::string_view ROOM_PROP_AWARDS = "VictoryPointAwards";

  static VictoryPointManager& Instance();

  bool IsBlocked = false;  // from the end of a round until this player begins the next
  int maxPoint = INT32_MAX;

  /// Up to 0.3 s old; 0 in a match without rounds.
  int GetVictoryPoint(const Participant& participant) const;
  /// An award; only the master's counts.
  void AddVictoryPoint(const Participant& participant, int count);

  // --- Two records in the room, which no score counts by ---
  void SetVictoryPoint(const Participant& participant, int count);
  void Reset();
  /// Only while blocked.
  void ResetCast();
  void RemoveKey(std::string_view participantId);
  void Dedug() const;
};

/// Adds up the victory points, in every game for itself.
class VictoryPointController : public Component {
 public:
  static thread_local Ref<VictoryPointController> instance;

  int GetPoints(const Participant& participant) const;
  /// At once, with all that has been heard of.
  void Sum();
  /// Of any participant.
  int MostPoints() const;
  static std::vector<Ref<VictoryPointSource>> GetAllVictoryPointSources();
  bool IsCredible(const VictoryPointSource& source) const;
  /// Those that this game has a say in.
  void ResetPoints();
  /// For a room that is made anew from these properties: no character brings into it what others have earned by him.
  void MoveInto(NetProperties& room) const;

  void Wake() override;
  void Start() override;

 private:
  Routine KeepSumming();

  IntTable _sumPoints;
};
