/*
 * Moves a creature that strolls, flees from players and tires. On the machine that owns it, Walk
 * looks for the nearest hunter, keeps account of breath and rest, and lets ChooseWay pick a
 * direction now and then. Hop runs everywhere and needs only the change of position, so copies led
 * over the network are animated too.
 */
#include "modes/critterra/ShyCreature.h"

#include <cmath>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/network/NetView.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "foundation/GameLayers.h"
#include "match/GameController.h"

DESCRIBE(ShyCreature, Component) {
  FIELD(speed);
  FIELD(breath);
  FIELD(rest);
  FIELD(alertness);
  FIELD(range);
  FIELD(leap);
  FIELD(stride);
  FIELD(look).Required();
}

namespace {

constexpr float stroll = 1.2f;  // metres a second

Vector3 Level(Vector3 way) { return {way.x, 0, way.z}; }

/// Of the nearest player who could catch it.
std::optional<Vector3> NearestHunter(Vector3 place, float within) {
  // Each hit narrows the radius, so whoever is left at the end is the nearest. Empty if nobody
  // living is within it.
  std::optional<Vector3> nearest;
  for (const Ref<PlayerBehavior>& player : GameController::Players()) {
    const Vector3 hunter = player->object.Position();
    if (player->isDead() || Distance(hunter, place) > within) continue;
    within = Distance(hunter, place);
    nearest = hunter;
  }
  return nearest;
}

}  // namespace

void ShyCreature::Wake() {
  _view = object.Find<NetView>();
  _legs = object.Find<CharacterController>();
}

// Starting _lastPlace here keeps the first frame from counting as one long step.
void ShyCreature::Start() { _home = _lastPlace = object.Position(); }

void ShyCreature::Update() {
  if (_view->IsMine()) Walk();
  Hop();
}

// --- Where it goes ---

void ShyCreature::Walk() {
  const float time = Clock::FrameTime();
  const std::optional<Vector3> hunter = NearestHunter(object.Position(), alertness);
  const bool flees = hunter && Clock::GameTime() > _restsUntil;
  // Breath is spent only in flight and does not come back when the hunter leaves: two flights of 2
  // seconds tire it as much as one of 4.
  if (flees) _run += time;
  if (_run > breath) {
    _run = 0;
    _restsUntil = Clock::GameTime() + rest;
  }
  if (Clock::GameTime() > _nextThought) ChooseWay(hunter ? &*hunter : nullptr);
  if (_way.Length() > 0) object.SetForward(_way);
  // Falling speed grows by 20 metres a second each second, and is dropped on the ground.
  _fall = _legs->IsGrounded() ? 0 : _fall + 20 * time;
  _legs->Move((_way * (flees ? speed : stroll) - Vector3::Up * _fall) * time);
  if (object.Position().y < _home.y - 30) object.SetPosition(_home);  // out of the level
}

/// Away from the hunter, where there is room, and not out of its range. Unseen, it looks around or strolls on.
void ShyCreature::ChooseWay(const Vector3* hunter) {
  constexpr int directions = 12;
  Random& random = Random::Shared();
  // With a hunter near it thinks four times a second; otherwise it keeps to its choice for 1 to 3
  // seconds.
  _nextThought = Clock::GameTime() + (hunter ? 0.25 : random.Range(1.0f, 3.0f));
  _way = {};
  if (!hunter && random.Value() < 0.4f) return;
  const Vector3 away = hunter ? Level(object.Position() - *hunter).Normalized() : Vector3::Zero;
  const Vector3 middle = object.Parent() ? object.Parent()->Position() : _home;
  float best = -Infinity;
  for (int i = 0; i < directions; ++i) {
    const Vector3 direction = Quaternion::Euler(0, i * 360.0f / directions, 0) * Vector3::Forward;
    // How many metres a point 6 metres ahead would lie outside the range: 42 from the middle with
    // a range of 40 gives 2.
    const float beyond = std::max(0.0f, Level(object.Position() + direction * 6 - middle).Length() - range);
    // Before chance is added, fleeing straight at a wall 1 metre off scores 1 + 0.25, and sideways
    // with 6 metres free 0 + 1.5, so it turns aside. Chance weighs more when nobody is near.
    const float liking =
        Dot(direction, away) + FreeWay(direction) / 4 - beyond + random.Range(0.0f, hunter ? 0.3f : 2.0f);
    if (liking <= best) continue;
    best = liking;
    _way = direction;
  }
}

/// Metres, up to 6.
float ShyCreature::FreeWay(Vector3 direction) const {
  constexpr float farthest = 6;
  const Vector3 eye = object.Position() + Vector3::Up * 0.5f;
  const RayHit hit = Physics::CastRay(eye, direction, farthest, GameLayers::CameraMask);
  return hit ? hit.distance : farthest;
}

// --- What it looks like ---

/// By the way that it has made, whoever leads it.
void ShyCreature::Hop() {
  const float way = Level(object.Position() - std::exchange(_lastPlace, object.Position())).Length();
  // The share of the current hop, from 0 to 1. Standing still puts it back to 0, which sets the
  // look down on the ground.
  _stridesMade = way > 0.002f ? Repeat(_stridesMade + way / stride, 1) : 0;
  look->SetLocalPosition(Vector3::Up * (leap * std::sin(_stridesMade * Pi)));
  // Tilts one way by 18 degrees at a quarter of the hop, level at its top, and the other way at
  // three quarters.
  look->SetLocalEulerAngles({-18 * std::sin(_stridesMade * 2 * Pi), 0, 0});
}
