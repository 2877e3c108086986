/*
 * Turns experience into levels and keeps both in storage. Gains go through SetCurrentExpiriance,
 * which either puts them aside during a round or passes as many levels as they pay for, then
 * stores the rest and tells the listeners. The table of costs and rewards comes from a single
 * persistent component, loaded on demand. Arriving in the lobby credits what was put aside.
 */
#include "progression/levels/LevelManager.h"

#include <algorithm>

#include "backend/bundles/AssetBundleTagManager.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"
#include "lobby/profile/LevelUI.h"

DESCRIBE_RECORD(LevelInfo) {
  FIELD(experienceForNextLevel);
  FIELD(rewards);
}

DESCRIBE(LevelManager, Component) { FIELD(playerLevelList).Required(); }

thread_local Event<> LevelManager::onLevelChanged, LevelManager::onExpirianceChanged;
thread_local int LevelManager::lastAddedExpiriance = 0, LevelManager::levelBeforeLastAddExpirinace = 0;
thread_local int LevelManager::oldLevel = 0;

namespace {

constexpr StoredValue<int> storedLevel{"CerrentLevel_RAVLO"};
constexpr StoredValue<int> storedExperience{"CurrentExpiriance_RAVLO"};
/// Held back until the round ends, and kept where the game ends first.
constexpr StoredValue<int> deferredExperience{"DeferredExperience"};

thread_local Ref<LevelManager> theLevels;
thread_local bool creditsAtOnce = true;

// Added as doubles, since the sum of two large ints could overflow before it is cut back to an
// int.
int SumOfExperience(int a, int b) { return Truncated(static_cast<double>(a) + b); }

}  // namespace

Ref<LevelManager> LevelManager::instance() {
  if (theLevels) return theLevels;
  // The copy enters itself as theLevels in Wake, so the line below reads it afresh. Without a
  // template it stays empty.
  if (const auto table = Resources::Load<LevelManager>("LevelSystem/LevelManager")) Copy(*table);
  return theLevels;
}

void LevelManager::Wake() {
  if (!theLevels) theLevels = this;
  object.Persist();
}

// --- The table ---

int LevelManager::MaxLevel() { return static_cast<int>(instance()->playerLevelList.size()); }

LevelInfo LevelManager::GetPlayerLevelInfo(int level) {
  // Level 0, the top level and anything beyond get the default entry, which has no rewards.
  return level >= 1 && level < MaxLevel() ? instance()->playerLevelList[level] : LevelInfo();
}

int LevelManager::GetSumExperienceForLevel(int level, bool included) {
  int sum = 0;
  // The flag counts as 0 or 1: for level 3 the sum covers levels 1 and 2, or 1 to 3 when it is
  // included.
  for (int passed = 1; passed < level + included; ++passed) sum += GetPlayerLevelInfo(passed).experienceForNextLevel;
  return sum;
}

std::vector<Reward> LevelManager::GetRewards(int startLevel, int endLevel) {
  RewardsList merged;
  for (int level = startLevel; level <= endLevel; ++level)
    for (const Reward& reward : GetPlayerLevelInfo(level).rewards) merged.Add(reward);
  return merged.List();
}

// --- The player ---

int LevelManager::CurrentLevel() {
  // The download asks for the level before the table has come.
  return std::clamp<int>(storedLevel, 1, instance() ? MaxLevel() : INT32_MAX);
}

void LevelManager::SetCurrentLevel(int level) {
  // Taken before the write, because listeners of onLevelChanged compare it with the new level.
  oldLevel = CurrentLevel();
  ZAVStorage::Set<int>(storedLevel.key, std::clamp(level, 1, MaxLevel()), true);
  // The clamp can leave the level as it was, for instance one step above the top. Then nobody is
  // told.
  if (CurrentLevel() == oldLevel) return;
  AssetBundleTagManager::ExecuteCheck();
  onLevelChanged();
}

int LevelManager::CurrentExpiriance() { return storedExperience; }
int LevelManager::SumExpiriance() { return GetSumExperienceForLevel(CurrentLevel(), false) + CurrentExpiriance(); }
void LevelManager::AddExpiriance(int amount) { SetCurrentExpiriance(SumOfExperience(CurrentExpiriance(), amount)); }

void LevelManager::SetCurrentExpiriance(int value) {
  value = std::max(0, value);
  const int added = value - CurrentExpiriance();
  if (!creditsAtOnce) {
    // Only the difference is put aside. With 30 stored, a call with 80 defers 50, and the stored
    // value stays at 30.
    deferredExperience = SumOfExperience(deferredExperience, added);
    return;
  }
  const StoreTransaction transaction;  // a level and its rewards
  levelBeforeLastAddExpirinace = CurrentLevel();
  // A value that is equal or lower is stored as it is, without passing levels.
  if (added > 0) {
    lastAddedExpiriance = added;
    value = PassLevels(value);
  }
  storedExperience = value;
  onExpirianceChanged();
  if (CurrentLevel() > levelBeforeLastAddExpirinace) LevelUpUI::Show();  // which pays the rewards
}

int LevelManager::PassLevels(int experience) {
  // With 250 points and levels that cost 100 and 120, two levels are passed and 30 points are
  // left.
  while (CurrentLevel() < MaxLevel()) {
    const int needed = GetPlayerLevelInfo(CurrentLevel()).experienceForNextLevel;
    if (experience < needed) return experience;
    experience -= needed;
    SetCurrentLevel(CurrentLevel() + 1);
  }
  // Points left over at the top are dropped and taken off the reported gain: of 250 added with 30
  // left over, 220 count.
  lastAddedExpiriance -= experience;  // none gathers at the top
  return 0;
}

bool LevelManager::AddExpirianceimmediately() { return creditsAtOnce; }

void LevelManager::SetAddExpirianceimmediately(bool value) {
  creditsAtOnce = value;
  if (!value) return;
  const StoreTransaction transaction;
  const int deferred = deferredExperience;
  // Emptied before the credit, so that the same points can't be paid twice. The flag is already on
  // by now, or AddExpiriance would put them aside again.
  deferredExperience = 0;
  AddExpiriance(deferred);
}

void LevelManager::InLobbyOperations() {
  if (Scenes::Active() != "Lobby") return;
  SetAddExpirianceimmediately(true);
  LevelUpUI::Celebrate();  // what he reached in a match
}

// --- For developers ---

void LevelManager::AddLevel() { SetCurrentExpiriance(GetPlayerLevelInfo(CurrentLevel()).experienceForNextLevel); }

void LevelManager::SubstractLevel() {
  // On level 1 the clamp holds the level, and only the experience is lost.
  SetCurrentLevel(CurrentLevel() - 1);
  SetCurrentExpiriance(0);
}
