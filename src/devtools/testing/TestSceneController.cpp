/*
 * Puts a full chest at each point of a list and shows the borders of the test area. Both depend on
 * settings::isTestScene, which has to be set before the scene wakes and before GenerateChests is
 * called.
 */
#include "devtools/testing/TestSceneController.h"

#include "engine/core/content/Describe.h"
#include "foundation/storage/settings.h"
#include "inventory/chests/ChestController.h"
#include "inventory/generation/ChestPointController.h"
#include "inventory/items/ProductItemConverter.h"

DESCRIBE(TestSceneController, Component) { FIELD(_testController).Required(); }
DESCRIBE(ZoneLimitationForTestMode, Component) { FIELD(_borders).Required(); }

// Each thread has its own, so it is found only on the thread that ran Wake.
thread_local Ref<TestSceneController> TestSceneController::instance;

namespace {

/// One of everything.
ItemList AllItems() {
  using enum ItemType;
  ItemList items;
  for (const ItemType type : {rifle, sniperRifle, armor, helmet, pistol, melee, weaponUpgrade})
    for (const Ref<Product>& product : ProductItemConverter::ItemTypeToListProductsRAVLO(type))
      items.push_back(ProductItemConverter::ProductToItem(product));
  return items;
}

}  // namespace

void TestSceneController::GenerateChests() const {
  if (!settings::isTestScene) return;
  // Ids count up from 500 in the order of the points, so the same list gives each chest the same
  // id in every game.
  int id = 500;
  for (const ChestPoint& point : _testController->listChestInfo)
    ChestController::instance->PutChestWithItems({.id = id++,
                                                  .chestType = TypeChest::LOOTBOX,
                                                  .chestPosition = point.chestPosition,
                                                  .chestRotation = point.chestRotation,
                                                  .listItems = AllItems()});
}

// Read once: a later change of the setting does not move the borders.
void ZoneLimitationForTestMode::Wake() { _borders->SetActive(settings::isTestScene); }
