/*
 * Fits one set of controls to many vehicles and to both seats. SetRide is the centre: it stores
 * the ride and the seat, then switches weapon parts, aim, fuel and wheel controls to match, while
 * Update keeps the fuel bar current. OnEnable separately prepares what depends on the player's
 * current car, such as the mech controls and the hand brakes. Hit numbers are copies of a hidden
 * template that animate and destroy themselves.
 */
#include "hud/windows/CarWindow.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Slider.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "hud/markers/PointerController.h"
#include "hud/status/ReloadingUI.h"
#include "lobby/options/BtnTypeControlCar.h"
#include "match/GameController.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanControlls.h"

DESCRIBE(CarWindow, BaseWindow) {
  FIELD(anchorCenter).Required();
  FIELD(AnchorRight).Required();
  FIELD(anchorLeft).Required();
  FIELD(healthBar);
  FIELD(fuelBar).Required();
  FIELD(handBrakes);
  FIELD(onWheels);
  FIELD(driveControlButton).Required();
  FIELD(titanControlls);
  FIELD(aimCenter).Required();
  FIELD(buttonShoot);
  FIELD(passengerRechargeButton).Required();
  FIELD(interfaceForCarWithWeapon);
  FIELD(labelBullet);
  FIELD(sniperButton);
  FIELD(buttonShootL);
  FIELD(buttonShootR);
  FIELD(iconCarWeapon).Required();
  FIELD(lbCountCarBullets);
  FIELD(reloadingUI);
  FIELD(TankAimDynamic).Required();
  FIELD(TankAimStatic).Required();
  FIELD(tankSniperMode);
  FIELD(hitPercentObject).Required();
}

thread_local Ref<CarWindow> CarWindow::instance;

void CarWindow::Wake() {
  instance = this;
  // The hit label is only a template for ShowHit and stays off itself.
  for (const Ref<SceneObject>& part : {Ref(hitPercentObject->object), tankSniperMode, buttonShoot})
    SetShown(part, false);
}

void CarWindow::OnEnable() {
  SetShown(reloadingUI, false);
  if (!settings::learningCompleted) SetShown(healthBar, false);
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me || !me->CurrentCar()) return;
  const EntityBehavior& mine = *me->CurrentCar();
  // Null for anything but a mech, which also hides the mech controls below.
  auto* titan = dynamic_cast<TitanBehavior*>(me->CurrentCar().Get());
  if (titan && titanControlls) titanControlls->Find<TitanControlls>()->StartControlls(*titan);
  SetShown(titanControlls, titan);
  // Hand brakes are only for vehicles that carry no weapon and whose weapon type isn't that of a
  // boat.
  for (const Ref<SceneObject>& button : handBrakes)
    button->SetActive(!mine.carWithWeapon && mine.weaponType != WeaponType::Boat);
}

void CarWindow::Update() {
  if (vehicle) fuelBar->SetFillAmount(Share(vehicle->currentFuel, vehicle->maxfuel));
}

void CarWindow::OnPreShow(const Value&) {
  anchorCenter->SetActive(true);
  AnchorRight->SetActive(true);
}

void CarWindow::OnHide() {
  anchorCenter->SetActive(false);
  AnchorRight->SetActive(false);
}

void CarWindow::SetRide(const Ref<EntityBehavior>& ride, bool isDriver) {
  // Repeated calls with the same ride and seat cost nothing. A change of seat alone does pass,
  // since aim and fuel depend on it.
  if (vehicle == ride && _isDriver == isDriver) return;
  vehicle = ride;
  _isDriver = isDriver;
  const bool isArmed = ride && ride->carWithWeapon;
  SetTankWeaponVisible(isArmed);
  if (isArmed) iconCarWeapon->texture = ride->LoadPreview();
  // Must follow SetTankWeaponVisible, which has just switched this part on for an armed ride.
  if (GameController::IsPlaying(TypeGame::tanks)) SetShown(interfaceForCarWithWeapon, false);  // without end
  // Without a ride the weapon parts are already off by now; the aim, fuel and wheel controls keep
  // their last state.
  if (!ride) return;
  // Only a passenger aims a weapon of his own.
  SetWeaponVisible(!isDriver);
  const bool isMech = ride->Type == CarType::Titan;
  SetShown(fuelBar, isDriver && !isMech);
  for (const Ref<SceneObject>& controls : onWheels) controls->SetActive(!isMech);
}

// --- Weapons ---

void CarWindow::SetCountCarBullets(int count) {
  if (instance && instance->lbCountCarBullets)
    instance->lbCountCarBullets->text = GameController::IsPlaying(TypeGame::tanks) ? "" : ToText(count);
}

void CarWindow::ActivateButRecharge(bool enable) { passengerRechargeButton->SetActive(enable); }

void CarWindow::SetTankWeaponVisible(bool value) {
  for (const Ref<SceneObject>& part :
       {interfaceForCarWithWeapon, labelBullet, sniperButton, buttonShootL, buttonShootR})
    SetShown(part, value);
}

void CarWindow::SetWeaponVisible(bool value) {
  aimCenter->SetActive(value);
  // With the other control types the drive button is left untouched.
  if (settings::typeControlerCar == TypeControlCar::button) driveControlButton->SetActive(!value);
}

void CarWindow::ShowHit(float damagePercent, Vector3 worldPosition) {
  constexpr float fadeIn = 0.3f, fadeOut = 1.3f, rise = 60;
  SceneObject& hit = Copy(hitPercentObject->object, {.parent = anchorCenter.Get()});
  hit.SetLocalPosition(WorldToUI(worldPosition));
  hit.SetLocalScale(Vector3::One);
  // The copy comes from a template that is switched off, so it has to be switched on.
  hit.SetActive(true);
  Label& label = *hit.Find<Label>();
  label.text = Join("-", damagePercent, "%");
  label.color.a = 0;
  // Fading in and out takes 0.3 + 1.3 = 1.6 seconds, just as long as the rise below, whose end
  // destroys the copy.
  Tweens::Alpha(label, 1, fadeIn).Ease(Ease::InOutExpo).OnComplete(label, [&label] {
    Tweens::Alpha(label, 0, fadeOut).Ease(Ease::InOutExpo);
  });
  // The target is reckoned from the copy's present place, so that has to be set before.
  Tweens::LocalPosition(hit, hit.LocalPosition() + Vector3::Up * rise, fadeIn + fadeOut)
      .Ease(Ease::InOutExpo)
      .OnComplete(hit, [&hit] { Destroy(hit); });
}

// PointerController::instance must be set by the time this is called.
Vector3 CarWindow::WorldToUI(Vector3 position) { return PointerController::instance->WorldToUI(position); }
