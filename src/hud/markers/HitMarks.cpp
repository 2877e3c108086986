#include "hud/markers/HitMarks.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/network/NetView.h"

DESCRIBE(HitMarks, Component) {}

thread_local Ref<HitMarks> HitMarks::instance;

std::optional<float> HitMarks::RotateDamage(Vector3 enemyPosition) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player) return std::nullopt;
  const Vector3 way = player->object.DirectionToLocal(enemyPosition - player->object.Position());
  return Degrees(std::atan2(way.x, way.z));
}

std::optional<float> HitMarks::RotateDamage(int enemyID) {
  const Ref<NetView> enemy = NetView::Find(enemyID);
  return enemy ? RotateDamage(enemy->object.Position()) : std::nullopt;
}
