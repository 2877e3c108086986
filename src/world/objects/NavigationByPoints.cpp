/*
 * Places platforms by the clock: Update takes the seconds within the cycle and asks the virtual
 * CalcPositiion for a local position. One kind goes to and fro by a formula, the other follows
 * samples that Wake takes from a closed spline, with stops and with Deer running ahead. The
 * derived classes must set _moveTime, in Start or Wake, before anything moves. Start also
 * registers the mover under its key.
 */
#include "world/objects/NavigationByPoints.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"

DESCRIBE(SelfMovingObjectManager, Component) {}

DESCRIBE(NavigationByPoints, Component) { FIELD(key); }

DESCRIBE(NavigationByTwoPoints, NavigationByPoints) {
  FIELD(moveTime);
  FIELD(moveVector);
  FIELD(timeWait);
}

DESCRIBE_RECORD(NavigationPath) {
  FIELD(point);
  FIELD(speed);
  FIELD(timeWait);
}

DESCRIBE_RECORD(Deer) {
  FIELD(shift);
  FIELD(tr).Required();
}

DESCRIBE(NavigationBySeveralPoints, NavigationByPoints) {
  FIELD(path);
  FIELD(parent).Required();
  FIELD(deersShift);
}

thread_local Ref<SelfMovingObjectManager> SelfMovingObjectManager::instance;

namespace {

/// Between `b` and `c`, on the smooth curve through all four.
Vector3 OnSpline(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float u) {
  // Catmull-Rom: u = 0 gives b and u = 1 gives c, so neighbouring pieces meet in the authored
  // points.
  return ((b * 3 - a - c * 3 + d) * (u * u * u) + (a * 2 - b * 5 + c * 4 - d) * (u * u) + (c - a) * u + b * 2) / 2;
}

void TurnLevelToward(SceneObject& turned, Vector3 point) {
  Vector3 way = point - turned.Position();
  way.y = 0;
  if (way != Vector3::Zero) turned.SetRotation(Lerp(turned.Rotation(), Quaternion::Look(way), 3 * Clock::FrameTime()));
}

}  // namespace

float Navigation::GetValue(bool isOnline, float iDuringTime, float iBaseValue, float iStartTime) {
  const double now = isOnline ? Network::Time() : Clock::GameTime();
  // With a period of 60, a base of 360 and 130 seconds gone, the remainder is 10 and the result
  // 60.
  return static_cast<float>(std::fmod(now - iStartTime, iDuringTime)) / iDuringTime * iBaseValue;
}

void SelfMovingObjectManager::Add(int key, SceneObject& mover) {
  if (!platform.try_emplace(key, mover).second) Log::Warning("key ", key, " exists |  ", mover.name);
}

// --- The clock ---

void NavigationByPoints::Start() {
  if (SelfMovingObjectManager::instance) SelfMovingObjectManager::instance->Add(key, object);
}

Vector3 NavigationByPoints::CalcPositiion(float) { return object.LocalPosition(); }

float NavigationByPoints::TimeInCycle() const {
  const double now = settings::offlineMode() ? Clock::GameTime() : Network::Time();
  // The remainder comes first: after weeks a float no longer tells one frame from the next.
  const double time = std::fmod(now, _moveTime);
  return static_cast<float>(time < 0 ? time + _moveTime : time);
}

/// Once a frame: placed in physics steps by a clock that stands still between frames, it would judder.
void NavigationByPoints::Update() {
  constexpr float near = 200;
  waitTime -= Clock::FrameTime();
  if (waitTime > 0 || _moveTime <= 0) return;
  object.SetLocalPosition(CalcPositiion(TimeInCycle()));
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // Within 200 m it moves in each frame; farther off, or without a player, about once in 5
  // seconds. Its place still fits the clock, since nothing is added up from step to step.
  waitTime = player && Distance(player->object.Position(), object.Position()) <= near ? 0 : 5;
}

// --- There and back ---

void NavigationByTwoPoints::Start() {
  _moveTime = static_cast<float>(moveTime);
  NavigationByPoints::Start();
}

Vector3 NavigationByTwoPoints::CalcPositiion(float value) {
  const float half = static_cast<float>(moveTime) / 2;
  // For moveTime 60 and timeWait 5: at 17.5 the first term is 0.5 and the second 0, half way out;
  // from 30 to 35 it is 1 - 0, the far end; at 47.5 it is 1 - 0.5, half way back.
  return moveVector * (InverseLerp(timeWait, half, value) - InverseLerp(half + timeWait, 2 * half, value));
}

float NavigationByTwoPoints::SinceArrival(bool atFarEnd) const {
  // The far end is reached at half the cycle: of 60 seconds, second 10 gives 10 - 30 + 60 = 40
  // since then.
  const float half = _moveTime / 2, since = TimeInCycle() - (atFarEnd ? half : 0);
  return since < 0 ? since + _moveTime : since;
}

// --- Round a loop ---

void NavigationBySeveralPoints::Wake() {
  if (GameController::IsPlaying(TypeGame::TDM)) Destroy(object.Parent());
  if (path.size() < 2 || std::ranges::any_of(path, [](const NavigationPath& p) { return p.speed <= 0; }))
    return object.SetActive(false);
  SampleLoop();
  _moveTime = interPath.end()[-3].timeRoute;
}

void NavigationBySeveralPoints::SampleLoop() {
  const std::size_t count = path.size();
  const auto point = [&](std::size_t index) { return path[index % count].point; };
  // One sample more than count * 20 closes the loop: it lies on the first point again but carries
  // no wait, so that stop is not counted twice.
  for (std::size_t i = 0; i <= count * INTERTP_POINT_COUNT; ++i) {
    const std::size_t from = i / INTERTP_POINT_COUNT, step = i % INTERTP_POINT_COUNT;
    NavigationPath sample{OnSpline(point(from + count - 1), point(from), point(from + 1), point(from + 2),
                                   static_cast<float>(step) / INTERTP_POINT_COUNT),
                          path[from % count].speed, step == 0 && from < count ? path[from].timeWait : 0};
    if (i > 0) {
      const NavigationPath& last = interPath.back();
      // Arrived at 10, waited 3, then 4 m at speed 2: the next arrival is 15.
      sample.timeRoute = last.timeRoute + last.timeWait + Distance(last.point, sample.point) / last.speed;
    }
    interPath.push_back(sample);
  }
}

Vector3 NavigationBySeveralPoints::CalcPositiion(float value) {
  const std::size_t segment = SegmentAt(value);
  lookPosition = interPath[segment + 1].point + parent->Position();
  if (const bool isNear = IsStopNear(value); std::exchange(isStayPointNear, isNear) != isNear) OnStayPointNear(isNear);
  for (Deer& deer : deersShift) Lead(deer, segment, value);
  return PlaceOn(segment, value);
}

std::size_t NavigationBySeveralPoints::SegmentAt(float time) const {
  // The first and last samples are left out of the search, so the segment found has a successor
  // even for a time before or after the samples.
  const auto end =
      std::ranges::lower_bound(interPath.begin() + 1, interPath.end() - 1, time, {}, &NavigationPath::timeRoute);
  return end - interPath.begin() - 1;
}

Vector3 NavigationBySeveralPoints::PlaceOn(std::size_t segment, float time) const {
  const NavigationPath &from = interPath[segment], &to = interPath[segment + 1];
  return Lerp(from.point, to.point, InverseLerp(from.timeRoute + from.timeWait, to.timeRoute, time));
}

bool NavigationBySeveralPoints::IsStopNear(float time) const {
  constexpr float afterwards = 5;
  return std::ranges::any_of(interPath, [&](const NavigationPath& stop) {
    // The shift by TIME_MESSAGE_STAY opens the window before the arrival. A stop at 30 with a wait
    // of 5 in a cycle of 100 is near from 20 until 40: at 22 the remainder is 2, which is below
    // 20.
    const float since = std::fmod(time - stop.timeRoute + TIME_MESSAGE_STAY + _moveTime, _moveTime);
    return stop.timeWait > 0 && since < TIME_MESSAGE_STAY + stop.timeWait + afterwards;
  });
}

/// It waits when the platform does, and not where the platform will.
void NavigationBySeveralPoints::Lead(Deer& deer, std::size_t segment, float time) const {
  const NavigationPath& behind = interPath[segment];
  // Metres become seconds: 6 m at speed 3 are 2 seconds ahead. While the platform waits, time is
  // held at its departure, so the deer stands too.
  time = std::max(time, behind.timeRoute + behind.timeWait) + deer.shift / behind.speed;
  while (time > interPath[segment + 1].timeRoute) {
    if (++segment + 1 == interPath.size()) {
      segment = 0;
      time -= interPath.back().timeRoute;
    }
    // The waits of the stops it passes are added, which carries it past them without standing
    // still.
    time += interPath[segment].timeWait;
  }
  deer.tr->SetPosition(PlaceOn(segment, time) + parent->Position() + Vector3{0, 1.9f, 0});
  deer.lookPosition = interPath[segment + 1].point + parent->Position();
}

void NavigationBySeveralPoints::Update() {
  NavigationByPoints::Update();
  TurnLevelToward(object, lookPosition);
  for (const Deer& deer : deersShift) TurnLevelToward(*deer.tr, deer.lookPosition);
}
