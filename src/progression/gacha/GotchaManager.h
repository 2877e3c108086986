#pragma once

#include <array>
#include <optional>

#include "catalogue/products/ProductChest.h"
#include "engine/core/Component.h"
#include "progression/gacha/GotchaChest.h"

/// Keeps the chests of all grades, draws their prizes, and remembers a prize until it is handed over.
class GotchaManager : public Component {
 public:
  /// A copy of the template "GotchaManager" at the first call in a scene.
  static GotchaManager& instance();

  GotchaChest WoodenChest, BronzeChest, SilvernChest, GoldenChest;
  float costFrontier = 2000;  // a prize from this cost on empties the money box; cheaper ones fill it
  float costMultyplyer = 1;

  /// The best grade first.
  std::array<GotchaChest*, 4> allCests() { return {&GoldenChest, &SilvernChest, &BronzeChest, &WoodenChest}; }
  /// None for `Non`.
  GotchaChest* ChestOf(GotchaChestType type);
  void AddChest(GotchaChestType type, int count);

  /// Writes how often each is drawn, and answers the sum of these weights.
  static float Weigh(GotchaRewards& rewards, const GotchaChest& chest);
  /// None of an empty list. It writes their weights.
  std::optional<GotchaReward> GetSpinReward(GotchaRewards& rewards, GotchaChest& chest) const;

  // --- The prize that is drawn but not handed over ---
  static bool gotLastSpinReward();
  static GotchaReward lastSpinReward();
  static void SetLastSpinReward(const GotchaReward& reward);
  /// Once, also where the game is killed meanwhile.
  static void GiveLastSpinReward();

  void Wake() override;
};
