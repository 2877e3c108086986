#include <algorithm>
#include <cmath>

#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/PlayerStateController.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "combatants/player/PlayerTransformNet.h"
#include "engine/core/Clock.h"
#include "engine/maths/Maths.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/widgets/Sprite.h"
#include "hud/Showing.h"
#include "hud/markers/UITagManager.h"
#include "hud/status/ResurrectionProgress.h"
#include "hud/windows/GameTopWindow.h"
#include "inventory/screens/InventoryUI.h"
#include "match/GameController.h"
#include "net/connection/NetworkSession.h"
#include "social/party/ConnectPartyController.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/equipping/EquipmentWeaponManager.h"
#include "weapons/equipping/WeaponManager.h"

/// In a battle royale, whoever has party mates left does not die at once: he lies there, gets weaker, and can be
/// helped. His own device decides how he is; the others see it in his state stream.

/// Everybody writes his own number. So of those who have mine, only who has come with me belongs to me.
bool PlayerBehavior::AreInOneParty(const PlayerBehavior& a, const PlayerBehavior& b) {
  const ConnectPartyController& mine = ConnectPartyController::Instance();
  return a.props && b.props && a.props->IsInParty() && a.props->partyId == b.props->partyId &&
         mine.IsMate(a.ownerId()) == mine.IsMate(b.ownerId());
}

bool PlayerBehavior::IsPartyMate(const PlayerBehavior& player) {
  const Ref<PlayerBehavior> me = MyPlayer();
  return me && AreInOneParty(*me, player);
}

bool PlayerBehavior::canResurrect() {
  if (!isMine()) return canResurrectOnline;
  const auto canHelp = [&](const Ref<PlayerBehavior>& mate) {
    return mate && mate.Get() != this && IsPartyMate(*mate) && !mate->isDead() && !mate->waitingResurrection;
  };
  canResurrectOnline =
      GameController::IsPlaying(TypeGame::Brawlfields) && !_inWater && _currentResurrectionHP >= 1 &&
      (NetworkSession::AwaitsOthers() || std::ranges::any_of(GameController::instance->listPlayers, canHelp));
  return canResurrectOnline;
}

void PlayerBehavior::SetCurrentResurrectionHP(int points) { _currentResurrectionHP = std::max(0, points); }

int PlayerBehavior::GetMaxResurrectionHP() const {
  return resurrectionHPSettings.empty() ? 100 : resurrectionHPSettings.front();
}

int PlayerBehavior::GetResurrectionHP() const {
  if (resurrectionHPSettings.empty()) return 100;
  return resurrectionHPSettings[std::clamp<std::size_t>(resurrectionsCount, 0, resurrectionHPSettings.size() - 1)];
}

// --- Down, and up again ---

void PlayerBehavior::HideControlsWhileDowned() {
  _hiddenWhileDowned = UITagManager::instance().ToggleUIobjects(UITag::DisableOn_Resurrection, false);
}

void PlayerBehavior::OnStartWaitingResurrection() {
  if (isMine()) {
    waitingResurrection = true;
    if (_currentCar) GetOutOfCar(false);  // first: who is out may do all that one does on foot
    if (tController) tController->ChangeState(PlayerState::Grabble);
    if (playerStateController && !IsInTheSky()) playerStateController->ChangeCameraState(PlayerState::Grabble, false);
    canShoot = false;
    _thisLife.resurrectionHPStep = 0;
    SetCurrentResurrectionHP(GetResurrectionHP());
    ++resurrectionsCount;
    HideControlsWhileDowned();
    if (InventoryUI::instance) InventoryUI::instance->Close();
  }
  if (weaponManager) weaponManager->SetVisibleWeapon(false);
  SetShown(resurrectionTrigger, true);
  if (!animatorWrapper) return;
  if (isFreeFalling) animatorWrapper->FreeFallStage();  // he lies down once he has landed
  if (inParachute) animatorWrapper->ParachuteStage();
}

void PlayerBehavior::OnStopWaitingResurrection() {
  if (!waitingResurrection && !_lastWaitingResurrection) return;
  SetHelper(0);
  const bool isUpAgain = !respawnInProgress && health() > 0;
  if (isUpAgain && (isMine() || IsTeammate()) && _resurrectionParticles) _resurrectionParticles->Play();
  SetShown(resurrectionTrigger, false);
  if (weaponManager && !isDead()) weaponManager->SetVisibleWeapon(true);
  if (!isMine()) return;
  if (tController) {
    tController->RevivePlayer();
    canShoot = tController->playerState != PlayerState::Stun;
  }
  waitingResurrection = false;
  for (const Ref<SceneObject>& control : std::exchange(_hiddenWhileDowned, {}))
    if (control) control->SetActive(true);
}

void PlayerBehavior::SwitchWeaponToKnuckles() {
  const char* category = GameController::IsPlaying(TypeGame::Brawlfields) ? "RAVLO" : "Weapons";
  if (const Ref<Product> fists = ProductConfig::knuckles[category]; fists && weaponManager)
    weaponManager->equipedManager->EquipWeapon(fists->id, nullptr, false);
}

void PlayerBehavior::CountDownResurrection() {
  if (NetworkSession::IsCutOff()) return;  // no mate could help him
  if (GameTopWindow::instance)
    GameTopWindow::instance->resurrectionHPBar->SetFillAmount(_currentResurrectionHP / 100.0f);
  if (!canResurrect()) return KillByLastDamager();  // nobody is left who could help
  if (resurrectionInProgress) return WatchHelper();
  _thisLife.resurrectionHPStep += Clock::FrameTime() * resurrectionHPDecreaseSpeed;
  const float whole = std::floor(_thisLife.resurrectionHPStep);
  _thisLife.resurrectionHPStep -= whole;
  SetCurrentResurrectionHP(_currentResurrectionHP - static_cast<int>(whole));
  if (_currentResurrectionHP < 1) KillByLastDamager();
}

void PlayerBehavior::KillByLastDamager() { Kill(lastDamagePlayerId, "", Vector3::Zero, false, _thisLife.hitBy, {}); }

void PlayerBehavior::ManageOtherWaitingRessuractionState() {
  if (waitingResurrection == _lastWaitingResurrection) return;
  if (waitingResurrection) OnStartWaitingResurrection();
  else OnStopWaitingResurrection();
  _lastWaitingResurrection = waitingResurrection;
}

// --- Helped up by a mate. All devices hear of it in one order, so that of two only the first one helps ---

bool PlayerBehavior::CanHelpUp() const {
  return isMine() && !isDead() && !waitingResurrection && !inCar && !inHelic && !IsInTheSky() && tController &&
         tController->playerState != PlayerState::Liedown;
}

Ref<PlayerBehavior> PlayerBehavior::DownedMateIn(const Collider& trigger) {
  if (trigger.object.tag != "ResurrectionTrigger") return nullptr;
  const Ref<PlayerBehavior> player = trigger.object.FindAbove<PlayerBehavior>();
  return player && player->waitingResurrection && IsTeammate(player) && !player->isMine() ? player : nullptr;
}

/// As long as he stands there he can begin, also after he had to break off.
void PlayerBehavior::OnTriggerStay(Collider& other) {
  const Ref<ResurrectionProgress>& progress = ResurrectionProgress::instance;
  if (!progress || progress->resurrectioningPlayer || !CanHelpUp()) return;
  const Ref<PlayerBehavior> mate = DownedMateIn(other);
  if (mate && !mate->resurrectionInProgress) progress->Init(*mate, timeOfRevival);
}

void PlayerBehavior::OnTriggerExit(Collider& other) {
  if (isMine() && !waitingResurrection && DownedMateIn(other)) InterapRessurection();
}

void PlayerBehavior::StartRessurection(PlayerBehavior& downed) {
  if (!downed.resurrectionInProgress && CanHelpUp())
    downed.netView()->Call("StartRessurectionRPC", To::AllInOrder, downed.ownerId(), timeOfRevival);
}

void PlayerBehavior::StartRessurectionRPC(int, float, const CallInfo& info) {
  if (resurrectionInProgress || !waitingResurrection || info.sender == ownerId()) return;
  _helperCalledAt = info.time;
  SetHelper(info.sender);
}

void PlayerBehavior::InterapRessurection() {
  const Ref<PlayerBehavior> downed = std::exchange(resurrectioningPlayer, nullptr);
  if (ResurrectionProgress::instance) ResurrectionProgress::instance->Hide();
  if (downed && downed->Helper().Get() == this)
    downed->netView()->Call("InterapRessurectionRPC", To::AllInOrder, downed->ownerId());
}

void PlayerBehavior::InterapRessurectionRPC(int, const CallInfo& info) {
  if (!resurrectionInProgress || (info.sender != _helper && info.sender != ownerId())) return;
  _helperCalledAt = info.time;
  SetHelper(0);
}

/// Calls may come before the state that they speak of, most of all to who was away. The owner is right, as soon as he
/// must have heard of the last one.
void PlayerBehavior::FollowHelper(int number, double time) {
  if (number == _helper || time < _helperCalledAt + longestWay) return;
  const Ref<PlayerBehavior> helper = GameController::instance->FindPlayer(number);
  if (number == 0 || (CanBeHelpedBy(helper) && AreInOneParty(*this, *helper))) SetHelper(number);
}

/// The helper's time is over on two devices. Only that of the downed one gets him up.
void PlayerBehavior::Ressuract(PlayerBehavior& downed) {
  resurrectioningPlayer = nullptr;
  if (&downed != this || !waitingResurrection) return;
  SetHealth(Truncated(static_cast<float>(maxHealth()) * resurrectionRestoreHPPercent));
  if (lerpScript) ++lerpScript->incrementHealth;
  OnStopWaitingResurrection();
}

Ref<PlayerBehavior> PlayerBehavior::Helper() const {
  return _helper && GameController::instance ? GameController::instance->FindPlayer(_helper) : nullptr;
}

void PlayerBehavior::SetHelper(int number) {
  ShowHelp(false);
  _helper = number;
  _isHelperDismissed = false;
  resurrectionInProgress = number != 0;
  if (resurrectionInProgress) ShowHelp(true);
}

/// The two whom it concerns see how long it takes.
void PlayerBehavior::ShowHelp(bool isHelping) {
  const Ref<PlayerBehavior> helper = Helper();
  if (helper && helper->animatorWrapper) helper->animatorWrapper->SwitchHelping(isHelping);
  const bool isByMe = helper && helper->isMine();
  if (!isMine() && !isByMe) return;
  if (isByMe && !isHelping && helper->resurrectioningPlayer.Get() != this) return;  // he may help another one already
  if (isByMe) helper->resurrectioningPlayer = isHelping ? this : nullptr;
  const Ref<ResurrectionProgress>& progress = ResurrectionProgress::instance;
  if (!progress) return;
  if (!isHelping) return progress->Hide();
  progress->Init(*this, timeOfRevival);
  progress->StartRessuraction();
}

bool PlayerBehavior::CanBeHelpedBy(const Ref<PlayerBehavior>& mate) const {
  constexpr float reach = 5;
  return mate && !mate->isDead() && !mate->waitingResurrection &&
         Distance(mate->object.Position(), object.Position()) < reach;
}

/// On the device of the downed one: a helper who has died, gone or left breaks off, whatever his own device says.
void PlayerBehavior::WatchHelper() {
  if (CanBeHelpedBy(Helper()) || std::exchange(_isHelperDismissed, true)) return;
  netView()->Call("InterapRessurectionRPC", To::AllInOrder, ownerId());
}
