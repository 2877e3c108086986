#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"
#include "market/shop/MarketPanel.h"

class Button;
class Image;
class Label;
class MarketPanel;
class MarketPriceTag;
class MarketProductsPanel;
class Panel;
class Product;
class RentedProductTimer;
class SceneObject;
class Sprite;
class Tween;

/// Where on a tile its picture stands.
struct TextureSettings {
  Vector3 position;
  Vector4 border;
  Vector2 size;

  void Apply(Image& picture) const;
};

/// How many levels of a chain are bought, in the colour of the best one.
class MarketProductIndicator : public Component {
 public:
  Ref<Sprite> fill;
  Ref<Label> _countUpgraid;

  void Init(Product& lastBuyProduct);
};

/// A product's tile. A tap selects it, and a second one opens the window with all about it.
class MarketProductButton : public MarketButton {
 public:
  /// The id of the tile that was selected last.
  static thread_local std::string KEY_SELECTED_VEHICLE;

  Event<> onInitButton;
  Ref<Panel> buttonPanel;
  Ref<MarketPriceTag> priceTag;
  Ref<Button> infoButton;
  Ref<Label> countLabel;  // of a pack
  Ref<SceneObject> tapIcon;
  float selectedScale = 1.02f;
  TextureSettings weaponTextureSettings, normalTextureSettings;

  Ref<SceneObject> blockObject;  // the lock of a product for higher levels
  Ref<Label> blockLabel;
  float blockedTextureAlpha = 0.3f;

  Ref<SceneObject> saleTag, newTag, bestPriceTag;
  Ref<Label> saleTagLabel;
  Ref<RentedProductTimer> rentedProductTimer;
  Ref<Label> uniqueRentedProductLebel;  // lent, and not to be bought

  // One of these is shown
  Ref<SceneObject> normalBG, purchasedBG, equippedBG, rentedProductBG, rentedProductEquippedBG;
  Ref<SceneObject> consumablePurchasedBG, brokenBG, inDevelopmentBG;

  Ref<SceneObject> durabilityObject;
  Ref<Sprite> durabilityBar;
  std::string durabilityBarNormalColorID, durabilityBarBrokenColorID;
  Ref<MarketProductIndicator> upgradeIndicator;

  Ref<Product> product;

  void InitProductButton(MarketPanel& parentPanel, Product& product);
  void Init(const std::string& id, MarketPanel& parentPanel) override;
  /// Fades in after so many seconds.
  void Appear(float delay);
  void OnClick() override;
  void Select(bool selected) override;
  void ShowInfoPanel();
  void ResetProductButtonInfo(bool resetUpgrades);

 private:
  void SetProductButtonInfo(bool selected);
  void SetStateAndTags(bool selected);
  void ShowDurability();
  void ShowPriceAndTags();
  Ref<SceneObject> BackgroundOfState() const;
  void SetBG(const Ref<SceneObject>& BG);
  void SetUpgrades();

  Ref<MarketProductsPanel> parentProductsPanel;
  Ref<Tween> _appearance;
};

/// A lighter tile, for a vehicle's coat of paint.
class MarketVehicleSkinButton : public MarketButton {
 public:
  Ref<Panel> buttonPanel;
  Ref<Sprite> boughtBackground;
  float selectedScale = 1.02f;
  Ref<Product> product;

  void InitProductButton(MarketProductsPanel& parentPanel, Product& product);
  void OnClick() override;
  void Select(bool selected) override;
  void SetBought(bool bought);
  void ResetProductButtonInfo();

 private:
  void SetProductButtonInfo(bool selected);

  Ref<MarketProductsPanel> parentProductsPanel;
};

/// Keeps a second pair of labels like the first.
class DoubleLablesInShop : public Component {
 public:
  Ref<Label> count, price;
  Ref<Label> count2, price2;

  void Update() override;
};
