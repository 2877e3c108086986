/*
 * Settles the people of the city, district by district. Each block becomes a WalkedBlock with a
 * way around it and the companies that suit the look of its district, while the hospital and the
 * barracks also get zombies or dummies at their middle. AddStreetLife then receives the finished
 * list of blocks, and the crossings with targets are noted in what it returns.
 */
#include "content/npc/CityPeople.h"

#include "content/npc/StreetLife.h"
#include "content/scenes/city/Plan.h"
#include "content/world/FittingParts.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Maths.h"
#include "npc/mobs/MobSpawner.h"
#include "world/audio/BackgroundSoundManager.h"

namespace {

/// Only the gang attacks unprovoked, and it keeps away from the plaza and the way to the ferry.
std::vector<std::pair<const char*, int>> GroupsOfBlock(CityPlan::Look look, int column) {
  using enum CityPlan::Look;
  // The names have to be those of StreetCompanies in Kinds.cpp.
  switch (look) {
    case Beach:
      return {{"Holiday", 1}};
    case Harbour:
      // The gang gets 0 up to column 5 and 2 from column 6 on.
      return {{"Workers", 5}, {"Townsfolk", 4}, {"Gang", column >= 6 ? 2 : 0}};
    case Works:
      return {{"Workers", 4}, {"Townsfolk", 3}, {"Gang", 3}};
    case OldTown:
      return {{"Townsfolk", 8}, {"Family", 2}};
    case Lanterns:
      return {{"Townsfolk", 6}, {"Family", 4}};
    case Stadium:
    case Park:
      return {{"Sports", 5}, {"Townsfolk", 5}};
    case Barracks:
    case Hospital:
      return {{"Army", 6}, {"Townsfolk", 4}};
    default:
      return {{"Townsfolk", 1}};
  }
}

WalkedBlock WalkAround(CityPlan::Look look, int column, int row) {
  WalkedBlock block{column, row, CityPlan::WalkAround(column, row), GroupsOfBlock(look, column)};
  // Just the block around the plaza gets a square, set off a little from the middle; for the
  // others the field keeps its default.
  if (CityPlan::BlockMiddle(column, row) == CityPlan::plaza) block.square = CityPlan::plaza + Vector3{1, 0, 2};
  return block;
}

/// All over the street before the quarantine, where other music is heard.
void AddZombies(Vector3 crossing) {
  SceneObject& quarantine = SceneObject::Create("quarantine");
  quarantine.SetPosition(crossing);
  AddZone(quarantine, "music", {24, 6, 60}).Add<ZoneMusic>().idZone = ZoneId::zomby;
  std::vector<Vector3> places;
  // That makes 25 places, with z from -21.6 to 21.6. The remainder keeps the sign of i, so x runs
  // 3, 2, 1, 0 for i from 1 to 4 and -3, -2, -1, 0 for -1 to -4: a scattered look without chance.
  for (int i = -12; i <= 12; ++i)
    places.push_back(crossing + Vector3{static_cast<float>(i * 7 % 4), 0, static_cast<float>(i) * 1.8f});
  AddFakeZombies(places, 14);
}

void AddDummies(Vector3 crossing) {
  // Three abreast, 16 beyond the crossing and turned by 180 degrees to face it.
  for (const float x : {-3.0f, 0.0f, 3.0f}) AddDummy(crossing + Vector3{x, 0, 16}, 180);
}

}  // namespace

void AddCityPeople(const SceneObject& city) {
  std::vector<WalkedBlock> blocks;
  std::vector<Vector3> shootingGrounds;
  for (const CityPlan::District& district : CityPlan::districts) {
    // The ground is a flat rectangle, so its y is the z of the world.
    const Vector3 crossing{district.Ground().Center().x, 0, district.Ground().Center().y};
    const bool hasZombies = district.look == CityPlan::Look::Hospital;
    const bool hasDummies = district.look == CityPlan::Look::Barracks;
    if (hasZombies) AddZombies(crossing);
    if (hasDummies) AddDummies(crossing);
    if (hasZombies || hasDummies) shootingGrounds.push_back(crossing);
    for (const auto& [column, row] : district.Blocks()) blocks.push_back(WalkAround(district.look, column, row));
  }
  constexpr float shore = CityPlan::shore;
  AddStreetLife(city, Bounds::FromMinMax({-shore, -1, -shore}, {shore, 3, shore}), blocks).shootingGrounds =
      shootingGrounds;
}
