// Who leads, by the lines across the track.

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/maths/Maths.h"
#include "modes/race/RaceController.h"
#include "modes/race/RacePlayerPlace.h"
#include "vehicles/EntityBehavior.h"

namespace {

Vector2 OnTheGround(const PlayerBehavior& player) {
  const Vector3 place = player.object.Position();
  return {place.x, place.z};
}

}  // namespace

PlayerRace::PlayerRace(PlayerBehavior& racer) : player(racer), idPlayer(racer.props ? racer.props->playerId : "") {}

void PlayerRace::Reach(int laps, int checkPoint, float time) {
  circleIndex = laps;
  checkPointIndex = checkPoint;
  // While the record is outdated, the progress moves on but the last certain passing stays, and
  // CanBeAt goes on measuring from that.
  if (!isOutdated) lastPassing = {laps, checkPoint, time};
}

RaceClock::RaceClock(float time) {
  // Rounded once, as a whole, before it is split: 59.9996 becomes 1 minute and 0 seconds. The
  // hundredths are then cut, so 61.239 gives 1, 1 and 23.
  const int milliseconds = Rounded(time * 1000);
  minutes = milliseconds / 60'000;
  seconds = milliseconds / 1000 % 60;
  hundredths = milliseconds % 1000 / 10;
}

int RaceController::GetPlayerCount() const {
  return static_cast<int>(std::ranges::count_if(playersRace, [](const std::optional<PlayerRace>& racer) {
    // One who has finished still counts after leaving; one who left on the way does not.
    return racer && (racer->player || racer->timeEnded != 0);
  }));
}

int RaceController::GetPlacePlayer(const Ref<PlayerBehavior>& player) {
  const Ref<PlayerBehavior> racer = player ? player : PlayerBehavior::MyPlayer();
  const PlayerRace* own = racer ? RecordOf(*racer) : nullptr;
  // Without a record there is nothing to compare, and he is given the first place.
  if (!own) return 1;
  const float ended = own->timeEnded, distance = GetPlayerDistance(*racer);
  // Finishers are ahead of all who still drive, and among themselves the lower time leads. Drivers
  // are compared by the way left. With two finished and one driver nearer to the end, he is
  // fourth.
  const auto isAhead = [&](const std::optional<PlayerRace>& other) {
    if (!other || &*other == own) return false;
    if (other->timeEnded != 0) return ended == 0 || other->timeEnded < ended;
    return ended == 0 && other->player && distance > GetPlayerDistance(*other->player);
  };
  return 1 + static_cast<int>(std::ranges::count_if(playersRace, isAhead));
}

std::string RaceController::GetRacePlace(const Ref<PlayerBehavior>& player) {
  return Join(GetPlacePlayer(player), "/", _playerCountInRace);
}

bool RaceController::IsRacing(const PlayerBehavior& player) const {
  const PlayerRace* racer = RecordOf(player);
  return racer && racer->timeEnded == 0 && player.CurrentCar();
}

Ref<PlayerBehavior> RaceController::FirstOfRacing() {
  Ref<PlayerBehavior> first;
  for (const std::optional<PlayerRace>& racer : playersRace)
    if (racer && racer->player && IsRacing(*racer->player) &&
        (!first || GetPlayerDistance(*racer->player) < GetPlayerDistance(*first)))
      first = racer->player;
  return first;
}

void RaceController::SetPlaceLabels() {
  for (const std::optional<PlayerRace>& racer : playersRace) {
    const Ref<PlayerBehavior> player = racer ? racer->player : nullptr;
    if (!player || player->isMine() || !player->CurrentCar()) continue;
    SceneObject& label = player->CurrentCar()->racePlaceLabel();
    label.SetActive(!watched);  // who watches reads it above
    label.Find<RacePlayerPlace>()->SetPlace(GetPlacePlayer(player));
  }
}

// --- The way that is left ---

float RaceController::GetPlayerDistance(const PlayerBehavior& player) {
  // A smaller result means further ahead. The call also stores the next line in the racer's
  // record.
  const Vector2 place = OnTheGround(player);
  const int next = NextLine(place, GetPlayerCheckPointNumber(player));
  SetPlayerLineIndex(player, next);
  const int whole =
      (circleCount - GetPlayerCircleNumber(player)) * 100'000 + (static_cast<int>(raceTrackPath.size()) - next) * 1000;
  return static_cast<float>(whole) + DistanceTo(raceTrackPath[next].p0, raceTrackPath[next].p1, place);
}

int RaceController::NextLine(Vector2 place, int checkPointNumber) const {
  const int line = GetNearestLineIndex(GetNearestIndex(place, checkPointNumber), place);
  return (LineIsPassed(line, place) ? line + 1 : line) % static_cast<int>(raceTrackPath.size());
}

int RaceController::GetNearestIndex(Vector2 place, int checkPointNumber) const {
  int nearest = 0;
  float least = INFINITY;
  for (int i = 0; i < std::ssize(raceTrackPath); ++i) {
    const RaceTrackPath& line = raceTrackPath[i];
    // Limits the search to the part of the lap where he should be, so that a stretch of road
    // running close by is not mistaken for his. If no line fits, the result is 0.
    const bool isMeant = line.checkPointIndex == checkPointNumber || line.checkPointIndex == checkPointNumber - 1;
    const float distance = Distance(line.center, place);
    if (!isMeant || distance >= least) continue;
    least = distance;
    nearest = i;
  }
  return nearest;
}

// Starts from the line with the nearest middle and corrects it by the distance to the whole line.
// It walks on, then back, each time until a line is no nearer; it does not wrap around the end of
// the list.
int RaceController::GetNearestLineIndex(int line, Vector2 place) const {
  const auto distanceTo = [&](int i) { return DistanceTo(raceTrackPath[i].p0, raceTrackPath[i].p1, place); };
  int nearest = line;
  float least = distanceTo(line);
  const auto step = [&](int i) {
    const float distance = distanceTo(i);
    if (distance >= least) return false;
    least = distance;
    nearest = i;
    return true;
  };
  // The body is empty because step does the work in the condition.
  for (int i = line + 1; i < std::ssize(raceTrackPath) && step(i); ++i) {
  }
  for (int i = line - 1; i >= 0 && step(i); --i) {
  }
  return nearest;
}

bool RaceController::LineIsPassed(int line, Vector2 place) const {
  const auto& [center, p0, p1, _] = raceTrackPath[line];
  const Vector2 before = raceTrackPath[line > 0 ? line - 1 : raceTrackPath.size() - 1].center;
  const Vector2 along = p1 - p0;
  const auto towardsLine = [&](Vector2 point) {
    return p0 + along * (Dot(point - p0, along) / Dot(along, along)) - point;
  };
  // Both vectors stand at right angles to the line. If they point against each other, the line
  // lies between him and the previous one. With the line at 10, the previous middle at 0 and the
  // racer at 12, they are 10 and -2: passed. Exactly on the line the product is 0, which is not
  // yet passed.
  return Dot(towardsLine(place), towardsLine(before)) < 0;
}

float RaceController::DistanceTo(Vector2 p0, Vector2 p1, Vector2 p) {
  const Vector2 along = p1 - p0;
  const float share = Dot(p - p0, along), whole = Dot(along, along);
  // Also catches a line without length, where the share is 0, so the division below is not
  // reached.
  if (share <= 0) return Distance(p, p0);
  if (share >= whole) return Distance(p, p1);
  // The foot lies between the ends. For a line from (0, 0) to (10, 0) and the point (4, 3), share
  // is 40 and whole 100: the foot is (4, 0) and the distance 3.
  return Distance(p, p0 + along * (share / whole));
}
