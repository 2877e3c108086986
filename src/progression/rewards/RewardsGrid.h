#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "progression/rewards/Reward.h"

class Grid;
class Label;
class Product;
class RewardUI;
class ScrollView;

/// A tile for each of some rewards.
class RewardPanelUI : public Component {
 public:
  Ref<RewardUI> exampleReward;
  Ref<Grid> grid;

  /// In the place of those before.
  void ShowRewards(const std::vector<Reward>& rewards);
  void ClearAll();

 private:
  void BringIntoView(const ScrollView& list) const;

  std::vector<Ref<RewardUI>> _tiles;
};

/// The same with a title, and something to be done when the player agrees.
class RewardsGrid : public RewardPanelUI {
 public:
  Ref<Label> title;

  /// Without a key the title stays.
  void ShowRewards(const std::vector<Reward>& rewards, const std::string& titleKey, std::function<void()> onOkButton);
  void ClearAll();
  void OkButton();

 private:
  std::function<void()> _onOkButton;
};

/// Pops up with what the player gets. An open shop makes way, and comes back afterwards.
class RewardWindowUI : public Component {
 public:
  /// Made in each scene at the first call.
  static RewardWindowUI& Instance();

  Ref<SceneObject> _arrow;  // says that there is more to scroll to
  Ref<RewardsGrid> _rewardGrid;

  /// In detail, chests are opened and equal rewards summed up.
  void ShowRewards(const std::vector<Reward>& rewards, bool inDetail, std::function<void()> onOkButton = nullptr);
  void Close();

 private:
  static constexpr int inView = 3;

  static std::vector<Reward> InDetail(const std::vector<Reward>& rewards);

  static thread_local Ref<RewardWindowUI> _instance;
  Ref<Product> _selectedProductInMarket;
};
