/*
 * Dresses a figure from what is equipped in the shop or carried in a match, and builds the
 * property keys for worn ids. Both ways gather products and hand those that have a wearable
 * interface to the manager. InitByMarket empties the slots first, while InitByPlayerInventory adds
 * to what is on.
 */
#include "combatants/looks/WearableGrapichInitialisation.h"

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWearable.h"
#include "combatants/looks/WearableGraphicManager.h"
#include "engine/text/Text.h"
#include "inventory/carrying/PlayerInventory.h"

namespace {

void ShowIfWearable(WearableGraphicManager& manager, const Ref<Product>& product) {
  // The cast gives null for a product without that interface, and for a null product, so both are
  // skipped.
  if (const auto* wearable = dynamic_cast<const WearableGraphicInterface*>(product.Get()))
    manager.ShowGraphic(*wearable);
}

}  // namespace

std::string WearableGrapichInitialisation::GetKeyMesh(WearableGraphicType type) {
  // For backBag this gives "WearableGraphicMeshbackBag". Owner and copies must build the same key,
  // so renaming a type breaks the match between them.
  return Join("WearableGraphicMesh", type);
}

std::string WearableGrapichInitialisation::GetKeyMaterial(WearableGraphicType type) {
  return Join("WearableGraphicMaterial", type);
}

void WearableGrapichInitialisation::InitByMarket(WearableGraphicManager& manager) {
  // Comes first, so that slots with nothing equipped do not keep an earlier piece.
  manager.ResetAll();
  if (const Ref<Product> skin = ProductConfig::GetEquipedProductByKey(MarketController::keyEquipedSkin))
    manager.SetSkin(skin->id);
  for (const Ref<Product>& product : ProductConfig::GetListEquipedProducts({"Clothes", "Armor"}))
    ShowIfWearable(manager, product);
}

void WearableGrapichInitialisation::InitByPlayerInventory(WearableGraphicManager& manager,
                                                          const PlayerInventory& playerInventory) {
  manager.graphicType = GraphicLinks::GraphicType::Better;
  using enum StorageType;
  for (const StorageType place : {clothesHead, clothesBody, clothesLeg, clothesFoot, armor, backBag, helmet, boots})
    for (const ItemPtr& item : playerInventory.GetAllItems(place)) ShowIfWearable(manager, item->Prototype);
}
