#include "content/match/Match.h"

#include "buffs/PlayerBuffManager.h"
#include "combatants/looks/OutlineShaderController.h"
#include "content/world/Audio.h"
#include "engine/core/SceneObject.h"
#include "engine/network/NetView.h"
#include "foundation/GameLayers.h"
#include "foundation/runtime/CooldownManager.h"
#include "foundation/runtime/LifecycleMessageSender.h"
#include "match/GameController.h"
#include "match/rounds/PVPManager.h"
#include "world/city/ManagerPreloadingSectors.h"
#include "world/city/ParametersLevel.h"

SpawnPointChief& AddMatch() {
  SceneObject& match = SceneObject::Create("match");
  match.Add<NetView>().number = 1;
  GameController& controller = match.Add<GameController>();
  controller.curTypeGame = TypeGame::deathmath;
  controller.collisionGround = GameLayers::GroundMask;
  match.Add<PlayerBuffManager>();

  AddMatchAudio();

  SceneObject& managers = SceneObject::Create("managers");
  managers.Add<NetView>().number = 2;
  managers.Add<LifecycleMessageSender>();
  managers.Add<CooldownManager>();
  managers.Add<PVPManager>();
  managers.Add<OutlineShaderController>();
  managers.Add<ParametersLevel>();
  managers.Add<ManagerPreloadingSectors>();
  // STAND-IN: no scene holds ZAVResourceManager (streamed maps need it) or GenericsLoader
  // STAND-IN: no PoolManager with its pools ("Ragdoll", "SMART_HOLE", "PVPChestIcon", …), so EffectDisplayer shows
  // nothing
  return SceneObject::Create("spawn points").Add<SpawnPointChief>();
}

SpawnPoint SpawnAt(Vector3 place, Vector3 view) {
  view.y = place.y;
  return {place, Quaternion::Look(view - place)};
}
