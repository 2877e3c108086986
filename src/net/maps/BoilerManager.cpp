/*
 * Turns the player's level into the number of its band, which is the band's index in a list. The
 * server's list is asked first, then the scene's.
 */
#include "net/maps/BoilerManager.h"

#include <algorithm>

#include "backend/config/JSONGameSettingsStorage.h"
#include "engine/core/content/Describe.h"
#include "progression/levels/LevelManager.h"

DESCRIBE_RECORD(LevelInterval) {
  FIELD(minLevel);
  FIELD(maxLevel);
}
DESCRIBE(BoilerManager, Component) { FIELD(boilerConfig); }

thread_local Ref<BoilerManager> BoilerManager::instance;

void BoilerManager::Wake() {
  if (!instance) instance = this;  // the first scene can come again
}

namespace {

// Both ends belong to a band and the first match wins. With bands 1-10 and 11-20, level 10 gives 0
// and level 11 gives 1.
std::optional<int> BandOf(int level, const std::vector<LevelInterval>& bands) {
  const auto found = std::ranges::find_if(
      bands, [&](const LevelInterval& band) { return band.minLevel <= level && level <= band.maxLevel; });
  return found == bands.end() ? std::nullopt : std::optional(static_cast<int>(found - bands.begin()));
}

}  // namespace

int BoilerManager::CurrentBoiler() {
  const int level = LevelManager::CurrentLevel();
  if (const auto band = BandOf(level, JSONGameSettingsStorage::GetBoilersSettings())) return *band;
  // A level in no band counts as band 0.
  return instance ? BandOf(level, instance->boilerConfig).value_or(0) : 0;
}
