#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "catalogue/products/ProductChest.h"
#include "engine/core/Event.h"
#include "engine/text/Enums.h"
#include "foundation/storage/settings.h"

NAMED_ENUM(GotchaRewardType, Cash = 0, Gold = 1, Product = 2);
/// Which of a group's rewards a chest offers: any, or the first that the player can still get.
NAMED_ENUM(GotchaRewardSelectionType, Non = 0, Random = 1, Order = 2);

struct GotchaReward {
  std::string id;  // of a product, or "cash" or "gold"
  GotchaRewardType type = GotchaRewardType::Cash;
  int amount = 0;
  float cost = 0;    // what it is worth; the dearer, the rarer
  float weight = 0;  // in the last draw

  void GiveReward() const;
};

using GotchaRewards = std::vector<GotchaReward>;

struct GotchaRewardGroup {
  std::string name;
  GotchaRewardSelectionType selectionType = GotchaRewardSelectionType::Non;
  GotchaRewards rewards;
};

/// The player's chests of one grade. They wait in a queue, of which only the first counts down, by the server's clock.
struct GotchaChest {
  GotchaChestType type = GotchaChestType::Non;
  MoneyType openMoney = MoneyType::Cash;
  int maxOpenPrice = 0;  // while all of the wait remains
  int actualOpenPrice = 0;
  float costModifier = 5;  // the money box evens the odds of rewards that it holds so many times
  int secondsToOpen = 86400;
  std::vector<GotchaRewardGroup> rewardGroups;
  Event<> countChanged, unlockTimeChanged;

  // --- Stored ---
  int count() const;
  /// There is always a wooden one.
  void SetCount(int value);
  int unlockTime() const;
  void SetUnlockTime(int serverTime);
  float moneyBox() const;
  void SetMoneyBox(float value);

  // --- The queue ---
  void Add(int number);
  /// Starts a wait anew that began without the server's clock, or while that was ahead.
  void ResetTimer();
  int SecondsLeft() const;
  bool IsUnlocked() const;
  void SetActualOpenPrice();
  /// Pays that price if the wait is not over; without the money the bank opens. Answers whether it may be opened.
  bool Unlock();
  /// Uses the first one up.
  void Open();

  // --- What the next one offers ---
  /// One of each group. It is drawn once and kept, so that what is shown is what the reel stops on.
  GotchaRewards GetChestRewards();
  void ClearActualRewards();

 private:
  std::string Key(std::string_view ending) const;
  bool addedWithNoTime() const;
  void UpdateUnlockTime();
  void SaveActualRewards(const GotchaRewards& rewards);
  GotchaRewards TryLoadActualRewards() const;
};

/// "3:05:07", "12:04" or "9"; whole days are left out.
std::string ChestCountdownText(int seconds);
