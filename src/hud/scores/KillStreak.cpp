/*
 * Counts kills towards streaks, pays what is reached and keeps the score of the round. The manager
 * passes each new kill to its chains; a chain filters it, raises its count and marks the next
 * streak as achieved once the count matches, then pays at once or after a delay. Paying goes
 * through the streak, which adds to the manager's round score, hands out rewards, queues a card
 * and raises an event. Counts, achieved marks and cooldown times live in storage under keys made
 * from names, the first two only for chains that save.
 */
#include "hud/scores/KillStreak.h"

#include <algorithm>

#include "catalogue/products/Product.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/ZAVStorage.h"
#include "hud/scores/KillStreaksManagerUI.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"
#include "progression/rewards/Reward.h"
#include "store/analytics/AnalyticsWrapperStatistic.h"

DESCRIBE(KillStreak, Component) {
  FIELD(id).Required();
  FIELD(needeKills);
  FIELD(score);
  FIELD(coolDownSeconds);
  FIELD(killStreakType);
  FIELD(rewardList);
}

DESCRIBE(KillStreakChain, Component) {
  FIELD(name);
  FIELD(killStreaks);
  FIELD(looped);
  FIELD(saveCount);
  FIELD(delay);
  FIELD(allowedGameTypes);
  FIELD(myPlayerType);
  FIELD(myKill);
  FIELD(neededHeadshot);
  FIELD(revengeMy);
  FIELD(revengeTeammate);
  FIELD(weaponTypeSpecific);
  FIELD(specificWeaponIDs);
  FIELD(minDamagePercent);
  FIELD(maxDamagePercent);
  OPERATION(CheckAfterDelay);
}

DESCRIBE(KillStreaksManager, Component) {
  FIELD(killStreakChains);
  FIELD(unitaryKillStreaks);
}

thread_local Event<const KillStreak&> KillStreak::onAchieved;
thread_local Ref<KillStreaksManager> KillStreaksManager::instance;

namespace {
// Chains pass their name and streaks their id, so only the last part, Count against Achieved or
// AchievTime, keeps equal ones apart. Changing the format loses what players have saved.
std::string StreakKey(const std::string& name, const char* what) { return Join("KillStreakChain_", name, "_", what); }
}  // namespace

// --- One streak ---

KillStreak::KillStreak() = default;
// Defined here and not in the header, which only declares Reward: destroying the list of rewards
// needs the full type.
KillStreak::~KillStreak() = default;

bool KillStreak::achieved() const {
  return saveAchieved ? ZAVStorage::Get<bool>(StreakKey(id, "Achieved")) : _achieved;
}

void KillStreak::SetAchieved(bool isAchieved) {
  _achieved = isAchieved;
  if (saveAchieved) ZAVStorage::Set<bool>(StreakKey(id, "Achieved"), isAchieved);
  // A cooldown that is still running is not started again, so a repeated call does not prolong it.
  if (isAchieved && coolDownSeconds > 0 && !onCoolDown()) SetOnCoolDown(true);
}

bool KillStreak::onCoolDown() const {
  const int now = static_cast<int>(Clock::DeviceTime());
  const int start = StoredMoment{StreakKey(id, "AchievTime")}.NotAfter(now);
  // 0 stands for no cooldown. Begun at 1000 with 60 seconds, it holds up to and including 1060.
  return start != 0 && now - start <= coolDownSeconds;
}

void KillStreak::SetOnCoolDown(bool isOn) {
  ZAVStorage::Set<int>(StreakKey(id, "AchievTime"), isOn ? static_cast<int>(Clock::DeviceTime()) : 0);
}

void KillStreak::GiveReward() {
  KillStreaksManager::instance->roundScore += score;
  for (const Reward& reward : rewardList) reward.GiveReward();
  if (killStreakType != KillStreakType::Non) {
    if (KillStreaksManagerUI::instance) KillStreaksManagerUI::instance->AddToQueue({this, KillStreakUIType::Reward});
    AnalyticsWrapperStatistic::SendKillStreakComplete(ToText(killStreakType), id);
  }
  // Raised for the type Non as well, which gets neither a card nor analytics.
  onAchieved(*this);
}

void KillStreak::ShowProgress(int currentCount, int neededCount) {
  if (killStreakType == KillStreakType::Medal && KillStreaksManagerUI::instance)
    KillStreaksManagerUI::instance->AddToQueue({this, KillStreakUIType::Progress, currentCount, neededCount});
}

// --- A chain ---

int KillStreakChain::currentKills() const {
  return saveCount ? ZAVStorage::Get<int>(StreakKey(name, "Count")) : _currentKills;
}

void KillStreakChain::SetCurrentKills(int kills) {
  _currentKills = kills;
  if (saveCount) ZAVStorage::Set<int>(StreakKey(name, "Count"), kills);
}

bool KillStreakChain::onCoolDown() const {
  // A chain without streaks also answers true, since all_of holds for an empty list, so Count does
  // not raise its kills.
  return std::ranges::all_of(killStreaks, [](const Ref<KillStreak>& streak) { return streak->onCoolDown(); });
}

void KillStreakChain::Init() {
  SetCurrentKills(currentKills());
  for (const Ref<KillStreak>& streak : killStreaks) {
    // The flag comes first, because achieved() reads storage only when it is set.
    streak->saveAchieved = saveCount;
    streak->SetAchieved(streak->achieved());
  }
}

bool KillStreakChain::Check(const KillInfo& killInfo, int killerID) {
  // Qualifies has to run first: TakesRevenge dereferences the local player, and it clears the
  // marks it uses, which a kill that fails the other conditions must leave alone.
  if (!Qualifies(killInfo, killerID) || !TakesRevenge(killInfo)) return false;
  Count();
  return true;
}

bool KillStreakChain::Qualifies(const KillInfo& kill, int killerID) const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me || !GameController::IsPlaying(allowedGameTypes)) return false;
  if (myPlayerType != PlayerType::Non && me->isZombie != (myPlayerType == PlayerType::Zombie)) return false;
  if (!specificWeaponIDs.empty() && (!kill.product || std::ranges::count(specificWeaponIDs, kill.product->id) == 0))
    return false;
  // With myKill off, the player's own kills are refused, not merely optional.
  if (myKill != (killerID == me->viewId()) || (neededHeadshot && !kill.headshot)) return false;
  if (weaponTypeSpecific != WeaponTypeSpecific::Non && weaponTypeSpecific != kill.weaponTypeSpecific) return false;
  // One limit at -1 or below is enough to switch the damage check off; otherwise both ends of the
  // range are included.
  if (minDamagePercent <= -1 || maxDamagePercent <= -1) return true;
  const Ref<PlayerBehavior> victim = GameController::instance->FindPlayerViewId(kill.playerID);
  return victim && minDamagePercent <= victim->gamagePercentByMe() && victim->gamagePercentByMe() <= maxDamagePercent;
}

/// Each deed is avenged once.
bool KillStreakChain::TakesRevenge(const KillInfo& kill) {
  PlayerBehavior& me = *PlayerBehavior::MyPlayer();
  if (revengeMy) {
    if (me.lastKillerID == 0 || kill.playerID != me.lastKillerID) return false;
    me.lastKillerID = 0;
  }
  if (revengeTeammate) {
    const Ref<PlayerBehavior> victim = GameController::instance->FindPlayerViewId(kill.playerID);
    // The victim's last kill must be of someone other than the local player; 0 means that there is
    // none left to avenge.
    if (!victim || victim->lastKilledID == 0 || victim->lastKilledID == me.viewId()) return false;
    victim->lastKilledID = 0;
  }
  return true;
}

void KillStreakChain::Count() {
  if (!onCoolDown()) SetCurrentKills(currentKills() + 1);
  const auto next = std::ranges::find_if(
      killStreaks, [](const Ref<KillStreak>& streak) { return !streak->achieved() && !streak->onCoolDown(); });
  if (next == killStreaks.end()) return;
  KillStreak& streak = **next;
  if (currentKills() != streak.needeKills) {
    // Kills are counted from the start of the chain, progress from the streak before. With streaks
    // at 3 and 5, the fourth kill shows 1 of 2.
    const int base = next == killStreaks.begin() ? 0 : next[-1]->needeKills;
    return streak.ShowProgress(currentKills() - base, streak.needeKills - base);
  }
  streak.SetAchieved(true);
  if (delay <= 0) {
    streak.GiveReward();
    if (next + 1 == killStreaks.end()) Reset();
  } else if (!std::exchange(_isPayoutPending, true)) {
    // Only the first streak reached starts the timer; those reached before it runs out share that
    // one payout.
    CallLater("CheckAfterDelay", delay);
  }
}

void KillStreakChain::CheckAfterDelay() {
  const auto last = std::find_if(killStreaks.rbegin(), killStreaks.rend(),
                                 [](const Ref<KillStreak>& streak) { return streak->achieved(); });
  // A Reset in the meantime may have left nothing achieved; then nothing is paid.
  if (last != killStreaks.rend()) {
    (*last)->GiveReward();
    // Who has defeated three has defeated two.
    for (auto lesser = last + 1; lesser != killStreaks.rend(); ++lesser) KillStreak::onAchieved(**lesser);
  }
  Reset();
}

void KillStreakChain::Reset() {
  _isPayoutPending = false;
  SetCurrentKills(0);
  // Clearing the achieved marks leaves the cooldowns running; HardReset ends those too.
  for (const Ref<KillStreak>& streak : killStreaks) streak->Reset();
}

void KillStreakChain::HardReset() {
  Reset();
  for (const Ref<KillStreak>& streak : killStreaks) streak->SetOnCoolDown(false);
}

// --- All of a match ---

void KillStreaksManager::Wake() {
  instance = this;
  PlayerBehavior::OnNewKill.Add(this, &KillStreaksManager::OnNewKill);
  PlayerBehavior::OnRespawnMyPlayer.Add(this, &KillStreaksManager::ResetLoodedKillStreakChains);
  DefaultGameMode::OnRoundEnd.Add(this, &KillStreaksManager::ResetLoodedKillStreakChains);
  // The score outlasts the end of a round and is cleared only when the next one starts.
  DefaultGameMode::OnRestartRound.Add(this, &KillStreaksManager::ResetRoundScore);
  for (const Ref<KillStreakChain>& chain : killStreakChains) chain->Init();
}

void KillStreaksManager::OnNewKill(const KillInfo& killInfo, int killerID, const std::string&) {
  for (const Ref<KillStreakChain>& chain : killStreakChains) chain->Check(killInfo, killerID);
}

void KillStreaksManager::GiveUnitaryKillStreak(const std::string& killStreakID) {
  // Infinity meets any threshold, so only the id has to match.
  ChekUnitaryKillStreak(killStreakID, std::numeric_limits<float>::infinity());
}

bool KillStreaksManager::ChekUnitaryKillStreak(const std::string& killStreakID, float value) {
  const auto found = std::ranges::find_if(unitaryKillStreaks, [&](const Ref<KillStreak>& streak) {
    // Neither achieved marks nor cooldowns are asked here, so each fitting call pays again. A
    // streak that needs 50 pays at 50 but not at 49.5.
    return streak->id == killStreakID && static_cast<float>(streak->needeKills) <= value;
  });
  if (found == unitaryKillStreaks.end()) return false;
  (*found)->GiveReward();
  return true;
}

void KillStreaksManager::ResetLoodedKillStreakChains() {
  for (const Ref<KillStreakChain>& chain : killStreakChains)
    if (chain->looped) chain->Reset();
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->restoredHealth = 0;
}

void KillStreaksManager::ResetAllKillStreakChains() {
  for (const Ref<KillStreakChain>& chain : killStreakChains) chain->Reset();
}

void KillStreaksManager::ResetRoundScore() {
  roundScore = 0;
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->lastKillerID = 0;
}

void KillStreaksManager::HardReset() {
  for (const Ref<KillStreakChain>& chain : killStreakChains) chain->HardReset();
}
