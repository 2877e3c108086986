#pragma once

#include "buffs/kinds/BuffType.h"

/// One change that a buff makes.
struct BuffParameters {
  BuffType buffType = BuffType::None;
  float valueX = 0;
};
