/*
 * Short makers for three kinds of reward; Pack takes a product and a count, the others just an
 * amount.
 */
#pragma once

#include "progression/rewards/Reward.h"

// What achievements and quests pay.
constexpr Reward Cash(int amount) { return {RewardGroups::Cash, "", amount}; }
constexpr Reward Gold(int amount) { return {RewardGroups::Coins, "", amount}; }
constexpr Reward Pack(const char* product, int count) { return {RewardGroups::ProductConsumable, product, count}; }
