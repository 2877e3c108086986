/*
 * Fires a mech's two weapon groups and reports their ranges. UpdateWeapons is the per-frame entry
 * for the owner: it reads the trigger flags that the controls set and leads through ShootNext to
 * ShootWeapon, which aims, fires and tells the other clients. The main group is paced by a timer
 * polled there, the additional group by the FireVolley routine, which opens a shooting window and
 * then reloads. Both groups share one numbering, main weapons first, and the remaining times kept
 * here also feed the gauges.
 */
#include <algorithm>

#include "controls/camera/TPSCamera.h"
#include "engine/core/Clock.h"
#include "vehicles/titans/TitanAnimatorWrapper.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanControlls.h"
#include "vehicles/titans/TitanTargetDetector.h"
#include "weapons/aiming/WeaponTargetDetector.h"
#include "weapons/firing/BaseWeapon.h"

// --- How far they reach ---

namespace {

using WeaponGroup = std::vector<Ref<BaseWeapon>>;

float Furthest(const WeaponGroup& group) {
  // Starting from zero makes an empty group report no reach.
  float distance = 0;
  for (const Ref<BaseWeapon>& weapon : group) distance = std::max(distance, weapon->maxDistance);
  return distance;
}

float Nearest(const WeaponGroup& group) {
  // min_element of an empty range gives its end, which must not be dereferenced.
  if (group.empty()) return 0;
  const auto minDistance = [](const Ref<BaseWeapon>& weapon) { return weapon->minDistance; };
  return minDistance(*std::ranges::min_element(group, {}, minDistance));
}

void RaiseForAll(const WeaponGroup& group, const Ref<Object>& sender, const char* event) {
  for (const Ref<BaseWeapon>& weapon : group) weapon->RiseEvent(sender, event);
}

}  // namespace

float TitanBehavior::MainWeaponsMaxDistance() const { return Furthest(mainWeapons); }
float TitanBehavior::AdditionalWeaponsMaxDistance() const { return Furthest(additionalWeapons); }
float TitanBehavior::MainWeaponsMinDistance() const { return Nearest(mainWeapons); }
float TitanBehavior::AdditionalWeaponsMinDistance() const { return Nearest(additionalWeapons); }

float TitanBehavior::MinDistanceForHomingWeapon() const {
  // If both groups home, the main one decides; if neither does, there is no lower limit.
  if (mainWeaponsIsHoming) return MainWeaponsMinDistance();
  return additionalWeaponsIsHoming ? AdditionalWeaponsMinDistance() : 0;
}

// --- The triggers ---

void TitanBehavior::UpdateWeapons() {
  if (!isMine()) return;
  // Ending the reload comes before the trigger is read, so a held trigger can fire in the very
  // frame the reload runs out.
  if (_isReloading && !_mainReload.IsRunning()) EndMainReload();
  if (!mainWeaponsShooting) alreadyShootingMainWeapons = false;
  else if (!_isReloading) ShootMainWeapons();
  if (additionalWeaponsShooting) ShootAdditionalWeapons();
  // Held down, the trigger asks again each frame; the request has no effect until the running
  // volley and its reload are over.
  if (repeatAdditionalWeaponsShooting) StartShootingAdditionalWeapons();
}

void TitanBehavior::ResetWeapons() {
  mainWeaponsShooting = alreadyShootingMainWeapons = false;
  additionalWeaponsShooting = repeatAdditionalWeaponsShooting = false;
  mainWeaponsCurrentTimeToReload = mainWeaponsMaxTimeToReload;
  additionalWeaponsCurrentTimeToReload = additionalWeaponsShootingTime;
  // This flag, not the timer, is what holds back the main shots, so clearing it is enough to make
  // them ready.
  _isReloading = false;
  _volley.Stop();
  for (const Ref<BaseWeapon>& weapon : mainWeapons) weapon->SetIsReloading(false);
}

/// It reloads after each shot, or each time that all fired at once.
void TitanBehavior::ShootMainWeapons() {
  // ShootNext divides by the group's size, so an empty group must not reach it.
  if (mainWeapons.empty()) return;
  mainWeaponsCurrentTimeToReload -= Clock::RealFrameTime();
  if (ShootNext(true) && !alreadyShootingMainWeapons) {
    alreadyShootingMainWeapons = cycleShootAnimation;
    ShowShooting(true);
  }
  BeginMainReload();
}

void TitanBehavior::BeginMainReload() {
  constexpr float worthShowing = 1;  // after each shot of a quick gun the gauge would flicker
  alreadyShootingMainWeapons = false;
  if (TitanControlls::instance && reloadMainWeaponsTime >= worthShowing)
    TitanControlls::instance->StartReloadMainAmmo(reloadMainWeaponsTime);
  if (!mainWeaponReloadAnimation.empty()) topAnimatorWrapper->SetTrigger(mainWeaponReloadAnimation);
  for (const Ref<BaseWeapon>& weapon : mainWeapons) weapon->SetIsReloading(true);
  RaiseForAll(mainWeapons, this, "Reload");
  _isReloading = true;
  // The timer raises no event when it ends; UpdateWeapons polls it and calls EndMainReload.
  _mainReload.Begin(reloadMainWeaponsTime);
}

void TitanBehavior::EndMainReload() {
  _isReloading = false;
  mainWeaponsCurrentTimeToReload = mainWeaponsMaxTimeToReload;
  for (const Ref<BaseWeapon>& weapon : mainWeapons) weapon->SetIsReloading(false);
  RaiseForAll(mainWeapons, this, "EndReload");
}

void TitanBehavior::StartShootingAdditionalWeapons() {
  // The routine covers the reload as well, so a press during either is ignored rather than queued.
  if (!_volley.IsRunning()) _volley = StartRoutine(FireVolley());
}

Routine TitanBehavior::FireVolley() {
  additionalWeaponsShooting = true;
  // A reference to the field the gauge reads: it falls to zero during the volley, stays there
  // while reloading and jumps back to full at the end.
  float& left = additionalWeaponsCurrentTimeToReload;
  for (left = additionalWeaponsShootingTime; left > 0; left -= Clock::FrameTime()) co_await NextFrame();
  left = 0;
  additionalWeaponsShooting = false;

  // The reload time counts from the start of the volley. With 10 seconds and a volley of 3, 7 are
  // left to wait; with 2 and 3 the result would be negative and is held at 0.
  const float reload = std::max(0.0f, reloadAdditionalWeaponsTime - additionalWeaponsShootingTime);
  if (TitanControlls::instance) TitanControlls::instance->StartReloadAdditionalAmmo(reload);
  // Shot triggers that are still pending are cleared first, so that none plays over the reload.
  for (const std::string& trigger : additionalWeaponsAnimations) topAnimatorWrapper->ResetTrigger(trigger);
  if (!additionalWeaponReloadAnimation.empty()) topAnimatorWrapper->SetTrigger(additionalWeaponReloadAnimation);
  RaiseForAll(additionalWeapons, this, "Reload");
  co_await Seconds(reload);
  RaiseForAll(additionalWeapons, this, "EndReload");
  left = additionalWeaponsShootingTime;
}

void TitanBehavior::ShootAdditionalWeapons() {
  if (additionalWeapons.empty() || _volleyShot.IsRunning()) return;
  // The pause starts before the attempt, so a refused shot, such as one without a lock, also waits
  // for the next turn.
  _volleyShot.Begin(timeBetweenAdditWeaponShots);
  if (ShootNext(false)) ShowShooting(false);
}

// --- A shot ---

bool TitanBehavior::ShootNext(bool isMain) {
  const int count = static_cast<int>((isMain ? mainWeapons : additionalWeapons).size());
  const int first = isMain ? 0 : static_cast<int>(mainWeapons.size());
  int& last = isMain ? currentShootingMainWeapon : currentShootingAdditionalWeapon;
  // Goes round the group, and moves on even if the shot then fails. With 2 main and 3 additional
  // weapons, a last additional index of 2 becomes (2 + 1) % 3 = 0, which is weapon number 2.
  last = (last + 1) % count;
  if ((isMain ? timeBetweenMainWeaponShots : timeBetweenAdditWeaponShots) > 0) return ShootWeapon(first + last);
  bool hasFired = false;
  // With no time between shots the whole group fires together. The |= does not short-circuit, so
  // one success does not keep the rest from firing.
  for (int i = 0; i < count; ++i) hasFired |= ShootWeapon(first + i);
  return hasFired;
}

// Turns a shared number into a weapon. With 2 main and 3 additional ones, 1 is the second main
// weapon, 4 the third additional one, and 5 gives null.
Ref<BaseWeapon> TitanBehavior::FindWeapon(int number) const {
  const int mains = static_cast<int>(mainWeapons.size());
  if (number < 0 || number >= mains + std::ssize(additionalWeapons)) return nullptr;
  return number < mains ? mainWeapons[number] : additionalWeapons[number - mains];
}

bool TitanBehavior::ShootWeapon(int number) {
  const Ref<BaseWeapon> weapon = FindWeapon(number);
  // A camera hit point of zero is taken as having nothing to aim at.
  if (!weapon || (TPSCamera::instance && TPSCamera::instance->cameraHitPoint == Vector3::Zero)) return false;
  const bool isMain = number < std::ssize(mainWeapons);
  const TitanTargetDetector& detector = TargetDetector();
  const TitanTargetDetector::AimPoint aim = detector.GetAutoPointForShoot(isMain);
  if (isMain ? mainWeaponsIsHoming : additionalWeaponsIsHoming) {
    if (!aim.isLocked) return false;
    // The weapon has a detector of its own, so the mech's target must be handed over before Shoot
    // is called.
    weapon->WeaponTargetDetector().nearestEnemy = detector.nearestEnemy;
    weapon->WeaponTargetDetector().enemyCatchedForHomingMissle = true;
  }
  weapon->SetStrength(1);
  // Set anew before each shot, so the pace comes from the timers here and not from a charger
  // running down.
  weapon->SetChargerAmmoNew(10);
  weapon->SetSpreadWeapon(weaponSpread);
  // A zero vector from Shoot is read as no shot, and then neither the others nor the animation
  // hear of it.
  if (weapon->Shoot(aim.place) == Vector3::Zero) return false;
  // The number is sent instead of the weapon; each client looks it up in its own lists, so their
  // order must agree everywhere.
  RPC("ShowWeaponShot", To::Others, number, aim.place);
  return true;
}

void TitanBehavior::ShowWeaponShot(int weapon, Vector3 point) { ShowShotOf(FindWeapon(weapon), point); }

void TitanBehavior::ShowShooting(bool isMain) const {
  const std::vector<std::string>& triggers = isMain ? mainWeaponsAnimations : additionalWeaponsAnimations;
  if (triggers.empty()) return;
  if ((isMain ? timeBetweenMainWeaponShots : timeBetweenAdditWeaponShots) > 0) {
    const int last = isMain ? currentShootingMainWeapon : currentShootingAdditionalWeapon;
    // Uses the index that ShootNext has just advanced, so it must run after the shot. Fewer
    // triggers than weapons is fine: index 3 with 2 triggers plays the second.
    topAnimatorWrapper->SetTrigger(triggers[last % triggers.size()]);
  } else {
    for (const std::string& trigger : triggers) topAnimatorWrapper->SetTrigger(trigger);
  }
}
