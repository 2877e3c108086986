/*
 * Gives the player stored rewards that last for a number of rounds. The state of each TimedBuff
 * lies in ZAVStorage under its asset name: whether it is active, and how many rounds it has had.
 * TimedBuffManager loads the assets and listens to the game mode: a round's start announces what
 * has ended and applies what is active, its end counts. An inactive buff with a count above 0 is
 * one whose end hasn't been told yet.
 */
#include "buffs/sources/TimedBuff.h"

#include "buffs/PlayerBuffManager.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "foundation/ZAVDebug.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/ZAVStorage.h"
#include "hud/Showing.h"
#include "hud/messages/GameplayNotificationController.h"
#include "match/rounds/DefaultGameMode.h"

DESCRIBE(TimedBuff, Asset) {
  FIELD(iconName);
  FIELD(roundsCount);
  FIELD(listBuffs);
}

bool TimedBuff::isActive() const { return ZAVStorage::Get<bool>("TimedBuff_IsActive_" + name); }
int TimedBuff::roundsInUse() const { return ZAVStorage::Get<int>("TimedBuff_RoundsInUse_" + name); }
void TimedBuff::SetRoundsInUse(int rounds) { ZAVStorage::Set<int>("TimedBuff_RoundsInUse_" + name, rounds, true); }

void TimedBuff::SetActive(bool active) {
  // Zeroed when switched off too, so a buff that is switched off by hand is not announced as
  // ended.
  SetRoundsInUse(0);
  ZAVStorage::Set<bool>("TimedBuff_IsActive_" + name, active, true);
  if (active) ZAVDebug::Log("******* Activate TimedBuff: " + name);
}

void TimedBuff::ApplyBuff() {
  constexpr float wholeRound = 9999;  // all countdowns end with it
  ZAVDebug::Log("******* Apply TimedBuff: " + name);
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player || !player->buffManager) return;
  // Created at the first use and handed over again in later rounds.
  if (_buffs.empty()) _buffs = BuffCreator::GetInstances(listBuffs);
  player->buffManager->AddBuff(name, _buffs, wholeRound, true, false, false, iconName);
  Tell("_begins");
}

void TimedBuff::OnEndRound() {
  SetRoundsInUse(roundsInUse() + 1);
  if (roundsInUse() < roundsCount) return;
  SetActive(false);
  // Must follow SetActive, which zeroes the count. With roundsCount 3, the third round's end
  // leaves the buff inactive with a count of 3, which TellItsEnd finds at the next start and
  // clears.
  SetRoundsInUse(roundsCount);  // until he was told
}

void TimedBuff::TellItsEnd() {
  if (isActive() || roundsInUse() == 0) return;
  SetRoundsInUse(0);
  Tell("_ends");
}

void TimedBuff::Tell(const char* what) const {
  constexpr float untilHeLooks = 4;  // past the list of players, and what the mode asks for
  Later(PlayerBehavior::MyPlayer(), untilHeLooks, [term = Join("Buffs/", name, what)] {
    if (const Ref<GameplayNotificationController> news = GameplayNotificationController::instance)
      news->AddTopNotification(ScriptLocalization::Get(term), 0, TypeOfNotification::Default);
  });
}

thread_local std::vector<Ref<TimedBuff>> TimedBuffManager::_allTimedBuff;

void TimedBuffManager::Init() {
  // Every access to the list comes through here, so the handlers must be added only once. As long
  // as no asset is found, the next call tries again.
  if (!_allTimedBuff.empty()) return;
  _allTimedBuff = Resources::LoadAll<TimedBuff>("TimedBuffs/");
  if (_allTimedBuff.empty()) return;
  const Ref<Object> whileLoaded = _allTimedBuff.front();
  DefaultGameMode::OnStartRound.Add(whileLoaded, &OnRoundStart);
  DefaultGameMode::OnRestartRound.Add(whileLoaded, &OnRoundStart);
  DefaultGameMode::OnRoundEnd.Add(whileLoaded, &OnRoundEnd);
}

const std::vector<Ref<TimedBuff>>& TimedBuffManager::allTimedBuffs() {
  Init();
  return _allTimedBuff;
}

std::vector<Ref<TimedBuff>> TimedBuffManager::activeTimedBuffs() {
  // A copy: the filter leaves the shared list whole, and a buff may switch itself off while
  // OnRoundEnd goes through the result.
  std::vector<Ref<TimedBuff>> active = allTimedBuffs();
  std::erase_if(active, [](const Ref<TimedBuff>& buff) { return !buff->isActive(); });
  return active;
}

// Changes only what is stored; the effect itself comes with the next start of a round. A name that
// no asset has does nothing.
void TimedBuffManager::SetActiveTimedBuff(std::string_view buffName, bool active) {
  for (const Ref<TimedBuff>& buff : allTimedBuffs())
    if (buff->name == buffName) buff->SetActive(active);
}

void TimedBuffManager::OnRoundStart() {
  for (const Ref<TimedBuff>& buff : allTimedBuffs()) buff->TellItsEnd();
  for (const Ref<TimedBuff>& buff : activeTimedBuffs()) buff->ApplyBuff();
}

void TimedBuffManager::OnRoundEnd() {
  for (const Ref<TimedBuff>& buff : activeTimedBuffs()) buff->OnEndRound();
}
