#pragma once

#include "engine/core/content/Resources.h"
#include "engine/maths/Quaternion.h"
#include "foundation/Team.h"
#include "foundation/TypeGame.h"
#include "inventory/chests/TypeChest.h"
#include "inventory/items/ItemBase.h"

/// What floats above a refilling chest, and tells what it holds.
NAMED_ENUM(PVPChestIcon, Armor = 0, Pistols = 1, Rifles = 2, Supplies = 3, Shotguns = 4, SniperRifles = 5);

struct ItemNameAndCount {
  std::string productID;
  int count = 0;  // of a stack; 0 counts as 1
};

/// One filling of a chest.
struct PVPChestItemsConfig {
  std::vector<ItemNameAndCount> productIDs;
  PVPChestIcon iconType = PVPChestIcon::Armor;

  /// Without those that the catalogue does not know.
  ItemList Items() const;
};

/// The fillings that follow each other in rooms of one tier.
struct TierAndListItems {
  int numberOfTier = 0;
  std::vector<PVPChestItemsConfig> listItemsForTier;
};

/// A place where a chest refills.
struct PVPChestConfig {
  bool isLocal = false;  // each player has one of his own
  Team belongingToTheTeam = Team::None;
  PVPChestUIType uiType = PVPChestUIType::Common;
  std::vector<TierAndListItems> listTiers;  // the first one also serves tiers that have none
  float delayBeforeAppearance = 0;          // from the start of the round
  float cooldownTime = 0;                   // from empty to full
  Vector3 chestPosition;
  Quaternion chestRotation;
};

/// All places of a round.
struct ListPVPChestConfig {
  std::vector<PVPChestConfig> listPVPChest;
};

struct ListChestsAccordingGameType {
  TypeGame gameType = TypeGame::none;
  std::vector<ListPVPChestConfig> listChestPresets;  // each round draws one
};

struct ScenePVPChestPresets {
  std::string sceneName;
  std::vector<ListChestsAccordingGameType> listChestsAccordingGameType;
};

/// Where chests refill, for each map and game type.
class PVPChestPresetsConfig : public Asset {
 public:
  static PVPChestPresetsConfig& Instance();

  std::vector<ScenePVPChestPresets> _scenePVPChestPresets;

  std::vector<ListPVPChestConfig> GetPresetsForMap(const std::string& sceneName, TypeGame gameType) const;
  void SetPresetsForMap(const std::string& sceneName, TypeGame gameType, std::vector<ListPVPChestConfig> presets);
};
