#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/Ref.h"

class AudioClip;
class Grid;
class Label;
class MarketFixAllButton;
class MarketFixButton;
class MarketPriceTag;
class Product;
class SceneObject;
class Sprite;
class Widget;

/// A button for the shop's selected product. It fades in whenever it comes.
class MarketActionButton : public Component {
 public:
  Ref<Widget> holder;
  Ref<Sprite> buttonSprite;
  Ref<Label> title;

  void OnEnable() override;
};

/// Buys the selected product, or its next level.
class MarketBuyButton : public MarketActionButton {
 public:
  enum class ButtonType { Buy = 0, CanUpgrade = 1, CanNotUpgrade = 2, Full = 3 };

  static thread_local Event<> OnSuccessedBuy;
  /// Asked once at each tap: whether it comes so soon after a purchase, or after another such tap, that it was not
  /// meant for what now stands under the finger.
  static bool IsMeantForTheLastPurchase();

  bool openAdditionalInfoIoPress = false;  // an upgrade is shown in the window first
  Ref<AudioClip> _click, _shop;
  Ref<MarketPriceTag> priceTag;
  Ref<Label> _canNotUpgradeTitle;
  Ref<SceneObject> _canNotUpgradeObject, _defaultObject;

  void SetButton();
  void OnClick();
  void Buy();

 private:
  void SetButtonBuy(Product& product, ButtonType type);
  /// Of the selected product, which tells more about its next level.
  bool OpensWindow() const;
  std::string Caption() const;
  void ShowPurchase(Product& bought);

  ButtonType _buttonType = ButtonType::Buy;
  Ref<Product> productToBuy;
};

/// Equips the selected product, or takes it off.
class MarketEquipButton : public MarketActionButton {
 public:
  void SetButton();
  void OnClick();
  void Equip();
  void Unequip();
};

/// Leads from a vehicle to its parts and paints, and back.
class MarketVehicleUpgradeButton : public MarketActionButton {
 public:
  void SetButton();
  void OnClick();
};

/// All buttons for the selected product.
class MarketMainButtons : public Component {
 public:
  Ref<MarketBuyButton> buyButton;
  Ref<MarketEquipButton> equipButton;
  Ref<MarketVehicleUpgradeButton> upgradeButton;
  Ref<MarketFixButton> fixButton;
  Ref<MarketFixAllButton> fixAllButton;
  Ref<Grid> grid;

  void SetMainButtons();

 private:
  void SetButtonWidth();
};
