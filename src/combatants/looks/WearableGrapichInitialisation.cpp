#include "combatants/looks/WearableGrapichInitialisation.h"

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
  // STAND-IN: the equipped products (ProductConfig) are not shown
}

void WearableGrapichInitialisation::InitByPlayerInventory(WearableGraphicManager& manager, const PlayerInventory&) {
  manager.graphicType = GraphicLinks::GraphicType::Better;
  // STAND-IN: the worn items (PlayerInventory) are not shown
}
