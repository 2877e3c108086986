#pragma once

#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "progression/reputation/ReputationMapInfo.h"

class CityDistricSettings;

/// A district as the settings text describes it.
struct SaveCityDistrict {
  std::string name;       // that its values are stored by
  std::string sceneName;  // of its arena
  bool elite = false;
  bool learning = false;
  int maxReputation = 0;
  float timeDescendingReputation = 0;    // hours from the most to none
  float decreasesReputationPerTick = 0;  // in savePeriodDecreasingRep
  float timeSpawnCash = 0;               // seconds until its money is ready
  int nextSpawnGoldCount = 0;

  // --- An ordinary one ---
  int levelAvailability = 0;  // of the player
  int cashCount = 0;

  // --- An elite one, for each of its levels ---
  int levelsCount = 0;
  std::vector<int> numberToUnlockList;  // ordinary districts that have to be conquered, ascending
  std::vector<int> cashCountList;       // in gold
};

/// All that the settings text says.
struct ReputationSettings {
  float savePeriodDecreasingRep = 0;  // seconds
  int saveMinPlayersForAddReputation = 0;
  std::vector<int> savePointsForMatch;  // by place
  float saveRepForKill = 0, saveReducRepForKill = 0, saveMinRepForKill = 0;
  float saveAddRepCoef = 0;  // in a conquered district
  float saveDecreaseReputationForCollectingCache = 0;
  float saveAddCashCoef = 0, saveAddGoldCoef = 0;
  float saveGoldSpawnProbability = 0;
  int saveGoldSpawnCount = 0;
  std::vector<SaveCityDistrict> saveCityDistricSettings;
};

/// What the player has won of the city: his reputation in each district, and the money that conquered ones pay him.
/// Nothing in this release gives reputation. All times count by the server's clock; while that is unknown, no money
/// ripens and none is paid.
class ReputationManager : public Component, public ReputationSettings {
 public:
  using Infos = std::map<std::string, ReputationMapInfo, std::less<>>;  // by the districts' scenes
  enum DistrictCashState : int { conditionsAreNotMet = 0, cacheSpawns = 1, ready = 2 };

  /// Made at the first call, and there for the whole run.
  static ReputationManager& Instance();
  static thread_local Ref<ReputationManager> instance;

  Event<const std::string&> reputationChanged;  // in the district of that scene
  int countMapOpened = 0;                       // since the last pause

  // --- Settings (ReputationSettings.cpp) ---
  bool JsonFileLoaded = false;
  Ref<CityDistricSettings> cityDistricSettings;

  /// The first text counts. An empty one stands for the built-in one, and so does one with faults.
  void ParseSettingFromJSON(const std::string& json);
  bool JsonIsLoad() const { return JsonFileLoaded; }
  /// No server has such a text yet: it takes the built-in one.
  void TryDownloadJson() { ParseSettingFromJSON({}); }
  /// None where there is no such district.
  const SaveCityDistrict* GetSettingsDistrict(std::string_view name) const;
  const SaveCityDistrict* GetSettingsDistrictForScene(std::string_view sceneName) const;

  // --- What the map shows ---
  /// With `resetFlags`, what has changed since the last such call counts as seen.
  Infos GetInfo(bool resetFlags);
  ReputationMapInfo GetSingleInfo(const std::string& sceneName);
  ReputationMapInfo GetDistrictInfo(const std::string& sceneName);
  static ReputationMapInfo GetDistrictInfo(const SaveCityDistrict& district, int playerLevel, int counConqueredDistrict,
                                           bool resetFlags);
  /// What is known without a settings text.
  Infos GetDefaultInfo();
  /// To look at the map with.
  Infos GetRandomInfo() const;
  int GetCountConqueredDistrict() const;
  /// -1 while it is locked.
  static int GetEliteLevel(const SaveCityDistrict& district, int conqueredDistrict);

  // --- Reputation ---
  float GetReputationForGame(int place, int playerCount) const;
  float CalculateRepForKill(std::span<const int> kills) const;
  /// What a match is worth in that district. Nothing is stored.
  float AddReputationForGameEnded(const std::string& sceneName, int place, std::span<const int> kills, int playerCount);
  /// Adds nothing in this release.
  float AddReputation(const std::string& sceneName, float count);
  static float AddReputation(const SaveCityDistrict&, float) { return 0; }
  void UpdateReputationDistrict(const SaveCityDistrict& district) const;
  void UpdateReputation(bool forElite) const;
  void ClearAllReputation() const;

  // --- Money ---
  void StartSpawnCash(const SaveCityDistrict& district) const;
  /// Pays what is ready. Answers how long the next money takes, if some is on its way.
  std::optional<float> CollectMoneyFromDistrict(const std::string& sceneName);
  bool HaveCurrencyForCollection() const;

  // --- Reminders, while the game is in the background ---
  int minTimeToNotify = 10800;  // seconds, also from one to the next
  int maxNumberNotification = 3;

  /// In seconds from now.
  std::vector<int> ReminderTimes() const;
  void ScheduleNotification();
  void RemoveNotification();

  // --- The clock ---
  /// Seconds since 1970; 0 while it is unknown.
  static int GetUnixTime();
  static int curApproximatedTime() { return GetUnixTime(); }

  // --- Stored for each district (ReputationStore.cpp) ---
  using District = SaveCityDistrict;
  static float GetReputationForDistrict(const District& district);
  static void SetReputationForDistrict(const District& district, float value);
  static bool DistrictIsConquered(const District& district);
  static void SetDistrictConquered(const District& district, bool value);
  static DistrictCashState GetDistrictCashState(const District& district);
  static void SetDistrictCashState(const District& district, DistrictCashState value);
  static int GetStartSpawnTime(const District& district);
  static void SetStartSpawnTime(const District& district, int value);
  static bool GetNextSpawnGold(const District& district);
  static void SetNextSpawnGold(const District& district, bool value);
  static int GetPrevTimeDecreaseRep(const District& district);
  static void SetPrevTimeDecreaseRep(const District& district, int value);
  static float GetRepChangedAmount(const District& district);
  static void SetRepChangedAmount(const District& district, float value);
  /// At most one of the two is set.
  static bool GetHaveBeenCaptured(const District& district);
  static void SetHaveBeenCaptured(const District& district, bool value);
  static bool GetHaveBeenLosted(const District& district);
  static void SetHaveBeenLosted(const District& district, bool value);
  static float GetAddCashValueForDistrict(const District& district);
  static void SetAddCashValueForDistrict(const District& district, float value);
  static float GetAddGoldValueForDistrict(const District& district);
  static void SetAddGoldValueForDistrict(const District& district, float value);
  /// That the map last showed.
  static DistrictState GetShownState(const District& district);
  static void SetShownState(const District& district, DistrictState value);
  /// Reads them all once, a district in each frame, so that the first use does not halt the game.
  Routine PreLoad() const;

  // --- For analytics and developers ---
  void DistrictMapOpen() { ++countMapOpened; }
  static void EventAverageDistrictsCaptured(int count);
  static void EventDistrictCaptured(const District&) {}
  static void EventBattlesWithBonus(bool) {}
  static void EventDistricMapOpen(int) {}
  /// As if the player had earned it.
  void DebugSetReputation(float newValue, std::string_view name) const;
  static void DebugSetMaxReputation(const std::string&) {}
  static void DebugSetCashIsSpawn(const std::string&) {}

  void Wake() override;
  void OnPause(bool isPaused) override;

 private:
  /// Brings a district up to date, and all of them where an elite one depends on them.
  void Refresh(const District& district) const;
  void Pay(const District& district) const;

  std::vector<int> _notificationIds;
};
