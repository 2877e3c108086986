#pragma once

#include <vector>

#include "backend/config/GameSettings.h"

inline std::vector<LevelInterval> Tiers() { return {{1, 5}, {6, 10}, {11, 15}, {16, 22}, {23, 30}}; }

/// With what matches and the first levels pay, the first new gun is about three matches away.
inline constexpr int startCash = 400, startGold = 20;
