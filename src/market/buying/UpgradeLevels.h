#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/maths/Quaternion.h"
#include "foundation/animations/UIAnimator.h"

class Grid;
class Label;
class MarketProductInfoPanel;
class Product;
class RotationObject;
class SceneObject;
class Sprite;

/// One level of a chain: filled when it is owned, pulsing when it is the next to buy.
class MarketProductUpgradeIndicator : public Component {
 public:
  Ref<Sprite> fill, outline;
  Ref<ZAV::UI::Animation::UIAnimator> animator;

  void Init(Product& product, Product& lastBuyProduct);
};

/// The row of all levels of a product.
class ProductUpdradesUI : public Component {
 public:
  Ref<MarketProductUpgradeIndicator> upgradeIndicator;
  Ref<Grid> upgradesGrid;

  void SetUpgrades(Product& product);

 private:
  std::vector<Ref<MarketProductUpgradeIndicator>> upgradeIndicatorList;
};

/// One level as a turning model. A tap shows that level on its panel.
class MarketUpgradeInfoButton : public Component {
 public:
  Ref<RotationObject> rotator;
  Ref<SceneObject> previewPoint, purchasedIcon, lockedIcon;
  Ref<Label> lockedLabel;
  float scaleFactor = 1.4f, scaleDuration = 0.2f;  // while it is selected, if its object has a ScaleTweener
  float previewScale = 150;

  Ref<Product> currentProduct;

  /// Without a panel it is always selected.
  void Init(const Ref<MarketProductInfoPanel>& parentInfoPanel, Product& product);
  void Select(bool selected);
  void OnClick();

 private:
  void LoadProductPreview();

  Ref<MarketProductInfoPanel> parentInfoPanel;
  Ref<SceneObject> currentPreview;
  Quaternion startRotation;
};
