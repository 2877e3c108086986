#pragma once

#include <map>
#include <string>

#include "catalogue/products/ItemTypes.h"
#include "match/deathmatch/DeathMatchEquipManager.h"

/// Hands out a loadout as a deathmatch does, from a list of its own that begins empty.
class TutorialEquipManager : public DeathMatchEquipManager {
 public:
  using Storages = std::map<ItemType, StorageType>;

  /// Made at the first call, and gone with its inventory.
  static TutorialEquipManager& Instance();
  static void DropInstance();

  /// "1,9|4,10", by their numbers. What is no pair of numbers is left out.
  static Storages Explode(const std::string& text);
  static std::string Implode(const Storages& storages);

 private:
  void ActionOnDestroy() override { DropInstance(); }
};
