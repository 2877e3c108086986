/*
 * Names the fields of the districts and their settings, and writes the districts out as JSON under
 * short keys. ToDictionaryList has each district write itself and keeps the order of the list.
 */
#include "world/city/CityDistricSettings.h"

#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(CityDistrict) {
  FIELD(name);
  FIELD(sceneName);
  FIELD(maxReputation);
  FIELD(timeDescendingReputation);
  FIELD(elite);
  FIELD(learning);
  FIELD(levelsCount);
  FIELD(numberToUnlockList);
  FIELD(cashCountList);
  FIELD(levelAvailability);
  FIELD(timeSpawnCash);
  FIELD(cashCount);
}

DESCRIBE(CityDistricSettings, Asset) {
  FIELD(list);
  FIELD(periodDecreasingRep);
  FIELD(minPlayersForAddReputation);
  FIELD(pointsForMatch);
  FIELD(repForKill);
  FIELD(reducRepForKill);
  FIELD(minRepForKill);
  FIELD(addRepCoef);
  FIELD(decreaseReputationForCollectingCach);
  FIELD(additionalCashCoef);
  FIELD(additionalGoldCoef);
  FIELD(goldSpawnProbability);
  FIELD(goldSpawnCount);
  FIELD(rewardsRangesData);
  FIELD(rewardsRangesCashData);
}

Json CityDistrict::ToDictionary() const {
  Json values{{keyElite, elite},
              {keyLearning, learning},
              {keyTimeDescending, timeDescendingReputation},
              {keyMaxReputation, maxReputation},
              {keyTimeSpawnCash, timeSpawnCash}};
  // E tells which other keys to expect: an elite district has LC, N and CCL, eight keys in all, an
  // ordinary one LA and CC, seven in all.
  if (elite) {
    values[keyLevelsCount] = levelsCount;
    values[keyNumberToUnlockList] = numberToUnlockList;
    values[keyCashCountList] = cashCountList;
  } else {
    values[keyLevelAvailability] = levelAvailability;
    values[keyCashCount] = cashCount;
  }
  return values;
}

void CityDistricSettings::LoadFromResource() {
  // The list is copied, so later changes to it do not reach the loaded asset.
  list = Resources::Load<CityDistricSettings>("Districts/CityDistricSettings")->list;
}

Json CityDistricSettings::ToDictionaryList() const {
  // Made an array from the start, so that an empty list still gives an array.
  Json all = Json::array();
  for (const CityDistrict& district : list) all.push_back(district.ToDictionary());
  return all;
}
