/*
 * Gives the local player one vehicle of his own and brings it to him when he calls.
 * CarInstantiate() makes it at a hiding place and puts it into the slot; CallCar() later revives
 * it, takes over its network view, places it and starts the cooldown. An exchange destroys the old
 * vehicle before the new one is made, and waits for the riders to leave where there are any. The
 * place is sought among saved points and on two rings round the player. In the lobby there is no
 * slot, so no vehicle is made.
 */
#include "vehicles/garage/PrivateCarManager.h"

#include <algorithm>
#include <array>

#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "foundation/GameLayers.h"
#include "foundation/ZAVDebug.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/settings.h"
#include "hud/markers/PointerController.h"
#include "hud/windows/GameTopWindow.h"
#include "match/GameController.h"
#include "match/teams/SpawnPointChief.h"
#include "net/connection/NetworkSession.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/cars/lerpTransformNet.h"
#include "vehicles/garage/CarSlot.h"
#include "vehicles/garage/PrivateCarRespawnPoint.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanSpawner.h"

DESCRIBE(PrivateCarManager, Component) {
  FIELD(_culldownCar);
  FIELD(_culldownMoto);
  FIELD(_culldownTank);
  FIELD(modesOnFoot);
}

thread_local Ref<PrivateCarManager> PrivateCarManager::instance;

namespace {

bool IsInLobby() { return Scenes::Active() == "Lobby"; }

}  // namespace

void PrivateCarManager::Wake() {
  instance = this;
  if (!IsInLobby()) slots = {SceneObject::Create("Car", &object).Add<CarSlot>()};
}

void PrivateCarManager::Start() {
  using enum TypeGame;
  if (IsInLobby()) return;
  collisionGround = GameController::instance->collisionGround;
  // The others have forgotten his vehicle with his link.
  NetworkSession::OnReconnect.Add(this, [this] {
    // Here he gets a new one as he appears.
    if (GameController::IsPlaying(GameTypes::Driven | WalkingRobots)) DestroyCurrentCar();
    else if (currentCar()) StartRoutine(DestroyEquipedCar());
    ResetCarButton();  // it was the link that took it from him
  });
  if (!GameController::IsPlaying(GameTypes::Driven)) FindCurrentCar(false);
  if (GameController::IsPlaying(tanks | Boostball | WalkingRobots)) SetCulldown(0);
}

// --- The vehicle ---

Ref<EntityBehavior> PrivateCarManager::currentCar() const { return slots.empty() ? nullptr : slots[0]->car(); }

// Throws where there is no slot, while currentCar() gives null there. Callers have to rule out the
// lobby first.
void PrivateCarManager::SetCurrentCar(const Ref<EntityBehavior>& car) { slots.at(0)->SetNewCar(car); }

void PrivateCarManager::CarInstantiate(const std::string& name, bool specialCar) {
  if (name.empty() && specialCar) return ZAVDebug::LogError("You must specify what special car to instantiate!");
  const bool isNamed = !name.empty();
  // The choice is kept even if nothing is made, as in the lobby. CallCar() compares the vehicle's
  // name with it later, and culldown() looks up equipCar.
  const std::string made = (specialCar ? specialCarName : equipCar) = isNamed ? name : Load::LoadString("car");
  // This comes before the checks, so an empty saved name also takes away the vehicle he had.
  DestroyCurrentCar();
  if (made.empty() || IsInLobby()) return;
  const Ref<EntityBehavior> vehicle = Make(made);
  if (!vehicle) return;
  EntityBehavior& car = *vehicle;
  SetCurrentCar(car);
  // The properties carry the new view's id from now on; Place() writes them again with the real
  // pose.
  UpdatePrivateCarProps(EntityBehavior::HidingPlace, Quaternion::Identity, car.viewId());
  car.justInstantiated = true;
  car.setIconMiniMap(false);  // it came on as the car woke
  if (auto* titan = dynamic_cast<TitanBehavior*>(&car)) TitanSpawner::Instance().currentTitan = titan;
  if (isNamed && !GameController::IsPlaying(TypeGame::tanks)) car.SetIsImmortal(true);
  car.object.SetParent(&object);

  car.SetEnabled(false);
  car.ActivateCar(false, -1, false);
  car.ApplyCarUpgradesRPC(made);
  // After the upgrades, so that the maximum they leave is the one that is filled up.
  car.SetHealth(car.maxHealth());
  // A new count tells the others that a new life has begun. Only then do they take the health they
  // hear as the maximum, up to twice what the model was built with.
  if (car.lerpScript) ++car.lerpScript->incrementHealth;
}

Ref<EntityBehavior> PrivateCarManager::Make(const std::string& name) {
  const std::string path = "Cars/PrivateCars/" + Product::OriginalId(name);
  const Ref<EntityBehavior> model = Resources::Load<EntityBehavior>(path);
  if (!model) {
    Log::Error("There is no vehicle \"", path, "\"");
    return nullptr;
  }
  constexpr Vector3 place = EntityBehavior::HidingPlace;
  SceneObject& copy = settings::offlineMode() ? Copy(model->object, {.position = place})
                                              : Network::Create(path, place, Quaternion::Identity);
  // CallCar() knows the vehicle by this name. The path is made from OriginalId(), so it may not
  // tell two products apart.
  copy.name = name;
  return copy.Find<EntityBehavior>();
}

// Goes the way Make() went: a local copy is destroyed locally, one created over the network is
// destroyed there.
void PrivateCarManager::Remove(EntityBehavior& vehicle) {
  if (settings::offlineMode()) Destroy(vehicle.object);
  else Network::Destroy(vehicle.object);
}

void PrivateCarManager::DestroyCurrentCar() {
  const Ref<EntityBehavior> car = currentCar();
  if (!car) return;
  Remove(*car);
  SetCurrentCar(nullptr);
}

void PrivateCarManager::UnEquipCar() {
  RemovePointer();
  const Ref<EntityBehavior> car = currentCar();
  // One with somebody in it stays, and FindCurrentCar() then gets the player out before it is
  // replaced.
  if (!car || !car->isFree()) return;
  car->RemoveFromList();
  if (car->netView()) car->netView()->ForgetKeptCalls();
  DestroyCurrentCar();
}

void PrivateCarManager::FindCurrentCar(bool unequip) {
  if (IsInLobby() || GameController::instance->currentMapType == mapType::Small) return;
  if (GameController::IsPlaying(modesOnFoot)) return;
  if (GameController::IsPlaying(TypeGame::MechdropV2)) return;  // a player has one vehicle, and there it is his mech
  if (unequip) UnEquipCar();
  const Ref<EntityBehavior> car = currentCar();
  // Three cases: without a vehicle one is made at once, an empty one is replaced by the routine,
  // and an occupied one has to be left first.
  if (!car) return CarInstantiate("", false);
  if (car->playersCount() < 1) return void(StartRoutine(DestroyEquipedCar()));
  // Listens before the player is told to get out, so the event is not missed if it is raised
  // within that call.
  car->AddEventListener(*this, "EndGetOut", &PrivateCarManager::ReplaceOnceLeft, true);
  PlayerBehavior::MyPlayer()->GetOutOfCar(true);
}

void PrivateCarManager::ReplaceOnceLeft(const Ref<Object>&, const ValueList&) { StartRoutine(DestroyEquipedCar()); }

Routine PrivateCarManager::DestroyEquipedCar() {
  co_await Seconds(settings::offlineMode() ? 0 : 0.5);  // not inside of the vehicle's own event
  DestroyCurrentCar();
  // The slot is empty during this frame, so currentCar() can be null for whoever asks.
  co_await NextFrame();
  CarInstantiate("", false);
}

// --- Calling it ---

bool PrivateCarManager::CallCar(const SpawnPoint& respawnPoint, bool setPointer, bool specialCar) {
  return CallCar(respawnPoint.position, respawnPoint.rotation, setPointer, specialCar);
}

bool PrivateCarManager::CallCar(const Ref<SceneObject>& respawnTransform, bool setPointer, bool specialCar) {
  // Zero stands for "no place given" and makes the overload below search near the player. A real
  // place exactly at the origin would be taken the same way.
  if (!respawnTransform) return CallCar(Vector3::Zero, Quaternion::Identity, setPointer, specialCar);
  return CallCar(respawnTransform->Position(), respawnTransform->Rotation(), setPointer, specialCar);
}

bool PrivateCarManager::CallCar(Vector3 spawnPosition, const Quaternion& spawnRotation, bool setPointer,
                                bool specialCar) {
  const std::string name = specialCar ? specialCarName : equipCar;
  // One slot serves both the special and the equipped vehicle, so asking for the other kind
  // replaces what is there, even if the call is refused afterwards.
  if (!currentCar() || currentCar()->object.name != name) CarInstantiate(name, specialCar);
  const Ref<EntityBehavior> car = currentCar();
  // The cooldown holds back ordinary calls only; special vehicles and races pass it.
  if (!car || (wait.IsRunning() && !specialCar && !GameController::IsPlaying(TypeGame::race))) return false;

  const bool isTitan = dynamic_cast<TitanBehavior*>(car.Get());
  // A titan that is not special gets its place from its spawner. A given place is used as it is,
  // and only a searched one is dropped onto the ground.
  const std::optional<PositionCar> target = isTitan && !specialCar ? TitanSpawner::Instance().titanSpawnPosition()
                                            : spawnPosition == Vector3::Zero
                                                ? OnTheGround(FindRespawnPointNearPlayer())
                                                : PositionCar{spawnPosition, spawnRotation};
  // Up to here the vehicle has at most been made, so a failed call neither moves it nor starts the
  // cooldown.
  if (!target) {
    if (!isTitan && GameTopWindow::instance)
      GameTopWindow::instance->ShowMessages(ScriptLocalization::Get("Common/cantCallCarHere"));
    return false;
  }
  car->justInstantiated = false;
  car->setIconMiniMap(false);
  car->reset();
  if (const Ref<NetView> view = car->netView()) {
    view->Call("reset", To::Others);  // first, for nobody takes it over from a driver
    view->TakeOver();
  }
  if (car->lerpScript) ++car->lerpScript->incrementHealth;
  Place(*car, *target, setPointer);
  if (!specialCar) {
    // In a race a call gets through while the last cooldown still runs. Left alone, the older
    // routine would end the new cooldown early.
    wait.Stop();
    wait = StartRoutine(Wait());
  }
  return true;
}

void PrivateCarManager::Place(EntityBehavior& car, const PositionCar& target, bool setPointer) {
  // The pose comes before the object is switched on, so it does not turn up at its former place. A
  // trailer is posed separately, at the same spot.
  car.object.SetPose(target.pos, target.rot);
  if (car.trailer) car.trailer->SetPose(target.pos, target.rot);
  car.object.SetActive(true);
  car.EnablePrivatCar();
  if (auto* titan = dynamic_cast<TitanBehavior*>(&car))
    GameController::IsPlaying(TypeGame::WalkingRobots) ? titan->SpawnTitanImmediately() : titan->SpawnTitanAnimations();
  else if (setPointer && PointerController::instance)
    PointerController::instance->AddPointer(car.object, PointerController::LookOnMap("MyCar"));
  UpdatePrivateCarProps(target.pos, target.rot, car.viewId());
  // The pose goes out as the player's properties for each vehicle, and by a direct call as well
  // unless it is a helicopter.
  if (car.Type != CarType::Helicopter) car.RPC("SetPrivateCarPosition", To::Others, target.pos, target.rot);
}

void PrivateCarManager::RemovePointer() {
  if (PointerController::instance && currentCar())
    PointerController::instance->RemovePointer(Ref(currentCar()->object));
}

void PrivateCarManager::UpdatePrivateCarProps(Vector3 pos, const Quaternion& rot, int viewId) {
  NetPlayer& me = NetPlayer::Me();
  NetPlayerExtentions::UpdateProperty(me, PlayerPropsKeys::hasCar, true);
  NetPlayerExtentions::UpdateProperty(me, PlayerPropsKeys::privateCarPosition, pos);
  NetPlayerExtentions::UpdateProperty(me, PlayerPropsKeys::privateCarRotation, rot);
  NetPlayerExtentions::UpdateProperty(me, PlayerPropsKeys::privateCarId, viewId);
}

// --- The cooldown ---

float PrivateCarManager::culldown() const {
  // It asks for the equipped vehicle, also while a special one is out. An unknown product or
  // another category waits 10 seconds.
  const Ref<Product> product = ProductConfig::GetProduct(equipCar);
  const std::string kind = product ? product->subCategoryName : "";
  return kind == "Cars" ? _culldownCar : kind == "Bikes" ? _culldownMoto : kind == "Tanks" ? _culldownTank : 10;
}

Routine PrivateCarManager::Wait() {
  co_await Seconds(culldown());
  // Emptied first, because ResetCarButton() stops what wait holds, and that would be this very
  // routine.
  wait = {};
  ResetCarButton();
}

void PrivateCarManager::ResetCarButton() {
  // This ends the cooldown itself and not just its display, since CallCar() asks whether wait is
  // running.
  wait.Stop();
  for (const Ref<CarSlot>& slot : slots) slot->StopAnimation();
}

// --- Where it comes to ---

std::optional<PositionCar> PrivateCarManager::FindRespawnPointNearPlayer() const {
  // In order of preference: the nearest clear saved point within 25, a firm place on the rings, a
  // tilted one there, and last a saved point up to 60 away. Without a player, or if all of these
  // fail, there is none.
  constexpr float near = 25, farthest = 60;
  if (!PlayerBehavior::MyPlayer()) return std::nullopt;
  const SceneObject& player = PlayerBehavior::MyPlayer()->object;
  const auto distance = [&](const PositionCar& point) { return Distance(point.pos, player.Position()); };
  const auto isClear = [&](const PositionCar& p) { return CheckForCarsNearPoint(p) && CheckForPlayersNearPoint(p); };

  std::vector<PositionCar> saved;
  if (PrivateCarRespawnPoint::instance) saved = PrivateCarRespawnPoint::instance->listCarRespawn;
  std::erase_if(saved, [&](const PositionCar& point) { return distance(point) > farthest || !isClear(point); });
  std::optional<PositionCar> onStreet;
  if (!saved.empty()) onStreet = std::ranges::min(saved, {}, distance);
  if (onStreet && distance(*onStreet) <= near) return onStreet;

  // Nobody likes to walk far to a car that he has called; but where he is may be no room for one.
  const Quaternion heading = Quaternion::Euler(0, player.EulerAngles().y, 0);
  std::optional<PositionCar> tilted;  // with a wheel on a kerb or a flower bed, where no place is even
  // The order is the preference: the near ring first, and on each from almost ahead round to
  // behind. At 7 and 20 degrees the point lies about 6.6 ahead and 2.4 to the side. At most 18
  // points are tried.
  for (const float radius : {7.0f, 12.0f})
    for (const float side : {20.0f, -20.0f, 60.0f, -60.0f, 100.0f, -100.0f, 140.0f, -140.0f, 180.0f}) {
      const PositionCar point{player.Position() + heading * Quaternion::Euler(0, side, 0) * Vector3{0, 1, radius},
                              heading};
      const std::optional<PositionCar> ground = OnTheGround(point);
      const bool isLevel = ground && std::abs(ground->pos.y - player.Position().y) < 0.8f;  // not up on a wall
      // The distances to cars and players are compared before HasRoom() and StandsFirm() query the
      // physics, so most of that work is spared for a point that is taken.
      if (!isLevel || !isClear(point) || !HasRoom(*ground)) continue;
      // The raised point is returned and not the ground below it, because CallCar() drops the
      // result through OnTheGround() just as it does a saved point.
      if (StandsFirm(*ground, 0.3f)) return point;
      if (!tilted && StandsFirm(*ground, 0.8f)) tilted = point;
    }
  return tilted ? tilted : onStreet;
}

std::optional<PositionCar> PrivateCarManager::OnTheGround(std::optional<PositionCar> point) const {
  if (!point) return std::nullopt;
  // Starting 2 above and reaching 5 down, the ray finds ground between 2 above the point and 3
  // below it. If water is what it hits, the place is refused.
  const RayHit ground = Physics::CastRay(point->pos + Vector3::Up * 2, -Vector3::Up, 5, collisionGround);
  if (!ground || ground.collider->object.Layer() == GameLayers::Water) return std::nullopt;
  return PositionCar{ground.point, point->rot};
}

bool PrivateCarManager::HasRoom(const PositionCar& point) const {
  // The box is 2.6 wide, 2 high and 5.6 long and hangs from 0.4 to 2.4 above the ground, so a low
  // kerb does not fill it.
  constexpr Vector3 middle{0, 1.4f, 0}, halfSize{1.3f, 1, 2.8f};
  const Vector3 eyes = PlayerBehavior::MyPlayer()->object.Position() + middle;
  // The line from the player refuses a place behind a wall, even if the car would fit there.
  return !Physics::CastSegment(eyes, point.pos + middle, GameLayers::CameraMask) &&
         Physics::OverlapBox(point.pos + middle, halfSize, point.rot, GameLayers::CameraMask).empty();
}

/// Not with a wheel over the edge of a quay.
bool PrivateCarManager::StandsFirm(const PositionCar& point, float highestStep) const {
  constexpr std::array wheels{Vector3{1.1f, 1, 2}, Vector3{-1.1f, 1, 2}, Vector3{1.1f, 1, -2}, Vector3{-1.1f, 1, -2}};
  return std::ranges::all_of(wheels, [&](Vector3 wheel) {
    // Each corner turns with the car and is tested on its own. Ground that lies 0.5 lower under
    // one wheel fails the limit of 0.3 and passes that of 0.8; no ground at all fails both.
    const std::optional<PositionCar> ground = OnTheGround(PositionCar{point.pos + point.rot * wheel, point.rot});
    return ground && std::abs(ground->pos.y - point.pos.y) < highestStep;
  });
}

bool PrivateCarManager::CheckForCarsNearPoint(const PositionCar& obj) const {
  // Measured between the centres and in height too, with empty entries passed over.
  return std::ranges::none_of(GameController::instance->arrAllCar, [&](const Ref<EntityBehavior>& car) {
    return car && Distance(car->object.Position(), obj.pos) < 5;
  });
}

bool PrivateCarManager::CheckForPlayersNearPoint(const PositionCar& obj) {
  // If the caller is in the list himself, he does not block the rings, which begin at 7. A saved
  // point closer than 4 to him is refused, though, so the car does not land on him.
  return std::ranges::none_of(GameController::instance->listPlayers, [&](const Ref<PlayerBehavior>& player) {
    return player && Distance(player->object.Position(), obj.pos) < 4;
  });
}
