#pragma once

#include "buffs/kinds/BuffType.h"

/// One change that a buff makes.
// STAND-IN: only the kind and one value of a change
struct BuffParameters {
  BuffType buffType = BuffType::None;
  float valueX = 0;
  float valueY = 0;  // seconds between two times, of what works again and again
  bool valueBool = false;
};
