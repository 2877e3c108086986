#pragma once

#include <array>
#include <vector>

#include "match/teams/SpawnPointChief.h"

/// A control point, by the ground in its middle.
struct PointSite {
  Vector3 place;
  float radius = 3.2f;
};

/// Where the rules about places are played that an arena has for Mode::arenaRules: "Hill", "OnePoint", "AllPoints",
/// "Assault" and "Flags".
struct ArenaSites {
  PointSite hill;                 // the one point that all fight for: as far from one team as from the other
  std::vector<PointSite> points;  // those that score only together, and the flags "A", "B" and "C"
  PointSite fort;                 // what team One defends in an assault
  // Where both sides of an assault appear: at first, and while the attackers hold the fort
  std::array<SpawnCollection, 2> defenders, attackers;
};

/// Dashes on the ground around a place to capture, and a veil within, all white.
void AddCaptureRing(SceneObject& parent, float radius);
