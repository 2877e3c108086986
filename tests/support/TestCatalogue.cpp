#include "support/TestCatalogue.h"

#include "catalogue/ownership/RentProductManager.h"
#include "support/GameTest.h"

void OpenCatalogue() {
  if (ProductConfig::instance) return;
  if (!Resources::Resolve("Possessions")) MountContent();
  ProductConfig& catalogue = SceneObject::Create("catalogue").Add<ProductConfig>();
  catalogue.slotSettings = Resources::Load<ProductConfig>("Possessions")->slotSettings;
  if (ProductConfig::instance) return catalogue.LoadEquipProduct();
  RentProductManager::initialized = true;  // in a scene that is being built it wakes later, and goes on by itself
}
