/*
 * Turns a JSON text into the settings of ReputationManager and looks districts up in them.
 * ParseSettingFromJSON loads the authored districts, and ReadSettings reads the general values
 * before ReadDistrict pairs each JSON entry with the authored district at the same index. Errors
 * in reading travel as exceptions, so the manager's settings are replaced only by a complete
 * result. Once that has happened, later texts are ignored.
 */
#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/content/Resources.h"
#include "engine/text/Json.h"
#include "progression/reputation/ReputationManager.h"
#include "world/city/CityDistricSettings.h"

namespace {

// Entries are matched to authored districts by position alone, so the number and order here have
// to follow the authored list.
constexpr const char* defaultJson = R"({"D":[
{"E":false,"L":false,"TD":24,"R":400,"TSC":3,"LA":6,"CC":250},
{"E":false,"L":false,"TD":24,"R":500,"TSC":4,"LA":6,"CC":250},
{"E":false,"L":false,"TD":24,"R":500,"TSC":3,"LA":6,"CC":250},
{"E":false,"L":false,"TD":36,"R":400,"TSC":3,"LA":3,"CC":200},
{"E":false,"L":false,"TD":48,"R":500,"TSC":3,"LA":1,"CC":150},
{"E":false,"L":true,"TD":48,"R":500,"TSC":3,"LA":1,"CC":150},
{"E":false,"L":false,"TD":48,"R":500,"TSC":3,"LA":1,"CC":150},
{"E":false,"L":false,"TD":24,"R":300,"TSC":3,"LA":6,"CC":250},
{"E":false,"L":false,"TD":24,"R":400,"TSC":3,"LA":6,"CC":250},
{"E":false,"L":false,"TD":36,"R":400,"TSC":3,"LA":3,"CC":200},
{"E":false,"L":false,"TD":36,"R":400,"TSC":3,"LA":3,"CC":200}],
"PFM":[60,40,20,2],"PDR":60,"MPFA":6,"RFK":0,"RDFK":0,"MRFK":0,"ARC":1,"DR":0,"ADRC":0.2,"ADRG":0.01,"GSP":0.15,"GSC":3})";

// A missing key or a value of the wrong kind throws.

float Number(const Json& value) {
  if (!value.is_number()) throw std::invalid_argument(Join("no number: ", WriteJson(value)));
  return value.get<float>();
}
float Number(const Json& object, const char* key) { return Number(object.at(key)); }
// The fallback covers only a missing key; a value of the wrong kind still throws.
float Number(const Json& object, const char* key, float otherwise) {
  return object.contains(key) ? Number(object, key) : otherwise;
}

/// Halves become even.
int Whole(const Json& value) {
  // Fractions are rounded before the conversion, which alone would cut 2.9 down to 2. In the
  // default rounding mode 2.5 gives 2 and 3.5 gives 4.
  return value.is_number_float() ? Json(std::nearbyint(value.get<double>())).get<int>()
         : value.is_number()     ? value.get<int>()
                                 : throw std::invalid_argument(Join("no number: ", WriteJson(value)));
}

std::vector<int> WholeNumbers(const Json& list) {
  if (!list.is_array()) throw std::invalid_argument(Join("no list: ", WriteJson(list)));
  std::vector<int> numbers;
  // One entry that is no number throws and so rejects the whole list.
  for (const Json& value : list) numbers.push_back(Whole(value));
  return numbers;
}

SaveCityDistrict ReadDistrict(const Json& json, const CityDistrict& authored, const ReputationSettings& settings) {
  using Key = CityDistrict;
  // Both names come from the authored district, as the JSON entry is not asked for any.
  SaveCityDistrict district{.name = authored.name, .sceneName = authored.sceneName};
  district.maxReputation = Whole(json.at(Key::keyMaxReputation));
  // Hours become seconds: 3 gives 10800.
  district.timeSpawnCash = Number(json, Key::keyTimeSpawnCash) * 3600;
  district.timeDescendingReputation = static_cast<float>(Whole(json.at(Key::keyTimeDescending)));
  // Divides the maximum by the number of ticks in the whole descent. A maximum of 400 over 24
  // hours with a tick of 3600 seconds makes 24 ticks of about 16.7 each.
  district.decreasesReputationPerTick = static_cast<float>(district.maxReputation) /
                                        (district.timeDescendingReputation * 3600 / settings.savePeriodDecreasingRep);
  district.nextSpawnGoldCount = settings.saveGoldSpawnCount;
  district.elite = json.at(Key::keyElite).get<bool>();
  district.learning = json.at(Key::keyLearning).get<bool>();
  // Only the keys of the district's own kind are required; the fields of the other kind keep 0 or
  // stay empty.
  if (district.elite) {
    district.levelsCount = Whole(json.at(Key::keyLevelsCount));
    district.numberToUnlockList = WholeNumbers(json.at(Key::keyNumberToUnlockList));
    district.cashCountList = WholeNumbers(json.at(Key::keyCashCountList));
  } else {
    district.levelAvailability = Whole(json.at(Key::keyLevelAvailability));
    district.cashCount = Whole(json.at(Key::keyCashCount));
  }
  return district;
}

ReputationSettings ReadSettings(const Json& json, const std::vector<CityDistrict>& authored) {
  // The period is given in minutes and kept in seconds, so 60 becomes 3600. Keys read with a
  // fallback may be missing; the others throw.
  ReputationSettings settings{.savePeriodDecreasingRep = Number(json, "PDR") * 60,
                              .saveMinPlayersForAddReputation = Whole(json.at("MPFA")),
                              .savePointsForMatch = WholeNumbers(json.at("PFM")),
                              .saveRepForKill = Number(json, "RFK"),
                              .saveReducRepForKill = Number(json, "RDFK"),
                              .saveMinRepForKill = Number(json, "MRFK"),
                              .saveAddRepCoef = Number(json, "ARC"),
                              .saveDecreaseReputationForCollectingCache = Number(json, "DR", 0) / 100,
                              .saveAddCashCoef = Number(json, "ADRC", 0),
                              .saveAddGoldCoef = Number(json, "ADRG", 0),
                              .saveGoldSpawnProbability = Number(json, "GSP", 0.15f),
                              .saveGoldSpawnCount = json.contains("GSC") ? Whole(json.at("GSC")) : 10,
                              .saveCityDistricSettings = {}};
  const Json& districts = json.at("D");
  if (!districts.is_array()) throw std::invalid_argument("the districts are no list");
  // Pairing by index needs lists of equal length. Otherwise the general values are returned with
  // no districts, and lookups then find none.
  if (districts.size() != authored.size()) {
    Log::Error("Number of districts do not match!");
    return settings;
  }
  // Runs after the general values are set, because ReadDistrict takes the tick length and the gold
  // count from them.
  for (std::size_t i = 0; i < authored.size(); ++i)
    settings.saveCityDistricSettings.push_back(ReadDistrict(districts[i], authored[i], settings));
  return settings;
}

// The result points into the vector and holds only as long as the vector is unchanged. Of several
// matches the first one counts.
template <typename Name>
const SaveCityDistrict* FindDistrict(const std::vector<SaveCityDistrict>& districts, std::string_view value,
                                     Name name) {
  const auto found = std::ranges::find(districts, value, name);
  return found != districts.end() ? &*found : nullptr;
}

}  // namespace

void ReputationManager::ParseSettingFromJSON(const std::string& json) {
  // Keeps a later text from replacing the district list, into which callers may hold pointers from
  // the lookups below.
  if (JsonFileLoaded) return;
  const std::string text = json.empty() ? defaultJson : json;
  const std::optional<Json> settings = ReadJson(text);
  if (!settings || !settings->is_object()) return Log::Error("Cant Deserialize data!");
  cityDistricSettings->LoadFromResource();
  try {
    // ReadSettings finishes or throws before anything is assigned, so a failure leaves the old
    // values whole. The cast limits the assignment to the settings and spares the component's own
    // state.
    static_cast<ReputationSettings&>(*this) = ReadSettings(*settings, cityDistricSettings->list);
  } catch (const std::exception& error) {
    Log::Error("Error parse json ", error.what());
    Log::Error(text);
    // Ends the recursion: if the built-in text itself fails, for example against the authored
    // districts, trying it again would never stop.
    if (text == defaultJson) return;
    Log::Error("Parse default Json ", defaultJson);
    return ParseSettingFromJSON({});
  }
  cityDistricSettings->pointsForMatch = savePointsForMatch;
  // Set last, so that methods which test it find the settings filled.
  JsonFileLoaded = true;
}

// Before the settings are loaded the list is empty, so both lookups answer with a null pointer.
const SaveCityDistrict* ReputationManager::GetSettingsDistrict(std::string_view name) const {
  return FindDistrict(saveCityDistricSettings, name, &SaveCityDistrict::name);
}

const SaveCityDistrict* ReputationManager::GetSettingsDistrictForScene(std::string_view sceneName) const {
  return FindDistrict(saveCityDistricSettings, sceneName, &SaveCityDistrict::sceneName);
}
