#pragma once

#include <vector>

#include "catalogue/products/ItemTypes.h"
#include "content/catalogue/Offer.h"
#include "engine/maths/Color.h"

/// Armour, a hat, boots, a piece of clothing or a backpack.
struct WearableRow {
  Offer offer;
  ItemType type;
  Color main, trim;
  int percent = 0;  // of the damage that it takes away
  int points = 0;   // that it lasts for in a match; of a backpack: its cells
  Perk perk = {};
  float durability = -1;  // damage taken until it breaks
  std::string model = offer.Model();
};

/// With the battle-royale twins and the tutorial's vest, which look like their `model`.
const std::vector<WearableRow>& WearableRows();

struct SkinRow {
  Offer offer;  // its texture is "Skins/" + id
  bool isFemale;
  Color skin, hair, shirt, trousers;
};

const std::vector<SkinRow>& SkinRows();
