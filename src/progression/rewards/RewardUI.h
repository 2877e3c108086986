#pragma once

#include <optional>
#include <string>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "progression/rewards/Reward.h"

class Image;
class Label;
class Product;
class Sprite;

/// A tile that shows one reward.
class RewardUI : public Component {
 public:
  Ref<Image> texture;  // of a product
  Ref<Sprite> cashSprite, goldSprite, xpSprite;
  Ref<Label> count;
  Ref<Label> titleLabel, propertyLabel;
  Ref<Label> reasonLabel;  // what it is paid for
  Ref<Sprite> cashCountIcon, goldCountIcon;
  Ref<SceneObject> defaultBG, rentProductBG;
  std::string keyEfficiency = "Market/Efficiency", keyDurability = "Market/Durability";

  /// And switches it on.
  void SetReward(const Reward& reward);
  void SetAlpha(float alpha);
  void SetTitle(const std::string& title);
  static std::string GetLocalization(const std::string& key, const std::string& value);

 private:
  void ShowProduct(const Reward& reward);
  void ShowProperty(const Product& product);

  std::optional<Color> _defaultColor;  // of the count
};

/// The reward of an achievement.
class RewardUIPanel : public Component {
 public:
  Ref<Label> titleLabel, amountLabel;
  Ref<Sprite> cashSprite, coinsSprite;
  Ref<Image> productTexture;

  Reward reward;

  void Init(const Reward& shown);
  void ShowProductInMarket();
};

/// What the cash of a match is made of.
class RewardCalculatetUI : public Component {
 public:
  Ref<Label> _rankPoints, _killPoints, _hitPoints;

  /// The experience is not shown.
  void InitResult(int rankPoints, int killsPoints, int hitPoints, int expReward);
};
