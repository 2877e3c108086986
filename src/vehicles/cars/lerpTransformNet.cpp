#include "vehicles/cars/lerpTransformNet.h"

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/vehicles/CarController.h"
#include "engine/tweens/Tween.h"
#include "foundation/GameLayers.h"
#include "foundation/storage/settings.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/cars/CarGunMount.h"
#include "vehicles/tanks/TankTower.h"

DESCRIBE(lerpTransformNet, TransformView) {}

DESCRIBE(lerpTransformCarNet, Component) { FIELD(sglajEnabled); }

namespace {

constexpr int mostBodywork = 2;  // times the health that a model is built with

/// 0 for what no vehicle can have.
float ReadAmount(StateReader& state) {
  const auto value = state.Read<float>();
  return std::abs(value) < 1e6f ? value : 0;
}

}  // namespace

bool lerpTransformNet::IsInTheWorld(const Value& position, const Value& rotation) {
  const Vector3* place = position.As<Vector3>();
  const Quaternion* turn = rotation.As<Quaternion>();
  return place && turn && IsSound(*place) && IsSound(*turn);
}

void lerpTransformNet::Wake() {
  _body = object.Find<RigidBody>();
  mortal = object.FindBelow<EntityBehavior>(Among::All);
  if (mortal) _builtHealth = mortal->maxHealth();
  controllerScript = object.FindBelow<CarController>(Among::All);
  _gun = object.FindBelow<CarGunMount>(Among::All);
  _tower = object.FindBelow<TankTower>(Among::All);
}

void lerpTransformNet::Start() {
  if (settings::offlineMode()) SetEnabled(false);
}

/// Late news may put a copy somewhere else at once: it pushes others as fast as its owner drives, not as it jumps.
void lerpTransformNet::Update() {
  constexpr float slow = 2;
  const Vector3 before = object.Position();
  TransformView::Update();
  const std::optional<Vector3> speed = ToldSpeed();
  if (_body) _body->glide = speed;
  if (controllerScript && speed && IsOwnerSilent()) controllerScript->speed = 0;
  if (speed && speed->Length() > slow) StayAboveGround(before);
}

/// It is guessed to go on straight ahead, until its owner has said that it has landed, or drives up a ramp.
void lerpTransformNet::StayAboveGround(Vector3 before) {
  constexpr float kerb = 0.2f, steepest = 0.6f, lowestBridge = 2.5f;
  const Vector3 place = object.Position(), up = object.Up(), way = place - before;
  const float sunk = kerb + steepest * way.Length() + std::max(-Dot(way, up), 0.0f);
  const Vector3 above = place + up * std::min(sunk, lowestBridge);
  const RayHit ground = Physics::CastSegment(above, place, GameLayers::Of(GameLayers::Default, GameLayers::Level));
  if (ground && !ground.collider->IsTrigger()) object.SetPosition(ground.point);
}

void lerpTransformNet::OnDisable() {
  if (_body) _body->glide.reset();
}

bool lerpTransformNet::HasNews() {
  constexpr double settling = 0.5, reminder = 1;
  const double now = Clock::RealTime();
  if (now < silentUntil) return false;
  if (!mortal || mortal->IsEnabled() || mortal->health() != lastSetedHealth ||
      incrementHealth != lastSetedIncrementHealth || object.LocalPosition() != _sentPosition)
    _changeTime = now;
  return now - _changeTime < settling || now - _sentTime >= reminder;
}

void lerpTransformNet::WriteState(StateWriter& state) {
  _sentTime = Clock::RealTime();
  _sentPosition = object.LocalPosition();
  if (_body) SetSentSpeed(_body->IsKinematic() ? glide : _body->Velocity(), Degrees(_body->AngularVelocity().y));
  TransformView::WriteState(state);
  if (!controllerScript) return;
  const CarController& car = *controllerScript;
  state.Write(car.gasInput, car.speed, car.maxSpeed, car.engineRevolutions, car.maxEngineRevolutions);
  if (mortal) WriteCondition(state);
  if (_gun) state.Write(_gun->wanted);
  if (_tower) state.Write(_tower->object.LocalRotation(), _tower->cannon->LocalRotation());
}

void lerpTransformNet::ReadState(StateReader& state) {
  TransformView::ReadState(state);
  if (!controllerScript) return;
  CarController& car = *controllerScript;
  car.gasInput = ReadAmount(state);
  car.speed = ReadAmount(state);
  ReadAmount(state);  // how fast it can go is built in: whoever drives it next would keep what is told here
  car.engineRevolutions = ReadAmount(state);
  ReadAmount(state);
  if (mortal) ReadCondition(state);
  if (_gun)
    if (const auto turn = state.Read<Quaternion>(); IsSound(turn)) _gun->wanted = turn;
  if (!_tower) return;
  for (Quaternion* turn : {&_tower->newTowerRotation, &_tower->newCannonRotation})
    if (const auto told = state.Read<Quaternion>(); IsSound(told)) *turn = told;
}

void lerpTransformNet::WriteCondition(StateWriter& state) {
  constexpr int MAX_INCREMENT = 20;
  if (std::exchange(_isFollowing, false)) mortal->SetBlocked(false);  // the former owner's word
  if (incrementHealth > MAX_INCREMENT) incrementHealth = 0;
  state.Write(mortal->blocked(), mortal->currentFuel, mortal->health(), incrementHealth, mortal->lastDamagePlayerId);
  if (mortal->carWithWeapon) state.Write(mortal->countBulletCar());
  lastSetedHealth = mortal->health();
  lastSetedIncrementHealth = incrementHealth;
}

void lerpTransformNet::ReadCondition(StateReader& state) {
  _isFollowing = true;
  mortal->SetBlocked(state.Read<bool>() && mortal->haveDriver());
  mortal->currentFuel = ReadAmount(state);
  const int health = std::clamp(state.Read<int32_t>(), 0, 10'000'000);
  TakeHealth(health, state.Read<int32_t>(), state.Time());
  const auto attacker = state.Read<int32_t>();
  if (!mortal->MayKnowMoreThan(state.Time())) mortal->lastDamagePlayerId = attacker;
  if (mortal->carWithWeapon) mortal->setCountBullets(std::clamp(state.Read<int32_t>(), 0, mortal->startCountBulletCar));
}

void lerpTransformNet::TakeHealth(int health, int life, double time) {
  const bool isNewLife = life != std::exchange(lastSetedIncrementHealth, life);
  const int toldBefore = std::exchange(lastSetedHealth, health);
  incrementHealth = life;  // to go on counting when the vehicle becomes this game's
  if (!isNewLife && mortal->MayKnowMoreThan(time)) return mortal->BoundGuess(health, time);
  // Of a life that had begun before this game came, it may have lost some by now.
  const int least = toldBefore == NoHealthYet ? mortal->maxHealth() : 1;
  if (isNewLife && health >= least) mortal->SetMaxHealth(std::min(health, mostBodywork * _builtHealth));
  // Whoever was here has heard of its end before, and suffered what it did.
  if (health < 1 && !mortal->isDead()) mortal->TakeAsWreck();
  // It has come back while this game was cut off. One that sinks keeps its health until then.
  const bool hasReturned = isNewLife || mortal->health() < 1;
  if (health > 0 && mortal->isDead() && hasReturned) mortal->reset();
  mortal->SetHealth(health);
}

// --- The pose alone ---

void lerpTransformCarNet::Start() {
  if (!object.FindAbove<NetView>()->IsMine()) sglajEnabled = false;
}

void lerpTransformCarNet::WriteState(StateWriter& state) { state.Write(object.Position(), object.EulerAngles()); }

void lerpTransformCarNet::ReadState(StateReader& state) {
  const auto position = state.Read<Vector3>();
  auto angles = state.Read<Vector3>();
  if (!TransformView::IsSound(position) || !TransformView::IsSound(angles)) return;
  Tweens::KillAllOf(object);
  if (!std::exchange(objVistavlen, true) || !sglajEnabled) return object.SetPose(position, Quaternion::Euler(angles));

  const auto unwrap = [](float& angle, float current) {
    if (std::abs(angle - current) > 100) angle = std::trunc(angle) + (angle > current ? -360.0f : 360.0f);
  };
  unwrap(angles.x, object.EulerAngles().x);
  unwrap(angles.z, object.EulerAngles().z);
  Tweens::Position(object, position, 0.2f);
  Tweens::EulerAngles(object, angles, 0.2f);
}
