/*
 * Tells the content system which fields of the chest records are stored, and finds the refill
 * places by scene and game type. PVPChestManager asks GetPresetsForMap once at its start and then
 * picks one list per round. Items turns the stored product ids of one filling into real items.
 */
#include "inventory/chests/PVPChestConfig.h"

#include "engine/core/content/Describe.h"
#include "inventory/items/ProductItemConverter.h"

DESCRIBE_RECORD(ItemNameAndCount) {
  FIELD(productID);
  FIELD(count);
}
DESCRIBE_RECORD(PVPChestItemsConfig) {
  FIELD(productIDs);
  FIELD(iconType);
}
DESCRIBE_RECORD(TierAndListItems) {
  FIELD(numberOfTier);
  FIELD(listItemsForTier);
}
DESCRIBE_RECORD(PVPChestConfig) {
  FIELD(isLocal);
  FIELD(belongingToTheTeam);
  FIELD(uiType);
  FIELD(listTiers);
  FIELD(delayBeforeAppearance);
  FIELD(cooldownTime);
  FIELD(chestPosition);
  FIELD(chestRotation);
}
DESCRIBE_RECORD(ListPVPChestConfig) { FIELD(listPVPChest); }
DESCRIBE_RECORD(ListChestsAccordingGameType) {
  FIELD(gameType);
  FIELD(listChestPresets);
}
DESCRIBE_RECORD(ScenePVPChestPresets) {
  FIELD(sceneName);
  FIELD(listChestsAccordingGameType);
}
DESCRIBE(PVPChestPresetsConfig, Asset) { FIELD(_scenePVPChestPresets); }

ItemList PVPChestItemsConfig::Items() const {
  ItemList items;
  // A count below 1 is raised to 1, so 0 gives one item and 5 gives five. An id for which Make
  // returns null is left out, so the list may be shorter than productIDs, or empty.
  for (const auto& [productID, count] : productIDs)
    if (const ItemPtr item = ProductItemConverter::Make(productID, std::max(count, 1))) items.push_back(item);
  return items;
}

PVPChestPresetsConfig& PVPChestPresetsConfig::Instance() {
  return *Resources::Load<PVPChestPresetsConfig>("PVPChestPresetsConfig");
}

std::vector<ListPVPChestConfig> PVPChestPresetsConfig::GetPresetsForMap(const std::string& sceneName,
                                                                        TypeGame gameType) const {
  // The first match wins and is returned as a copy. No match gives an empty list, which
  // PVPChestManager::Start takes to mean that this map has no such chests.
  for (const ScenePVPChestPresets& scene : _scenePVPChestPresets)
    for (const ListChestsAccordingGameType& game : scene.listChestsAccordingGameType)
      if (scene.sceneName == sceneName && game.gameType == gameType) return game.listChestPresets;
  return {};
}

void PVPChestPresetsConfig::SetPresetsForMap(const std::string& sceneName, TypeGame gameType,
                                             std::vector<ListPVPChestConfig> presets) {
  auto scene = std::ranges::find(_scenePVPChestPresets, sceneName, &ScenePVPChestPresets::sceneName);
  // Inserting may move the whole vector, so the iterator must be taken anew from insert.
  if (scene == _scenePVPChestPresets.end()) scene = _scenePVPChestPresets.insert(scene, {sceneName, {}});
  // Dropping the old entry first keeps one entry per game type, which matters because
  // GetPresetsForMap stops at the first.
  std::erase_if(scene->listChestsAccordingGameType, [&](const auto& game) { return game.gameType == gameType; });
  scene->listChestsAccordingGameType.push_back({gameType, std::move(presets)});
}
