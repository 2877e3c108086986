#pragma once

#include "support/Tour.h"

/// From one place to the next, no faster than that, as long as he sits in it. `look` is called between his moves.
void DriveThrough(
    Tour& tour, Player driver, const std::vector<Vector3>& places, float speed,
    const std::function<void()>& look = [] {});
void Halt(Player driver);
/// Whether everybody there drives from the start to the end. Asks the game whose thread calls it.
bool IsGameOfDrivers();
/// With his vehicle, if he sits in one, and at rest.
void Put(Player player, Vector3 place, float heading = 0);
/// In a race: they are put before the next point, as soon as a fast car could be there.
void RushToNextPoint(Tour& tour, const std::vector<Player>& racers);
void RushThroughLap(Tour& tour, const std::vector<Player>& racers);
