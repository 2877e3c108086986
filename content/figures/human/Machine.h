#pragma once

#include <vector>

#include "content/figures/MachineBuilder.h"

/// The two layers of the machine that moves players. Names of states and parameters are what game code goes by.
namespace human {

using States = std::vector<int>;

inline States operator+(States a, const States& b) {
  a.insert(a.end(), b.begin(), b.end());
  return a;
}

/// Legs and trunk; where a clip of theirs needs the arms, the second layer lets them go.
void BuildBody(LayerBuilder layer);
/// Arms and what they hold.
void BuildArms(LayerBuilder layer);

}  // namespace human
