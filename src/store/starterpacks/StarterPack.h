#pragma once

#include <string>
#include <vector>

#include "progression/rewards/Reward.h"

/// A pack for real money that is offered once, from a level on and for some time. What became of it is stored.
struct StarterPack {
  std::string starterPackID;
  std::string inAppID;                    // in the device's store
  float price = 0, priceWithoutSale = 0;  // in dollars
  float benefit = 0;                      // so many times as much as for the same money in the bank
  int availabilityTimer = 0;              // seconds that it is on sale
  std::vector<Reward> listRewards;
  int neededPlayerLevelToShow = 0;

  std::string LocalizerKey() const { return starterPackID + "_title"; }

  bool purchased() const;
  void SetPurchased() const;
  /// When its sale ends, by the server's clock; 0 before it has begun.
  int availableUntil() const;
  bool availableForPurcase() const;
  /// Begins its sale. Not while the server's clock is unknown, nor once it was bought.
  bool SetAvailable() const;

  /// What is missing or of another kind reads as 0 or empty.
  static StarterPack FromJson(const Json& json);
  Json ToJson() const;
};

/// The text that the server hands out, and back; empty where it is none.
std::vector<StarterPack> ReadStarterPacks(const std::string& json);
std::string WriteStarterPacks(const std::vector<StarterPack>& packs);
