#pragma once

#include <string>

#include "engine/text/Json.h"
#include "engine/text/Text.h"

/// The offer of a subscription: what it is called, whom it is for and when. The server hands it out.
struct InAppPromo {
  bool enabled = false;
  std::string subscriptionId;      // in the device's store
  int amount = 0;                  // of packs, all in all
  int startTime = 0, endTime = 0;  // by the device
  std::string titleEn, titleRus, descriptionEn, descriptionRus;
  std::string packsLeftEn, packsLeftRus;  // with {0} for their number
  std::string showForNewOrOldUser;        // "new", "old", or empty for both
  std::string showForPayingOrNotUser;     // "payed", "non_payed", or empty for both
  int hoursFromStart = 0;                 // that he must have played
  bool isSingleUse = false;
  float inAppShowingPrice = -1;  // in dollars, until the store has told its own

  /// Whether the player may buy it now.
  bool Enabled() const;
  /// The same, whether he has it already or not.
  bool IsOffered() const;
  /// Of a single use: says in the typed store that it is over.
  std::string UniqueKey() const { return Join(startTime, subscriptionId, endTime); }

  // --- In the player's language ---
  std::string GetTitle() const;
  std::string GetDescription() const;
  std::string GetPacksLeftTitle(const std::string& colour = "ffff00ff") const;
  /// They become fewer with the time, down to one.
  int GetPacksLeftAmount() const;

  /// Throws where something is missing that every offer has, or is of another kind.
  static InAppPromo FromJson(const Json& json);
};

/// What a subscription gives.
struct SubscriptionParameters {
  int maxDays = 0;
  int cycleHourse = 0;               // minutes from one reward to the next
  int startCash = 0, startGold = 0;  // at once
  int cycleReward = 0;               // in gold

  /// What is missing reads as -1.
  static SubscriptionParameters FromJson(const Json& json, const char* cycle = "cycleMinutes");
};
