#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

struct ItemNameAndCount {
  std::string productID;
  int count = 0;
};

/// Gives a new player his first money and supplies, once.
class StarterMoney : public Component {
 public:
  std::vector<ItemNameAndCount> productsForStart;

  static int StarterHard();
  static int StarterSoft();
  static bool gotStarterMoney();

  void Start() override;
};
