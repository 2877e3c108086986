/*
 * Keeps the table of playable maps and raises MapsDataUpdated when it is filled. Start puts in the
 * maps of this release unless ParsJSON has already accepted a text; a text accepted later replaces
 * them.
 */
#include "backend/config/MapDataDownloader.h"

#include <cmath>
#include <optional>

#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Json.h"

DESCRIBE(MapDataDownloader, Component) {}

thread_local Ref<MapDataDownloader> MapDataDownloader::instance;
thread_local Event<> MapDataDownloader::MapsDataUpdated;

namespace {

using Maps = decltype(MapDataDownloader::mapData);

const Maps& MapsOfThisRelease() {
  static const Maps maps{{"pvp1_island", true},  {"pvp2_invincible", true}, {"pvp3_military", true},
                         {"pvp4_china", true},   {"pvp5_beach", true},      {"pvp6_port", true},
                         {"pvp7_stadium", true}, {"pvp8_hospital", true},   {"pvp9_road66", true},
                         {"pvp11_Zombie", true}, {"pvp10_Roofs", true}};
  return maps;
}

/// Rounded to a whole number; none where the value is none.
std::optional<double> Number(const Json& value) {
  // By default halves go to the even neighbour, so 0.5 becomes 0 and the map is off, while 0.6
  // becomes 1 and it is on.
  if (value.is_number()) return std::nearbyint(value.get<double>());
  if (value.is_boolean()) return value.get<bool>();
  if (value.is_string()) return ReadInt(value.get<std::string>());
  return std::nullopt;
}

Maps Read(const Json& json) {
  Maps maps;
  for (const auto& [name, value] : json.items()) {
    const std::optional<double> number = Number(value);
    // One value that is no number discards what was read so far. A map that the object leaves out
    // has no entry at all, and an empty object gives an empty table.
    if (!number) return MapsOfThisRelease();
    maps[name] = *number > 0;
  }
  return maps;
}

}  // namespace

// Nothing calls this yet.
void MapDataDownloader::ParsJSON(const std::string& json) {
  if (_isLoaded) return;
  if (json.empty()) {
    mapData = MapsOfThisRelease();
  } else {
    const std::optional<Json> maps = ReadJson(json);
    // An unreadable text leaves the table and the flag alone, so a later one can still count.
    if (!maps || !maps->is_object()) return;
    mapData = Read(*maps);
  }
  _isLoaded = true;
  MapsDataUpdated();
}

void MapDataDownloader::Wake() {
  if (instance) return Destroy(object);
  instance = this;
  object.Persist();
}

void MapDataDownloader::Start() {
  if (_isLoaded) return;
  // The flag stays false, because these maps only stand in until a text is accepted.
  mapData = MapsOfThisRelease();
  MapsDataUpdated();
}
