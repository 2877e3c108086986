/*
 * Reads and writes the saved values of a city district, such as its reputation, conquest flag and
 * cash spawn state. Nothing is held in memory here: a getter joins a key prefix with the
 * district's name and asks ZAVStorage, and its setter stores under the same joined key. Two
 * moments in time are read through ReadMoment, which holds them against the current time. PreLoad
 * walks through most of these getters ahead of use, one district a frame.
 */
#include "foundation/storage/ZAVStorage.h"
#include "progression/reputation/ReputationManager.h"

// What is kept of each district. The keys end with its name.
namespace {

template <typename T>
T Read(std::string_view key, const SaveCityDistrict& district) {
  return ZAVStorage::Get<T>(Join(key, district.name));
}

// The type_identity_t keeps T from being deduced from the value, so a caller has to name the
// stored type. Write<float> given an int still stores a float, which matches Read<float> on the
// same key.
template <typename T>
void Write(std::string_view key, const SaveCityDistrict& district, std::type_identity_t<T> value) {
  ZAVStorage::Set<T>(Join(key, district.name), value);
}

// Only reading takes the current time into account. The setters write the plain int, so both sides
// must join the key in the same way.
int ReadMoment(std::string_view key, const SaveCityDistrict& district) {
  return StoredMoment{Join(key, district.name)}.NotAfter(ReputationManager::GetUnixTime());
}

// A district named Docks keeps its reputation under DistrictReputation_Docks. Changing a prefix or
// a district's name leaves the saved value under the old key, where no getter looks any more. The
// prefixes must differ from each other, or two values would share one entry.
constexpr std::string_view districtReputationKey = "DistrictReputation_";
constexpr std::string_view keyDistrictIsConquered = "DistrictIsConquered_";
constexpr std::string_view keyDistrictSpawnState = "DistrictSpawnState_";
constexpr std::string_view keyStartSpawnTime = "StartSpawnTimes_";
constexpr std::string_view keyNextSpawnGold = "NextSpawnGold_";
constexpr std::string_view keyPrevTimeDecreaseRep = "PrevTimeDecreaseRep_";
constexpr std::string_view keyRepChangedAmount = "RepChangedAmount_";
constexpr std::string_view keyHaveBeenCaptured = "HaveBeenCaptured_";
constexpr std::string_view keyHaveBeenLosted = "HaveBeenLosted_";
constexpr std::string_view keyAddCashValue = "AdditionCashValueForReputation_";
constexpr std::string_view keyAddGoldValue = "AdditionGoldValueForReputation_";
constexpr std::string_view keyShownState = "ReputationInfo_";

using District = SaveCityDistrict;
using Manager = ReputationManager;

}  // namespace

float Manager::GetReputationForDistrict(const District& d) { return Read<float>(districtReputationKey, d); }
void Manager::SetReputationForDistrict(const District& d, float value) {
  Write<float>(districtReputationKey, d, value);
}

bool Manager::DistrictIsConquered(const District& d) { return Read<bool>(keyDistrictIsConquered, d); }
void Manager::SetDistrictConquered(const District& d, bool value) { Write<bool>(keyDistrictIsConquered, d, value); }

Manager::DistrictCashState Manager::GetDistrictCashState(const District& d) {
  // The state is saved as its number, so renumbering the enumerators would change what existing
  // saves mean. The cast checks no range.
  return static_cast<DistrictCashState>(Read<int>(keyDistrictSpawnState, d));
}
void Manager::SetDistrictCashState(const District& d, DistrictCashState value) {
  Write<int>(keyDistrictSpawnState, d, value);
}

int Manager::GetStartSpawnTime(const District& d) { return ReadMoment(keyStartSpawnTime, d); }
void Manager::SetStartSpawnTime(const District& d, int value) { Write<int>(keyStartSpawnTime, d, value); }

bool Manager::GetNextSpawnGold(const District& d) { return Read<bool>(keyNextSpawnGold, d); }
void Manager::SetNextSpawnGold(const District& d, bool value) { Write<bool>(keyNextSpawnGold, d, value); }

int Manager::GetPrevTimeDecreaseRep(const District& d) { return ReadMoment(keyPrevTimeDecreaseRep, d); }
void Manager::SetPrevTimeDecreaseRep(const District& d, int value) { Write<int>(keyPrevTimeDecreaseRep, d, value); }

float Manager::GetRepChangedAmount(const District& d) { return Read<float>(keyRepChangedAmount, d); }
void Manager::SetRepChangedAmount(const District& d, float value) { Write<float>(keyRepChangedAmount, d, value); }

bool Manager::GetHaveBeenCaptured(const District& d) { return Read<bool>(keyHaveBeenCaptured, d); }
// Captured and lost exclude each other: setting either to true clears the other. Setting false
// touches only its own flag, so both can be false, but these two setters never leave both true.
void Manager::SetHaveBeenCaptured(const District& d, bool value) {
  Write<bool>(keyHaveBeenCaptured, d, value);
  if (value) Write<bool>(keyHaveBeenLosted, d, false);
}

bool Manager::GetHaveBeenLosted(const District& d) { return Read<bool>(keyHaveBeenLosted, d); }
void Manager::SetHaveBeenLosted(const District& d, bool value) {
  Write<bool>(keyHaveBeenLosted, d, value);
  if (value) Write<bool>(keyHaveBeenCaptured, d, false);
}

float Manager::GetAddCashValueForDistrict(const District& d) { return Read<float>(keyAddCashValue, d); }
void Manager::SetAddCashValueForDistrict(const District& d, float value) { Write<float>(keyAddCashValue, d, value); }

float Manager::GetAddGoldValueForDistrict(const District& d) { return Read<float>(keyAddGoldValue, d); }
void Manager::SetAddGoldValueForDistrict(const District& d, float value) { Write<float>(keyAddGoldValue, d, value); }

DistrictState Manager::GetShownState(const District& d) {
  return static_cast<DistrictState>(Read<int>(keyShownState, d));
}
void Manager::SetShownState(const District& d, DistrictState value) {
  Write<int>(keyShownState, d, static_cast<int>(value));
}

Routine Manager::PreLoad() const {
  for (std::size_t i = 0; i < saveCityDistricSettings.size(); ++i) {
    const District& d = saveCityDistricSettings[i];
    // The results are dropped, as the getters are called for the read alone.
    GetPrevTimeDecreaseRep(d);
    if (GetDistrictCashState(d) == cacheSpawns) GetStartSpawnTime(d);
    DistrictIsConquered(d);
    GetReputationForDistrict(d);
    GetRepChangedAmount(d);
    GetHaveBeenCaptured(d);
    GetHaveBeenLosted(d);
    // The pause spreads the reads over frames. The next round fetches its district by index again,
    // so no iterator has to outlive the pause.
    co_await NextFrame();
  }
}
