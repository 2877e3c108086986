#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/maths/Vector.h"

class CarInShopManager;
class MarketCarMiniInfoPanel;
class MarketClothesMiniInfoPanel;
class MarketSkinMiniInfoPanel;
class MarketTitanMiniInfoPanel;
class Product;
class ProductVehicleSkin;
class RotationObject;
class SceneObject;
class Tween;
class VehicleUpgradesPreviewer;

/// The stage on which the selected product turns: a model, a car, or the player's figure wearing it.
class MarketPreviewController : public Component {
 public:
  /// That of the car on show.
  static thread_local Ref<VehicleUpgradesPreviewer> upgradePreviewer;

  Ref<RotationObject> rotator;
  Ref<SceneObject> carPreviewPoint, shopPreviewObject;
  Ref<CarInShopManager> cars;
  Ref<MarketClothesMiniInfoPanel> fittingRoom;  // for armour and looks; clothes bring their own
  // What has no mini panel that names it is named here.
  Ref<MarketSkinMiniInfoPanel> namePanel;
  Ref<MarketCarMiniInfoPanel> carPanel;
  Ref<MarketTitanMiniInfoPanel> titanPanel;

  Ref<Product> DefaultWeapon;                                         // bought last
  Ref<Product> currentWeapon, currentArmor, currentHat, currentBoot;  // shown last
  bool slideOutCarComplete = true;

  /// In the way of its kind; none empties the stage.
  void Show(const Ref<Product>& product);

  void Show3DObject(const Product& product);
  void ShowCarPreview(const Product& product);
  void ShowPaint(const ProductVehicleSkin& paint);
  void ShowWeaponPreview(const Ref<Product>& product) { ClearFor(currentWeapon, product); }
  void ShowArmorPreview(const Ref<Product>& product) { ClearFor(currentArmor, product); }
  void ShowHatPreview(const Ref<Product>& product) { ClearFor(currentHat, product); }
  void ShowBootPreview(const Ref<Product>& product) { ClearFor(currentBoot, product); }
  void ShowSkinPreview();
  void SlideOutCar();

  void Wake() override;
  void OnDestroy() override { resourceRequest.Stop(); }

 private:
  void ShowName(const Ref<Product>& product);
  void ClearFor(Ref<Product>& current, const Ref<Product>& product);
  void ClearStage();
  Routine LoadModel(std::string preview);
  void Spin(SceneObject& stage);
  void Paint(const ProductVehicleSkin& paint);
  void ShowAsItIs(const Product& vehicle);

  Ref<Product> _shown;      // last
  std::string loadedCarID;  // the name of the model on its stage
  Ref<SceneObject> currentObject;
  Vector3 initialCarPreviewPosition;
  RoutineHandle resourceRequest;
  Ref<Tween> SlideOutTweener;
};
