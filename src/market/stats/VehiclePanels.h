#pragma once

#include <vector>

#include "catalogue/products/ProductVehicle.h"
#include "engine/core/Ref.h"
#include "engine/maths/Color.h"
#include "market/stats/MarketMiniInfoPanel.h"

class Label;
class Product;
class ProductCar;
class ProductVehicleUpgrade;
class SceneObject;

/// Tells of a vehicle, and then of what an upgrade would make of one of its figures.
class MarketVehicleMiniInfoPanel : public MarketMiniInfoPanel {
 public:
  Ref<Label> speedCount, strengthCount;
  Color defaultTextColor, improvedTextColor;
  Ref<SceneObject> notForRace;
  Ref<SceneObject> onlyForTitans;

  void SetInfo(Product& product) override;
  /// For the vehicle that was shown last; of an upgrade that is bought, its next level.
  void SetUpgradeInfo(ProductVehicleUpgrade& upgrade);

 protected:
  struct Figure {
    UpgradeType type;  // that improves it
    Ref<Label> label;
    float value;
  };
  /// Those beside speed and strength.
  virtual std::vector<Figure> OwnFigures(const ProductCar& vehicle) const = 0;

 private:
  void ShowFigures(const ProductVehicleUpgrade* upgrade);
};

/// Cars, motorbikes and tanks.
class MarketCarMiniInfoPanel : public MarketVehicleMiniInfoPanel {
 public:
  Ref<Label> accelerationCount, controlCount;
  Ref<Label> damageCount;
  Ref<SceneObject> accelerationGO, damageGO;  // their captions

  void SetInfo(Product& product) override;

 private:
  void SwitchInfoForVehicleType(bool isTank);
  std::vector<Figure> OwnFigures(const ProductCar& vehicle) const override;
};

class MarketTitanMiniInfoPanel : public MarketVehicleMiniInfoPanel {
 public:
  Ref<Label> mainWeaponCount, secondWeaponCount;

 private:
  std::vector<Figure> OwnFigures(const ProductCar& vehicle) const override;
};
