#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "progression/rewards/PakageSettingsList.h"

/// A coin that lies hidden in a level until the player runs into it.
class HidenPakage : public Component {
 public:
  HidenPakageType PakageType = HidenPakageType::Coins;
  int PakageIndex = 0;  // one that has none cannot be collected

  void CollectPakage();
  void Disable();

  void OnTriggerEnter(Collider& other) override;
};

/// Lays out the coins of a level that the player has not found yet, and pays for those that he finds.
class HidenPakageManager : public Component {
 public:
  /// None in levels without coins.
  static thread_local Ref<HidenPakageManager> instance;

  Ref<PakageSettingsListsHolder> listsHolder;
  Ref<HidenPakage> coinTemplate;
  Ref<PakageSettingsList> pakageList;

  // Of this visit
  int levelCoinsCount = 0, levelCoinsCollected = 0;
  std::vector<Ref<HidenPakage>> newCollectedPakages;

  void InitPakages();
  void AddToCollectedPakages(HidenPakage& package);
  static bool IsCollected(const PakageSettings& package);
  void SaveAllCollectedPakages();
  void SetAllAsNotCollected();

  // --- For who lays them out: between start and end they are moved by hand ---
  void StartEdit();
  void SaveEdit();
  void EndEdit();
  /// Those that stand in the scene join the list.
  void AddAndSaveNewPakages();
  int GetNewIndex() const;

  void Wake() override;
  void Start() override { InitPakages(); }

 private:
  bool HasList() const;
  void Place(const PakageSettings& package);
};
