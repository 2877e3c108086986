#pragma once

#include <string>
#include <vector>

#include "catalogue/products/ProductVehicle.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "vehicles/cars/CarBehavior.h"

class CarBehavior;
class Material;
class Renderer;
class SceneObject;
class Texture;

/// Shows on a vehicle where an upgrade sits, or how a coat of paint looks.
class VehicleUpgradesPreviewer : public Component {
 public:
  std::vector<Ref<Renderer>> vehicleRenderers;
  Ref<Material> defaultMaterial, previewMaterial;                                              // solid, and see-through
  std::vector<Ref<SceneObject>> bodyUpgrades, engineUpgrades, intakeUpgrades, wheelsUpgrades;  // by level

  void ShowDefault() { ShowBody(defaultMaterial); }
  void ShowTransparent() { ShowBody(previewMaterial); }
  void HideAllUpgrades();
  /// In the see-through body; only that for a level without a part.
  void ShowUpgradeOfType(UpgradeType type, int upgradeNumber);
  void ShowSkin(const Ref<Texture>& texture);

 private:
  void ShowBody(const Ref<Material>& material);
};

/// Shows a real vehicle that does nothing. The one before it slides away first.
class CarInShopManager : public Component {
 public:
  /// None before the shop has shown a vehicle.
  static thread_local Ref<CarInShopManager> instance;

  std::vector<Ref<SceneObject>> shadows;  // by CarShadowType
  Ref<Material> previewMaterial;
  float timeDisappearance = 0.4f;
  float pow = 2.7f;

  /// By its name below "Cars/PrivateCars/".
  void InstantiateCarInShop(const std::string& key);
  void StartDisappearance();
  void StoptDisappearance();
  void SwitchShadow(CarShadowType shadowType);
  bool isShopCar(const CarBehavior& car) const;
  Event<> onExhibit;  // another one stands there

  void Wake() override { instance = this; }
  void OnDisable() override;

 private:
  Routine LoadCar(std::string key);
  Routine Disappear();
  void Exhibit(const SceneObject& model);
  void ScaleTo(Vector3 scale, float particles);

  Ref<SceneObject> _currentCar;
  std::string loadedCarName;  // of the car on show, or on its way
  RoutineHandle _loading, _disappearance;
};
