/*
 * Holds what vehicles have in common: their place in the match's lists, the remote calls they
 * accept, shadow, parking and map icon. Wake enters the vehicle into the lists and OnDestroy takes
 * it out. Enable and Disable are a pair: on the owner's side Disable may start a timed return to
 * the starting place, and Enable calls it off. Steps behind isMine belong to the owner, while the
 * rest run on each copy.
 */
#include "vehicles/EntityBehavior.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/Texture.h"
#include "engine/sound/AudioSource.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/start/Device.h"
#include "foundation/storage/settings.h"
#include "hud/markers/HitDisplayController.h"
#include "match/GameController.h"
#include "tutorial/course/TutorialManagerOld.h"
#include "vehicles/SitPoint.h"
#include "vehicles/cars/CarPointForShoot.h"
#include "vehicles/cars/lerpTransformNet.h"
#include "weapons/aiming/TargetDetector.h"
#include "world/map/MapWindow.h"
#include "world/scenery/ZAVShadowController.h"

namespace {

// Guards a remote call: a first argument that can't be read falls back to -1 and is refused like a
// negative one, and the other two must lie in the world.
bool IsSoundResetOrder(const CallInfo&, Arguments arguments) {
  return arguments[0].Or(-1.0f) >= 0 && lerpTransformNet::IsInTheWorld(arguments[1], arguments[2]);
}

// Zero, negative or unreadable damage is refused before the method runs.
bool IsDamage(const CallInfo&, Arguments arguments) { return arguments[0].Or<int32_t>(0) > 0; }

}  // namespace

DESCRIBE(EntityBehavior, Mortal) {
  FIELD(Type);
  FIELD(weaponType);
  FIELD(privateCar);
  FIELD(shopCar);
  FIELD(cameraOffset);
  FIELD(cameraAngle);
  FIELD(distanceFindCar);
  FIELD(nameSpritePreview);
  FIELD(carIndicatorHolder);
  FIELD(trailer);
  FIELD(carWithoutShadow);
  FIELD(shadowSize);
  FIELD(carWithCustomShadow);
  FIELD(minSpeedToStop);
  FIELD(maxfuel);
  FIELD(minRandomFuel);
  FIELD(fuelConsumption);
  FIELD(bustFuelConsumption);
  FIELD(sitPoints);
  FIELD(carPointForShoot);
  FIELD(smokePoint);
  FIELD(explosionPoint);
  FIELD(textCar);
  FIELD(textCarDead);
  FIELD(possibleCarTextures);
  FIELD(carRespawnTime);
  FIELD(carWithWeapon);
  FIELD(startCountBulletCar);
  FIELD(timeBetweenShoot);
  FIELD(weaponSpread);
  FIELD(objForDirectionShoot);
  FIELD(particleShoot);
  FIELD(collisionLayer);
  FIELD(shootAudioSource);
  FIELD(soundBonuse);

  const From keeper = From::Owner | From::Creator | From::Master;
  REMOTE(reset, keeper);
  REMOTE(ResetCarWithDelayOnline, keeper.If(&IsSoundResetOrder));
  REMOTE(CancelResetCarWithDelayOnline, keeper);
  REMOTE(ApplyCrownRPC, keeper);
  REMOTE(ShowShot, From::Owner.AtMost(30));
  using BySkinName = void (EntityBehavior::*)(const std::string&, bool);
  // The method is overloaded, so the cast has to say which version is registered.
  remote("SwitchTexture", static_cast<BySkinName>(&EntityBehavior::SwitchTexture), From::Creator);
  // The remote name differs from the method's: a sender has to use GetDamage.
  remote("GetDamage", &EntityBehavior::GetCollisionDamage, From::OwnerOfViewIn(2).If(&IsDamage));

  OPERATION(invokBlowUp);
  OPERATION(resetCarOnline);
  OPERATION(Resurect);
  OPERATION(shootFromCar);
  OPERATION(vklShoot);
  OPERATION(playShootSound);
  OPERATION(playSoundBonuse);
  OPERATION(OnBeforeDestroy);
  wakeOrder(10);  // after the match
}

void EntityBehavior::Init() {
  Mortal::Init();
  // EngineSound subscribes to the first four by the same strings, so a name has to be changed in
  // both places.
  InitEvents({"OnGetIn", "OnGetOut", "EndGetIn", "EndGetOut", "Crush", "PrepareToUse"});
}

void EntityBehavior::Wake() {
  constexpr int endlessRounds = 100500;
  Mortal::Wake();
  // The views may ask after the vehicle is gone, so the callback keeps a Ref, tests it and then
  // answers 0.
  for (const Ref<NetView>& view : {netView(), netViewGroup})
    if (view) view->heldBy = [self = Ref(this)] { return self ? self->Holder() : 0; };
  EnableNawMesh(true);
  lerpScript = object.Find<lerpTransformNet>();
  rigidCar = object.Find<RigidBody>();
  if (const Ref<GameController> match = GameController::instance) {
    match->arrAllCar.push_back(this);
    // A vehicle without a creator is listed in arrAllCar only and can't be found by its view id.
    if (netView() && netView()->Creator() != 0) match->viewIdToCar[viewId()] = this;
  }
  // Has to come before setCountBullets, which loads this number.
  if (GameController::IsPlaying(TypeGame::tanks)) startCountBulletCar = endlessRounds;
  setCountBullets(startCountBulletCar);
  if (TutorialManagerOld::TuturialWorking()) Destroy(object.Find<MapItem>());
  setIconMiniMap(false);
  SetHealth(maxHealth());
  if (!Device::isWeakDevice() && !carWithoutShadow) AddShadow();
}

// Whoever is at the wheel comes first. An empty private car falls to its creator, and any other
// empty vehicle to nobody, which is 0.
int EntityBehavior::Holder() const {
  if (const Ref<Humanoid> atTheWheel = getMainHuman()) return atTheWheel->ownerId();
  return privateCar && netView() ? netView()->Creator() : 0;
}

void EntityBehavior::AddShadow() {
  struct Projector {
    CarType type;
    Vector3 place;
    ShadowType shadow;
    int step, cone;
  };
  constexpr Projector projectors[] = {{CarType::Car, {0.43f, 6, -0.9f}, ShadowType::CarShadow, 15, 90},
                                      {CarType::Tank, {0.43f, 5.5f, -1}, ShadowType::CarShadow, 15, 90},
                                      {CarType::Motorcycle, {0.214f, 3.16f, -0.487f}, ShadowType::MotoShadow, 15, 60},
                                      {CarType::Titan, {0.82f, 11, -0.32f}, ShadowType::TitanShadow, 10, 80}};
  const auto* projector = std::ranges::find(projectors, Type, &Projector::type);
  // A type without a row, such as Boat, gets no projector, and zavShadowController stays unset.
  if (projector == std::end(projectors)) return;

  SceneObject& above = SceneObject::Create("EntityShadowProjector", &object);
  // Switched off before the controller is added. TurnOnEntityShadow comes last, when all the
  // settings are in place.
  above.SetActive(false);
  above.SetLocalPosition(projector->place);
  above.SetLocalEulerAngles({90, 0, 0});
  zavShadowController = above.Add<ZAVShadowController>();
  zavShadowController->shadowType = projector->shadow;
  zavShadowController->step = projector->step;
  zavShadowController->cone = projector->cone;
  zavShadowController->size = shadowSize;
  zavShadowController->recalculateTime = 0.1f;
  zavShadowController->TurnOnEntityShadow(true);
}

void EntityBehavior::Start() {
  Mortal::Start();
  initialParent = object.Parent();
  currentFuel = Random::Shared().Range(minRandomFuel, maxfuel);
}

void EntityBehavior::OnEnable() {
  if (!carWithWeapon) return;
  iCanShoot = true;
  predSpeedCarForIgnoreEnemy = settings::speedCarForIgnoreEnemy;
}

/// Its people are its children: they go with it only when the whole match does.
void EntityBehavior::OnBeforeDestroy() {
  if (GameController::instance) KickPlayer();
}

// Clears the outside references to the vehicle first and leaves the base's own teardown for the
// end.
void EntityBehavior::OnDestroy() {
  StopAllDamagePatricle();
  isDestroying = true;
  RemoveFromList();
  TargetDetector::RemoveFromTargetList(*this);
  Mortal::OnDestroy();
}

void EntityBehavior::RemoveFromList() {
  if (HitDisplayController::instance) HitDisplayController::instance->RemoveHitInfo(*this);
  if (!GameController::instance) return;
  std::erase(GameController::instance->arrAllCar, Ref(this));
  // Searches by the vehicle and not by its id, so it needs no net view and finds the entry under
  // whatever id it was stored.
  std::erase_if(GameController::instance->viewIdToCar, [&](const auto& entry) { return entry.second.Get() == this; });
}

// --- In use and parked ---

void EntityBehavior::Enable() {
  SetEnabled(true);
  enableSound(true);
  // Other copies only switch on the component and its sound; the return and the physics are the
  // owner's affair.
  if (!isMine()) return;
  respawnCar = false;
  EnableNawMesh(false);
  // Otherwise a car taken again while its return is pending could be carried off with people in
  // it.
  CancelResetCarWithDelay();
  if (!rigidCar) return;
  // The body is given back to the physics and then brought to rest, so it doesn't start with
  // leftover motion.
  rigidCar->SetKinematic(false);
  rigidCar->SetVelocity(Vector3::Zero);
  rigidCar->SetAngularVelocity(Vector3::Zero);
}

void EntityBehavior::Disable() {
  SetEnabled(false);
  enableSound(false);
  if (isMine()) {
    // Stays ahead of ResetCarWithDelay below; after it, this would also stop a routine begun
    // there.
    StopAllRoutines();
    EnableNawMesh(true);
  }
  if (rigidCar) rigidCar->SetKinematic(true);
  // The position is compared exactly, so the smallest shift counts. Only a living vehicle with
  // full ammo on its starting spot may stay as it is.
  const bool mustReturn = isDead() || !IsFullAmmo() || object.Position() != initialPosition;
  // A private car is left where it was parked.
  if (isMine() && !privateCar && mustReturn) ResetCarWithDelay(carRespawnTime);
  HandOverToDriver();
}

// With nobody at the wheel, control goes to null and driver is cleared. It is also null for a
// driver who is no PlayerBehavior.
void EntityBehavior::HandOverToDriver() {
  GetControll(getMainHuman());
  driver = dynamic_cast<PlayerBehavior*>(getMainHuman().Get());
}

void EntityBehavior::EnableNawMesh(bool val) {
  // Online the obstacle is off whatever is asked for; offline it follows val.
  if (const Ref<NavigationObstacle> navMeshCollider = object.Find<NavigationObstacle>())
    navMeshCollider->SetEnabled(val && settings::offlineMode());
}

void EntityBehavior::SetBlocked(bool value) {
  // Only the change from free to blocked counts, so repeated calls with true don't throw the
  // player out again. The field still has the old value during the call.
  if (value && !_blocked) OnBecomeBlocked();
  _blocked = value;
}

void EntityBehavior::OnBecomeBlocked() {
  // Each machine gets only its own player out.
  if (!PlayerBehavior::IsMyCurrentVehicle(this)) return;
  PlayerBehavior& me = *PlayerBehavior::MyPlayer();
  me.GetOutOfCar(false);
  // Done after getting out, so that the lift of 1.5 starts from where GetOutOfCar has left him.
  me.object.Move(Vector3::Up * 1.5f);
}

// --- Places ---

void EntityBehavior::PutCarOnGround() {
  // The ray starts one unit higher, so ground level with the vehicle's origin is still hit. Hits
  // on its own object are passed over, the first other one wins, and without any the vehicle stays
  // put. This relies on hits being ordered from the top down.
  for (const RayHit& hit : Physics::CastRayThrough(object.Position() + Vector3::Up, -Vector3::Up, 100))
    if (hit.object.Get() != &object) return object.SetPosition(hit.point);
}

Vector3 EntityBehavior::GetPositionForChargeHit() const {
  // One unit above the first seat; a vehicle without seats uses the point of its base class.
  return sitPoints.empty() ? Mortal::GetPositionForChargeHit() : sitPoints[0]->object.Position() + Vector3::Up;
}

SceneObject& EntityBehavior::racePlaceLabel() {
  // Made on the first call and kept, as a child that moves along with the vehicle.
  if (!_racePlaceLabel) {
    _racePlaceLabel = Copy(*Resources::Load<SceneObject>("Prefabs/RacePlayerPlace"), {.parent = &object});
    _racePlaceLabel->SetLocalPosition({0, 3.5f, 0});
    _racePlaceLabel->SetLocalScale(Vector3::One);
  }
  return *_racePlaceLabel;
}

// --- On the map ---

bool EntityBehavior::setIconMiniMap(bool val) {
  // The result tells whether the icon is shown now: asking for true still gives false when there
  // is no map or no icon.
  if (!HasIcon()) return false;
  ShowIcon(val);
  return val;
}

bool EntityBehavior::HasIcon() const { return MapWindow::instance && object.Find<MapItem>(); }
// Call it only after HasIcon, because the icon is used without a test.
void EntityBehavior::ShowIcon(bool isShown) { object.Find<MapItem>()->SetEnabled(isShown); }

void EntityBehavior::SetIconType(std::string_view type) {
  // Needs no map window, and a vehicle without an icon is skipped.
  if (const Ref<MapItem> icon = object.Find<MapItem>()) icon->SetType(type);
}
