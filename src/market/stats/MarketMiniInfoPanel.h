#pragma once

#include <string>
#include <string_view>

#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"
#include "inventory/screens/InfoElementHandler.h"
#include "market/stats/ProductStats.h"

class Label;
class Product;
class RotationObject;
class SceneObject;
class Sprite;
class Widget;

/// Tells of one product: its texts, and in the classes below its figures. Each part may be missing.
class MarketMiniInfoPanel : public InfoElementHandler {
 public:
  Ref<Label> title, description, productTypeName, rareType;
  Ref<SceneObject> perkDestriptionGO;
  Ref<Label> perkDestription;
  Ref<Sprite> perkIcon;
  Ref<Widget> rowsCard;  // grows with the rows
  float cardMargin = 14;

  Ref<Product> currentProduct;

  virtual void SetInfo(Product& product);
  /// "  +3" where a is more, "  -3" where it is less, else nothing.
  static std::string GetDeltaString(float a, float b);

 protected:
  struct RowLook {
    const char *withBar, *noBar;
    int depth;
  };
  static constexpr RowLook MiniRows{"Market_WithBar", "Market_NoBar", 13};
  static constexpr RowLook UpgradeRows{"Market_Upgrade_WithBar", "Market_Upgrade_NoBar", 60};

  /// The bars show where it is better or worse than `rival`.
  void ShowRows(const ProductStats& stats, const RowLook& look, const ProductStats& rival = {});
  /// What the player has equipped in its place.
  Ref<Product> Rival() const;
  /// A rented copy has the texts of its product.
  std::string TermOf(std::string_view ending) const;

 private:
  void SetRare();
  void SetPerkDestription();
};

// --- Texts only ---

class MarketSkinMiniInfoPanel : public MarketMiniInfoPanel {};
class MarketComsumableTextMiniInfoPanel : public MarketMiniInfoPanel {};
class MarketProductInDevelopmentMiniInfoPanel : public MarketMiniInfoPanel {};

// --- With figures ---

class MarketGunMiniInfoPanel : public MarketMiniInfoPanel {
 public:
  void SetInfo(Product& product) override;
};

class MarketArmorMiniInfoPanel : public MarketMiniInfoPanel {
 public:
  Ref<SceneObject> brockenBG;

  void SetInfo(Product& product) override;
};

/// Hats and boots.
class MarketWearableMiniInfoPanel : public MarketMiniInfoPanel {
 public:
  Ref<SceneObject> brockenBG;
  Ref<Label> additinalInfo;

  void SetInfo(Product& product) override;
};

/// Grenades.
class MarketComsumableMiniInfoPanel : public MarketMiniInfoPanel {
 public:
  void SetInfo(Product& product) override;
};

class MarketHealthAndBoostPackMiniInfoPanel : public MarketMiniInfoPanel {
 public:
  void SetInfo(Product& product) override;
};

/// The player's own figure, wearing the product.
class MarketClothesMiniInfoPanel : public MarketMiniInfoPanel {
 public:
  Ref<SceneObject> marketPlayerHolder;
  Ref<RotationObject> rotationObject;
  float scale = 250;
  Vector3 roatation, position;

  /// Clothes only.
  void SetInfo(Product& product) override;
  /// Whatever is worn, or a skin.
  void TryOn(Product& product);

 private:
  void Init();

  Ref<SceneObject> _figure;
};
