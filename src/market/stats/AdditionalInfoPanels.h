#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "market/stats/MarketMiniInfoPanel.h"

class MarketUpgradeInfoButton;
class Product;
class ProductWeapon;
class SceneObject;
class UIDiagram;

/// The turning model that goes with a page of the window.
class MarketMiniInfoPreview : public Component {
 public:
  Ref<MarketUpgradeInfoButton> marketUpgradeInfoButton;

  void ShowPreview(Product& product);
};

/// A page of the window with all about a product. Filling it shows it.
class AdditionalInfoPanel : public MarketMiniInfoPanel {
 public:
  Ref<MarketMiniInfoPreview> productPreview;

  void SetInfo(Product& product) override;
  void Hide();

 protected:
  static constexpr RowLook PlainRows{MiniRows.withBar, MiniRows.noBar, UpgradeRows.depth};
  virtual void SetInfoElements(const Product& product) = 0;
};

/// A weapon that is owned is compared with its next level.
class WeaponAdditionaInfoPanel : public AdditionalInfoPanel {
 public:
  Ref<UIDiagram> uiDiagram;

 private:
  void SetInfoElements(const Product& product) override;
  void SetInfoElementsCompare(const ProductWeapon& a, const ProductWeapon& b);
  void ShowDiagram(const ProductWeapon& weapon);
};

class ArmorAdditionaInfoPanel : public AdditionalInfoPanel {
  void SetInfoElements(const Product& product) override;
};

class GrenadesAdditionalInfoPanel : public AdditionalInfoPanel {
  void SetInfoElements(const Product& product) override;
};

/// Medkits too.
class BoostAdditionaInfoPanel : public AdditionalInfoPanel {
  void SetInfoElements(const Product& product) override;
};

/// Another way to show a medkit, with bars for its times.
class HealthPackAdditionaInfoPanel : public AdditionalInfoPanel {
  void SetInfoElements(const Product& product) override;
};

class MarketClothesAdditionaInfoPanel : public MarketClothesMiniInfoPanel {
 public:
  Ref<SceneObject> miniInfoPlayerHolder;  // the other figure, which makes way

  void SetInfo(Product& product) override;
  void Hide();
};
