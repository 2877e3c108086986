#include "content/Builder.h"
#include "content/modes/robbers/Gates.h"
#include "content/picture/Build.h"
#include "engine/network/NetView.h"
#include "engine/physics/Collider.h"
#include "foundation/GameLayers.h"
#include "match/objectives/GameTypeRulesController.h"
#include "modes/robbers/CopsAndRobbersController.h"
#include "modes/robbers/CopsRobbersSettings.h"

/// The longer the way to the front, the sooner one comes back. Gates are as strong as lets each side win half of the
/// rounds between equals: among many, robbers have to fight more than they can shoot at a gate.
ASSET(CopsRobbersSettings, "Settings/CRSettings") {
  asset.minPlayerToStart = 2;
  asset.maxPlayers = 10;
  asset.minCops = asset.minRobbers = 1;
  asset.distance = 25;
  asset.robbersToGateHealth = {1, 1.6f, 2.8f, 2.5f, 2.25f};
  asset.robbersStageToRespawnTime = {6, 4, 3};
  asset.copsStageToRespawnTime = {3, 5, 7};
  asset.inventoryBonusPoint1 = bank::bonus;
  asset.inventoryBonusPoint2 = mine::bonus;
}

/// The gates alone decide: one point ends the round.
TEMPLATE("GameTypeRules/Gates") {
  root.Add<NetView>();
  GameTypeRulesBase& rule = root.Add<GameTypeRulesBase>();
  rule.settings.victoryPointForKill = 0;
  rule.settings.victoryPointForEarlyEndGame = 1;
}

/// A case with all that one needs to go on.
TEMPLATE("Chase/Bonus") {
  root.SetLayer(GameLayers::IgnoreRay);
  root.Add<InventoryBonus>();
  AddBox(root, {0, 0.8f, 0}, {1.6f, 1.6f, 1.6f}).SetTrigger(true);
  Add(root, {{0, 0.3f, 0}, {0.9f, 0.5f, 0.6f}, Palette::White});
  for (const Vector3 bar : {Vector3{0.36f, 0.04f, 0.12f}, {0.12f, 0.04f, 0.36f}})
    Add(root, {{0, 0.56f, 0}, bar, Palette::Red, "Box", "Bright"});
  Add(root, {{0, 0.02f, 0}, {1.6f, 0.03f, 1.6f}, Palette::White.WithAlpha(0.35f), "Cylinder", "Glass"}).castsShadow =
      false;
}
