/*
 * Fills and opens the window that a dead player sees, and counts down to his return. Killer,
 * weapon and time come through separate setters, and ShowWindow then opens the parts. A flag that
 * follows the events of the round decides whether anything may appear; it starts as false, so
 * nothing opens before a round starts or restarts. The countdown is a chain of one-second tweens
 * bound to this object, which lets it be stopped as a whole.
 */
#include "hud/results/DeathWindowManager.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/spectating/KillCameraController.h"
#include "controls/spectating/SpectatorController.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/picture/Texture.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/TypeGame.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"

DESCRIBE(DeathWindowManager, Component) {
  FIELD(_container).Required();
  FIELD(_containerRespawn).Required();
  FIELD(headline).Required();
  FIELD(_nameLabel).Required();
  FIELD(_weaponLabel).Required();
  FIELD(_weaponTexture).Required();
  FIELD(_timer).Required();
  FIELD(_barTimer).Required();
  FIELD(_buttonPanoramicView).Required();
  OPERATION(ActivateStaticCamera);
}

thread_local Ref<DeathWindowManager> DeathWindowManager::instance;

void DeathWindowManager::Wake() {
  instance = this;
  DisableButtonPanoramicView();
  SpectatorController::OnSpectator.Add(this, &DeathWindowManager::DisableKillerInfo);
  // Two handlers for one event: the first keeps later calls from opening the window, the second
  // closes what is open already.
  DefaultGameMode::OnRoundEnd.Add(this, &DeathWindowManager::SwitchOff);
  DefaultGameMode::OnRoundEnd.Add(this, &DeathWindowManager::DisableAll);
  DefaultGameMode::OnRestartRound.Add(this, &DeathWindowManager::SwitchOn);
  DefaultGameMode::OnStartRound.Add(this, &DeathWindowManager::SwitchOn);
}

void DeathWindowManager::Start() { _timer->object.SetActive(CanShowTimer()); }

bool DeathWindowManager::CanShowTimer() {
  return GameController::instance && !GameController::IsPlaying(TypeGame::Brawlfields);
}

void DeathWindowManager::SetRespawnTime(float seconds) {
  _respawnTime = seconds;
  _timer->object.SetActive(_isActive && CanShowTimer());
  // It may come after the window, at the same death.
  if (_containerRespawn->IsActiveSelf() && seconds > 0) ShowTimer(seconds);
}

void DeathWindowManager::SetKillerInfo(const Ref<PlayerBehavior>& killer) {
  // A player who killed himself is treated like one without a killer: both get the plain headline.
  headline->text = ScriptLocalization::Get(killer && !killer->isMine() ? "Hud/KilledBy" : "Hud/Killed");
  _nameLabel->text = killer ? killer->nick() : "";
  // HideWindow switched the label off at the last death.
  _nameLabel->object.SetActive(true);
}

void DeathWindowManager::SetCause(const std::string& headlineTerm, const std::string& name) {
  headline->text = ScriptLocalization::Get(headlineTerm);
  _nameLabel->text = name;
}

void DeathWindowManager::SetWeapon(const std::string& weaponName, const std::string& iconName) {
  _weaponLabel->text = weaponName;
  _weaponTexture->texture = Resources::Load<Texture>("AtlasShopGuns/" + iconName);
  // Outside of a round the text and picture are still set, but stay hidden.
  _weaponLabel->object.SetActive(_isActive);
  _weaponTexture->object.SetActive(_isActive);
}

void DeathWindowManager::ShowWindow() {
  const Ref<KillCameraController>& killCamera = KillCameraController::instance;
  // The button is offered only while the kill camera reports its static mode; otherwise it is left
  // as it was.
  if (killCamera && killCamera->IsActiveStaticCameraMode()) _buttonPanoramicView->SetActive(_isActive);
  _container->SetActive(_isActive);
  _containerRespawn->SetActive(_isActive);
  // Uses the time that was set last. If SetRespawnTime comes later, it starts the countdown
  // itself, as the container is active by then.
  if (_isActive && _respawnTime > 0) ShowTimer(_respawnTime);
}

// Shows the seconds, fills the bar within one second and calls itself with one less: 3 gives 3, 2,
// 1, 0 and stops. From 2.5 the last call gets -0.5, which is shown as 0.
void DeathWindowManager::ShowTimer(float seconds) {
  if (!CanShowTimer()) return;
  // Ends a countdown that is still running, so that two do not write to the same label in turn.
  Tweens::KillAllOf(*this);
  _barTimer->SetFillAmount(0);
  _timer->text = ToText(std::max(seconds, 0.0f));
  if (seconds > 0)
    TweenFill(*_barTimer, 1, 1).Target(this).OnComplete(this, [this, seconds] { ShowTimer(seconds - 1); });
}

// The labels are switched off one by one, not only their containers. Each therefore returns only
// when its setter is called for the next death: the timer by SetRespawnTime, the name by
// SetKillerInfo, the weapon by SetWeapon.
void DeathWindowManager::HideWindow() {
  Tweens::KillAllOf(*this);
  for (const Ref<Label>& label : {_timer, _nameLabel, _weaponLabel}) label->object.SetActive(false);
  _weaponTexture->object.SetActive(false);
  DisableAll();
}

void DeathWindowManager::ActivateStaticCamera() {
  const Ref<KillCameraController>& killCamera = KillCameraController::instance;
  // Asked first, so that the button stays if the camera cannot switch.
  if (!killCamera || !killCamera->CanIncludeStaticCamera()) return;
  DisableButtonPanoramicView();
  killCamera->ActivateStaticCamera();
}

void DeathWindowManager::DisableButtonPanoramicView() { _buttonPanoramicView->SetActive(false); }

void DeathWindowManager::DisableKillerInfo() { _container->SetActive(false); }

void DeathWindowManager::DisableAll() {
  DisableKillerInfo();
  _containerRespawn->SetActive(false);
  DisableButtonPanoramicView();
}
