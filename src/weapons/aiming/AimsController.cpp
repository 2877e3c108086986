/*
 * Switches and colours the crosshair of the local player, and shows his hits, his kills and a
 * second mark at the point of impact. SetAimType picks the spread marks and the centre sprite, and
 * later calls for shots, colours and hits work on that choice. The second mark is placed anew at
 * each call, and its alpha moves a step toward a goal that depends on the distance.
 */
#include "weapons/aiming/AimsController.h"

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraSettings.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetRoot.h"
#include "foundation/ZAVExtensions.h"
#include "weapons/aiming/AimItem.h"

DESCRIBE(AimsController, Component) {
  FIELD(_allAims).Required();
  FIELD(_pistolAim).Required();
  FIELD(_shotGunAim).Required();
  FIELD(_rifleAim).Required();
  FIELD(_spriteCentreDefault).Required();
  FIELD(_spriteCentrePistol).Required();
  FIELD(_colorDefault);
  FIELD(_colorEnemy);
  FIELD(_colorTeam);
  FIELD(_aimHitController).Required();
  FIELD(_killMark).Required();
  FIELD(_killMarkTime);
  FIELD(_supplementAim).Required();
  FIELD(_rectSupplementAim);
  FIELD(_criticalDistance);
  FIELD(_alphaForCriticalDistance);
  FIELD(_speedLerpAlpha);
}

thread_local Ref<AimsController> AimsController::instance;

void AimsController::Wake() {
  instance = this;
  object.SetLocalPosition(Vector3::Zero);
  for (const Ref<AimItem>& aim : {_pistolAim, _shotGunAim, _rifleAim}) aim->object.SetActive(false);
  _spriteCentreDefault->object.SetActive(true);
  _spriteCentrePistol->object.SetActive(false);
  // All three begin at the sprite's own alpha, which stays the goal for targets beyond the
  // critical distance.
  _currentAlpha = _desiredAlpha = _startAlpha = _supplementAim->color.a;
  _supplementAim->object.SetActive(false);
  // Called by hand, so that the ticks and the kill mark also start hidden.
  OnDisable();
}

void AimsController::OnDisable() {
  _aimHitController->object.SetActive(false);
  _killMark->SetActive(false);
}

// --- The crosshair ---

Sprite& AimsController::Centre() const {
  return curentrAimType == AimTypes::Pistol ? *_spriteCentrePistol : *_spriteCentreDefault;
}

void AimsController::SetAimType(AimTypes aimType) {
  if (aimType == curentrAimType) return;
  // The old crosshair must go before the type changes, because Centre() picks its sprite by the
  // type and would no longer find the old one.
  ShowOpticalAim(false);
  _aimHitController->object.SetActive(false);
  curentrAimType = aimType;
  _aim = nullptr;
  if (aimType == AimTypes::Pistol) _aim = _pistolAim;
  if (aimType == AimTypes::Rifle) _aim = _rifleAim;
  if (aimType == AimTypes::Shotgun) _aim = _shotGunAim;
  ShowOpticalAim(true);
  // The two centre sprites keep separate colours, so the one now shown may still have the tint of
  // an earlier target.
  SetColor(AimPoint::Default);
}

void AimsController::ShowOpticalAim(bool isShown) {
  if (_aim) _aim->object.SetActive(isShown);
  // Grenades show no centre at all, while blows have no spread marks but keep the default centre.
  Centre().object.SetActive(isShown && curentrAimType != AimTypes::Grenade);
}

void AimsController::ToggleAimsActive(bool isShown) { _allAims->SetActive(isShown); }

void AimsController::Shoot(float spread) {
  if (_aim) _aim->Shoot(spread);
}

void AimsController::SetColor(AimPoint aimPoint) {
  _currentAimPoint = aimPoint;
  Centre().color = aimPoint == AimPoint::Enemy ? _colorEnemy : aimPoint == AimPoint::Team ? _colorTeam : _colorDefault;
}

// --- Hits ---

void AimsController::ShowAimHit(float damage, float DPS, bool isCritical) {
  // Switched on before SetDamage, since waking the hit controller hides its items and would undo
  // the choice.
  _aimHitController->object.SetActive(true);
  _aimHitController->SetDamage(damage, DPS, isCritical, curentrAimType);
}

void AimsController::ShowAimDead() {
  if (!object.IsActive()) return;
  // The routine of an earlier kill would otherwise hide the new mark before its time.
  _killMarkTimer.Stop();
  _killMarkTimer = StartRoutine(ShowKillMark());
}

Routine AimsController::ShowKillMark() {
  // Off and on again, so that a mark still shown from the last kill is activated afresh.
  _killMark->SetActive(false);
  _killMark->SetActive(true);
  co_await Seconds(_killMarkTime);
  _killMark->SetActive(false);
}

// --- The second mark ---

void AimsController::ActivateSupplementAim(Vector3 pointHit, float distance) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  const bool isSprinting =
      player && (player->tController->needSprintAnimation || player->tController->isPlayerInSprint());
  const Ref<Camera> interface = WidgetRoot::CurrentCamera();
  if (isBlockedSupplementAim || isSprinting || !interface) return DeactivateSupplementAim();

  const Vector3 place = ZAVExtensions::WorldToUI(pointHit, *CameraSettings::instance->WorldCamera, *interface);
  if (_rectSupplementAim.Contains({place.x, place.y})) return DeactivateSupplementAim();
  _supplementAim->object.SetPosition(place);
  _supplementAim->object.SetActive(true);
  SetAlphaSupplementAim(distance);
}

void AimsController::SetAlphaSupplementAim(float distance) {
  _desiredAlpha = distance <= _criticalDistance ? _alphaForCriticalDistance : _startAlpha;
  // At 60 frames a second and a speed of 12, each call covers 0.2 of the remaining gap.
  _supplementAim->color.a = _currentAlpha = Lerp(_currentAlpha, _desiredAlpha, _speedLerpAlpha * Clock::FrameTime());
}

void AimsController::DeactivateSupplementAim() {
  _supplementAim->object.SetActive(false);
  // The next showing then starts from the last goal and not from a half-finished fade.
  _currentAlpha = _desiredAlpha;
}
