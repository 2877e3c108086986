#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "inventory/chests/PVPChestConfig.h"

/// Gives a new player his first money and supplies, once.
class StarterMoney : public Component {
 public:
  std::vector<ItemNameAndCount> productsForStart;

  static int StarterHard();
  static int StarterSoft();
  static bool gotStarterMoney();

  void Start() override;
};
