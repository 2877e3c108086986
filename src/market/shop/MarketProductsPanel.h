#pragma once

#include <string>
#include <vector>

#include "catalogue/ownership/RentProductManager.h"
#include "engine/core/Ref.h"
#include "market/shop/MarketPanel.h"

class Grid;
class MarketButton;
class MarketMiniProductInfo;
class MarketProductButton;
class MarketProductInfo;
class Product;
class ProductCar;
class SceneObject;
class ScrollView;

/// The tiles of the selected subcategory.
class MarketProductsPanel : public MarketPanel {
 public:
  Ref<ScrollView> scrollView;
  Ref<MarketMiniProductInfo> productMiniInfoPanel;
  Ref<MarketProductInfo> productInfoPanel;
  Ref<SceneObject> emptyNotice;  // in the place of tiles

  Ref<MarketProductButton> selectedProductButton;
  Ref<MarketProductButton> equippedProductButton;  // the last that showed itself so

  Ref<ProductCar> tuned;  // whose parts and paints are shown in the vehicles' place

  void InitButtons() override;
  void ShowPartsAndPaints(ProductCar& car);
  /// Of a part the level that he has, or the first one.
  static std::vector<Ref<Product>> PartsAndPaints(const ProductCar& car);
  void Select(const std::string& item, bool selectDefault) override;
  void Unselect() override;
  /// Draws the equipped and the selected tile anew, and what is told of the selected one.
  void ResetEquippedProductButton();
  void ResetAllProductButton();

  void OnEnable() override;
  void OnDisable() override;

 private:
  void ShowProducts(const std::vector<Ref<Product>>& products);
  void SetProductButton(Product& product);
  void ShowNoProduct();
  void CenterOnSelectedButton();
  void OnEndRent(const RentProductManager::Rentals& rentedProducts);
  void EndRent(const Product& rentedProduct);
  Ref<MarketButton> TileOf(const Product& product) const;
};

/// The same list in three grids, by kind.
class MarketSuppliesPanel : public MarketPanel {
 public:
  Ref<ScrollView> scrollView;
  Ref<Grid> grenadesGrid, medKitGrid, boostsGrid;

  void InitButtons() override;
  void Select(const std::string& item, bool selectDefault) override;
  void UpdateSelectedButton();

 private:
  Grid& GridFor(const Product& product) const;
};
