// Builds a level of two crossing streets between four raised blocks, each with a house and a ring
// of four waypoints. The loop collects the blocks while it lays their slabs, and AddStreetLife
// then takes the whole list with one box of bounds. The MobSpawner is looked up in the scene after
// that, and at(0) needs one to be there, so keep this order.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/controls/CameraRig.h"
#include "content/hud/MatchHud.h"
#include "content/match/Match.h"
#include "content/npc/StreetLife.h"
#include "content/vehicles/CarModels.h"
#include "content/vehicles/Cars.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "npc/mobs/MobSpawner.h"

/// Four houses around a crossing, with all the computer's people: for trying them without the city.
SCENE("Crossing") {
  // With way at 12 the ring runs along the pavement: the house ends 10 from the middle and the
  // slab 13.5.
  constexpr float middle = 18, way = 12, kerb = 0.15f;
  SceneObject& level = AddLevel("crossing");
  AddCameraRig({0, 20, -40}, {});
  SpawnPointChief& spawns = AddMatch({.offlineType = TypeGame::normal});
  spawns.deathMatchSpawnPoints = spawns.redTeamSpawnPoints = spawns.blueTeamSpawnPoints = {SpawnsAt({{0, 0, -10}})};
  AddSolid(level, {{0, -1, 0}, {100, 2, 100}, Palette::Asphalt});

  std::vector<WalkedBlock> blocks;
  for (const int column : {0, 1})
    for (const int row : {0, 1}) {
      const Vector3 at{column ? middle : -middle, kerb, row ? middle : -middle};
      // The slab is 1 thick with its middle 0.5 below the kerb, so its top lies at 0.15 and the
      // house stands on it.
      AddSolid(level, {at - Vector3::Up * 0.5f, {27, 1, 27}, Palette::Concrete});
      AddSolid(level, {at + Vector3::Up * 4, {20, 8, 20}, column == row ? Palette::Brick : Palette::Plaster});
      blocks.push_back({column,
                        row,
                        {at + Vector3{-way, 0, -way}, at + Vector3{-way, 0, way}, at + Vector3{way, 0, way},
                         at + Vector3{way, 0, -way}},
                        {{"Townsfolk", 6}, {"Holiday", 1}, {"Workers", 1}, {"Family", 1}, {"Army", 1}}});
    }
  AddStreetLife(level, Bounds::FromMinMax({-50, -1, -50}, {50, 3, 50}), blocks);
  Scenes::FindAll<MobSpawner>(Among::All).at(0)->nearest = 8;
  AddFakeZombies({{-2, 0, 38}, {1, 0, 40}, {3, 0, 37}}, 3);
  AddDummy({-3, 0, -2}, 180);
  Copy(*Resources::Load<SceneObject>("Enemies/Gunman"), {.name = "gunman", .position = Vector3{3, 0, -2}});
  AddParkedCar(CarModels().front().id, {2, 0, -24}, 0);
  AddMatchHud();
}
