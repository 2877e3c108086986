/*
 * Times 500 chests as they are generated, what they add to a frame, and the frames around the
 * opening of the inventory. Each benchmark first enters the loot yard with a spawned player. The
 * two about chests then replace the groups in the controller's settings, from which it generates
 * the chests.
 */
#include "backend/bundles/BuiltContent.h"
#include "benchmarks/Bench.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/Frame.h"
#include "engine/core/Scenes.h"
#include "engine/network/Network.h"
#include "foundation/storage/settings.h"
#include "inventory/chests/ChestController.h"
#include "inventory/generation/SettingsChest.h"
#include "inventory/screens/InventoryUI.h"
#include "match/GameController.h"

namespace {

void LootFrames(int count) {
  for (int i = 0; i < count; ++i) Frame::Step(1 / 60.0f);
}

/// The player stands in the yard.
ChestController& EnterLootYard() {
  BuiltContent::MountAll();
  SceneObject::Create("catalogue").Add<ProductConfig>();
  settings::SetOfflineMode(true);
  Scenes::Load("Loot");
  // One frame passes before the player is made and one before the spawn; 120 more give the scene
  // two seconds to settle.
  LootFrames(1);
  SceneObject& person = Network::Create("RealPlayer", PlayerBehavior::ParkingPlace, Quaternion::Identity);
  GameController::instance->playerScript = person.Find<PlayerBehavior>();
  LootFrames(1);
  GameController::instance->playerScript->FirstSpawn(0);
  LootFrames(120);
  return *ChestController::instance;
}

/// Fifteen metres apart, around the yard, and filled as its best ones are.
void PlanFiveHundredChests(SettingsChest& loot) {
  // Read before assign() drops the old groups; back() needs at least one of them.
  const int best = loot.listGroupChest.back().templateNumber;
  loot.listGroupChest.assign(125, {{}, best});
  // Four chests go to each group, on a grid of 25 by 20: chest 37 is in group 9 and stands at x =
  // 0, z = -135.
  for (int i = 0; i < 500; ++i)
    loot.listGroupChest[i / 4].listChest.push_back(
        {TypeChest::HIGH, {(i % 25 - 12) * 15.0f, 0, (i / 25 - 10) * 15.0f}, {}, 2, 2});
}

}  // namespace

BENCH("generating 500 chests", "ms", 4) {
  ChestController& chests = EnterLootYard();
  PlanFiveHundredChests(*chests._settings);
  return Milliseconds([&] {
    // Removal is timed too, so that a repeated run does not pile new chests on old ones.
    chests.RemoveAllChestsFromScene();
    chests.GenerateChestFromSettings();
  });
}

BENCH("what 500 chests add to a frame", "ms", 0.01) {
  ChestController& chests = EnterLootYard();
  const auto frame = [] { return Milliseconds([] { LootFrames(60); }) / 60; };
  chests.RemoveAllChestsFromScene();
  const double without = frame();
  PlanFiveHundredChests(*chests._settings);
  chests.GenerateChestFromSettings();
  return frame() - without;
}

BENCH("the longest frame when the inventory first opens beside a chest", "ms", 2) {
  EnterLootYard();
  PlayerBehavior::MyPlayer()->object.SetPosition({0, 0.1f, 9});
  LootFrames(30);
  double longest = 0;
  // The opening falls into the first of these frames; the others catch work that it leaves for
  // later.
  for (int frame = 0; frame < 10; ++frame) {
    const double length = MillisecondsOnce([&] {
      if (frame == 0) InventoryUI::instance->ShowHide();
      LootFrames(1);
    });
    longest = std::max(longest, length);
  }
  return longest;
}
