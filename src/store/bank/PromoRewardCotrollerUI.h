#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

class Grid;
class Image;
class Label;
class ScrollView;

/// A line of PromoRewardCotrollerUI.
class PromoRewardUI : public Component {
 public:
  Ref<Label> rewardName, rewardAmount;
  Ref<Image> rewardTexture;

  /// "cash", "gold" or a product.
  void SetUI(const std::string& id, int amount);
};

/// Lists in the bank what an offer brought beside its money.
class PromoRewardCotrollerUI : public Component {
 public:
  Ref<SceneObject> holder, backGround;
  Ref<Grid> rewardGrid;
  Ref<ScrollView> rewardScroll;
  Ref<SceneObject> arrows;         // only where the list is longer than its window
  Ref<PromoRewardUI> promoReward;  // the template

  /// Gives the new line.
  SceneObject& SetRewardUI(const std::string& id, int amount);
  void ClearRewards();
  void HidePromoRewardUI();

  void Wake() override;

 private:
  std::vector<Ref<PromoRewardUI>> promoRewardList;
};
