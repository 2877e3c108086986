#include <algorithm>
#include <cmath>

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/widgets/Sprite.h"
#include "hud/markers/UITagManager.h"
#include "hud/windows/GameTopWindow.h"
#include "inventory/screens/InventoryUI.h"
#include "match/GameController.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/equipping/WeaponManager.h"

/// In a battle royale, whoever has party mates left does not die at once: he lies there, gets weaker, and can be
/// helped.

bool PlayerBehavior::IsPartyMate(const PlayerBehavior& player) {
  const Ref<PlayerBehavior> me = MyPlayer();
  return me && me->props && player.props && me->props->IsInParty() && me->props->partyId == player.props->partyId;
}

bool PlayerBehavior::canResurrect() {
  if (!isMine()) return canResurrectOnline;
  const auto canHelp = [&](const Ref<PlayerBehavior>& mate) {
    return mate && mate.Get() != this && IsPartyMate(*mate) && !mate->isDead() && !mate->waitingResurrection;
  };
  canResurrectOnline = GameController::IsPlaying(TypeGame::Brawlfields) && !_inWater && _currentResurrectionHP >= 1 &&
                       std::ranges::any_of(GameController::instance->listPlayers, canHelp);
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

namespace {

void ShowBeingDowned(bool isDowned) {
  if (GameTopWindow::instance) GameTopWindow::instance->resurrectionHPBar->object.SetActive(isDowned);
  UITagManager::instance().ToggleUIobjects(UITag::DisableOn_Resurrection, !isDowned);
}

}  // namespace

// STAND-IN: first forms of being downed: nobody can help him up
void PlayerBehavior::OnStartWaitingResurrection() {
  if (weaponManager) weaponManager->SetVisibleWeapon(false);
  if (isMine()) {
    if (tController) tController->ChangeState(PlayerState::Grabble);
    canShoot = false;
    _thisLife.resurrectionHPStep = 0;
    SetCurrentResurrectionHP(GetResurrectionHP());
    ++resurrectionsCount;
    waitingResurrection = true;
    ShowBeingDowned(true);
    if (InventoryUI::instance) InventoryUI::instance->Close();
    if (_currentCar) GetOutOfCar(false);
  }
  if (resurrectionTrigger) resurrectionTrigger->SetEnabled(true);
}

void PlayerBehavior::OnStopWaitingResurrection() {
  if (!waitingResurrection && !_lastWaitingResurrection) return;
  resurrectionInProgress = false;
  if (resurrectionTrigger) resurrectionTrigger->SetEnabled(false);
  if (weaponManager) weaponManager->SetVisibleWeapon(true);
  if (!isMine()) return;
  if (tController) {
    tController->RevivePlayer();
    canShoot = tController->playerState != PlayerState::Stun;
  }
  waitingResurrection = false;
  ShowBeingDowned(false);
}

void PlayerBehavior::CountDownResurrection() {
  if (GameTopWindow::instance)
    GameTopWindow::instance->resurrectionHPBar->SetFillAmount(_currentResurrectionHP / 100.0f);
  if (!canResurrect()) return KillByLastDamager();  // nobody is left who could help
  if (resurrectionInProgress) return;
  _thisLife.resurrectionHPStep += Clock::FrameTime() * resurrectionHPDecreaseSpeed;
  const float whole = std::floor(_thisLife.resurrectionHPStep);
  _thisLife.resurrectionHPStep -= whole;
  SetCurrentResurrectionHP(_currentResurrectionHP - static_cast<int>(whole));
  if (_currentResurrectionHP < 1) KillByLastDamager();
}

void PlayerBehavior::KillByLastDamager() { DieBy(lastDamagePlayerId); }

void PlayerBehavior::ManageOtherWaitingRessuractionState() {
  if (waitingResurrection == _lastWaitingResurrection) return;
  if (waitingResurrection) OnStartWaitingResurrection();
  else OnStopWaitingResurrection();
  _lastWaitingResurrection = waitingResurrection;
}
