#pragma once

#include <string>
#include <vector>

#include "catalogue/products/Product.h"
#include "engine/text/Enums.h"
#include "engine/text/Json.h"

/// Coins are gold. The amount of a rental is its seconds.
NAMED_ENUM(RewardGroups, Non = 0, Cash = 1, Coins = 2, Product = 3, ProductConsumable = 4, Expiriance = 5,
           ProductChest = 6, ProductRent = 7);

/// Something that the player gets. Whoever pays only once has to remember that himself.
struct Reward {
  RewardGroups rewardGroup = RewardGroups::Non;
  std::string rewerdID;  // of a product
  int rewardAmount = 0;
  std::string reason{};  // the term of what it is paid for, where it stands beside others

  void GiveReward() const;

  /// What is missing or of another kind reads as 0 or empty.
  static Reward FromJson(const Json& json);
  Json ToJson() const;
  friend bool operator==(const Reward&, const Reward&) = default;
};

/// Rewards, those of one group and id summed up.
class RewardsList {
 public:
  void Add(const Reward& reward);
  void GiveReward() const;
  const std::vector<Reward>& List() const { return _list; }
  std::string ToString() const;

 private:
  std::vector<Reward> _list;
};

/// What a reward of the group ProductChest pays.
class ProductRewardsList : public Product {
 public:
  std::vector<Reward> rewards;
};
