#pragma once

#include "support/Tour.h"

// How somebody on foot gets to places of the city to which no street leads.

/// Up the lift whose shaft is nearest to that place, and off it at the top.
void TakeLiftTowards(Tour& tour, Player player, Vector3 place);
/// He takes hold of the zip line that begins nearest to him.
void TakeZipLine(Player player);
/// From the pier to the island with the lighthouse.
void TakeFerry(Player player);
