#pragma once

#include <vector>

#include "modes/royale/AirDropController.h"
#include "modes/royale/PlaneController.h"

/// A land around the origin that battle royales are played on.
struct RoyaleLand {
  float width = 1000;
  std::vector<PathOfPlane> flights;  // one of them is flown in each match
  std::vector<Vector3> lastPlaces;   // around one of them the zone closes
  std::vector<MapZone> crateZones;   // where air drops may land
};

/// Adds the plane, the zone and the rules to a scene that has its match and its HUD:
///
///   ShareSpawns(AddMatch({TypeGame::Brawlfields}), SpawnsAt({{0, 0, 0}}));
///   AddRoyale(AddMatchHud(), {.width = 1000, .flights = {{{-400, 180, 0}, {400, 180, 0}}}, .lastPlaces = {{}}});
void AddRoyale(SceneObject& hud, const RoyaleLand& land);
