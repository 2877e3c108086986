#pragma once

#include <functional>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

class CoinShopManager;
class InAppProduct;
class Label;
class SceneObject;

/// Buys a pack of money in the device's store.
class ButBuyProductCoins : public Component {
 public:
  Ref<InAppProduct> curProductItem;  // else the nearest above

  void Start() override;
  void OnClick();
};

/// On the button that confirms an exchange.
class ButBuyProductCoinsByGoldConfirm : public Component {
 public:
  Ref<Label> countCash, countGold;
  Ref<SceneObject> blockScreen;

  void Show(int cash, int gold, std::function<void()> action);
  void OnClick();

 private:
  std::function<void()> _callback;
};

/// Exchanges gold for a pack of cash, after a question.
class ButBuyProductCoinsByGold : public Component {
 public:
  Ref<ButBuyProductCoinsByGoldConfirm> confirm;
  Ref<CoinShopManager> coinShopManager;
  Ref<InAppProduct> curProductItem;  // else the nearest above

  void Start() override;
  void OnClick();
  void BuyCoins();
};
