/*
 * Pushes a figure out to arm's length from the local player, level with where it stands. It only
 * works out the place; moving there is left to the caller.
 */
#include "npc/navigation/BesidePlayer.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Physics.h"
#include "foundation/GameLayers.h"

std::optional<Vector3> PlaceBesidePlayer(const SceneObject& figure) {
  constexpr float room = 0.75f, height = 1.8f, shoulder = 0.3f;
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player || player->isDead() || player->inCar || player->inHelic) return std::nullopt;
  const Vector3 here = figure.Position(), between = here - player->object.Position();
  const Vector3 away = Scaled(between, {1, 0, 1});
  if (std::abs(between.y) > height || away.SquaredLength() > room * room) return std::nullopt;

  // The share of its right leads it past: half a metre in front of him and facing him, it ends
  // 0.74 metres off and 0.11 to its right.
  const Vector3 way = (away.Normalized() + figure.Right() * 0.15f).Normalized();
  const Vector3 aside = here - away + way * room;
  const bool isFree = !Physics::CastSegment(here + Vector3::Up * 0.5f, aside + way * shoulder + Vector3::Up * 0.5f,
                                            GameLayers::CameraMask);
  return isFree ? std::optional(aside) : std::nullopt;
}
