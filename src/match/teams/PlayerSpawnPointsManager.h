#pragma once

#include <optional>

#include "foundation/Team.h"
#include "match/teams/SpawnPointChief.h"

/// Chooses where its player appears. He reserves a few places beforehand and tells the others, so that two who appear
/// in the same moment do not do so in each other. Of two who have reserved the same place, the later one gives way.
class PlayerSpawnPointsManager : public Component {
 public:
  static constexpr int COUNT_RESERVED_SPAWN_POINTS = 3;

  float _minRadius = 0.5f;  // nobody else may stand so near, and no machine as near as it is wide,
  float _maxRadius = 5;     // and as few as possible close by, and then within this

  std::vector<SpawnPoint> SpawnPoints;  // reserved
  const std::optional<SpawnPoint>& LastSpawnPoint() const { return _lastSpawnPoint; }

  /// Reserves anew.
  void ReservedSpawnPoints();
  /// For now. In a level without any, the place where he is.
  SpawnPoint GetSpawnPoint();
  int GetCountOtherPlayer(Vector3 center, float radius) const;

  // --- The reservations as they travel ---
  std::string ExportToNet() const;
  /// A damaged text changes nothing.
  void InitExportNet(const std::string& netExport);

  void Start() override;

 private:
  PlayerBehavior& Player() const;
  Routine KeepReservations();
  bool IsCollectionChanged() const;
  /// Of the open city.
  const SpawnPointGroup& StreetForHim() const;
  std::vector<SpawnPoint> FreeOnes(const std::vector<SpawnPoint>& points) const;
  bool IsSurelyHis(const SpawnPoint& point) const;
  SpawnPoint OnHisSideOf(SpawnPoint point) const;

  std::optional<SpawnPoint> _lastSpawnPoint;
  std::string _lastNetExport;
  // What the reservations were made for
  Team _team = Team::None;
  int _ruleChanges = 0;
};
