#pragma once

#include <string>
#include <vector>

#include "catalogue/ownership/RentProductManager.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"

class Grid;
class Image;
class Label;
class Product;
class SceneObject;

/// A product's card. A tap opens the shop at it.
class ProductUI : public Component {
 public:
  Ref<Label> title, description;
  Ref<Image> texture;
  bool openMarketOnTap = true;

  /// An unknown one changes nothing.
  void Set(const std::string& productId);
  void Set(Product& product);
  void OnClick();

 private:
  Ref<Product> currentProduct;
};

/// Tells which rentals have ended. The shop makes way for it, and comes back afterwards.
class EndRentUI : public Component {
 public:
  Ref<SceneObject> holder;
  Ref<ProductUI> productUiExample;
  Ref<Grid> grid;

  void ShowProducts(const std::vector<std::string>& productIds);
  void Hide();

  void Wake() override;
  /// Some end before there is a lobby.
  void Start() override { TellOfEnded(); }
  /// Whoever follows a card into the shop does not come back to the window.
  void OnDisable() override { Close(); }

 private:
  void Close();
  void OnEndRent(const RentProductManager::Rentals&) { TellOfEnded(); }
  void TellOfEnded();

  Ref<Product> selectedProductInMarket;
  std::vector<Ref<ProductUI>> currentProductUIs;
};

/// The time that is left of a rental, on its tile.
class RentedProductTimer : public Component {
 public:
  Ref<Label> timer;

  /// It hides for what is not rented.
  void Init(Product& product);

 private:
  Routine CountDown();

  Ref<Product> product;
  RoutineHandle _countdown;
};
