#pragma once

#include <vector>

#include "engine/maths/Vector.h"
#include "inventory/generation/ChestPoint.h"

/// Where everything lies on the land of the battle royale: an island of about 1 x 1 km around the origin, cut in two by
/// a river. Places are known by their look from the air, and each stands on level ground; hills, woods and what gives
/// cover in the open fill the rest.
namespace LandPlan {

inline constexpr float shore = 480;   // from the middle, along both axes
inline constexpr float turf = 0.05f;  // the height of what is built on the level ground, which lies at 0
inline constexpr float waterLevel = -1.3f;

enum class Site { Village, Farm, Harbour, Quarry, Airbase, Station, Lake, Mast, Ruin, Lodge };

struct Place {
  Site site;
  Vector2 middle;
  float radius;    // of its level ground
  TypeChest loot;  // the better, the harder it is to get there or away
};
inline constexpr Place places[] = {
    {Site::Village, {-210, 60}, 82, TypeChest::LOW},  {Site::Farm, {-260, -275}, 92, TypeChest::LOW},
    {Site::Harbour, {256, -404}, 88, TypeChest::MID}, {Site::Quarry, {370, 70}, 46, TypeChest::MID},
    {Site::Airbase, {298, 330}, 72, TypeChest::HIGH}, {Site::Station, {-24, -62}, 42, TypeChest::LOW},
    {Site::Lake, {-60, 350}, 78, TypeChest::MID},     {Site::Mast, {-330, 320}, 18, TypeChest::HIGH},
    {Site::Ruin, {390, -200}, 16, TypeChest::HIGH},   {Site::Lodge, {-400, 60}, 14, TypeChest::LOW},
    {Site::Lodge, {-140, -420}, 14, TypeChest::LOW},  {Site::Lodge, {-380, -370}, 14, TypeChest::LOW},
    {Site::Lodge, {130, -190}, 14, TypeChest::LOW},   {Site::Lodge, {430, 240}, 14, TypeChest::LOW},
    {Site::Lodge, {150, 420}, 14, TypeChest::LOW},    {Site::Lodge, {-30, 130}, 14, TypeChest::LOW},
    {Site::Lodge, {110, -430}, 14, TypeChest::LOW}};

/// Smooth between its corners.
struct Road {
  std::vector<Vector2> corners;
  bool isPaved;

  float Width() const { return isPaved ? 8 : 4.5f; }
};
const std::vector<Road>& Roads();

/// From bank to bank, from west to east; the roads there run straight.
struct Bridge {
  Vector2 middle;
  float length;
  enum { Suspended, Stone, Planks } look;
};
inline constexpr Bridge bridges[] = {
    {{53, -20}, 58, Bridge::Suspended}, {{27, -300}, 52, Bridge::Stone}, {{102, 250}, 52, Bridge::Planks}};

// --- The ground (Relief.cpp) ---
/// Of the water's bed where there is water.
float HeightAt(Vector2 place);
Vector3 GroundAt(Vector2 place);
bool IsDry(Vector2 place);
/// From the nearest road's edge, and from that of the nearest place's level ground; negative on them.
float WayToRoad(Vector2 place);
float WayToPlace(Vector2 place);
/// From 0 in the open to 1 in the thick of the woods.
float WoodAt(Vector2 place);

}  // namespace LandPlan
