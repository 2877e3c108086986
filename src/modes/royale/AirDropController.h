#pragma once

#include <array>
#include <optional>
#include <vector>

#include "engine/core/Component.h"
#include "modes/royale/AirDropFlight.h"

class AirDropChest;

/// A part of the map, by two of its corners, and the places in it where a crate may land.
struct MapZone {
  std::array<float, 4> key{};  // x and z of the one, x and z of the other
  std::vector<Vector3> value;
};

/// Drops crates into a battle royale: one or two planes cross the land, and each lets one sink into the circle that
/// will be safe next. The master plans the flights and tells all; each game then shows planes and crates where they are
/// by that plan, whenever it has joined.
class AirDropController : public Component {
 public:
  static constexpr float AIRDROP_FLY_TIME = 20;            // seconds that a crate sinks
  static constexpr float PLANE_MOVE_TO_DROP_TIME = 28.5f;  // and a plane flies until then
  static constexpr float PLANE_SPEED = 35;
  static constexpr const char *PlanePool = "RAVLOAirDropPlane", *CratePool = "RAVLOAirDropChest";

  static thread_local Ref<AirDropController> instance;

  std::vector<Vector3> _listPoints;  // where no part of the map lies within the circle
  Ref<AirDropChest> _airdropChest;
  std::vector<MapZone> _mapZones;
  std::vector<int> _stagesToDrop{6, 5, 4};  // of the zone

  /// Once the zone's stages are known.
  void GenerateAirDrops();
  /// Shows what is in the air so many seconds after the start of the match.
  void TryDepartAirDrop(float time);

  void Wake() override { instance = this; }
  void Start() override;

 private:
  struct Flight {
    AirDropFlightDetails plan;
    Ref<SceneObject> plane{}, crate{};  // while they are seen
    std::optional<bool> hasLanded{};    // as a chest; none until this game first looks
  };

  Routine AwaitPlan();
  bool TakePlan();
  AirDropJson PlanFlights();
  AirDropFlightDetails PlanFlight(int stage);
  Vector3 DrawPlace(Vector3 center, float radius);

  void ShowPlane(Flight& flight, float flown);
  void ShowCrate(Flight& flight, float sinking);
  static void Land(Flight& flight);

  std::vector<Flight> _listAirDrops;
  RoutineHandle _awaitPlan;
};
