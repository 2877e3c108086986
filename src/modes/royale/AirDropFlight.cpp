/*
 * Turns the plan of the flights into text for the room and back. Writing takes the plan as it is,
 * while reading treats each flight as the word of another player: a missing or misshapen value
 * throws within the helpers, and Read catches that for each flight, so one bad entry doesn't cost
 * the others. The keys are spelled out on both sides and must stay the same.
 */
#include "modes/royale/AirDropFlight.h"

#include "engine/network/TransformView.h"
#include "engine/text/Json.h"

namespace {

// Matches the most that AirDropController::PlanFlights draws; a higher count there would be cut
// off here.
constexpr std::size_t mostFlights = 2;

Json ToJson(Vector3 v) { return {{"x", v.x}, {"y", v.y}, {"z", v.z}}; }

Vector3 ReadVector(const Json& json) {
  const Vector3 read{json.at("x").get<float>(), json.at("y").get<float>(), json.at("z").get<float>()};
  if (!TransformView::IsSound(read)) throw std::runtime_error("a place is outside of the world");
  return read;
}

AirDropFlightDetails ReadFlight(const Json& json) {
  constexpr float longestMatch = 24 * 60 * 60;
  AirDropFlightDetails flight{.departureTime = json.at("departureTime").get<float>(),
                              .startPlanePos = ReadVector(json.at("startPlanePos")),
                              .endPlanePos = ReadVector(json.at("endPlanePos")),
                              .pointWhereToDrop = ReadVector(json.at("pointWhereToDrop")),
                              .groundDropPoint = ReadVector(json.at("groundDropPoint")),
                              .itemsInChest = json.at("itemsInChest").get<std::string>()};
  // Written as a negation so that NaN, which fails every comparison, is refused, too.
  if (!(std::abs(flight.departureTime) < longestMatch)) throw std::runtime_error("it never departs");
  return flight;
}

}  // namespace

std::string AirDropJson::ToText() const {
  Json flights = Json::array();
  for (const AirDropFlightDetails& flight : listAirDrops)
    flights.push_back({{"departureTime", flight.departureTime},
                       {"startPlanePos", ToJson(flight.startPlanePos)},
                       {"endPlanePos", ToJson(flight.endPlanePos)},
                       {"pointWhereToDrop", ToJson(flight.pointWhereToDrop)},
                       {"groundDropPoint", ToJson(flight.groundDropPoint)},
                       {"itemsInChest", flight.itemsInChest}});
  return WriteJson({{"listAirDrops", flights}});
}

std::optional<AirDropJson> AirDropJson::Read(const std::string& text) {
  const std::optional<Json> json = ReadJson(text);
  // No plan at all, which keeps the reader waiting. A list whose flights are all bad still counts
  // as a plan, an empty one.
  if (!json || !json->is_object() || !json->contains("listAirDrops") || !json->at("listAirDrops").is_array())
    return std::nullopt;
  AirDropJson plan;
  for (const Json& flight : json->at("listAirDrops")) {
    // Counts only flights that were accepted: of three entries with a bad first one, the second
    // and third are kept.
    if (plan.listAirDrops.size() == mostFlights) break;
    try {
      plan.listAirDrops.push_back(ReadFlight(flight));
    } catch (const std::exception&) {
      continue;  // another player wrote it
    }
  }
  return plan;
}
