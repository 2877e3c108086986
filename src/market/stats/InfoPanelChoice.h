#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

class AdditionalInfoPanel;
class MarketBuyButton;
class MarketClothesAdditionaInfoPanel;
class MarketFixButton;
class MarketMiniInfoPanel;
class Product;
class ProductUpdradesUI;
class SceneObject;

class MarketProductAdditionalInfoContainer;

/// Shows the mini panel for the kind of the selected product. Kinds without one show none.
class MarketMiniProductInfo : public Component {
 public:
  Ref<MarketMiniInfoPanel> gunMiniInfoPanel, armorMiniInfoPanel, comsumableMiniInfoPanel, wearableMiniInfoPanel;
  Ref<MarketMiniInfoPanel> clothesMiniInfoPanel, healthPackAndBoostMiniInfoPanel, productInDevelopmentMiniInfoPanel;
  Ref<MarketProductAdditionalInfoContainer> productAdditionalInfoContainer;  // closes when the panel changes
  Ref<Product> _product;                                                     // in the place of the selected one

  void ShowMiniInfoPanel();
  void HideMiniInfoPanels() { ShowOnly(nullptr); }

 private:
  Ref<MarketMiniInfoPanel> PanelFor(const Product& product) const;
  void ShowOnly(const Ref<MarketMiniInfoPanel>& shown);
};

/// The window with all about a product.
class MarketProductAdditionalInfoContainer : public Component {
 public:
  Ref<SceneObject> window;
  Ref<MarketBuyButton> marketBuyButton;
  Ref<MarketFixButton> marketFixButton;
  Ref<ProductUpdradesUI> productUpdradesUI;
  Ref<AdditionalInfoPanel> weaponAdditionaInfoPanel, meleeWeaponAdditionaInfoPanel, armorAdditionaInfoPanel;
  Ref<AdditionalInfoPanel> grenadesAdditionalInfoPanel, boostAdditionaInfoPanel;
  Ref<MarketClothesAdditionaInfoPanel> clothesAdditionaInfoPanel;
  std::vector<Ref<SceneObject>> covered;  // its model takes the place of these
  bool isActive = false;

  /// It is of a kind that has a page, and not locked.
  static bool CanShow(const Product& product);
  void Show(Product& product);
  void ShowSelectedProduct();
  void Hide();

 private:
  Ref<AdditionalInfoPanel> PanelFor(const Product& product) const;
  void SetOpen(bool isOpen);
};
