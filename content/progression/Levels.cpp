/*
 * Sets out what a player gains by progress: the level table with its gifts, the tiers, the goods
 * to start with, the rating groups and the pay for a match in each mode that has rounds. The level
 * table is built by a loop that asks GiftsForReaching for the rewards of the following level.
 */
#include "content/progression/Levels.h"

#include "content/Builder.h"
#include "content/catalogue/Possessions.h"
#include "content/modes/Mode.h"
#include "progression/levels/LevelManager.h"
#include "progression/levels/RatingManager.h"
#include "progression/levels/TierManager.h"
#include "progression/rewards/RewardGenerator.h"
#include "progression/rewards/StarterMoney.h"

namespace {

constexpr int topLevel = 30;

/// Beside money: a taste of what the next levels open up, some things for good, and chests of chance.
std::vector<Reward> GiftsForReaching(int level) {
  using enum RewardGroups;
  // Rents are counted in seconds, so 3 * hour is 10800.
  constexpr int hour = 3600;
  // A multimap, so that a level can bring several gifts; a level without an entry would still
  // bring cash and coins.
  const std::multimap<int, Reward> gifts = {
      {2, {ProductConsumable, "Boost_Speed", 3}},
      {3, {Product, "Chest_Bronze"}},
      {4, {ProductRent, "Weapon_Sniper02", hour}},
      {5, {Product, "Clothes_Head02"}},
      {6, {ProductConsumable, "Weapon_Fire01", 3}},
      {7, {ProductChest, "Chest_Supplies"}},
      {8, {Product, "Chest_Bronze"}},
      {9, {ProductRent, "Weapon_Lmg01", 2 * hour}},
      {10, {Product, "Armor_Boots01"}},
      {11, {Product, "Chest_Bronze"}},
      {12, {ProductChest, "Chest_Supplies"}},
      {13, {Product, "Chest_Silvern"}},
      {14, {ProductRent, "Weapon_Wave01", 3 * hour}},
      {15, {Product, "Weapon_Crossbow01"}},
      {16, {Product, "Chest_Silvern"}},
      {17, {ProductChest, "Chest_Supplies"}},
      {18, {Product, "Chest_Silvern"}},
      {19, {ProductRent, "Weapon_Beam01", 6 * hour}},
      {20, {Product, "Clothes_Body03"}},
      {21, {Product, "Chest_Golden"}},
      {22, {Product, "Chest_Silvern"}},
      {23, {ProductChest, "Chest_Supplies"}},
      {24, {Product, "Chest_Silvern"}},
      {25, {Product, "Weapon_Pistol04"}},
      {26, {Product, "Chest_Golden"}},
      {27, {ProductRent, "Weapon_Homing01", 24 * hour}},
      {28, {Product, "Chest_Silvern"}},
      {29, {Product, "Chest_Golden"}},
      {30, {Product, "Weapon_Sword01"}},
  };
  // Level 10 brings 750 cash and 20 coins, being a multiple of five. Level 11 brings 825 cash and
  // 5 coins, as 11 / 3 is cut down to 3.
  std::vector<Reward> rewards = {{Cash, "", 75 * level}, {Coins, "", level % 5 == 0 ? 20 : 2 + level / 3}};
  for (auto [gift, end] = gifts.equal_range(level); gift != end; ++gift) rewards.push_back(gift->second);
  return rewards;
}

}  // namespace

/// The first match brings level 2; the last level takes some twenty.
TEMPLATE("LevelSystem/LevelManager") {
  std::vector<LevelInfo>& levels = root.Add<LevelManager>().playerLevelList;
  // An empty entry takes index 0, so that an index equals the level being played. Entry 1 holds 80
  // and the gifts for reaching level 2; entry 29 holds 2320 and those for level 30. The top level
  // has no entry, as nothing follows it.
  levels.emplace_back();
  for (int level = 1; level < topLevel; ++level) levels.push_back({80 * level, GiftsForReaching(level + 1)});
}

POSSESSION(10) {
  root.Add<TierManager>().tierConfig = Tiers();
  root.Add<StarterMoney>().productsForStart = {{"Weapon_Frag01", 5}, {"Medkit_Bandage", 5}};
}

TEMPLATE("Prefabs/RatingManager") {
  root.Add<RatingManager>().ratingGroupList = {{}, {100}, {150}, {250}, {400}, {600}, {1000}};
}

ASSET(RewardConfig, "EndGameRewardConfig") {
  for (const Mode& mode : Modes())
    if (mode.HasRounds()) asset.rewards.emplace_back(mode.pay).typeGame = mode.type;
}
