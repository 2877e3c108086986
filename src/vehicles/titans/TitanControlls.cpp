/*
 * Links the on-screen buttons and gauges to the mech the player is steering. StartControlls picks
 * that mech; until StopControlls, button presses become flags on it, which its weapon code and its
 * TitanController read in their own updates. In the other direction, Update draws fuel, ammunition
 * and button states from the mech's fields, and the mech calls in to start the reload displays.
 * Both weapon groups go through the same display code by way of Group.
 */
#include "vehicles/titans/TitanControlls.h"

#include <cmath>

#include "controls/sticks/CameraZone.h"
#include "controls/sticks/CameraZoneEnabler.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/Smoothing.h"
#include "hud/Showing.h"
#include "hud/status/ReloadingUI.h"
#include "lobby/widgets/SimpleButtons.h"
#include "vehicles/titans/TitanAnimatorWrapper.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanController.h"
#include "vehicles/titans/TitanTargetDetector.h"

DESCRIBE(TitanControlls, Component) {
  // These widgets are used below without null checks, so each has to be set in the content.
  FIELD(shootMainWeaponsButton).Required();
  FIELD(shootAdditionalWeaponsButton).Required();
  FIELD(shootAllWeaponsButton).Required();
  FIELD(useJetpack).Required();
  FIELD(mainWeaponsReloadingUI).Required();
  FIELD(additionalWeaponsReloadingUI).Required();
  FIELD(jetpackFuel).Required();
  FIELD(mainWeaponAmmoBar).Required();
  FIELD(additionalWeaponAmmoBar).Required();
  FIELD(mainWeaponAmmoTime).Required();
  FIELD(additionalWeaponAmmoTime).Required();
  FIELD(aimSprite).Required();
  FIELD(mainWeaponsButton).Required();
  FIELD(additionalWeaponsButton).Required();
  FIELD(mainWeaponsButtonInactive).Required();
  FIELD(additionalWeaponsButtonInactive).Required();
}

// Other code must check this for null, as the mech's weapon code does before it shows a reload.
thread_local Ref<TitanControlls> TitanControlls::instance;

// --- Whose controls they are ---

void TitanControlls::OnEnable() {
  const auto bind = [this](const Ref<ClickCallback>& button, void (TitanControlls::*handler)(bool)) {
    // Assigned, not added, so enabling the controls again does not make one press count twice.
    button->click = [this, handler](bool isDown) { (this->*handler)(isDown); };
  };
  bind(shootMainWeaponsButton, &TitanControlls::ShootMainWeapons);
  bind(shootAdditionalWeaponsButton, &TitanControlls::ShootAdditionalWeapons);
  bind(shootAllWeaponsButton, &TitanControlls::ShootAllWeapons);
  bind(useJetpack, &TitanControlls::UseJetpack);
}

void TitanControlls::StartControlls(TitanBehavior& titan) {
  // Called again for the same mech, it changes nothing, so buttons being held keep their effect.
  if (_titan.Get() == &titan) return;
  StopControlls();
  _titan = titan;
}

void TitanControlls::StopControlls() {
  // The mech is let go first; from here on a button handler finds none and returns.
  const Ref<TitanBehavior> titan = std::exchange(_titan, nullptr);
  if (!titan) return;
  // Releasing a button can no longer reach this mech, so a trigger held now would stay pulled for
  // good.
  titan->mainWeaponsShooting = titan->additionalWeaponsShooting = titan->repeatAdditionalWeaponsShooting = false;
  titan->titanController->usingJetpack = false;
  for (const Ref<Label>& label : {mainWeaponAmmoTime, additionalWeaponAmmoTime}) label->object.SetActive(false);
}

// --- The buttons ---

void TitanControlls::TurnView(bool isDown) {
  // Hands the press on to the camera zone, so a finger on a fire button can turn the view too.
  if (const Ref<CameraZone> zone = CameraZoneEnabler::GetCameraZone()) zone->PressFromButton(isDown);
}

bool TitanControlls::HasLockedTarget() const { return _titan->TargetDetector().enemyCatchedForHomingMissle; }

void TitanControlls::ShootMainWeapons(bool isDown) {
  if (!_titan) return;
  // A homing group does not fire without a lock, but the press still reaches the view below.
  const bool fires = isDown && (!_titan->mainWeaponsIsHoming || HasLockedTarget());
  if (!fires && _titan->cycleShootAnimation && _titan->alreadyShootingMainWeapons)
    _titan->topAnimatorWrapper->SetTrigger("ShootEnd");
  _titan->mainWeaponsShooting = fires;
  TurnView(isDown);
}

void TitanControlls::ShootAdditionalWeapons(bool isDown) {
  if (!_titan) return;
  const bool fires = isDown && (!_titan->additionalWeaponsIsHoming || HasLockedTarget());
  if (fires) _titan->StartShootingAdditionalWeapons();
  // Letting go ends just the repetition; a volley already begun runs to its end.
  _titan->repeatAdditionalWeaponsShooting = fires;
  TurnView(isDown);
}

void TitanControlls::ShootAllWeapons(bool isDown) {
  ShootMainWeapons(isDown);
  ShootAdditionalWeapons(isDown);
}

void TitanControlls::UseJetpack(bool isDown) {
  if (!_titan) return;
  _titan->titanController->usingJetpack = isDown;
  TurnView(isDown);
}

// --- The gauges ---

TitanControlls::Group TitanControlls::Main() {
  // The values must stand in the order of Group's fields, since nothing here names them.
  return {mainWeaponsReloadingUI, mainWeaponAmmoTime,        mainWeaponAmmoBar,
          mainWeaponsButton,      mainWeaponsButtonInactive, _mainReloading};
}
TitanControlls::Group TitanControlls::Additional() {
  return {additionalWeaponsReloadingUI, additionalWeaponAmmoTime,        additionalWeaponAmmoBar,
          additionalWeaponsButton,      additionalWeaponsButtonInactive, _additionalReloading};
}

void TitanControlls::Update() {
  if (!_titan) return;
  ShowFuel();
  TitanBehavior& titan = *_titan;
  // The trigger goes in by reference, because ShowGroup may release it. For the additional group
  // that is the repeat flag, not the one of the running volley.
  ShowGroup(Main(), titan.mainWeapons.empty(), titan.mainWeaponsIsHoming,
            Share(titan.mainWeaponsCurrentTimeToReload, titan.mainWeaponsMaxTimeToReload), titan.mainWeaponsShooting);
  ShowGroup(Additional(), titan.additionalWeapons.empty(), titan.additionalWeaponsIsHoming,
            Share(titan.additionalWeaponsCurrentTimeToReload, titan.additionalWeaponsShootingTime),
            titan.repeatAdditionalWeaponsShooting);
}

/// The bar is there only while the tank is not full.
void TitanControlls::ShowFuel() {
  // A full tank is 100. At 50 the bar is half filled and fades toward an alpha of 0.5; at 100 it
  // fades out.
  const float fill = _titan->jetpackFuel / 100;
  jetpackFuel->SetFillAmount(fill);
  jetpackFuel->color.a = Lerp(jetpackFuel->color.a, fill < 1 ? 0.5f : 0, ShareInFrame(5));
}

/// A homing group that loses its target lets go of its trigger.
void TitanControlls::ShowGroup(const Group& group, bool isEmpty, bool isHoming, float ammo, bool& trigger) {
  const bool isReady = !isEmpty && (!isHoming || HasLockedTarget());
  group.ammo->SetFillAmount(ammo);
  group.ammo->object.SetActive(!isEmpty);
  if (isEmpty) group.ring->object.SetActive(false);
  group.button->SetActive(isReady);
  // An empty group shows neither button; one with weapons but no lock shows the inactive one.
  group.inactiveButton->SetActive(!isEmpty && !isReady);
  // The exchange lets the view be released once, when the trigger drops, and not in each frame
  // without a target. A new lock does not pull the trigger again; that takes another press.
  if (!isReady && std::exchange(trigger, false)) TurnView(false);
}

void TitanControlls::StartReloadMainAmmo(float reloadTime) { StartReload(Main(), reloadTime); }
void TitanControlls::StartReloadAdditionalAmmo(float reloadTime) { StartReload(Additional(), reloadTime); }

void TitanControlls::StartReload(const Group& group, float seconds) {
  // Two countdowns at once would write to the same label, and the older would hide it too early.
  group.reloading.Stop();
  group.ring->ReloadAnimation(seconds);
  group.reloading = StartRoutine(CountDown(group.countdown, seconds));
}

/// In whole seconds; what is over comes first.
Routine TitanControlls::CountDown(Ref<Label> label, float seconds) {
  label->object.SetActive(true);
  float left = std::floor(seconds);
  label->text = ToText(left);
  // The fraction is waited out first so that the rest falls on whole seconds. For 3.5 the label
  // shows 3 for half a second, then 3, 2 and 1 for a second each. For 0.7 it shows 0 and then goes
  // away.
  if (seconds > left) co_await Seconds(seconds - left);
  for (; left > 0; --left) {
    label->text = ToText(left);
    co_await Seconds(1);
  }
  label->object.SetActive(false);
}

void TitanControlls::StopReload(const Group& group) {
  group.reloading.Stop();
  group.ring->object.SetActive(false);
  // A stopped countdown never reaches its own last line, so the label has to be hidden here.
  group.countdown->object.SetActive(false);
}

void TitanControlls::StopReloadAnimation() {
  StopReload(Main());
  StopReload(Additional());
}

void TitanControlls::HitAnimation() {
  // A fade left from an earlier hit would go on writing the color and spoil the new flash.
  Tweens::KillAllOf(*aimSprite);
  aimSprite->color = {1, 0, 0};
  // Fades from red to the default color in 0.2 seconds of real time, so a changed game speed does
  // not stretch it.
  Tweens::Value(*aimSprite, &Widget::color, Color{}, 0.2f).RealTime();
}
