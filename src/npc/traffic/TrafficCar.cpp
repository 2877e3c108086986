/*
 * Moves a car along the city's lanes on the game that owns it, and shows a driver, turning wheels
 * and engine sound on every game. Update leads: while the car is driven, empty, alive and at full
 * health, the owner lets Go pick the way, look ahead, choose a speed and steer. As soon as one of
 * these fails, LeaveToOthers gives the car up and SeatDriver lets the driver out. _isDriven is all
 * that this class streams; _drive is the owner's plan, and other games keep it empty. Wake has to
 * come first, since the rest works through _car.
 */
#include "npc/traffic/TrafficCar.h"

#include <algorithm>
#include <cmath>

#include "combatants/player/PlayerBehavior.h"
#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/vehicles/CarController.h"
#include "engine/physics/vehicles/Wheel.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "engine/sound/AudioSource.h"
#include "foundation/GameLayers.h"
#include "match/GameController.h"
#include "npc/traffic/StreetDriver.h"
#include "vehicles/EngineSound.h"
#include "vehicles/SitPoint.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/cars/WheelVisuals.h"
#include "vehicles/cars/lerpTransformNet.h"

DESCRIBE(TrafficCar, Component) {
  FIELD(driver).Required();
  FIELD(outfit).Required();
  FIELD(bumper).Required();
  FIELD(speed);
  FIELD(speedInTurns);
  wakeOrder(20);  // the car knows its parts
}

namespace {

// Look also reckons its stopping distance with the braking, so a weaker value makes the car look
// further ahead. From 9 metres a second it stops in 81 / 14, about 5.8 metres.
constexpr float braking = 7, gas = 2.5f;  // metres a second in a second
constexpr float halfLength = 2.6f;

}  // namespace

void TrafficCar::Wake() {
  _car = object.Find<CarBehavior>();
  _wheels = _car->OwnParts<OnlineWheel>();
}

bool TrafficCar::IsMine() const { return _car->isMine(); }

bool TrafficCar::IsWaiting() const {
  return !_isDriven && !_car->isDead() && _car->playersCount() == 0 &&
         Distance(object.Position(), _car->initialPosition) < 1;
}

// blockedSince is set only when a blockage begins, so this measures one unbroken halt.
bool TrafficCar::IsStuck() const {
  constexpr double patience = 20;
  return _isDriven && _drive.isBlocked && Clock::GameTime() > _drive.blockedSince + patience;
}

// A fresh _drive also clears any old blockage and sets nextLook to 0, so that the first Go looks
// ahead at once.
void TrafficCar::DriveFrom(Vector3 place, const TrafficWay& way) {
  _drive = {.way = way, .speed = speed};
  _isDriven = true;
  object.SetPose(place, Quaternion::Look(Traffic::instance->Direction(way)));
  _car->lerpScript->glide = object.Forward() * speed;
  _car->EnableNawMesh(false);  // who walks there steps aside as for any car that drives
}

// The next Update unseats the driver. As the car then stands at its initial place, IsWaiting holds
// and he is hidden instead of running off.
void TrafficCar::GoHome() {
  _isDriven = false;
  _car->lerpScript->glide = Vector3::Zero;
  object.SetPose(_car->initialPosition, _car->initialRotation);
}

void TrafficCar::Update() {
  // Each game judges this by itself, so the driver can leave the wheel before news of _isDriven
  // arrives. Any lost health counts, not only a wreck.
  const bool isLeftAlone = _car->playersCount() == 0 && !_car->isDead() && _car->health() == _car->maxHealth();
  if (_isDriven && IsMine()) {
    if (isLeftAlone) Go();
    else LeaveToOthers();
  }
  if (!IsMine()) _drive = {};  // it will be elsewhere when it comes back
  // Comes after the branch above, which may have cleared _isDriven, so that the driver leaves in
  // the same frame.
  SeatDriver(_isDriven && isLeftAlone);
  if (_isSeated) Roll();
  if (_isSeated && IsMine()) ChooseListeners();
}

/// When the others' copies have moved too.
void TrafficCar::LateUpdate() {
  // The driver is a child of the Traffic object and not of the car, so his pose has to be copied
  // each frame.
  const SceneObject& seat = _car->sitPoints.front()->object;
  if (_isSeated && _car->visibleForCamera()) _person->object.SetPose(seat.Position(), seat.Rotation());
}

/// A player sits in it, or has shot at it.
void TrafficCar::LeaveToOthers() {
  _isDriven = false;
  _car->lerpScript->glide = Vector3::Zero;
  // With a player aboard the car goes on as his. An empty one stands still, so it counts for
  // navigation again, and if it is not dead its reset is set going.
  if (_car->playersCount() > 0) return;
  _car->EnableNawMesh(true);
  if (!_car->isDead()) _car->ResetCarWithDelay(_car->carRespawnTime);
}

/// From afar nobody sees that it is guessed to drive on in the meantime, which it is for half a second.
void TrafficCar::ChooseListeners() {
  constexpr double forAll = 0.25;
  const double turnOfAll = _toldAll + forAll;
  // Group 0 reaches everybody. If all were told at 10.0, the car speaks to its own group until
  // 10.25 and then to group 0, until WriteState notes the next telling in _toldAll. With nobody
  // near it keeps silent in between.
  _car->netViewGroup->group = Clock::RealTime() < turnOfAll ? _group : 0;
  _car->lerpScript->silentUntil = IsSomebodyNear() ? 0 : turnOfAll;
}

/// Another player who listens, or soon will.
bool TrafficCar::IsSomebodyNear() const {
  constexpr float near = 90;
  return std::ranges::any_of(GameController::Players(), [&](const Ref<PlayerBehavior>& player) {
    return !player->isMine() && Distance(player->object.Position(), object.Position()) < near;
  });
}

void TrafficCar::SetHeard(bool isHeard, uint8_t group) {
  _group = group;
  if (std::exchange(_isHeard, isHeard) != isHeard) Network::SwitchGroup(group, isHeard);
}

void TrafficCar::WriteState(StateWriter& state) {
  // Noting what was told makes HasNews false until _isDriven changes again.
  state.Write(_toldDriven = _isDriven);
  if (_car->netViewGroup->group == 0) _toldAll = Clock::RealTime();
}

// --- On its way ---

void TrafficCar::Go() {
  const Traffic& traffic = *Traffic::instance;
  // There is no way yet after the car was taken over from another game, so it is found from where
  // the car stands and looks.
  if (!_drive.way) _drive.way = traffic.WayAt(object.Position(), object.Forward());
  const auto toCorner = [&] {
    return Dot(traffic.Corner(*_drive.way) - object.Position(), traffic.Direction(*_drive.way));
  };
  // toCorner reads _drive.way at each call, so after this change the next line measures to the new
  // corner.
  if (toCorner() < 1.5f) _drive.way = traffic.WithOnward(_drive.way->to, _drive.way->onward);
  const float left = toCorner();
  if (Clock::GameTime() >= _drive.nextLook) Look(left);

  const float wanted = WantedSpeed(left), rate = wanted < _drive.speed ? braking : gas;
  _drive.speed = MoveToward(_drive.speed, wanted, rate * Clock::FrameTime());

  const float ahead = 3.5f + 0.35f * _drive.speed;
  const Vector3 direction = traffic.Direction(*_drive.way);
  const Vector3 onward = traffic.Direction({_drive.way->to, _drive.way->onward});
  const Vector3 corner = traffic.Corner(*_drive.way);
  // The car steers for a point a little ahead on its path, further off the faster it goes. At 4.5
  // metres a second that is about 5.1 metres: with 4 left to the corner, the point lies 1.1 metres
  // into the next street.
  Steer(left > ahead ? corner - direction * (left - ahead) : corner + onward * (ahead - left));
}

float TrafficCar::WantedSpeed(float toCorner) const {
  constexpr float stopLine = 13, slowBefore = 9;
  if (_drive.isBlocked) return 0;
  // Giving way is weighed only from 19 to 13 metres before the corner. Stopping from 9 metres a
  // second takes 5.8 metres and so fits in; a car that is nearer drives on and does not halt in
  // the crossing.
  if (toCorner > stopLine && toCorner < stopLine + 6 && MustGiveWay()) return 0;
  const Traffic& traffic = *Traffic::instance;
  // Below 0.5 the streets bend by more than 60 degrees.
  const bool turns =
      Dot(traffic.Direction(*_drive.way), traffic.Direction({_drive.way->to, _drive.way->onward})) < 0.5f;
  return IsTurning() || (turns && toCorner < slowBefore) ? speedInTurns : speed;
}

// More than about 14 degrees off the street's direction.
bool TrafficCar::IsTurning() const { return Dot(Traffic::instance->Direction(*_drive.way), object.Forward()) < 0.97f; }

/// The way that the wheels can take.
void TrafficCar::Steer(Vector3 target) {
  constexpr float tightest = 1 / 3.4f;  // of a metre
  // The curve is that of the circle which touches the car's heading and passes through the target.
  // A target 1 metre to the right and 6 ahead gives 2 / 37, a radius of 18.5 metres. One that lies
  // behind gets the tightest turn towards its side.
  const Vector3 way = object.PointToLocal(target);
  const float curve =
      way.z < 0 ? std::copysign(tightest, way.x) : std::clamp(2 * way.x / way.SquaredLength(), -tightest, tightest);
  // Both the move and the turn grow with the step, so a standing car cannot spin on the spot.
  const float step = _drive.speed * Clock::FrameTime();
  object.SetPose(object.Position() + object.Forward() * step,
                 Quaternion::Euler(0, object.EulerAngles().y + Degrees(step * curve), 0));
  _car->lerpScript->glide = object.Forward() * _drive.speed;
  _car->kitCarController->speed = _drive.speed * 3.6f;
  _car->kitCarController->gasInput = _drive.speed > 0 ? 0.5f : 0;
}

// --- What is before it ---

void TrafficCar::Look(float toCorner) {
  constexpr double interval = 0.1, patience = 4;
  constexpr float toCrossing = 14;
  _drive.nextLook = Clock::GameTime() + interval;
  const float gap = IsTurning() ? 0.5f : 3.5f;
  // The gap, the way to brake and the way until the next look: at 9 metres a second 3.5 + 5.8 +
  // 0.9, about 10.2 metres, measured from the front of the car.
  const float toStop = gap + _drive.speed * _drive.speed / (2 * braking) + _drive.speed * static_cast<float>(interval);
  const Ref<Collider> obstacle = InTheWay({0, halfLength + toStop / 2}, {2, toStop});
  // IsHailed is asked before the exchange, so it still sees whether the car was blocked until now.
  const bool wasBlocked = std::exchange(_drive.isBlocked, obstacle || IsHailed());
  if (_drive.isBlocked && !wasBlocked) _drive.blockedSince = Clock::GameTime();

  // Where somebody goes on standing it turns round, unless he waits himself.
  if (!obstacle || Clock::GameTime() < _drive.blockedSince + patience) return;
  const Ref<TrafficCar> queue = obstacle->object.FindAbove<TrafficCar>();
  const auto [from, to, onward] = *_drive.way;
  const Traffic& traffic = *Traffic::instance;
  const float street = Distance(traffic.crossings[from].place, traffic.crossings[to].place);
  const bool isInStreet = toCorner > toCrossing && toCorner < street - toCrossing;
  // A driven car ahead is a queue and is waited for. Otherwise the room from 1.3 to 8.3 metres to
  // the left must be free. Once the way is reversed IsTurning holds, so the next look asks for a
  // gap of only half a metre and the car can start.
  if (isInStreet && !(queue && queue->_isDriven) && !InTheWay({-4.8f, 1.5f}, {7, 8}))
    _drive.way = traffic.WithOnward(to, from);
}

/// While it stands: a driver waits a little for who comes to his door.
bool TrafficCar::IsHailed() const {
  constexpr double patience = 8;
  constexpr float reach = 4;
  // When his patience is over the car starts, and once it moves nobody can hail it.
  if (_drive.speed > 0 || (_drive.isBlocked && Clock::GameTime() > _drive.blockedSince + patience)) return false;
  return std::ranges::any_of(GameController::Players(), [&](const Ref<PlayerBehavior>& player) {
    return !player->IsRiding() && Distance(player->object.Position(), object.Position()) < reach;
  });
}

/// People and vehicles: so far to the right and ahead, in a space so wide and long.
Ref<Collider> TrafficCar::InTheWay(Vector2 middle, Vector2 size) const {
  constexpr LayerMask solid = GameLayers::Of(GameLayers::OwnPlayer, GameLayers::OtherPlayer, GameLayers::Car);
  // The box spans 0.4 to 1.6 metres above the car's origin. What comes back is the first hit, not
  // the nearest.
  for (const Ref<Collider>& collider : Physics::OverlapBox(object.PointToWorld({middle.x, 1, middle.y}),
                                                           {size.x / 2, 0.6f, size.y / 2}, object.Rotation(), solid))
    if (collider->object.FindAbove<TrafficCar>().Get() != this) return collider;
  return nullptr;
}

/// Of all who come to a crossing the nearest goes first.
bool TrafficCar::MustGiveWay() const {
  constexpr float inside = 9, near = 16;
  const Traffic& traffic = *Traffic::instance;
  const Vector3 crossing = traffic.crossings[_drive.way->to].place;
  const float own = Distance(object.Position(), crossing);
  return std::ranges::any_of(traffic.cars, [&](const Ref<TrafficCar>& other) {
    if (other.Get() == this || !other->_isDriven) return false;
    const Vector3 way = crossing - other->object.Position();
    // With 15 metres left, this car waits for one that is 12 metres away and heading for the
    // crossing, but not for one leaving it at 12. Within 9 metres the heading does not matter.
    return way.Length() < std::min(own, near) && (way.Length() < inside || Dot(way, other->object.Forward()) > 0);
  });
}

// --- What all players see of it ---

void TrafficCar::SeatDriver(bool isAtTheWheel) {
  // The rest runs only when the state changes. _isSeated starts false, so a driver has been made
  // before the first leaving.
  if (isAtTheWheel == std::exchange(_isSeated, isAtTheWheel)) return;
  EngineSound& sound = *_car->engineSound;
  bumper->SetActive(!isAtTheWheel);
  _car->kitCarController->isEngineRunning = isAtTheWheel || _car->playersCount() > 0;
  if (isAtTheWheel) {
    if (!_person) {
      _person = Copy(*driver, {.name = "driver", .parent = &Traffic::instance->object});
      _person->fakeZombieAnimator->object.FindBelow<SkinnedRenderer>()->mesh = outfit;
    }
    _person->SitDown();
    sound.SetEnabled(true);
    if (sound.source) sound.source->Play();
    // Otherwise the first Roll would take the jump from the car's former place for driving.
    _shownPlace = object.Position();
    return;
  }
  for (const Ref<OnlineWheel>& wheel : _wheels) wheel->object.SetLocalEulerAngles(Vector3::Zero);
  if (IsWaiting()) _person->object.SetActive(false);
  else _person->Flee(WayOfEscape());
  if (_car->isDead()) _person->DieBy();
  if (_car->playersCount() > 0) return;
  // ChooseListeners stops once nobody is seated, so the car has to be given back to all here.
  _car->netViewGroup->group = 0;
  sound.Stop();
  sound.SetEnabled(false);
}

/// Out by his door, onto the pavement there, and along it away from who is near.
std::vector<Vector3> TrafficCar::WayOfEscape() const {
  constexpr float toPavement = 8.4f, kerb = 0.1f, far = 60;
  const Traffic& traffic = *Traffic::instance;
  const TrafficWay street = traffic.WayAt(object.Position(), object.Forward());
  Vector3 along = traffic.Direction(street);
  // Taken before the direction may be reversed, so it stays the driver's own side.
  const Vector3 left = -Cross(Vector3::Up, along);
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (me && Dot(me->object.Position() - object.Position(), along) > 0) along = -along;
  const Vector3 door = object.PointToWorld({-1.9f, 0, 0});
  // The door's offset from the street's middle is taken off. From a lane 2 metres to the right the
  // door is 0.1 right of the middle, which leaves 8.5 metres to go.
  const float aside = toPavement - Dot(door - traffic.crossings[street.to].place, left);
  const Vector3 pavement = door + left * aside + along * 5 + Vector3::Up * kerb;
  return {door, pavement, pavement + along * far};
}

void TrafficCar::Roll() {
  constexpr float wheelbase = 2.7f;
  const CarController& controller = *_car->kitCarController;
  _car->kitCarController->engineRevolutions =
      controller.maxEngineRevolutions * (0.15f + 0.5f * controller.speed / controller.maxSpeed);
  const float way = Distance(std::exchange(_shownPlace, object.Position()), object.Position());
  // Place and turn are noted before the return below, so that a car which comes into view does not
  // catch up on all it missed.
  const float turn = object.EulerAngles().y, turned = DeltaAngle(std::exchange(_shownTurn, turn), turn);
  // Too short a way would spoil the division below, and more than 2 metres in a frame is a jump,
  // not driving.
  if (way < 0.001f || way > 2 || !_car->visibleForCamera()) return;
  // The steering angle follows from the path itself, so it works for copies that are only moved. A
  // turn of 1 degree over 0.15 metres gives about 17 degrees.
  const float steer = std::clamp(Degrees(std::atan(wheelbase * Radians(turned) / way)), -35.0f, 35.0f);
  for (const Ref<OnlineWheel>& wheel : _wheels) {
    wheel->TargetWheel->Turn({Degrees(way / controller.FrontLeft().radius), 0, 0});
    if (wheel->steerWheel) wheel->object.SetLocalEulerAngles({0, 0, steer});
  }
}
