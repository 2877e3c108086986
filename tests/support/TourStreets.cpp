/*
 * Moves players through the city on foot and by car, and stages a fight with one of its armed men.
 * Walkers follow the corners that the game's pathfinder gives; drivers get a route with at most
 * one turn between streets, worked out from the regular grid of the city. The helpers that read
 * the scene run inside Ask or WaitUntil, which hand back plain values, and the moves are then made
 * with keys, turns and walks.
 */
#include "support/TourStreets.h"

#include "combatants/player/PlayerBehavior.h"
#include "content/scenes/city/Plan.h"
#include "engine/core/Scenes.h"
#include "engine/navigation/Pathfinder.h"
#include "engine/physics/Physics.h"
#include "foundation/GameLayers.h"
#include "match/GameController.h"
#include "npc/mobs/MobSpawner.h"
#include "npc/street/EnemyAreaBehavior.h"
#include "npc/street/EnemyBehavior.h"
#include "support/Tour.h"
#include "support/TourDriving.h"
#include "vehicles/EntityBehavior.h"

namespace {

Vector3 WalkersPlace() { return PlayerBehavior::MyPlayer()->object.Position(); }

// The corners from where he stands to that place. The callers take an empty list to mean that
// there is no way.
std::vector<Vector3> WayTo(Vector3 place) {
  FoundPath path;
  Pathfinder::FindPath(WalkersPlace(), place, Pathfinder::Walkable, path);
  return path.corners;
}

/// The nearest place that a whole house hides from there.
std::optional<Vector3> HidingPlace(Vector3 from) {
  // Tries rings around the player, not around the watcher, at 6, 9 and so on up to 42 metres, with
  // 24 directions on each. The first hit is thus on the nearest ring, and nothing beyond is
  // searched.
  for (float far = 6; far < 45; far += 3)
    for (float turn = 0; turn < 360; turn += 15) {
      const std::vector<Vector3> way = WayTo(WalkersPlace() + Quaternion::Euler(0, turn, 0) * Vector3::Forward * far);
      // A place behind more than six corners is too long a way round, even if it is near as the
      // crow flies.
      if (way.empty() || way.size() > 6) continue;
      // IsInSight adds one metre to these two, so the lines run three metres up, over low walls
      // and cars. All four points around the place must be hidden, so that a narrow post does not
      // count as cover.
      const auto isHidden = [&](Vector3 aside) { return !IsInSight(from + Vector3::Up * 2, way.back() + aside); };
      if (std::ranges::all_of(std::array{Vector3{1, 2, 1}, Vector3{-1, 2, -1}, Vector3{1, 2, -1}, Vector3{-1, 2, 1}},
                              isHidden))
        return way.back();
    }
  return std::nullopt;
}

/// From the middle of the nearest one that runs along the other axis.
float AsideOfStreet(float coordinate) { return std::remainder(coordinate, CityPlan::pitch); }

/// Where he drives, or where he comes to one straight on out of a yard.
Vector3 StreetAhead() {
  const SceneObject& car = PlayerBehavior::MyPlayer()->CurrentCar()->object;
  Vector3 place = ProjectOnPlane(car.Position(), Vector3::Up);
  // Goes forward by up to a metre at a time until one coordinate lies within half a road's width
  // of a street's middle. The car has to face a street, or the loop does not end.
  while (std::min(std::abs(AsideOfStreet(place.x)), std::abs(AsideOfStreet(place.z))) > CityPlan::roadWidth / 2)
    place += ProjectOnPlane(car.Forward(), Vector3::Up);
  return place;
}

}  // namespace

// Both ends are raised by a metre, so callers pass places on the ground. Cars block the view as
// well as what stops the camera.
bool IsInSight(Vector3 from, Vector3 to) {
  return !Physics::CastSegment(from + Vector3::Up, to + Vector3::Up,
                               GameLayers::CameraMask | GameLayers::Of(GameLayers::Car));
}

Player EnterCity(Tour& tour, const char* button) {
  Player player = tour.Veteran();
  player.GoToLobby();
  tour.Wait(1);
  player.Tap(button);
  player.WaitForSpawn();
  return player;
}

void WalkThroughStreets(Player player, Vector3 place, float within) {
  std::vector<Vector3> way = player.Ask([&] { return WayTo(place); });
  if (way.empty()) throw std::runtime_error("no way leads there");
  // The last corner makes way for the place itself, so that `within` applies there and the corners
  // before it are walked to closely.
  way.pop_back();
  for (const Vector3 corner : way) player.WalkTo(corner);
  player.WalkTo(place, within);
}

void RunTowards(Player player, Vector3 place) {
  const std::vector<Vector3> way = player.Ask([&] { return WayTo(place); });
  const Vector3 here = player.Place();
  // Corners within a metre count as reached, since the way may begin where he stands. If none is
  // left, he heads for the place itself.
  const auto next = std::ranges::find_if(way, [&](Vector3 corner) { return Distance(corner, here) > 1; });
  const Vector3 corner = next == way.end() ? place : *next;
  player.TurnTo(corner + Vector3::Up);
  // Reckons with six metres a second: 3 metres take half a second, and from 9 metres on the 1.5
  // seconds are the limit.
  player.Hold("W", std::min(1.5f, Distance(corner, here) / 6));
}

void DriveThroughStreets(Tour& tour, Player driver, Vector3 place) {
  constexpr float fast = 65, slow = 30, beforeCorner = 24, past = 7;
  const Vector3 from = driver.Ask(StreetAhead);
  const Vector3 toStreet = ProjectOnPlane(from - driver.Place(), Vector3::Up);
  // Out of a yard he first gets onto the street, slowly, before the turn is planned.
  if (toStreet.Length() > past) DriveThrough(tour, driver, {from + toStreet.Normalized() * past}, slow);
  // The smaller offset tells which street he is on. With x 2 metres off its line and z 40 metres
  // off, the street runs along z, so the corner gets the x of that line and the z of the place.
  const bool startsNorth = std::abs(AsideOfStreet(from.x)) < std::abs(AsideOfStreet(from.z));
  const Vector3 corner = startsNorth ? Vector3{from.x - AsideOfStreet(from.x), 0, place.z}
                                     : Vector3{place.x, 0, from.z - AsideOfStreet(from.z)};
  const Vector3 toCorner = startsNorth ? Vector3{0, 0, corner.z - from.z} : Vector3{corner.x - from.x, 0, 0};
  // The place lies on this same street, so there is no corner to slow down for.
  if (Distance(corner, place) < 1) return DriveThrough(tour, driver, {place + toCorner.Normalized() * past}, fast);
  // A leg of 24 metres or less is driven slowly as a whole, as it leaves no room to brake.
  if (toCorner.Length() > beforeCorner)
    DriveThrough(tour, driver, {corner - toCorner.Normalized() * beforeCorner}, fast);
  DriveThrough(tour, driver, {corner}, slow);
  DriveThrough(tour, driver, {place + (place - corner).Normalized() * past}, fast);
}

void PickAFight(Tour& tour, Player player) {
  player.Read([] {  // who dies of it learns nothing more
    PlayerBehavior::MyPlayer()->SetMaxHealth(2000);
    PlayerBehavior::MyPlayer()->SetHealth(2000);
  });
  EnemyBehavior* man = nullptr;  // bodies stay in their pool as long as the scene
  player.WaitUntil(
      "an armed man comes by",
      [&] {
        // The loop runs on after a match, so the last fitting man is taken. He must be near enough
        // to shoot at, not too close, and have a hiding place in reach.
        for (const Ref<EnemyBehavior>& enemy : Scenes::Find<MobSpawner>()->enemies) {
          const Vector3 place = enemy->object.Position();
          const float distance = Distance(place, WalkersPlace());
          if (enemy->weaponScript && distance > 18 && distance < 40 && IsInSight(WalkersPlace(), place) &&
              HidingPlace(place))
            man = enemy.Get();
        }
        return man != nullptr;
      },
      240);
  const auto placeOfMan = [&] { return player.Ask([&] { return man->object.Position(); }); };
  // Up to 30 bursts, with the goal asked before each and once more after the last. Beyond 30
  // metres or out of sight he first walks up to within 20.
  const auto fireUntil = [&](double burst, const std::function<bool()>& isDone) {
    const auto isFar = [&] {
      return !IsInSight(WalkersPlace(), man->object.Position()) ||
             Distance(WalkersPlace(), man->object.Position()) > 30;
    };
    for (int i = 0; i < 30 && !player.Ask(isDone); ++i) {
      if (player.Ask(isFar)) player.WalkTo(placeOfMan(), 20);
      player.TurnTo([&] { return man->object.Position() + Vector3::Up; });
      player.HoldOn("fire", burst);
    }
    if (!player.Ask(isDone)) throw std::runtime_error("his shots miss");
  };
  // Bursts this short are meant to anger the man; the longer ones at the end are to kill him.
  fireUntil(0.07, [&] { return man->isAggressive; });

  std::optional<Vector3> corner;
  player.WaitUntil("there is a corner to hide behind, and he still follows there", [&] {
    corner = HidingPlace(man->object.Position());
    // Ten metres are kept in reserve: with a chasing distance of 50 the corner must be less than
    // 40 from the man.
    return corner && Distance(*corner, man->object.Position()) < man->enemyAreaBehavior->chasingDistance - 10;
  });
  WalkThroughStreets(player, *corner);
  // Read once he is behind the corner, so that hits on the way there do not count as being found.
  const int health = player.Ask([] { return PlayerBehavior::MyPlayer()->health(); });
  player.WaitUntil("the man finds and hits him", [&] { return PlayerBehavior::MyPlayer()->health() < health; }, 60);
  player.TurnTo(placeOfMan() + Vector3::Up);
  player.Picture("enemy");

  fireUntil(0.4, [&] { return man->isDead(); });
  tour.Wait(1);
  player.Picture("dead enemy");
  EXPECT_GE(player.Ask([] { return GameController::instance->offlineKolKill; }), 1);
}
