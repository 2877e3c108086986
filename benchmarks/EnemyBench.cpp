/*
 * Times street enemies around a player, and the finding of ways around city blocks, each in an
 * offline scene that OpenOffline loads. The first benchmark measures a second of play without
 * enemies and one with them, and takes the difference per frame; the second divides one pass over
 * the blocks by the number of ways.
 */
#include "backend/bundles/BuiltContent.h"
#include "benchmarks/Bench.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/player/PlayerBehavior.h"
#include "content/scenes/city/Plan.h"
#include "engine/Frame.h"
#include "engine/core/Scenes.h"
#include "engine/navigation/Pathfinder.h"
#include "engine/network/Network.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "npc/mobs/MobSpawner.h"
#include "npc/street/EnemyBehavior.h"

namespace {

void PlaySeconds(int seconds) {
  for (int i = 0; i < seconds * 60; ++i) Frame::Step(1 / 60.0f);
}

void OpenOffline(const char* scene) {
  BuiltContent::MountAll();
  SceneObject::Create("catalogue").Add<ProductConfig>();
  settings::SetOfflineMode(true);
  Scenes::Load(scene);
  Frame::Step(1 / 60.0f);
}

}  // namespace

BENCH("30 street enemies, every third in a fight, a frame", "ms", 1) {
  OpenOffline("Crossing");
  MobSpawner& spawner = *Scenes::Find<MobSpawner>();
  // The far value of nearest belongs to the baseline with empty streets; it drops to 8 once that
  // is taken, so that the enemies come.
  spawner.mostEnemies = 30;
  spawner.nearest = 1000;
  GameController& match = *GameController::instance;
  // Where the match has no player yet, one is made and given a frame before its first spawn.
  if (!match.playerScript) {
    match.myPlayer = Network::Create("RealPlayer", PlayerBehavior::ParkingPlace, Quaternion::Identity);
    match.playerScript = match.myPlayer->Find<PlayerBehavior>();
    Frame::Step(1 / 60.0f);
    match.playerScript->FirstSpawn(0);
  }
  PlaySeconds(5);
  match.playerScript->SetMaxHealth(1'000'000);
  match.playerScript->FullHealthAndArmor();
  const double empty = Milliseconds([] { PlaySeconds(1); });

  spawner.nearest = 8;
  spawner.mostEnemies = 30;
  PlaySeconds(15);
  if (spawner.enemies.size() != 30) throw std::runtime_error("the streets have not filled");
  int angered = 0;
  // Unarmed enemies are passed over before the count goes up, so it is the first ten armed ones
  // that are provoked, a third of the 30.
  for (const Ref<EnemyBehavior>& enemy : spawner.enemies)
    if (enemy->weaponScript && ++angered <= 10) enemy->GiveDmgs();
  return (Milliseconds([] { PlaySeconds(1); }) - empty) / 60;
}

BENCH("a way of 100 m through the city", "ms", 0.2) {
  OpenOffline("Level1");
  constexpr int ways = (CityPlan::blocks - 1) * CityPlan::blocks;
  FoundPath path;
  const auto aroundEveryBlock = [&] {
    for (int i = 0; i < ways; ++i) {
      const auto corners = CityPlan::WalkAround(i / CityPlan::blocks, i % CityPlan::blocks);
      if (!Pathfinder::FindPath(corners[0], corners[2], Pathfinder::Walkable, path))
        throw std::runtime_error("no way leads around a block");
    }
  };
  return Milliseconds(aroundEveryBlock) / ways;
}
