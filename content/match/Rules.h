#pragma once

#include <array>
#include <string>
#include <vector>

#include "foundation/TypeGame.h"
#include "match/teams/SpawnPointChief.h"

class ContentBuilder;

/// A control point, by the ground in its middle.
struct PointSite {
  Vector3 place;
  float radius = 3.2f;
};

/// Where the rules of an arena are played. Each round draws one of them, or none.
struct ArenaSites {
  PointSite hill;                 // the one point that all fight for: as far from one team as from the other
  std::vector<PointSite> points;  // those that score only together
  PointSite fort;                 // what team One defends in an assault
  // Where both sides of an assault appear: at first, and while the attackers hold the fort
  std::array<SpawnCollection, 2> defenders, attackers;
};

/// Makes the templates of the rules; the arena's name is that in the table of content/net/Maps.cpp.
///
///   CONTENT_GROUP() { AddArenaRules(content, "Island", {.hill = {{0, 0, 0}}, …}); }
void AddArenaRules(ContentBuilder& content, const std::string& arena, const ArenaSites& sites);

/// Their names, for the arena's settings.
std::vector<std::string> RulesOf(const std::string& arena, TypeGame type);
