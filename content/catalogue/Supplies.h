#pragma once

#include <vector>

#include "content/catalogue/Offer.h"

enum class GrenadeKind { Fuse, Sticky, Fire, Mine, Remote };

struct GrenadeRow {
  Offer offer;
  GrenadeKind kind;
  float damage;
  float radius;
  int pack;  // so many for the price
};

/// With their twins; each needs a weapon template of its id.
const std::vector<GrenadeRow>& GrenadeRows();
