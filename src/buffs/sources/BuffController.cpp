/*
 * Takes the local player through the use of a medkit or a boost. UseBuff remembers item and buff,
 * starts sound, animation and countdown, and leaves a routine waiting. That routine ends in
 * Complete, which applies the buff, takes one item away and starts the cooldown, unless CancelBuff
 * stops it first. Both go through EndApplication, which clears the current item and buff, so what
 * they still need of them has to be fetched before. _dictionaryBoosts holds uses and cooldowns
 * alike, one entry for each item id, and follows the events of CooldownManager.
 */
#include "buffs/sources/BuffController.h"

#include "buffs/kinds/BuffBase.h"
#include "combatants/animation/IKControl.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/sound/AudioSource.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Sprite.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CooldownManager.h"
#include "hud/Showing.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/WalkWindow.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/screens/InventoryUI.h"
#include "match/rounds/DefaultGameMode.h"
#include "net/connection/NetworkSession.h"

DESCRIBE(BuffController, Component) { FIELD(_audioMixerGroup); }

thread_local Ref<BuffController> BuffController::instance;
thread_local Event<const ItemConsumableCooldown&> BuffController::OnUseBoost;

namespace {

constexpr float STANDART_DURATION_HEAL_ANIM = 4;
constexpr std::string_view interlineationUid = "waitCooldown";  // before an item's id, it names its countdown

Ref<SceneObject> MedkitIndicator() {
  return GameTopWindow::instance ? GameTopWindow::instance->ApplicationMedKitAnimation : nullptr;
}

}  // namespace

void BuffController::Wake() {
  instance = this;
  _audioSource = object.Find<AudioSource>();
  if (_audioSource) _audioSource->output = _audioMixerGroup;
  NetworkSession::OnCreateMyPlayer.Add(this, &BuffController::PlayerCreated);
  NetworkSession::OnDisconnect.Add(this, &BuffController::CancelBuff);
  DefaultGameMode::OnRoundEnd.Add(this, &BuffController::CancelBuff);
}

void BuffController::Start() {
  // The player may have been created before Wake subscribed, so he is looked for once by hand; if
  // there is none yet, nothing happens.
  PlayerCreated();
  CooldownManager::OnRemoveTimer.Add(this, &BuffController::RemoveItemFromDictionaryWaitCooldown);
  CooldownManager::OnLastTimeComplete.Add(this, &BuffController::UpdateLastTimeCooldown);
}

void BuffController::PlayerCreated() {
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer()) player->buffController = this;
}

// --- Questions ---

bool BuffController::IsCurrent(const std::string& id) const { return currentItem && currentItem->Id == id; }

bool BuffController::CanUseBuff(const std::shared_ptr<ItemConsumableCooldown>& item) const {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!item || !player || player->isDead() || !isCanUseBuffOnId(item->Id)) return false;
  return item->BuffEnum == BuffEnum::boost || player->health() != player->maxHealth();
}

// Zero when nothing waits. Otherwise it is what CooldownManager reported last, or the full time
// until its first report.
float BuffController::GetCurentTimeCooldown(const std::string& id) const {
  return _dictionaryBoosts.contains(id) ? _dictionaryBoosts.at(id).currentTime : 0;
}

// A use and the cooldown after it share one key, so this asks for the timer that StartWaiting
// added under it.
float BuffController::GetFullTimeCooldown(const std::string& id) const {
  return CooldownManager::instance ? CooldownManager::instance->GetStartTime(Join(interlineationUid, id)) : 0;
}

bool BuffController::GetIsTimeApplicationOrCooldown(const std::string& id) const {
  return _dictionaryBoosts.contains(id) && _dictionaryBoosts.at(id).isTimeApplication;
}

// --- Using ---

float BuffController::UseBuff(const std::shared_ptr<ItemConsumableCooldown>& item) {
  return CanUseBuff(item) ? UseBuff(item, item->Buff()) : 0;
}

// Doesn't ask whether the item may be used, as the other overload does: the caller needs a living
// player, an item, and no use under way. Without a buff it answers 0 and changes nothing.
float BuffController::UseBuff(const ItemPtr& item, std::shared_ptr<BuffBase> buff) {
  if (!buff) return 0;
  PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  const float seconds = buff->settings.timeToApplication;
  _currentBuff = std::move(buff);
  currentItem = item;
  PlaySound();
  player.HideOpticalAimer();
  player.StopAdditionalAiming();

  const auto consumable = ItemAs<ItemConsumableCooldown>(item);
  if (consumable && consumable->BuffEnum == BuffEnum::healpack) ShowIndicator(seconds);
  StartWaiting(item->Id, {seconds, true});
  _waitTimeApplication = StartRoutine(WaitTimeApplication());

  // The animation is fitted to the use: 2 seconds give 4 / 2 = 2, and 8 seconds give 0.5. A use
  // that takes no time is left out, as it would divide by zero.
  if (seconds > 0) player.PlayHealingAnimationOnline(STANDART_DURATION_HEAL_ANIM / seconds);
  if (player.tController->isPlayerInSprint()) WalkWindow::instance->joystickWalk->StopSprint();
  if (player.ikControl) player.ikControl->ikActive = false;
  return seconds;
}

void BuffController::PlaySound() {
  const BuffSettings& settings = _currentBuff->settings;
  if (!_audioSource || !settings.audioClip) return;
  _audioSource->clip = settings.audioClip;
  // A volume of 0 in the settings counts as not set and becomes 0.75, so it can't be used to
  // silence a clip.
  _audioSource->volume = settings.volume != 0 ? settings.volume : 0.75f;
  _audioSource->Play();
}

void BuffController::ShowIndicator(float seconds) {
  const Ref<SceneObject> indicator = MedkitIndicator();
  if (!indicator) return;
  indicator->SetActive(true);
  Sprite& ring = *indicator->Find<Sprite>();
  ring.fillAmount = 0;
  // Linear, so that the ring shows the share of time gone by: half full after 2 of 4 seconds. The
  // tween is kept for EndApplication to kill.
  _indicatorFill = TweenFill(ring, 1, seconds).Ease(Ease::Linear);
}

Routine BuffController::WaitTimeApplication() {
  const double end = Clock::RealTime() + _currentBuff->settings.timeToApplication;
  // At least one frame passes, even if the use takes no time, so UseBuff is through before
  // Complete clears what it works with.
  do co_await NextFrame();
  while (Clock::RealTime() < end);
  Complete();
}

void BuffController::Complete() {
  // Copies, because EndApplication empties both fields. Of a stack only one piece is used: with 5
  // medkits, 1 is removed and 4 remain.
  const auto buff = _currentBuff;
  const auto stack = ItemAs<ItemConsumable>(currentItem);
  const ItemPtr used = stack ? stack->WithCount(1) : currentItem;
  EndApplication();  // first: the last of a stack that leaves the inventory would cancel it

  PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  buff->ApplyImmideatly(player);
  InventoryController::Inventory()->RemoveItem(used);
  if (const auto boost = ItemAs<ItemConsumableCooldown>(used)) OnUseBoost(*boost);
  player.StopHealingAnimationOnline(false);

  if (buff->settings.cooldown <= 0) return;
  if (const Ref<InventoryUI> screen = InventoryUI::instance) {
    screen->HideCooldown(used->Id);
    screen->ShowCooldown(used->Id, buff->settings.cooldown, false);
  }
  // The second wait under the same id, now with isTimeApplication false: the item can't be used
  // until this entry is gone.
  StartWaiting(used->Id, {buff->settings.cooldown, false});
}

void BuffController::InterruptBuff() {
  if (isActiveBuff() && _currentBuff->settings.isInterruptible) CancelBuff();
}

void BuffController::CancelBuff() {
  if (!isActiveBuff()) return;
  // Must come before the fields are cleared, or the routine would still reach Complete, with no
  // buff to apply.
  _waitTimeApplication.Stop();
  if (InventoryUI::instance) InventoryUI::instance->HideCooldown(currentItem->Id);
  EndApplication();
  if (GameTopWindow::instance) SetShown(GameTopWindow::instance->ReloadAnimation, false);
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer()) player->StopHealingAnimationOnline(true);
}

void BuffController::CancelByMoving() {
  // Fetched before CancelBuff forgets the item, since the message depends on its kind.
  const auto used = ItemAs<ItemConsumableCooldown>(currentItem);
  if (!isActiveBuff()) return;
  CancelBuff();
  if (!used || !GameTopWindow::instance) return;
  const char* term = used->BuffEnum == BuffEnum::boost ? "Common/standStillToDrink" : "Common/standStillToHeal";
  GameTopWindow::instance->ShowMessages(ScriptLocalization::Get(term));
}

/// Its countdown goes by the game's time and may be behind.
void BuffController::EndApplication() {
  if (_audioSource) _audioSource->Stop();
  Tweens::Kill(_indicatorFill);
  SetShown(MedkitIndicator(), false);
  if (CooldownManager::instance) CooldownManager::instance->ResetTimer(Join(interlineationUid, currentItem->Id));
  // Has to go before a cooldown can begin: StartWaiting doesn't overwrite an entry, so the
  // cooldown would pass for a use still under way.
  _dictionaryBoosts.erase(currentItem->Id);
  currentItem = nullptr;
  _currentBuff = nullptr;
}

// --- Waiting ---

void BuffController::StartWaiting(const std::string& id, const Waiter& waiter) {
  _dictionaryBoosts.try_emplace(id, waiter);
  if (CooldownManager::instance) CooldownManager::instance->AddTimer(Join(interlineationUid, id), waiter.currentTime);
}

void BuffController::UpdateLastTimeCooldown(const std::string& name, float timeLeft) {
  if (!name.starts_with(interlineationUid)) return;
  // Cuts the prefix off: "waitCooldownmedkit" without its first 12 characters is "medkit". An id
  // that no longer waits is passed over and gets no new entry.
  const auto found = _dictionaryBoosts.find(name.substr(interlineationUid.size()));
  if (found != _dictionaryBoosts.end()) found->second.currentTime = timeLeft;
}

// With its entry gone, an item can be used again. Should the timer of a use run out before the
// routine does, IsCurrent still makes isCooldown answer true.
void BuffController::RemoveItemFromDictionaryWaitCooldown(const std::string& name) {
  if (name.starts_with(interlineationUid)) _dictionaryBoosts.erase(name.substr(interlineationUid.size()));
}
