/*
 * Puts chests into the match from a settings asset, but only once the gameIsFinalStarted flag is
 * up. The settings object pairs points with items, drawing on the random source that the room
 * supplies. Each pair then goes to PutChestWithItems as a ChestInfo under the current id.
 */
#include "inventory/chests/ChestController.h"
#include "inventory/generation/ChestPointController.h"
#include "inventory/generation/SettingsChest.h"
#include "inventory/generation/SharedRandom.h"
#include "match/GameController.h"
#include "modes/royale/BrawlfieldsController.h"

void ChestController::GenerateAllChest() {
  // BrawlfieldsController::instance must be set before this runs. While the flag is down the call
  // does nothing.
  if (BrawlfieldsController::instance->gameIsFinalStarted) GenerateChestFromSettings();
}

void ChestController::GenerateChestFromSettings() {
  // Loaded at the first call and kept, so later calls reuse it.
  if (!_settings) _settings = Resources::Load<SettingsChest>("SettingsChest");
  SharedRandom random = SharedRandom::OfRoom();
  for (const auto& [point, items] : _settings->Generate(random))
    PutChestWithItems({currentID, point.type, point.chestPosition, point.chestRotation, items});
}

// Nothing calls this yet.
Routine ChestController::GenerateAllChestIE() {
  if (!GameController::IsPlaying(TypeGame::Brawlfields)) co_return;
  if (_listChestPointController.empty()) _listChestPointController = object.FindAll<ChestPointController>();
  SharedRandom random = SharedRandom::OfRoom();
  for (const Ref<ChestPointController>& controller : _listChestPointController)
    for (int i = 0; const ChestPoint& point : controller->listChestInfo) {
      const ItemList items = chanceTables.GenerateChest(random, point.type);
      PutChestWithItems({currentID, point.type, point.chestPosition, point.chestRotation, items});
      if (i++ % 5 == 0) co_await NextFrame();
    }
}
