#pragma once

#include <string>
#include <vector>

#include "catalogue/products/ItemTypes.h"
#include "engine/core/Component.h"

/// What a crate may hold beside its weapons, and how likely.
struct SettingsChanceAirDrop {
  std::string typeCategory;  // for the reader
  int chanceDropCategory = 0;
  std::vector<ItemType> typeSubcategoty;
};

/// Fills the crates of air drops with what is found nowhere else.
class AirDropChest : public Component {
 public:
  std::vector<SettingsChanceAirDrop> _listChanceAirdropCategory;

  /// As text.
  std::string GenerateAirDropChest() const;

 private:
  /// None without any.
  const SettingsChanceAirDrop* DrawCategory() const;
};
