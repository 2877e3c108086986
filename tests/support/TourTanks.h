#pragma once

#include "support/Tour.h"

class CarBehavior;

/// Whether the player of the game whose thread asks sits in a whole tank.
bool IsInTank();
CarBehavior& TankOf(const std::string& driver);
/// Fires until the other's tank is a wreck. Says whether it is.
bool DestroyTank(Tour& tour, Player gunner, Player target);
