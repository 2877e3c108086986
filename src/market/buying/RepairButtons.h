#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

class InputField;
class Product;
class SimplePriceTag;
class Widget;

/// Repairs the selected product, for a price that grows with its wear.
class MarketFixButton : public Component {
 public:
  Ref<Widget> holder;
  Ref<SimplePriceTag> fixPrice;

  void SetButton();
  void OnClick() { Fix(); }
  void Fix();
};

/// Repairs all that is worn, or nothing.
class MarketFixAllButton : public Component {
 public:
  Ref<Widget> holder;
  Ref<SimplePriceTag> cashFixPrice, goldFixPrice;

  void SetButton();
  void OnClick() { FixAll(); }
  void FixAll();
  void Clear();

 private:
  std::vector<Ref<Product>> damagedProducts;
  int fixAllCashPrice = 0, fixAllGoldPrice = 0;
};

/// For developers: wears the selected product down by so many hundreds.
class MarketDamageButton : public Component {
 public:
  Ref<InputField> uiInput;

  void Damage();
};
