#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "foundation/storage/settings.h"

class Label;
class Product;
class SceneObject;
class Sprite;

/// A price: plain, or during a sale beside the old one.
class MarketPriceTag : public Component {
 public:
  Ref<SceneObject> holder;
  Ref<Label> priceLabel;
  Ref<Sprite> cashIcon, goldIcon;

  Ref<SceneObject> saleHolder;  // without one it is always plain
  Ref<Label> saleOldPriceLabel, saleNewPriceLabel;
  Ref<Sprite> RedLineSprite, saleNewCashIcon, saleNewGoldIcon;
  bool forceShowOldStylePrice = false;  // plain during a sale too
  Ref<SceneObject> freeLabel;

  /// It is looked at again whenever the tag comes back.
  void SetPrice(Product& product);
  void SetPrice(MoneyType moneyType, int price);

  void OnEnable() override;

 private:
  void SetDiscountPrice(const Product& product);
  void ShowSale(bool isSale);

  Ref<Product> currentProduct;
};

class SimplePriceTag : public Component {
 public:
  Ref<Label> priceLabel;
  Ref<SceneObject> cashIcon, goldIcon;

  void SetPticeTag(int ptice, MoneyType moneyType);
  void Hide();
};
