#pragma once

#include "support/TourPlayer.h"

/// Around whatever stands between, as the computer's people would.
void WalkThroughStreets(Player player, Vector3 place);

/// He shoots at a peaceful man who carries a gun, hides behind a corner, is found and hit there, and kills him.
void PickAFight(Tour& tour, Player player);
