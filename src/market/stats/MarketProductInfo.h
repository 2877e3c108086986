#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"

class Grid;
class Label;
class MarketInfoElement;
class MarketUpgradeInfoButton;
class Product;
class Sprite;

/// Tells of a product in fixed rows, and compares it with the one that is selected in the shop. A strip of buttons
/// leads to its other levels.
class MarketProductInfoPanel : public Component {
 public:
  Ref<Label> title, description;
  Ref<Grid> upgradesGrid;
  Ref<MarketUpgradeInfoButton> upgradeButton;

  Ref<Product> currentProduct;

  /// Without `setUpgrades` the strip stays, and only its mark moves.
  void SetInfo(Product& product, bool setUpgrades, bool needComparison);
  void CloseInfoPanel() { object.SetActive(false); }
  /// "+20" or "-20", without decimals; nothing for less than `eps`.
  static std::string CompareParametrs(float a, float b, float eps);

 protected:
  /// Without a comparison both are the same.
  virtual void ShowFigures([[maybe_unused]] const Product& product, [[maybe_unused]] const Product& compared) {}

 private:
  void SetUpgrades();

  std::vector<Ref<MarketUpgradeInfoButton>> upgradeButtonsList;
};

class MarketSkinInfoPanel : public MarketProductInfoPanel {};
class MarketComsumableTextInfoPanel : public MarketProductInfoPanel {};

class MarketGunInfoPanel : public MarketProductInfoPanel {
 public:
  Ref<MarketInfoElement> efficiencyInfo, fireRateInfo, spreadInfo, ammoInfo, durabilityInfo;

 private:
  void ShowFigures(const Product& product, const Product& compared) override;
};

class MarketArmorInfoPanel : public MarketProductInfoPanel {
 public:
  Ref<MarketInfoElement> armorInfo, durabilityInfo;

 private:
  void ShowFigures(const Product& product, const Product& compared) override;
};

class MarketComsumableInfoPanel : public MarketProductInfoPanel {
 public:
  Ref<Label> damageCount, areaCount, damageTypeLabel;
  Ref<Sprite> damageTypeSprite;
  Ref<Label> grenadesCount;

 private:
  void ShowFigures(const Product& product, const Product& compared) override;
};

class MarketWearableInfoPanel : public MarketProductInfoPanel {
 public:
  Ref<Label> armorCount, rareTypeLabel;
  Ref<Label> armorCountADD;
  Ref<Sprite> rareTypeSprite;

 private:
  void ShowFigures(const Product& product, const Product& compared) override;
};

/// Keeps those of the shop up to date, and closes them.
class MarketProductInfo : public Component {
 public:
  Ref<MarketProductInfoPanel> gunInfoPanel, comsumableInfoPanel, armorInfoPanel;
  Ref<MarketProductInfoPanel> comsumableTextInfoPanel;
  Ref<Product> _product;  // in the place of the selected one

  void UpdateInfoPanel();
  bool IsAnyPanelActive() const;
  void HideInfoPanels();
  void HideInfoPanelButton();

 private:
  std::array<Ref<MarketProductInfoPanel>, 4> Panels() const {
    return {gunInfoPanel, comsumableInfoPanel, armorInfoPanel, comsumableTextInfoPanel};
  }
};
