#pragma once

#include <string>

#include "engine/core/Component.h"

class Image;
class Label;
class Product;
class Widget;

/// A league's cup and name.
class LeagueElement : public Component {
 public:
  Ref<Image> iconCup;
  Ref<Label> nameCup;
  Ref<Widget> backGround;
  Ref<Widget> curLeagueBackground;  // marks the player's own
  std::string nameLeague;

  void Init(const std::string& name);
  void ShowIcon(bool isShown);
};

/// A product that a league opens up; a tap shows it in the shop.
class LeagueAvailableProduct : public Component {
 public:
  Ref<Label> productName;
  Ref<Image> productTexture;
  Ref<Product> currentProduct;

  void SetInfo(Product& product);
  void PopOn();
  void ShowProduct();
};
