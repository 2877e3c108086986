#pragma once

#include <string>
#include <vector>

#include "engine/core/content/Resources.h"
#include "engine/maths/Vector.h"
#include "engine/text/Enums.h"

NAMED_ENUM(HidenPakageType, Coins = 0);

struct PakageSettings {
  HidenPakageType PakageType = HidenPakageType::Coins;
  int PakageIndex = 0;  // within its level, from 1; what was collected is stored by it
  Vector3 Position;

  std::string KeyIn(const std::string& level) const;
  bool IsCollectedIn(const std::string& level) const;
};

/// Where the packages of one level lie.
class PakageSettingsList : public Asset {
 public:
  std::string levelNme;  // its scene
  std::vector<PakageSettings> packageSettingsList;

  void AddNewSettings(HidenPakageType type, int index, Vector3 position);
  /// The lowest index that is free.
  int GetNewIndex() const;
  bool IsIndexExist(int index) const;
};

/// The lists of all levels, and how far the player is with them.
class PakageSettingsListsHolder : public Asset {
 public:
  std::vector<Ref<PakageSettingsList>> allLevelsPakageLists;

  int allCoinsCount = 0, allCoinsCollected = 0;

  /// Counts them anew.
  void RefreshAllCoins();
  static bool IsCollected(const std::string& levelName, const PakageSettings& package);
};
