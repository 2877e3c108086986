#include "match/teams/SpawnPointChief.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "foundation/Team.h"

DESCRIBE_RECORD(SpawnPoint) {
  FIELD(position);
  FIELD(rotation);
}

DESCRIBE_RECORD(SpawnPointGroup) { FIELD(listPoints); }

DESCRIBE(SpawnPointChief, Component) {
  FIELD(deathMatchSpawnPoints).Required();
  FIELD(redTeamSpawnPoints).Required();
  FIELD(blueTeamSpawnPoints).Required();
}

thread_local Ref<SpawnPointChief> SpawnPointChief::instance;

std::vector<SpawnPoint> SpawnPointChief::GetAllActualSpawnPoints(const PlayerBehavior& player) const {
  const auto& groups = player.localTeam() == Team::One   ? blueTeamSpawnPoints
                       : player.localTeam() == Team::Two ? redTeamSpawnPoints
                                                         : deathMatchSpawnPoints;
  std::vector<SpawnPoint> all;
  for (const SpawnPointGroup& group : groups) all.insert(all.end(), group.listPoints.begin(), group.listPoints.end());
  return all;
}
