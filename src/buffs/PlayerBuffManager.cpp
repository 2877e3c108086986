/*
 * Holds the player's buffs in two stores: items that are carried, and sets kept under an id until
 * their countdown ends. A change to either store resets the triggers concerned where needed,
 * clears the published damage reductions and then raises OnRefreshBuffs, in that order, so that
 * listeners can publish afresh. Questions run the other way: FindBuffs collects by type from one
 * store or both, CheckCanUse asks the triggers, and the callers add up what is left. Since asking
 * can spend a trigger, a question is not free of effects although its method is const.
 */
#include "buffs/PlayerBuffManager.h"

#include <algorithm>

#include "buffs/sources/BuffController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Room.h"
#include "foundation/runtime/CooldownManager.h"
#include "hud/status/BuffManagerUi.h"
#include "inventory/carrying/InventoryController.h"
#include "match/rounds/DefaultGameMode.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"

DESCRIBE(PlayerBuffManager, Component) {}

thread_local Event<> PlayerBuffManager::OnRefreshBuffs;
thread_local Event<> PlayerBuffManager::OnNewKill;

namespace {

// Compares with Equals, not by pointer. The item is captured by reference, so the predicate must
// not outlive the argument.
auto SameItemAs(const ItemPtr& item) {
  return [&item](const ItemPtr& other) { return other->Equals(*item); };
}

// The pointer belongs to the list, which has to stay alive while it is used; null if no buff has
// the type.
const BuffApplyerBase* FirstBuffOf(const BuffList& buffs, BuffType type) {
  const auto found = std::ranges::find(buffs, type, [](const auto& buff) { return buff->buffParameter.buffType; });
  return found == buffs.end() ? nullptr : found->get();
}

}  // namespace

void PlayerBuffManager::Start() {
  FollowInventory();
  // Only the item list is emptied at the end of a round, and both kinds of beginning fill it
  // again. Sets by id stay until their countdown ends.
  DefaultGameMode::OnRoundEnd.Add(this, &PlayerBuffManager::ClearDictionaryBuffs);
  for (Event<>* beginning : {&DefaultGameMode::OnStartRound, &DefaultGameMode::OnRestartRound})
    beginning->Add(this, &PlayerBuffManager::TakeUpInventory);
  BuffController::OnUseBoost.Add(this, &PlayerBuffManager::UseBoost);
  // The countdown is already gone here, so false keeps RemoveBoost from resetting it. Countdowns
  // of triggers run in the same manager; their ids have no set and are ignored.
  CooldownManager::OnRemoveTimer.Add(this, [this](const std::string& uId) { RemoveBoost(uId, false); });
  OnNewKill.Add(this, &PlayerBuffManager::IncludeKillTimers);
}

// --- What he carries ---

void PlayerBuffManager::FollowInventory() {
  const Ref<PlayerInventory> inventory = InventoryController::Inventory();
  if (!inventory) return;
  inventory->onAddItemToStorage.Add(this, &PlayerBuffManager::AddBuffsInStored);
  inventory->onRemoveItemFromStorage.Add(this, &PlayerBuffManager::RemoveBuffs);
  inventory->onSelectWeapon.Add(this, &PlayerBuffManager::AddBuffs);
  inventory->onUnselectWeapon.Add(this, &PlayerBuffManager::RemoveBuffs);
  // The events tell of later changes only, so what is already carried has to be read once.
  TakeUpInventory();
}

/// It may have started first; and clothes are put on once for all rounds.
void PlayerBuffManager::TakeUpInventory() {
  const Ref<PlayerInventory> inventory = InventoryController::Inventory();
  if (!inventory) return;
  for (const auto& [type, storage] : inventory->Storages())
    if (type != StorageType::environment)
      for (const ItemPtr& item : inventory->GetAllItems(type)) AddBuffsInStored(item);
  // The weapon in hand goes straight to AddBuffs, as AddBuffsInStored turns weapons away. With no
  // weapon selected, AddBuffs ignores the null.
  AddBuffs(inventory->SelectedWeapon());
}

/// Weapons and grenades count in the hands only, boosts once they are used.
void PlayerBuffManager::AddBuffsInStored(const ItemPtr& item) {
  if (!ItemAs<ItemWeapon>(item) && !ItemAs<ItemGrenade>(item) && !ItemAs<ItemConsumableCooldown>(item)) AddBuffs(item);
}

void PlayerBuffManager::AddBuffs(const ItemPtr& item) {
  // An equal item that is already listed is turned away. TakeUpInventory may run again with the
  // same items, and without this their buffs would count twice.
  if (!item || item->listBuffs.empty() || std::ranges::any_of(buffsOnPlayer, SameItemAs(item))) return;
  buffsOnPlayer.push_back(item);
  ClearPlayerPropBuffs();
  OnRefreshBuffs();
}

void PlayerBuffManager::RemoveBuffs(const ItemPtr& item) {
  // Nothing erased means the item never counted, such as a grenade that left the storage without
  // having been in hand; then no refresh is needed.
  if (!item || std::erase_if(buffsOnPlayer, SameItemAs(item)) == 0) return;
  // The buffs live on with the item, so a spent one-off trigger would still be spent when the item
  // is taken up again.
  ResetTriggerByRemoveBuffs(item->listBuffs);
  ClearPlayerPropBuffs();
  OnRefreshBuffs();
}

// --- Sets by id ---

bool PlayerBuffManager::AddBuff(const std::string& id, const BuffList& listBuffs, float timeToApplication,
                                bool rewriteTimer, bool showTimer, bool isProduct, std::string_view nameIcon) {
  // The time is replaced only if asked for and if RewriteTimer finds something to rewrite;
  // otherwise it is added through IcrementTimer.
  if (const Ref<CooldownManager>& timers = CooldownManager::instance)
    if (!rewriteTimer || !timers->RewriteTimer(id, timeToApplication)) timers->IcrementTimer(id, timeToApplication);
  const bool isNew = Store(id, listBuffs);
  // A set that exists gets more time but keeps its buffs and the state of its triggers, and
  // listeners are not told.
  if (isNew) Renew(id);
  if (BuffManagerUi::instance)
    BuffManagerUi::instance->AddBoost(id, timeToApplication, std::string(nameIcon), showTimer, isProduct);
  return isNew;
}

void PlayerBuffManager::AddBoost(const std::string& id, const BuffList& listBuffs, float timeToApplication,
                                 std::string_view nameIcon, std::function<void()> onComlete,
                                 std::function<void()> onRemove) {
  if (CooldownManager::instance)
    CooldownManager::instance->IcrementTimer(id, timeToApplication, std::move(onComlete), std::move(onRemove));
  Store(id, listBuffs);
  if (BuffManagerUi::instance)
    BuffManagerUi::instance->AddBoost(id, timeToApplication, std::string(nameIcon), false, false);
  // Unlike AddBuff this runs for an existing set too, so each further boost makes its one-off
  // triggers usable again.
  Renew(id);
}

void PlayerBuffManager::UseBoost(const ItemConsumableCooldown& item) {
  if (item.listBuffs.empty()) return;
  const std::string& id = item.Id;
  float total = item.timeToApplication;
  // What IcrementTimer returns is added to the item's own time: with 10 for the item and 4
  // returned, bars and regeneration get 14.
  if (CooldownManager::instance) total += CooldownManager::instance->IcrementTimer(id, item.timeToApplication);
  Store(id, item.listBuffs);
  // Read from the store, because an earlier set under this id keeps its own buffs. The copy keeps
  // them alive for the pointer `healing`, whatever the listeners called by Renew do to the store.
  const BuffList buffs = buffsOnPlayerUid[id];
  Renew(id);

  const Ref<BuffManagerUi>& bars = BuffManagerUi::instance;
  if (bars) bars->AddBoost(id, total, item.nameIconBoost, true, true);
  // Regeneration adds nothing through Apply; the player has to be given its numbers: valueX as the
  // amount each time, valueY as the seconds between.
  if (const BuffApplyerBase* healing = FirstBuffOf(buffs, BuffType::Regeneration)) {
    pBehavior->UseRegenerationBuff(id, {.customParameters = healing->customParameters,
                                        .damage = healing->buffParameter.valueX,
                                        .tick = healing->buffParameter.valueY,
                                        .duration = total});
    if (bars) bars->AddRegeneration(id, total);
  }
  if (bars && FirstBuffOf(buffs, BuffType::RunningSpeedChange)) bars->AddAcceleration(id, total);
}

bool PlayerBuffManager::Store(const std::string& id, const BuffList& listBuffs) {
  // try_emplace leaves an existing set untouched, so the published properties need clearing only
  // for a new one.
  const bool isNew = buffsOnPlayerUid.try_emplace(id, listBuffs).second;
  if (isNew) ClearPlayerPropBuffs();
  return isNew;
}

void PlayerBuffManager::Renew(const std::string& id) {
  // Store must have run for this id before, as operator[] would otherwise insert an empty set.
  ResetTriggerByRemoveBuffs(buffsOnPlayerUid[id]);
  OnRefreshBuffs();
}

void PlayerBuffManager::RemoveBoost(const std::string& uId, bool needHideUi) {
  // Taken out first, so that listeners no longer find the set, while its buffs stay alive here
  // until their triggers are reset.
  const auto set = buffsOnPlayerUid.extract(uId);
  if (!set) return;
  ResetTriggerByRemoveBuffs(set.mapped());
  ClearPlayerPropBuffs();
  OnRefreshBuffs();
  // Last on purpose: if ending the countdown raises OnRemoveTimer for this id, the nested call
  // finds no set and returns at once.
  if (needHideUi && CooldownManager::instance) CooldownManager::instance->ResetTimer(uId);
}

/// The refresh that follows publishes those that still hold.
void PlayerBuffManager::ClearPlayerPropBuffs() {
  using Keys = PlayerPropsKeys;
  // Needed because a reduction is published only when its value is not zero; without these neutral
  // values one that has ended would go on standing for the other players.
  const std::pair<std::string_view, Value> nothing[] = {
      {Keys::reductionDamageBodyIsAllWeapon, false}, {Keys::reductionDamageBodyParameters, {}},
      {Keys::reductionDamageBodyValuePercent, 0.0f}, {Keys::reductionDamageHeadIsAllWeapon, false},
      {Keys::reductionDamageHeadParameters, {}},     {Keys::reductionDamageHeadValuePercent, 0.0f}};
  for (const auto& [key, value] : nothing) NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), key, value);
}

// --- Triggers ---

void PlayerBuffManager::IncludeKillTimers() {
  // IncludeTimer raises OnRefreshBuffs in the middle of this loop. FindBuffs returns a list of its
  // own, so listeners may change the stores meanwhile.
  for (const auto& buff : FindBuffs(std::nullopt))
    for (const auto& trigger : buff->listTriggers)
      if (auto* byKill = dynamic_cast<BuffTriggerKill*>(trigger.get())) byKill->IncludeTimer();
}

// Only one-off triggers react to this. Countdowns of kill and cooldown triggers run on, so
// dropping an item and picking it up again does not shorten its cooldown.
void PlayerBuffManager::ResetTriggerByRemoveBuffs(const BuffList& listBuffs) {
  for (const auto& buff : listBuffs)
    for (const auto& trigger : buff->listTriggers) trigger->ResetTriggerByRemoveBuff();
}

void PlayerBuffManager::ResetTriggersOnBuffs() {
  // In contrast to a removal this also ends the countdowns of kill and cooldown triggers. Sets by
  // id are left as they are.
  for (const auto& buff : FindBuffs(std::nullopt, Sets::Items))
    for (const auto& trigger : buff->listTriggers) trigger->ResetTrigger();
}

BuffType PlayerBuffManager::FindBuffOnIdTrigger(const std::string& uId) const {
  // Items are searched before sets by id, and the first match decides.
  for (const auto& buff : FindBuffs(std::nullopt))
    for (const auto& trigger : buff->listTriggers)
      if (trigger->buffTriggerParameters.uId == uId) return buff->buffParameter.buffType;
  return BuffType::None;
}

bool PlayerBuffManager::CheckCanUse(const BuffApplyerBase& buff) const {
  // All triggers must agree, and the first refusal ends the asking. Their order in the record
  // matters: with a chance before a cooldown, a failed roll leaves the cooldown unspent. Without
  // triggers the answer is yes.
  return std::ranges::all_of(buff.listTriggers,
                             [&](const auto& trigger) { return !pBehavior->isDead() && trigger->CanUse(); });
}

// --- Questions ---

BuffList PlayerBuffManager::FindBuffs(std::optional<BuffType> buffType, Sets from) const {
  // Collects without asking any trigger, so this alone spends nothing. The pointers are shared
  // with the stores, hence trigger state changed through the result is changed for good.
  BuffList found;
  const auto search = [&](const BuffList& buffs) {
    for (const auto& buff : buffs)
      if (!buffType || buff->buffParameter.buffType == buffType) found.push_back(buff);
  };
  if (from != Sets::Ids)
    for (const ItemPtr& item : buffsOnPlayer) search(item->listBuffs);
  if (from != Sets::Items)
    for (const auto& [id, buffs] : buffsOnPlayerUid) search(buffs);
  return found;
}

BuffList PlayerBuffManager::Usable(BuffType buffType, Sets from) const {
  BuffList buffs = FindBuffs(buffType, from);
  // Each buff of the type is asked exactly once per call; calling twice for one event could spend
  // a trigger twice or get a different answer.
  std::erase_if(buffs, [&](const auto& buff) { return !CheckCanUse(*buff); });
  return buffs;
}

float PlayerBuffManager::GetBuff(BuffType buffType, float value) const {
  float sum = 0;
  // Each buff works on the original value, so they add up and do not compound: 10 and 20 per cent
  // of 200 give 20 + 40 = 60.
  for (const auto& buff : Usable(buffType)) sum += buff->Apply(value);
  return sum;
}

std::vector<EffectiveDistanceSettings> PlayerBuffManager::GetBuff(BuffType buffType) const {
  std::vector<EffectiveDistanceSettings> points;
  // Only distance-based buffs return points here; the base class returns none.
  for (const auto& buff : Usable(buffType)) std::ranges::copy(buff->Apply(), std::back_inserter(points));
  return points;
}

float PlayerBuffManager::GetBuffValueUnApply(BuffType buffType) const {
  float sum = 0;
  // Takes valueX as it stands, which also serves types whose Apply returns 0.
  for (const auto& buff : Usable(buffType)) sum += buff->buffParameter.valueX;
  return sum;
}

void PlayerBuffManager::UpdatePropsBuff(BuffType buffType) const {
  // Publishing asks the triggers as well, so it can start the countdown of a cooldown trigger.
  for (const auto& buff : Usable(buffType)) buff->UpdateProps();
}

float PlayerBuffManager::GetProcentSpeedNegative(float value) const {
  float sum = 0;
  // Items are left out, and so are sets marked with valueBool, since those slow the targets and
  // not the carrier.
  for (const auto& buff : Usable(BuffType::RunningSpeedChangeNegative, Sets::Ids))
    if (!buff->buffParameter.valueBool) sum += buff->Apply(value);
  return sum;
}

SpeedNegativeParameters PlayerBuffManager::GetProcentSpeedNegativeThrow() const {
  SpeedNegativeParameters slowing;
  for (const auto& buff : FindBuffs(BuffType::RunningSpeedChangeNegative)) {
    // The mark is tested before the triggers, which is why Usable is not called: it would also
    // spend the triggers of slowings meant for the carrier.
    if (!buff->buffParameter.valueBool || !CheckCanUse(*buff)) continue;
    slowing.value += buff->buffParameter.valueX;
    // Values add up while the longest duration holds: -10 for 2 seconds and -20 for 3 give -30 for
    // 3.
    slowing.duration = std::max(slowing.duration, buff->buffParameter.valueY);
  }
  return slowing;
}

std::vector<BleedingOrRegenerationParameters> PlayerBuffManager::Bleedings(Sets from) const {
  std::vector<BleedingOrRegenerationParameters> bleedings;
  for (const auto& buff : Usable(BuffType::Bleeding, from))
    bleedings.push_back({.customParameters = buff->customParameters,
                         .damage = buff->buffParameter.valueX,
                         .tick = buff->buffParameter.valueY,
                         .duration = buff->buffParameter.valueZ,
                         .isPoisoning = from == Sets::Items});
  return bleedings;
}

std::vector<BleedingOrRegenerationParameters> PlayerBuffManager::GetParametersBleedingBuffOnId() const {
  return Bleedings(Sets::Ids);
}

std::vector<BleedingOrRegenerationParameters> PlayerBuffManager::GetParametersBleedingBuffOnItem() const {
  return Bleedings(Sets::Items);
}

// --- A lost connection ---

void PlayerBuffManager::SetReconnetParameters(float timeBlinding, float timeStun) {
  _timeBlindingReconnect = timeBlinding;
  _timeStunReconnect = timeStun;
}

void PlayerBuffManager::UseReconnetParameters() {
  // Set to zero before use, so a second call does not blind or stun the player again.
  if (const float seconds = std::exchange(_timeBlindingReconnect, 0); seconds > 0) pBehavior->GetBlinding(seconds);
  if (const float seconds = std::exchange(_timeStunReconnect, 0); seconds > 0) pBehavior->GetStun(seconds);
}
