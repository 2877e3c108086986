#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/maths/Color.h"

class Image;
class Label;
class Product;
class SceneObject;

/// Opens the shop.
class butShopFromGame : public Component {
 public:
  void OnClick();
};

class butShowShopGunsFromHero : public butShopFromGame {};

/// The same from the lobby's menu, which the analytics are told.
class butShowShopToMenu : public Component {
 public:
  void OnClick();
};

/// Opens the bank at its gold.
class butDialogToShop : public Component {
 public:
  void OnClick();
};

/// Offers one product. A tap opens the shop at it.
class WeaponBox : public Component {
 public:
  std::string productID;
  Ref<Label> Price, itemName;
  Ref<SceneObject> iconGold, iconDollar, buttonBuy, buttonEquiped;
  Ref<Image> textureWeapon;
  Color lockedPriceColor{1, 0, 0, 1}, normalColorPrice;

  void DrawTexture(Product& item);
  void BuyCurrentWeapon();
  void OnClick();

 private:
  void ShowOwned();

  Ref<Product> _item;
};
