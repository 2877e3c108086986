/*
 * Maps a level to the band that contains it and reports when a level change crosses into another
 * band. The game settings are asked first, then the component's own list, and a level that neither
 * covers falls into tier 0. The change is found by comparing the tiers of LevelManager's old and
 * current level.
 */
#include "progression/levels/TierManager.h"

#include <optional>

#include "backend/config/JSONGameSettingsStorage.h"
#include "engine/core/content/Describe.h"
#include "progression/levels/LevelManager.h"

DESCRIBE(TierManager, Component) { FIELD(tierConfig); }

thread_local Ref<TierManager> TierManager::instance;
thread_local Event<> TierManager::onTierChanged;

namespace {

std::optional<int> TierAmong(const std::vector<LevelInterval>& tiers, int level) {
  // Both ends belong to a band, and where bands overlap the earlier one wins.
  for (int tier = 0; tier < std::ssize(tiers); ++tier)
    if (tiers[tier].minLevel <= level && level <= tiers[tier].maxLevel) return tier;
  return std::nullopt;
}

}  // namespace

int TierManager::GetTier(int level) {
  if (const auto tier = TierAmong(JSONGameSettingsStorage::GetTiersSettings(), level)) return *tier;
  return instance ? TierAmong(instance->tierConfig, level).value_or(0) : 0;
}

int TierManager::CurrentTier() { return GetTier(LevelManager::CurrentLevel()); }
int TierManager::OldTier() { return GetTier(LevelManager::oldLevel); }

void TierManager::Wake() {
  instance = this;
  LevelManager::onLevelChanged.Add(this, &TierManager::OnChangeLevel);
}

void TierManager::OnChangeLevel() {
  if (OldTier() != CurrentTier()) onTierChanged();
}
