#include "combatants/looks/WearableGrapichInitialisation.h"

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWearable.h"
#include "combatants/looks/WearableGraphicManager.h"
#include "engine/text/Text.h"

std::string WearableGrapichInitialisation::GetKeyMesh(WearableGraphicType type) {
  return Join("WearableGraphicMesh", type);
}

std::string WearableGrapichInitialisation::GetKeyMaterial(WearableGraphicType type) {
  return Join("WearableGraphicMaterial", type);
}

void WearableGrapichInitialisation::InitByMarket(WearableGraphicManager& manager) {
  manager.ResetAll();
  if (const Ref<Product> skin = ProductConfig::GetEquipedProductByKey(MarketController::keyEquipedSkin))
    manager.SetSkin(skin->id);
  for (const Ref<Product>& product : ProductConfig::GetListEquipedProducts({"Clothes", "Armor"}))
    if (const auto* wearable = dynamic_cast<const WearableGraphicInterface*>(product.Get()))
      manager.ShowGraphic(*wearable);
}

void WearableGrapichInitialisation::InitByPlayerInventory(WearableGraphicManager& manager, const PlayerInventory&) {
  manager.graphicType = GraphicLinks::GraphicType::Better;
  // STAND-IN: the worn items (PlayerInventory) are not shown
}
