#include "match/teams/PlayerSpawnPointsManager.h"

#include <algorithm>
#include <stdexcept>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "foundation/Team.h"
#include "match/GameController.h"

DESCRIBE(PlayerSpawnPointsManager, Component) {
  FIELD(_minRadius);
  FIELD(_maxRadius);
}

SpawnPoint PlayerSpawnPointsManager::GetSpawnPoint() {
  const PlayerBehavior& player = *object.Find<PlayerBehavior>();
  std::vector<SpawnPoint> points = SpawnPointChief::instance->GetAllActualSpawnPoints(player);
  if (points.empty()) throw std::runtime_error("the level has no spawn point for team " + ToText(player.localTeam()));
  // Players who spawn in the same moment do not see each other yet: each begins to look at a place of his own.
  const std::size_t first = static_cast<std::size_t>(std::max(0, player.ownerId()) + player.DeathCount) * 5;
  std::ranges::rotate(points, points.begin() + static_cast<std::ptrdiff_t>(first % points.size()));

  const SpawnPoint otherwise = points.front();
  std::erase_if(points, [&](const SpawnPoint& point) { return CountOtherPlayers(point.position, _minRadius) > 0; });
  const auto best = std::ranges::min_element(
      points, {}, [&](const SpawnPoint& point) { return CountOtherPlayers(point.position, _maxRadius); });
  return best == points.end() ? otherwise : *best;
}

int PlayerSpawnPointsManager::CountOtherPlayers(Vector3 center, float radius) const {
  return static_cast<int>(
      std::ranges::count_if(GameController::instance->listPlayers, [&](const Ref<PlayerBehavior>& other) {
        return other && &other->object != &object && Distance(other->object.Position(), center) <= radius;
      }));
}
