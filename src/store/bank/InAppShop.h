#pragma once

#include <string_view>

// STAND-IN: nothing is bought in the device's store
class InAppShop {
 public:
  static void buyProductCoinsWithID([[maybe_unused]] std::string_view id) {}
};
