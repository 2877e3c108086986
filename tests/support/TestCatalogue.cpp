#include "support/TestCatalogue.h"

#include "support/GameTest.h"

void OpenCatalogue() {
  if (ProductConfig::instance) return;
  if (!Resources::Resolve("Possessions")) MountContent();
  ProductConfig& catalogue = SceneObject::Create("catalogue").Add<ProductConfig>();
  catalogue.slotSettings = Resources::Load<ProductConfig>("Possessions")->slotSettings;
  catalogue.LoadEquipProduct();
}
