/*
 * Sets up the traffic of the city: a net of crossings and the cars that use it. Crossings numbers
 * the open street corners and links neighbours by those numbers, with IsClosed deciding which
 * corners are left out. AddCityTraffic gives this net to one Traffic object, then makes a car for
 * each commuter, lays it away at the hiding place and enters it in the list of cars.
 */
#include "content/npc/CityTraffic.h"

#include <map>

#include "content/Builder.h"
#include "content/npc/Outfits.h"
#include "content/scenes/city/Plan.h"
#include "content/vehicles/Cars.h"
#include "engine/picture/Mesh.h"
#include "npc/traffic/StreetDriver.h"
#include "npc/traffic/Traffic.h"
#include "npc/traffic/TrafficCar.h"
#include "vehicles/cars/CarBehavior.h"

namespace {

using Cell = std::pair<int, int>;  // column and row of streets

/// The outer streets are for speeding, and the dead walk on the one in the middle of the hospitals.
bool IsClosed(Cell cell) {
  const auto isOuter = [](int street) { return street <= 0 || street >= CityPlan::blocks; };
  // The plan has to contain a district with the look Hospital; the first one counts.
  const auto* hospitals = std::ranges::find(CityPlan::districts, CityPlan::Look::Hospital, &CityPlan::District::look);
  return isOuter(cell.first) || isOuter(cell.second) || cell == Cell{hospitals->column + 1, hospitals->row + 1};
}

std::vector<TrafficCrossing> Crossings() {
  // Filled in one pass and linked in a second, because a corner's neighbours to the right and
  // ahead have no number yet when it is reached. Closed corners get none, so no link leads to
  // them: corner (1, 1) is not joined to (0, 1) or (1, 0), which lie on outer streets.
  std::map<Cell, int> numbers;
  std::vector<TrafficCrossing> crossings;
  for (int column = 0; column <= CityPlan::blocks; ++column)
    for (int row = 0; row <= CityPlan::blocks; ++row) {
      if (IsClosed({column, row})) continue;
      numbers[{column, row}] = static_cast<int>(crossings.size());
      crossings.push_back({{CityPlan::Street(column), 0, CityPlan::Street(row)}, {}});
    }
  for (const auto& [cell, number] : numbers)
    for (const auto& [x, z] : {Cell(-1, 0), {1, 0}, {0, -1}, {0, 1}})
      if (const auto next = numbers.find({cell.first + x, cell.second + z}); next != numbers.end())
        crossings[number].next.push_back(next->second);
  return crossings;
}

// The outfit has to be a row of Outfits.cpp, or Outfit throws.
struct Commuter {
  const char *car, *outfit;
  int livery;
};

constexpr Commuter commuters[] = {{"_car_hatch", "Clerk", 1},   {"_car_van", "Baker", 0},
                                  {"_car_muscle", "Skater", 2}, {"_car_hatch", "Nurse", 2},
                                  {"_car_sport", "Manager", 2}, {"_car_van", "Painter", 1},
                                  {"_car_hatch", "Poet", 0},    {"_car_muscle", "Reporter", 0}};

}  // namespace

void AddCityTraffic() {
  constexpr float apart = 10;  // also from players' own vehicles, which wait there too
  Traffic& traffic = SceneObject::Create("traffic").Add<Traffic>();
  traffic.crossings = Crossings();
  for (const Commuter& commuter : commuters) {
    // The count is taken before the car is added, so the first stands 10 aside, the second 20 and
    // the eighth 80, and the hiding place itself stays free.
    const Vector3 aside{apart * static_cast<float>(traffic.cars.size() + 1), 0, 0};
    CarBehavior& car = AddParkedCar(commuter.car, EntityBehavior::HidingPlace + aside, 0, commuter.livery);
    TrafficCar& driven = car.object.Add<TrafficCar>();
    // The cars share this template of a driver; what tells their drivers apart is the outfit
    // below.
    driven.driver = Resources::Load<StreetDriver>("Enemies/Driver");
    driven.outfit = Outfit(commuter.outfit);
    driven.bumper = car.object.Child("bumper");
    car.netViewGroup->streamed.emplace_back(driven);
    traffic.cars.emplace_back(driven);
  }
}
