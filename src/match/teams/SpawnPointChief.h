#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Quaternion.h"

class PlayerBehavior;

struct SpawnPoint {
  Vector3 position;
  Quaternion rotation;
  int indexGroup = 0, indexList = 0;  // its place in its collection
  double timestamp = 0;               // when it was reserved, by the shared clock

  /// By that place alone, whatever the collection.
  bool IsSame(const SpawnPoint& other) const { return indexGroup == other.indexGroup && indexList == other.indexList; }
  std::string ExportToNet() const;
};

/// The spawn points of one area of the level.
struct SpawnPointGroup {
  std::vector<SpawnPoint> listPoints;
  std::string name{};  // of an area of the open city: who has chosen it arrives there
};

using SpawnCollection = std::vector<SpawnPointGroup>;

/// Where players of the level appear, by teams, and which of these places they have reserved.
class SpawnPointChief : public Component {
 public:
  /// Where one may choose to appear in the open city.
  static constexpr std::array<const char*, 6> listNameArea{"pvp4_china", "pvp3_military", "pvp5_beach",
                                                           "pvp6_port",  "pvp7_stadium",  "pvp8_hospital"};

  static thread_local Ref<SpawnPointChief> instance;

  SpawnCollection deathMatchSpawnPoints;  // without teams
  SpawnCollection redTeamSpawnPoints;     // team Two
  SpawnCollection blueTeamSpawnPoints;    // team One
  bool isOpenCity = false;                // its groups are streets, and the first is where one arrives

  const SpawnCollection& GetActualTeamSpawnPoints(const PlayerBehavior& player) const;
  /// The same, group after group.
  std::vector<SpawnPoint> GetAllActualSpawnPoints(const PlayerBehavior& player) const;
  /// Of the open city: the area that he has chosen, or the first one. Online all meet in that.
  const SpawnPointGroup& StreetToArriveIn(const PlayerBehavior& player) const;
  /// The nearest one where nobody sees the place at which he has died.
  const SpawnPointGroup& StreetToComeBackIn(const PlayerBehavior& player) const;

  // --- Reservations ---
  /// Those of all who appear among his team's points.
  static std::vector<SpawnPoint> UnavailableSpawnPoints(const PlayerBehavior& player);
  /// Somebody has reserved it earlier.
  static bool IsUnavailableSpawnPoint(const SpawnPoint& spawnPoint);
  /// His collection without what is reserved, and without the place where he appeared last.
  SpawnCollection GetAvailableSpawnPointsLists(PlayerBehavior& player) const;

  // --- The rule of a round may have places of its own for both teams ---
  void SetListRulePoint(SpawnCollection listPointOne, SpawnCollection listPointTwo);
  void ClearRulePoint() { SetListRulePoint({}, {}); }
  /// How often they were changed.
  int RuleChanges() const { return _ruleChanges; }

  void Wake() override;

 private:
  SpawnCollection _listRuleSpawnPointOne, _listRuleSpawnPointTwo;
  int _ruleChanges = 0;
};
