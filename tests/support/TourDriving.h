#pragma once

#include "support/Tour.h"

/// From one place to the next, no faster than that. `look` is called between his moves.
void DriveThrough(
    Tour& tour, Player driver, const std::vector<Vector3>& places, float speed,
    const std::function<void()>& look = [] {});
void Halt(Player driver);
