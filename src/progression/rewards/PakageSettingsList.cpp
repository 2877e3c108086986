/*
 * Holds the coin lists of the levels, builds the storage key of a coin and counts totals over all
 * lists. A coin's mark is found by level name, type and index, so these three must stay as they
 * are once players have saves. The holder's totals are a snapshot that RefreshAllCoins makes anew.
 */
#include "progression/rewards/PakageSettingsList.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "foundation/storage/ZAVStorage.h"

DESCRIBE_RECORD(PakageSettings) {
  FIELD(PakageType);
  FIELD(PakageIndex);
  FIELD(Position);
}

DESCRIBE(PakageSettingsList, Asset) {
  FIELD(levelNme);
  FIELD(packageSettingsList);
}

DESCRIBE(PakageSettingsListsHolder, Asset) { FIELD(allLevelsPakageLists); }

std::string PakageSettings::KeyIn(const std::string& level) const {
  return Join(level, " ", PakageType, " ", PakageIndex);
}

bool PakageSettings::IsCollectedIn(const std::string& level) const { return ZAVStorage::Get<bool>(KeyIn(level)); }

void PakageSettingsList::AddNewSettings(HidenPakageType type, int index, Vector3 position) {
  packageSettingsList.push_back({type, index, position});
}

int PakageSettingsList::GetNewIndex() const {
  // Starts at 1 because 0 stands for a coin without an index, and takes the lowest free number.
  int index = 1;
  while (IsIndexExist(index)) ++index;
  return index;
}

// The type is not compared, so an index is taken even if a package of another type has it.
bool PakageSettingsList::IsIndexExist(int index) const {
  return std::ranges::count(packageSettingsList, index, &PakageSettings::PakageIndex) > 0;
}

void PakageSettingsListsHolder::RefreshAllCoins() {
  allCoinsCount = allCoinsCollected = 0;
  for (const Ref<PakageSettingsList>& list : allLevelsPakageLists) {
    if (!list) continue;
    for (const PakageSettings& package : list->packageSettingsList) {
      if (package.PakageType != HidenPakageType::Coins) continue;
      ++allCoinsCount;
      // The bool adds 1 for a collected coin and 0 otherwise.
      allCoinsCollected += IsCollected(list->levelNme, package);
    }
  }
}

bool PakageSettingsListsHolder::IsCollected(const std::string& levelName, const PakageSettings& package) {
  return package.IsCollectedIn(levelName);
}
