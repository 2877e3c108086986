// The laps of the local car, and what the others say of theirs.

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "foundation/GameLayers.h"
#include "foundation/ZAVDebug.h"
#include "foundation/storage/settings.h"
#include "missions/achievements/AchievementsManager.h"
#include "modes/race/RaceController.h"
#include "modes/race/RacePoint.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/garage/RaceCar.h"

// Exactly one point of the lap is active at a time. With 5 checkpoints, 0 to 4 switch on a
// checkpoint and 5 the finish.
void RaceController::ActivateCheckPoint(int index) {
  for (int i = 0; i < std::ssize(checkPoints); ++i) checkPoints[i]->object.SetActive(i == index);
  finish->object.SetActive(index >= std::ssize(checkPoints));
  activeCheckPointIndex = index;
  hasMissedPoint = false;
  if (const Ref<CarBehavior> car = RaceCar::Mine()) car->FillReserve();  // no gate leaves him dry
}

void RaceController::CheckPointPassed(RaceCheckPoint& checkPoint) {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!enableMove || !me) return;
  if (checkPoints.at(activeCheckPointIndex) != Ref(checkPoint)) ZAVDebug::Log("This checkpoint is not the next one");
  // Moving on first turns the index into a count of checkpoints passed: the first one is sent as
  // 1. PlayerSetCheckPoint expects this and takes 1 off again.
  ActivateCheckPoint(activeCheckPointIndex + 1);
  const float time = RaceTime();
  // Once the race is over for him, his time stays that of the finish, though he may drive on.
  if (!gameIsEnded) _myTime = time;
  me->SendCheckPoint(activeCheckPointIndex, time);
  SetPlayerCheckPointNumber(*me, activeCheckPointIndex);
  checkPoint.AddTimeForPlayer(*me, time);
  AchievementsManager::Count(Deed::PassCheckpoint);
}

void RaceController::CirclePassed() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!enableMove || !me) return;
  ActivateCheckPoint(0);
  const int lap = PlayerCirclePassed(*me);
  const float time = RaceTime();
  if (!gameIsEnded) _myTime = time;
  me->SendCircle(lap, time);
  // The test is for the exact lap, so laps driven on after the finish do not end the race a second
  // time. The last lap itself skips this line and goes on to NotifyRaceEnded.
  if (lap != circleCount) return finish->AddTimeForPlayer(*me, time);
  gameIsEnded = true;
  me->NotifyRaceEnded(time);
  settings::IncreaseRoundCountForGameMode(TypeGame::race, 1);
}

// --- The others ---

/// The points of a lap, the finish last; it goes on with the next lap.
const RacePoint& RaceController::PointAt(int number) const {
  // Numbers run on from 0 over the whole race. With 5 checkpoints, 5 is the finish and 6 the first
  // checkpoint again. The number must not be negative.
  const int index = number % (static_cast<int>(checkPoints.size()) + 1);
  if (index < std::ssize(checkPoints)) return *checkPoints[index];
  return *finish;
}

// Keeps the absence that CanBeAt judges by. An end of INFINITY means that he is away at present;
// the two changes, leaving and coming back, are each noted once.
void RaceController::SeeWhoIsHere() {
  for (std::optional<PlayerRace>& racer : playersRace) {
    if (!racer) continue;
    PlayerRace::Absence& absence = racer->absence;
    const bool isHere = racer->player && !racer->player->IsAway(), wasHere = absence.end != INFINITY;
    // The place is refreshed below only while he is here, so this is where he was last seen.
    if (!isHere && wasHere) absence = {racer->place, RaceTime(), INFINITY};
    if (isHere && !wasHere) absence.end = RaceTime();
    if (isHere) racer->place = racer->player->object.Position();
    if (!racer->player) continue;
    if (const Ref<CarBehavior> car = dynamic_cast<CarBehavior*>(racer->player->CurrentCar().Get()))
      car->BlinkWhileUnheard();
  }
}

/// He passes one point after the other, and no car is faster than this, not even in a straight line. News of it is on
/// its way for some seconds at most; what happened while he was away comes when he is back. Where news has got lost, he
/// has driven on from where he was.
bool RaceController::CanBeAt(const PlayerRace& racer, int laps, int checkPoint, float time) const {
  constexpr float topSpeed = 80, clockTolerance = 1, longestWay = 10;
  constexpr int farthest = 1000;
  // Written as a negated comparison so that a time that is not a number is refused too. The limit
  // on laps keeps the products below from overflowing.
  if (!enableMove || laps < 0 || laps > farthest || !(time < RaceTime() + clockTolerance)) return false;
  const int points = static_cast<int>(checkPoints.size()) + 1;
  const PlayerRace::Passing& last = racer.lastPassing;
  // Lap and checkpoint become one running count of points passed. With 5 checkpoints a lap has 6
  // points, so lap 1 with checkpoint 2 is 8.
  const int from = last.circleIndex * points + last.checkPointIndex, to = laps * points + checkPoint;
  // A racer whose record is up to date must be exactly one point further. An outdated one may have
  // skipped some, or repeat his last, but not go back.
  if (racer.isOutdated ? to < from : to != from + 1) return false;
  if (to == from) return time >= last.time;

  const PlayerRace::Absence& absence = racer.absence;
  const bool wasSeen = absence.begin > 0, wasAway = wasSeen && time > absence.begin - longestWay;
  // The earliest moment at which he could have told it. Say he was away from 40 to 70, passed at
  // 45 and it is now 75: he could tell at 70, which is within 10 seconds, whereas 45 by itself
  // would be refused as too old.
  const float told = wasAway ? std::max(time, std::min(absence.end, RaceTime())) : time;
  if ((wasSeen || !racer.isOutdated) && told < RaceTime() - longestWay) return false;
  const bool isLost = racer.isOutdated && wasSeen;
  // A count of n means that point n - 1 was the last passed, so the way is measured from there.
  // From 0 to 1 the loop does not run and no least time is asked for beyond that of the last
  // passing.
  const int first = isLost ? from : std::max(from, 1);  // the grid lies anywhere
  Vector3 place = isLost ? absence.place : PointAt(first - 1).object.Position();
  float way = 0;
  for (int i = first; i < to; ++i) {
    const Vector3 next = PointAt(i).object.Position();
    way += Distance(std::exchange(place, next), next);
  }
  // A stretch of 400 takes at least 5 seconds at the top speed. After a loss the clock starts with
  // the absence, otherwise with the last passing.
  return time >= (isLost ? absence.begin : last.time) + way / topSpeed;
}

// Takes in what another racer says of a checkpoint, if CanBeAt finds it possible. For an outdated
// record at checkpoint 4 of lap 2, news of 5 stays in lap 2 and news of 1 counts for lap 3.
void RaceController::PlayerSetCheckPoint(PlayerBehavior& player, int number, float time) {
  PlayerRace* racer = RecordOf(player);
  if (!racer || number < 1 || number > std::ssize(checkPoints)) return;
  // He does not say in which lap. After a gap it may be the next one, or a later one, as he tells at its end.
  const int laps = racer->circleIndex + (racer->isOutdated && number <= racer->checkPointIndex ? 1 : 0);
  if (!CanBeAt(*racer, laps, number, time)) return;
  racer->Reach(laps, number, time);
  checkPoints[number - 1]->AddTimeForPlayer(player, time);
}

void RaceController::PlayerSetCircle(PlayerBehavior& player, int number, float time) {
  PlayerRace* racer = RecordOf(player);
  if (!racer || !CanBeAt(*racer, number, 0, time)) return;
  // Unlike a checkpoint, this news names the lap, so the gap is closed. The flag must fall after
  // CanBeAt, which reads it, and before Reach, which stores the passing only for an up-to-date
  // record.
  racer->isOutdated = false;
  racer->Reach(number, 0, time);
  finish->AddTimeForPlayer(player, time);
}

void RaceController::LearnProgress(PlayerBehavior& player, int laps, int checkPoint, float time) {
  PlayerRace* racer = RecordOf(player);
  // Progress is learned just to fill a gap. A record in step, or one with a finishing time, is
  // left as it is.
  if (!racer || !racer->isOutdated || racer->timeEnded != 0) return;
  if (laps == 0 && checkPoint == 0) {
    *racer = PlayerRace(player);
  } else {
    // Here 0 is allowed, unlike in PlayerSetCheckPoint: he may have begun a lap without reaching
    // its first checkpoint.
    const bool isPoint = 0 <= checkPoint && checkPoint <= std::ssize(checkPoints);
    if (!isPoint || !CanBeAt(*racer, laps, checkPoint, time)) return;
    racer->isOutdated = false;
    racer->Reach(laps, checkPoint, time);
  }
  Enlist(player);
}

// --- Their records ---

PlayerRace* RaceController::RecordOf(const PlayerBehavior& player) {
  // The pointer leads into playersRace itself, so it must not be kept past a change of that slot.
  // A racer who has left has no player and is not found.
  for (std::optional<PlayerRace>& racer : playersRace)
    if (racer && racer->player.Get() == &player) return &*racer;
  return nullptr;
}

const PlayerRace* RaceController::RecordOf(const PlayerBehavior& player) const {
  // The cast serves to share the search, which changes nothing, and the result is const again.
  return const_cast<RaceController*>(this)->RecordOf(player);
}

int RaceController::PlayerCirclePassed(const PlayerBehavior& player) {
  PlayerRace* racer = RecordOf(player);
  if (!racer) return 0;
  // A new lap starts before its first checkpoint, so both counts change together. The result is
  // the number of laps now done, or 0 without a record.
  racer->checkPointIndex = 0;
  return ++racer->circleIndex;
}

int RaceController::GetPlayerCircleNumber(const PlayerBehavior& player) const {
  const PlayerRace* racer = RecordOf(player);
  return racer ? racer->circleIndex : 0;
}

void RaceController::SetPlayerCircleNumber(const PlayerBehavior& player, int number) {
  if (PlayerRace* racer = RecordOf(player)) racer->circleIndex = number;
}

int RaceController::GetPlayerCheckPointNumber(const PlayerBehavior& player) const {
  const PlayerRace* racer = RecordOf(player);
  return racer ? racer->checkPointIndex : 0;
}

void RaceController::SetPlayerCheckPointNumber(const PlayerBehavior& player, int number) {
  if (PlayerRace* racer = RecordOf(player)) racer->checkPointIndex = number;
}

void RaceController::SetPlayerLineIndex(const PlayerBehavior& player, int line) {
  if (PlayerRace* racer = RecordOf(player)) racer->prevLineIndex = line;
}

// --- Back onto the track ---

/// By the part of the lap in which he drives. Off the road nothing is certain.
void RaceController::LookForMissedPoint(const PlayerBehavior& me) {
  constexpr float onTheRoad = 10;
  const Vector2 place{me.object.Position().x, me.object.Position().z};
  const auto distanceTo = [&](const RaceTrackPath& line) { return DistanceTo(line.p0, line.p1, place); };
  const auto nearest = std::ranges::min_element(raceTrackPath, {}, distanceTo);
  if (distanceTo(*nearest) > onTheRoad) return;
  const int lines = static_cast<int>(raceTrackPath.size()), parts = static_cast<int>(checkPoints.size()) + 1;
  const int line = static_cast<int>(nearest - raceTrackPath.begin());
  const int behind = LineIsPassed(line, place) ? line : (line + lines - 1) % lines;
  // How many points the road is ahead of the one he must pass next, around the lap. With 6 parts
  // and point 1 due, a line of part 3 gives 2, a missed point; one of part 0 gives 5, more than
  // half a lap, and the flag stays as it was.
  const int ahead = (raceTrackPath[behind].checkPointIndex - activeCheckPointIndex + parts) % parts;
  if (ahead == 0) hasMissedPoint = false;
  else if (ahead <= parts / 2) hasMissedPoint = true;  // else he has turned back
}

RaceController::WayBack RaceController::BeforeNextPoint() const {
  constexpr int runUp = 3;  // lines
  const auto isBefore = [&](const RaceTrackPath& line) { return line.checkPointIndex <= activeCheckPointIndex; };
  // The first line beyond the next point, less the run-up. This needs lines ordered by checkpoint
  // and at least three before the one found. If the finish is next there may be none beyond, and
  // the search ends behind the last line, which serves as well.
  const auto start = std::ranges::find_if_not(raceTrackPath, isBefore) - runUp;
  return {start->center, std::next(start)->center - start->center};
}

// Casts from height 20 down over 100, so it finds ground between 20 and -80, on the default layer
// alone.
static RayHit GroundAt(Vector2 place) {
  return Physics::CastRay({place.x, 20, place.y}, -Vector3::Up, 100, GameLayers::Of(GameLayers::Default));
}

RaceController::WayBack RaceController::FindWayBack(const PlayerBehavior& player) const {
  if (hasMissedPoint) return BeforeNextPoint();
  constexpr int widestGully = 4, runUp = 3;  // lines
  constexpr float depth = 1;
  const int lines = static_cast<int>(raceTrackPath.size());
  const auto center = [&](int line) { return raceTrackPath[(line % lines + lines) % lines].center; };
  // Ground more than 1 below this racer's starting place counts as a gully.
  const auto isInGully = [&](Vector2 at) { return GroundAt(at).point.y < GetRespanw().Position().y - depth; };

  const Vector2 place{player.object.Position().x, player.object.Position().z};
  const int next = NextLine(place, GetPlayerCheckPointNumber(player));
  const Vector2 ahead = center(next), way = center(next - 1) - ahead;
  // The nearest spot on the middle of the road between the previous line and the next. The clamp
  // keeps it between the two, however far off he is.
  const Vector2 beside = ahead + way * Clamp01(Dot(place - ahead, way) / Dot(way, way));
  if (isInGully(beside))
    for (int bank = next - 1; bank >= next - widestGully; --bank)
      if (!isInGully(center(bank))) return {center(bank - runUp), center(bank - runUp + 1) - center(bank - runUp)};
  return {beside, -way};
}

std::optional<SpawnPoint> RaceController::InOwnLane(const WayBack& back) const {
  constexpr float laneWidth = 2.4f;
  const auto& [place, way] = back;
  // Four lanes, at -3.6, -1.2, 1.2 and 3.6 from the middle. Dividing by the length makes the
  // offset independent of how far apart the lines are, but the way must not be zero.
  const Vector2 aside = Vector2{way.y, -way.x} * ((spawnIndex % 4 - 1.5f) * laneWidth / way.Length());
  const RayHit ground = GroundAt(place + aside);
  if (!ground) return std::nullopt;
  return SpawnPoint{ground.point + Vector3::Up * 0.4f, Quaternion::Look({way.x, 0, way.y})};
}

void RaceController::Respawn() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const Ref<CarBehavior> car = RaceCar::Mine();
  if (!MayDrive() || !me || !car) return;
  const std::optional<SpawnPoint> lane = InOwnLane(FindWayBack(*me));
  // Without ground under the lane the car stays where it is, untouched.
  if (!lane) return;
  car->object.SetPose(lane->position, lane->rotation);
  car->FillReserve();
  car->StartBlinking();
  car->RPC("StartBlinking", To::Others);  // nobody drives into him
  car->object.Find<RigidBody>()->SetVelocity(Vector3::Zero);
  CallLater("StopBlinking", 0.5f);
  RaceCar::ShowFromBehind();
}

void RaceController::StopBlinking() {
  // Looked up anew, since the car may have gone in the half second since Respawn.
  const Ref<CarBehavior> car = RaceCar::Mine();
  if (!car) return;
  car->StopBlinking();
  car->RPC("StopBlinking", To::Others);
}
