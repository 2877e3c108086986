/*
 * Keeps one manager for each thread, and turns a map of item and storage types into text and back.
 */
#include "tutorial/firstmatch/TutorialEquipManager.h"

#include <memory>

#include "engine/text/Split.h"
#include "engine/text/Text.h"

namespace {
thread_local std::unique_ptr<TutorialEquipManager> tutorialEquipManager;
}

TutorialEquipManager& TutorialEquipManager::Instance() {
  if (!tutorialEquipManager) tutorialEquipManager = std::make_unique<TutorialEquipManager>();
  return *tutorialEquipManager;
}

// When ActionOnDestroy calls this, the object deleted may be the one that is running, so it must
// touch no member afterwards.
void TutorialEquipManager::DropInstance() { tutorialEquipManager.reset(); }

TutorialEquipManager::Storages TutorialEquipManager::Explode(const std::string& text) {
  Storages storages;
  // A later pair replaces an earlier one for the same item: "1,9|x|1,3" gives only 1 with 3.
  for (const std::string& pair : Split(text, '|')) {
    const std::vector<std::string> numbers = Split(pair, ',');
    if (numbers.size() != 2) continue;
    const auto item = ReadInt(numbers[0]), storage = ReadInt(numbers[1]);
    if (item && storage) storages[static_cast<ItemType>(*item)] = static_cast<StorageType>(*storage);
  }
  return storages;
}

std::string TutorialEquipManager::Implode(const Storages& storages) {
  std::string text;
  // The map sorts by item type, so equal maps give equal texts.
  for (const auto& [item, storage] : storages)
    text += Join(text.empty() ? "" : "|", static_cast<int>(item), ",", static_cast<int>(storage));
  return text;
}
