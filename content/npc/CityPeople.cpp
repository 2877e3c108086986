#include "content/npc/CityPeople.h"

#include "content/npc/StreetLife.h"
#include "content/scenes/city/Plan.h"
#include "content/world/FittingParts.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Maths.h"
#include "world/audio/BackgroundSoundManager.h"

namespace {

/// Only the gang attacks unprovoked, and it keeps away from the plaza and the way to the ferry.
std::vector<std::pair<const char*, int>> GroupsOfBlock(CityPlan::Look look, int column) {
  using enum CityPlan::Look;
  switch (look) {
    case Beach:
      return {{"Holiday", 1}};
    case Harbour:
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

void AddZombieMusic(Vector3 crossing) {
  SceneObject& quarantine = SceneObject::Create("quarantine");
  quarantine.SetPosition(crossing);
  AddZone(quarantine, "music", {24, 6, 60}).Add<ZoneMusic>().idZone = ZoneId::zomby;
}

}  // namespace

void AddCityPeople(const SceneObject& city) {
  std::vector<WalkedBlock> blocks;
  std::vector<Vector3> quarantine;
  for (const CityPlan::District& district : CityPlan::districts) {
    for (int row = district.row; row < district.row + district.rows; ++row)
      for (int column = district.column; column < district.column + district.columns; ++column) {
        blocks.push_back({column, row, CityPlan::WalkAround(column, row), GroupsOfBlock(district.look, column)});
        if (CityPlan::BlockMiddle(column, row) == CityPlan::plaza)
          blocks.back().square = CityPlan::plaza + Vector3{1, 0, 2};
      }

    const Vector3 crossing{district.Ground().Center().x, 0, district.Ground().Center().y};
    if (district.look == CityPlan::Look::Hospital) {
      AddZombieMusic(crossing);
      for (int i = -12; i <= 12; ++i)
        quarantine.push_back(crossing + Vector3{static_cast<float>(i * 7 % 4), 0, static_cast<float>(i) * 1.8f});
    }
    if (district.look == CityPlan::Look::Barracks)
      for (const float x : {-3.0f, 0.0f, 3.0f}) AddDummy(crossing + Vector3{x, 0, 16}, 180);
  }
  constexpr float shore = CityPlan::shore;
  AddStreetLife(city, Bounds::FromMinMax({-shore, -1, -shore}, {shore, 3, shore}), blocks);
  AddFakeZombies(quarantine, 14);
}
