// Into a seat and out of it. The master gives the seat; then every copy of the player takes it in its own game.

#include <algorithm>

#include "buffs/sources/BuffController.h"
#include "catalogue/products/Product.h"
#include "combatants/animation/IKControl.h"
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/looks/WearableGraphicManager.h"
#include "combatants/looks/WearableGraphicSynchronize.h"
#include "combatants/movement/LieDownMoveLimiter.h"
#include "combatants/movement/PlayerStateController.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/movement/TriggerEnterCollector.h"
#include "combatants/player/PlayerAreaBehavior.h"
#include "combatants/player/PlayerBehavior.h"
#include "combatants/player/PlayerTransformNet.h"
#include "controls/camera/CameraModeControl.h"
#include "controls/camera/TPSCamera.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/network/Room.h"
#include "engine/tweens/Tween.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "hud/messages/MessageWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/carrying/PlayerInventory.h"
#include "inventory/items/ItemBase.h"
#include "match/GameController.h"
#include "missions/events/GameplayEventsManager.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"
#include "vehicles/CarSitPointManager.h"
#include "vehicles/SitPoint.h"
#include "vehicles/cars/BasicInput.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/cars/CarPointForShoot.h"
#include "vehicles/cars/MotoBehavior.h"
#include "vehicles/cars/WeaponCar.h"
#include "vehicles/cars/lerpTransformNet.h"
#include "vehicles/garage/PrivateCarManager.h"
#include "vehicles/helicopters/HelicopterBehavior.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

// A wreck counts as not found, so the callers need to check only for null.
Ref<EntityBehavior> FindWholeVehicle(int viewId) {
  for (const Ref<EntityBehavior>& vehicle : GameController::instance->arrAllCar)
    if (vehicle && vehicle->viewId() == viewId && !vehicle->isDead()) return vehicle;
  return nullptr;
}

/// Only its owner drives a private vehicle.
bool IsSomebodyElses(const EntityBehavior& vehicle, int player) {
  // 0 stands for nobody: a vehicle that is not private, or has no network view, is open to all.
  const int creator = vehicle.privateCar && vehicle.netView() ? vehicle.netView()->Creator() : 0;
  return creator != 0 && creator != player;
}

void ShowFromBehind(EntityBehavior& vehicle) {
  constexpr auto type = BaseCamera::CameraType::Vehicle;
  // Called on entry and again once the seat is reached; the check spares the camera a second
  // start.
  const Ref<TPSCamera>& view = TPSCamera::instance;
  if (view && !view->Shows(vehicle.object, type)) view->SetCamera(type, vehicle.object, false, true);
}

/// It would stick through the seat.
void ShowBackpack(PlayerBehavior& player, bool isShown) {
  // This inventory is not taken from the player passed in, so both callers come here only on his
  // own device.
  const auto inventory = InventoryController::Inventory();
  const ItemPtr backpack = inventory ? inventory->GetFirstItem(StorageType::backBag) : nullptr;
  if (!backpack) return;
  WearableGraphicManager& wardrobe = *player.wearableGraphicManager;
  if (isShown) wardrobe.ShowGraphic(WearableGraphicType::backBag, backpack->Prototype->id);
  else wardrobe.HideGraphic(WearableGraphicType::backBag);
  player.wearableGraphicSynchronize->SetToProps(*wardrobe.GetConfigInstance(WearableGraphicType::backBag));
}

/// Whether an event of leaving is about that player.
bool IsAbout(const PlayerBehavior& player, const ValueList& args) {
  // All who ride listen to the same vehicle, so each must pick out the events that name him, in
  // the third argument.
  return args.size() > 2 && args[2].Or(Ref<Object>()).Get() == &player;
}

}  // namespace

// --- Asking for a seat ---

void PlayerBehavior::GetInCar() {
  constexpr float patience = 3;  // a refusal is silent
  const Ref<EntityBehavior> vehicle = areaBehavior->nearCar;
  if (IsRiding() || isDead() || IsInTheSky() || !vehicle || !vehicle->isFree()) return;
  // Notes the wish only; he is seated when GetInCarWithConfirmation arrives.
  carIWantGet = vehicle;
  CanIGetinCar(ID(), vehicle->viewId());
  CoroutineRunner::Invoke(patience, [self = Ref(this)] {
    if (self && !self->_currentCar) self->carIWantGet = nullptr;
  });
  if (MessageWindow::instance) SetShown(MessageWindow::instance->windowChangeMap, false);
}

void PlayerBehavior::CanIGetinCar(int idPlayer, int carId) {
  // One device decides for all, so two who ask for the last seat are judged one after the other.
  // Offline there is no master to ask.
  if (!settings::offlineMode() && !Room::IsMaster())
    return netView()->Call("CanIGetinCar", To::Master, idPlayer, carId);
  const Ref<EntityBehavior> vehicle = FindWholeVehicle(carId);
  // Without a driver the next one in would drive, and in a private vehicle only its owner may.
  // Once someone is at the wheel, anybody may ride along. ownerId() is the one who asks, for this
  // runs on his copy.
  if (!vehicle || !vehicle->isFree() || (!vehicle->haveDriver() && IsSomebodyElses(*vehicle, ownerId()))) return;
  // Whether he drives is settled here and sent along, so the devices do not each work it out from
  // their own view of the seats.
  netView()->Call("GetInCarWithConfirmation", To::All, idPlayer, carId, !vehicle->haveDriver());
}

// --- Getting in ---

void PlayerBehavior::GetInCarWithConfirmation(int /*viewId*/, int carId, bool isDriver, const CallInfo& info) {
  if (isMine() && (isDead() || waitingResurrection)) return DeclineSeat(carId, isDriver);
  if (!inCar && !inHelic && !isDead()) {
    // The vehicle may have been wrecked between the master's word and its arrival.
    const Ref<EntityBehavior> vehicle = FindWholeVehicle(carId);
    if (!vehicle) return;
    // The master may have seen the end of a leap that still goes on here.
    if (currentSitPoint) currentSitPoint->FinishLeaving();
    for (const Ref<SitPoint>& seat : vehicle->sitPoints) seat->FinishLeaving();
    // Asked only now, because seats still being left would have counted as taken.
    if (!vehicle->isFree()) return;
    Board(*vehicle, SeatToTake(*vehicle, isDriver, bool(info)), isDriver);
  }
  if (!isMine()) return;
  InterapRessurection();
  OnGetInCar();
}

/// He was shot since he asked, and the others have seated him. Whose wheel it was to be, his the vehicle is for them.
void PlayerBehavior::DeclineSeat(int carId, bool isDriver) {
  const Ref<EntityBehavior> vehicle = isDriver ? FindWholeVehicle(carId) : nullptr;
  if (vehicle)
    for (const Ref<NetView>& view : {vehicle->netView(), vehicle->netViewGroup})
      if (view) view->TakeOver();
  // On the other devices he already sits; this takes him out of the seat again, without the
  // animation.
  RPC("GetOutOfCar", To::Others, false);
}

/// All games must agree on who drives, also where one has seen the driver leave before another.
int PlayerBehavior::SeatToTake(const EntityBehavior& vehicle, bool isDriver, bool isByMaster) const {
  constexpr int firstFree = -1;
  const auto isFree = [&](int seat) {
    // Seat 0 is not handed out here. A told 0, which is also the value when nothing was told,
    // falls through to the search below.
    return seat > 0 && seat < std::ssize(vehicle.sitPoints) && !vehicle.getHuman(seat);
  };
  if (!isByMaster && !isMine()) {
    // OnSeatEntry on his own device wrote this number, so a copy that seats him without the
    // master's call can follow it.
    const int told = NetPlayerExtentions::GetValueByKey(Owner(), PlayerPropsKeys::carSeat, 0);
    if (isFree(told)) return told;
  }
  // With seat 1 taken a passenger gets 2. A driver skips the search and, like one who finds
  // nothing, gets -1, which leaves the choice to the vehicle.
  for (int seat = 1; !isDriver && seat < std::ssize(vehicle.sitPoints); ++seat)
    if (isFree(seat)) return seat;
  return firstFree;
}

void PlayerBehavior::Board(EntityBehavior& vehicle, int seat, bool isDriver) {
  SetSolid(false);
  SetIsGrounded(false);
  SetInWater(false);  // while he can still end his swimming
  // One of the two flags is set, not both: whatever is no helicopter counts as a car.
  inHelic = bool(vehicle.object.Find<HelicopterBehavior>());
  inCar = !inHelic;
  // Set before GetIn, since OnSeatEntry works on _currentCar.
  SetCurrentCar(vehicle);
  lastCar = vehicle;
  // Keeps DamageCar from running him over as long as he sits; OnEndGetOut lifts it.
  damageFromCar = true;
  // A wake-up left from a fall would otherwise go off while he sits.
  CancelCalls("wakeUpAfterCar");
  // Done on the driver's own device, which from now on moves the vehicle for the others.
  if (isDriver && isMine())
    for (const Ref<NetView>& view : {vehicle.netView(), vehicle.netViewGroup})
      if (view) view->TakeOver();

  // Listeners from an earlier ride go first, or an event would be handled twice. The new ones must
  // be in place before GetIn, which may already raise OnGetIn.
  vehicle.RemoveAllEventListeners(Ref<Object>(this));
  vehicle.AddEventListener(*this, "OnGetIn", &PlayerBehavior::OnSeatEntry, true);
  vehicle.AddEventListener(*this, "EndGetIn", &PlayerBehavior::OnSeatReached, true);
  vehicle.AddEventListener(*this, "Crush", &PlayerBehavior::OnCrush);
  vehicle.AddEventListener(*this, "OnGetOut", &PlayerBehavior::OnExitStart);
  vehicle.AddEventListener(*this, "EndGetOut", &PlayerBehavior::OnExitEnd);
  vehicle.GetIn(*this, seat);

  // A change of weapon in the seat needs the same setup again. The weapon he brings along raises
  // no change, hence the direct call below.
  weaponManager->onChangeWeapon.Add(this, &PlayerBehavior::WeaponByGetInCar);
  WeaponByGetInCar(Weapon());
  if (indicatorObject && vehicle.carIndicatorHolder && vehicle.Type != CarType::Motorcycle)
    indicatorObject->SetLocalPosition(vehicle.carIndicatorHolder->LocalPosition() - Vector3::Up * 1.8f);
}

void PlayerBehavior::OnSeatEntry(const Ref<Object>&, const ValueList& args) {
  // Two arguments: whether he stays visible in this seat, and whether he enters from the left.
  // Both count as true when absent.
  const bool show = args[0].Or(true), left = args[1].Or(true);
  SetVisiblePlayerBesidesControl(show);
  if (show) animatorWrapper->GetInCar(left);
  if (!isMine()) {
    // If he has only just left another seat, this timer would switch the lerp script on again
    // while the vehicle carries him.
    CancelCalls("EnableLerpScript");
    if (lerpScript) lerpScript->SetEnabled(false);
    return ResetLastDamageInfo({.playerID = indPlayer});
  }

  EntityBehavior& vehicle = *_currentCar;
  // Runs while tController and weapon are still active; they are switched off a few lines below.
  StopActingOnFoot();
  GameController::instance->dirRotateCar = 0;
  GameController::instance->carScript = vehicle;
  ShowFromBehind(vehicle);
  SwitchOnPlayerColliders(false);
  SetActiveComponentBesidesControl(false);
  // Must follow the call above, which has set canShoot to false. A passenger may shoot, a driver
  // may not.
  canShoot = !IsDriver();
  tController->stamina = 1;
  ShowBackpack(*this, false);
  UpdateCarProps(true, vehicle.viewId());
  // The index in the list, so the third seat gives 2. If the seat is not in the list the result is
  // the size, which SeatToTake turns down as out of range.
  const auto seat = std::ranges::find(vehicle.sitPoints, currentSitPoint) - vehicle.sitPoints.begin();
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::carSeat, static_cast<int32_t>(seat));
  BasicInput::Reset();
}

void PlayerBehavior::StopActingOnFoot() {
  Tweens::KillAllOf(object);  // a zip line would carry him on, out of his seat

  // A seat that hides him has no other posture.
  const PlayerState stance = tController->playerState;
  if (stance == PlayerState::Crouch || stance == PlayerState::Liedown) tController->ChangeState(PlayerState::Stand);
  if (buffController) buffController->CancelBuff();
  if (Weapon()) {
    // Sniper view, aiming, shot and reload are ended one by one, since each would otherwise go on
    // in the seat.
    if (isSniperModeEnabled()) HideOpticalAimer();
    if (inAdditionalAim) StopAdditionalAiming();
    Weapon()->StopShoot();
    animatorWrapper->CancelReload();
  }
  if (tController->joyScript && tController->joyScript->InSprint()) tController->joyScript->StopSprint();
}

void PlayerBehavior::OnSeatReached(const Ref<Object>&, const ValueList&) {
  // He may have left again before the entry was over.
  if (!_currentCar) return;
  if (isMine() && settings::offlineMode() && !_currentCar->privateCar && GameplayEventsManager::instance)
    GameplayEventsManager::instance->NewVehicleStealEvent(*_currentCar);
  SetIsShooting(false);
  isShootingFromButton = false;
  // A passenger keeps what WeaponByGetInCar has shown.
  if (IsDriver()) weaponManager->SetVisibleWeapon(false);
  if (lerpScript) lerpScript->SetEnabled(false);
  if (!isMine()) return;
  // On entry his hands belong to the animation; RestoreControls switches this on again if the
  // weapon needs it.
  if (ikControl) ikControl->ikActive = false;
  const PlayerStateController& stances = *playerStateController;
  // The probes for lying down make no sense in a seat. RestoreControls turns the first one on
  // again.
  if (stances.canLieDownTriggerEnterCollector) stances.canLieDownTriggerEnterCollector->TurnOnCollider(false);
  if (stances.lieDownMoveLimiter) stances.lieDownMoveLimiter->TurnOnColliders(false);
  ShowFromBehind(*_currentCar);
}

// --- His weapon in a seat ---

void PlayerBehavior::WeaponByGetInCar(const Ref<BaseWeapon>&) {
  // In a helicopter the cast gives null, so nobody there counts as a passenger with a weapon in
  // hand.
  const auto* car = dynamic_cast<const CarBehavior*>(_currentCar.Get());
  const bool isPassenger = car && !IsDriver();
  weaponManager->SetVisibleWeapon(isPassenger);
  if (!isPassenger || !isMine()) return;
  // From here on only his own device goes on; copies merely show the weapon.
  if (car->weaponCar) {
    car->weaponCar->SetWeaponManager(weaponManager);
    car->weaponCar->SetEnabled(true);
  }
  const Ref<CarPointForShoot> point = Weapon() ? car->GetCarPointForShoot(this) : nullptr;
  if (!point) return;
  // With a new weapon the point may be another one, so the old one is switched off before the
  // field is overwritten.
  if (currentCarPointForShoot) currentCarPointForShoot->SetEnabled(false);
  currentCarPointForShoot = point;
  point->SetEnabled(true);
}

void PlayerBehavior::WeaponByGetOutOfCar() {
  // Removed on copies as well, because Board adds it on every device.
  weaponManager->onChangeWeapon.Remove(this, &PlayerBehavior::WeaponByGetInCar);
  if (!isMine()) return;
  // Still needs _currentCar, so it must run before SetCurrentCar(nullptr).
  if (const auto* car = dynamic_cast<const CarBehavior*>(_currentCar.Get()); car && car->weaponCar) {
    car->weaponCar->SetWeaponManager(nullptr);
    car->weaponCar->SetEnabled(false);
  }
  // The field is emptied in the same step, so a second call finds nothing to switch off.
  if (const Ref<CarPointForShoot> point = std::exchange(currentCarPointForShoot, nullptr)) point->SetEnabled(false);
}

// --- Getting out ---

bool PlayerBehavior::CanGetOutOfCar() const {
  // Needs a vehicle and a seat; the seat itself has the last word.
  return _currentCar && currentSitPoint && currentSitPoint->CanGetOutOfCar();
}

void PlayerBehavior::GetOutOfCar(bool withAnim) {
  // Held in a local variable, because _currentCar may be cleared while the calls below still need
  // the vehicle.
  const Ref<EntityBehavior> vehicle = _currentCar;
  if (!vehicle) return;
  const Ref<MotoBehavior> bike = dynamic_cast<MotoBehavior*>(vehicle.Get());
  // Whoever leaves a bike that throws him off falls and takes damage. His own device decides that,
  // and CrushOnCar then tells the others.
  if (isMine() && bike && bike->ThrowsWhoLeaves(*this)) return CrushOnCar(bike->demageOnSpeedExit);
  RPC("GetOutOfCar", To::Others, withAnim);
  BeginLeaving();
  if (!withAnim && !isDead()) animatorWrapper->GetOutCar(true);
  // With an animation this only begins the exit; without one it may end it at once and come back
  // here through OnExitEnd.
  vehicle->GetOut(*this, withAnim);
  if (!_currentCar) return;  // he is out already

  if (!vehicle->ContainsPlayer(*this)) return FinishLeaving(*vehicle);  // his seat was cleared under him
  // A copy is set on its feet at once. His own device waits for EndGetOut, and both do the rest in
  // FinishLeaving.
  if (!isMine()) OnEndGetOut();
  SetCurrentCar(nullptr);
}

void PlayerBehavior::BeginLeaving() {
  // Starts the second anew, so lastCar stays known for a full second after the latest exit.
  CancelCalls("ResetLastCar");
  CallLater("ResetLastCar", 1);
  // The rest is done once per ride: after the first call both flags are down.
  if (!inCar && !inHelic) return;
  animatorWrapper->BlockAnimation(3);  // the leap out of the seat is no run
  inCar = inHelic = false;
  isGetOutCarForOffline = settings::offlineMode();
  carIWantGet = nullptr;
  SetInWater(false);
  SetIsShooting(false);
  // Here because _currentCar is still set; the weapon's mount is reached through it.
  WeaponByGetOutOfCar();
  if (indicatorObject) indicatorObject->SetLocalPosition(Vector3::Zero);
  if (isMine()) OnGetOutCar();
}

void PlayerBehavior::OnKickedOut() {
  const Ref<EntityBehavior> vehicle = _currentCar;
  if (!vehicle) return;
  // The others get a plain exit. Here vehicle->GetOut is left out and the end comes at once.
  RPC("GetOutOfCar", To::Others, false);
  BeginLeaving();
  if (!isDead()) animatorWrapper->GetOutCar(true);
  FinishLeaving(*vehicle);
}

void PlayerBehavior::OnExitStart(const Ref<Object>&, const ValueList& args) {
  // The first argument says whether the exit is animated, the second from which side. Only his own
  // device reacts, and tells the others the side.
  if (!isMine() || !IsAbout(*this, args) || !args[0].Or(false) || isDead() || !animatorWrapper->inCar) return;
  RPC("ShowGetOutOfCarAnim", To::Others, args[1].Or(true));
  ShowGetOutOfCarAnim(args[1].Or(true));
}

void PlayerBehavior::ShowGetOutOfCarAnim(bool left) {
  // Does nothing once the animator is out of the seat, so a repeated call starts no second leap.
  if (animatorWrapper->inCar) animatorWrapper->GetOutCar(left);
}

void PlayerBehavior::OnExitEnd(const Ref<Object>& vehicle, const ValueList& args) {
  if (IsAbout(*this, args)) FinishLeaving(dynamic_cast<EntityBehavior&>(*vehicle));
}

/// Every way out of a seat ends here.
void PlayerBehavior::FinishLeaving(EntityBehavior& vehicle) {
  // Comes first, so that nothing the vehicle raises later reaches him.
  vehicle.RemoveAllEventListeners(Ref<Object>(this));
  if (waitingResurrection) ShowGetOutOfCarAnim(true);  // he may have lain there before he was seated
  OnEndGetOut();
  if (CarSitPointManager::instance) CarSitPointManager::instance->Refresh();
  isGetOutCarForOffline = false;
  // A copy waits a tenth of a second before the state stream moves it again; OnSeatEntry cancels
  // this if he is seated anew.
  if (!isMine()) return CallLater("EnableLerpScript", 0.1f);
  vehicle.TagColliders("Car");
  TellOfLeaving(vehicle);
  RestoreControls();
  RiseEvent(this, "EndGetOutOfCar");
}

void PlayerBehavior::TellOfLeaving(const EntityBehavior& vehicle) {
  // Undoes what OnSeatEntry wrote: no longer riding, and -1 for no vehicle.
  UpdateCarProps(false, -1);
  // Only the device that owns the vehicle notes where a private one was left.
  if (vehicle.privateCar && vehicle.isMine())
    PrivateCarManager::UpdatePrivateCarProps(vehicle.object.Position(), vehicle.object.Rotation(), vehicle.viewId());
}

void PlayerBehavior::RestoreControls() {
  GameController& match = *GameController::instance;
  match.carScript = nullptr;
  if (CameraModeControl::instance) CameraModeControl::instance->OutFromCar();
  match.StopTimerDeadPlayerInTrasnport();
  if (!GameController::IsPlaying(GameTypes::Armoured)) match.SwitchInterface(false);
  if (GameTopWindow::instance && !StartsInVehicle()) GameTopWindow::instance->SwitchHealthBarToEntity(false);
  // Off when he has no weapon, or one whose ikType is none.
  if (ikControl) ikControl->ikActive = Weapon() && Weapon()->ikType != WeaponInverseKinematikType::none;
  ShowBackpack(*this, true);
  SwitchOnPlayerColliders(true);
  if (const auto probe = playerStateController->canLieDownTriggerEnterCollector) probe->TurnOnCollider(true);
  if (lerpScript) lerpScript->SetEnabled(true);
  tController->ResetFlyDown();  // the way down in the vehicle was no fall of his
  SetIsShooting(false);
}

void PlayerBehavior::OnEndGetOut() {
  SetCurrentCar(nullptr);
  damageFromCar = false;
  // Before the visibility call, because on his own device this switches the models on too. In the
  // other order, one who is to stay hidden would show.
  SetActiveComponentBesidesControl(true);
  SetVisiblePlayerBesidesControl(!StartsInVehicle());
  if (!isDead()) animatorWrapper->UnblockAnimation();
  StartCheckAnimationMove();
  ActivateJetpack();
  // Takes back the SetSolid(false) from Board.
  SetSolid(true);
}

/// In a seat he can be hit, but what drives into his legs has not met the vehicle yet.
void PlayerBehavior::SetSolid(bool isSolid) {
  for (const PlayerCollider& part : collidersOnPlayer)
    if (part.collider && part.collider->object.tag.starts_with("Shoot")) part.collider->SetTrigger(!isSolid);
}

void PlayerBehavior::EnableLerpScript() {
  // He may sit again by the time the timer fires, and then the vehicle still carries him.
  if (lerpScript && !_currentCar) lerpScript->SetEnabled(subscribeOn);
}

void PlayerBehavior::ResetLastCar() {
  // If he has boarded again within the second, lastCar is the new vehicle and must stay.
  if (!inCar && !inHelic) lastCar = nullptr;
}

// --- Thrown off, and run over ---

void PlayerBehavior::OnCrush(const Ref<Object>&, const ValueList& args) { CrushOnCar(args[0].Or<int32_t>(0)); }

void PlayerBehavior::CrushOnCar(int damague, const CallInfo& info) {
  constexpr float hop = 4;  // metres a second
  const Ref<MotoBehavior> bike = dynamic_cast<MotoBehavior*>(_currentCar.Get());
  // Only bikes throw their riders; for other vehicles the event ends here.
  if (!bike) return;
  RPC("CrushOnCar", To::Others, damague);
  // Velocity and driver are read before he leaves, since _currentCar is empty afterwards.
  const Vector3 velocity = bike->rigidCar->Velocity();
  const Ref<PlayerBehavior> driver = FindPlayer(bike->ownerViewId);
  Tweens::KillAllOf(object);
  BeginLeaving();
  if (const Ref<SitPoint> seat = currentSitPoint) {
    // Whose game says so has seen the wall that stopped it; here it is guessed to drive on through that.
    if (const Ref<lerpTransformNet>& told = bike->lerpScript; info && told && told->ToldSpeed())
      bike->object.SetLocalPosition(told->ToldPosition());
    // Asked before the seat is disabled and after the bike was moved, so that he lands beside the
    // place where it really stopped.
    const Vector3 landing = seat->GetFreePoint();
    seat->Disable();
    object.SetPosition(landing);
  }
  animatorWrapper->GetOutCar(true);
  // Also removes his listeners, so the Crush raised below reaches the others on the bike but not
  // him again.
  FinishLeaving(*bike);
  // FinishLeaving has just cleared the flag. It is set again, so he cannot be run over while he
  // lies there.
  damageFromCar = true;
  CallLater("chkWakeUp", 0.5f);

  // Whoever rode with him falls too. How hard is not for another game to say.
  bike->RiseEvent(bike, "Crush", {isMine() ? damague : bike->demageOnSpeedExit});
  bike->ActivateCar(false, -1, true);
  if (!isMine()) return;
  // Half of the level part is kept: a velocity of 10 ahead and 3 up becomes 5 ahead, to which the
  // hop adds 4 upwards.
  tController->inAirVelocity = ProjectOnPlane(velocity, Vector3::Up) / 2;
  tController->verticalSpeed = hop;
  // Nobody gets a point for it, and a mate's driving hurts as little as his shots.
  if (driver.Get() == this || !IsTeammate(driver))
    GetDamage(static_cast<float>(damague), DamageType::Kinetic, viewId(), 1);
}

void PlayerBehavior::DamageCar(int demag, int idKiller, bool /*lowDamage*/) {
  constexpr float lying = 3;
  // The flag doubles as a lock: until he is up again, further contact with a vehicle does nothing.
  if (damageFromCar || isDead() || demag <= 0) return;
  damageFromCar = true;
  CallLater(inWater() ? "WakeUpInWater" : "wakeUpAfterCar", lying);
  // Flag and timer are set on whichever device calls this, but only the device of the one who ran
  // him over deals the damage, so it counts once.
  if (MyPlayer() && MyPlayer()->viewId() == idKiller)
    GetDamage(static_cast<float>(demag), DamageType::Kinetic, idKiller, Vector3::Zero, std::nullopt, 1, ByVehicle);
}

void PlayerBehavior::WakeUpInWater() {
  // One who sits in a vehicle by now keeps damageFromCar, which protects him for the ride.
  if (_currentCar) return;
  // The dead stay switched off; for them only the flag and the flicker are cleared.
  if (isMine() && !isDead()) SetActiveComponentBesidesControl(true);
  damageFromCar = false;
  StoptFlickerWhileGettingUp(mainMaterial);
}

void PlayerBehavior::showOurGun() {
  StoptFlickerWhileGettingUp(mainMaterial);
  showOurGunFromRespawnWithoutRPCVseRovnoEdition();
}
