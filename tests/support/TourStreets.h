#pragma once

#include "support/TourPlayer.h"

/// A new player, from the start until he stands in the city that this button of the lobby leads to.
Player EnterCity(Tour& tour, const char* button);

/// Around whatever stands between, as the computer's people would.
void WalkThroughStreets(Player player, Vector3 place, float within = 0.7f);
/// A few steps of that way.
void RunTowards(Player player, Vector3 place);
/// Whether people at these places see each other. Asks the game whose thread calls it.
bool IsInSight(Vector3 from, Vector3 to);
/// In the middle of the roads, and slowly round their corners.
void DriveThroughStreets(Tour& tour, Player driver, Vector3 place);

/// He shoots at a peaceful man who carries a gun, hides behind a corner, is found and hit there, and kills him.
void PickAFight(Tour& tour, Player player);
