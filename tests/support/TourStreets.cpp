#include "support/TourStreets.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/navigation/Pathfinder.h"
#include "engine/physics/Physics.h"
#include "foundation/GameLayers.h"
#include "match/GameController.h"
#include "npc/mobs/MobSpawner.h"
#include "npc/street/EnemyAreaBehavior.h"
#include "npc/street/EnemyBehavior.h"
#include "support/Tour.h"

namespace {

Vector3 WalkersPlace() { return PlayerBehavior::MyPlayer()->object.Position(); }

bool IsInSight(Vector3 from, Vector3 to) {
  return !Physics::CastSegment(from + Vector3::Up, to + Vector3::Up,
                               GameLayers::CameraMask | GameLayers::Of(GameLayers::Car));
}

std::vector<Vector3> WayTo(Vector3 place) {
  FoundPath path;
  Pathfinder::FindPath(WalkersPlace(), place, Pathfinder::Walkable, path);
  return path.corners;
}

/// The nearest place that a whole house hides from there.
std::optional<Vector3> HidingPlace(Vector3 from) {
  for (float far = 6; far < 45; far += 3)
    for (float turn = 0; turn < 360; turn += 15) {
      const std::vector<Vector3> way = WayTo(WalkersPlace() + Quaternion::Euler(0, turn, 0) * Vector3::Forward * far);
      if (way.empty() || way.size() > 6) continue;
      const auto isHidden = [&](Vector3 aside) { return !IsInSight(from + Vector3::Up * 2, way.back() + aside); };
      if (std::ranges::all_of(std::array{Vector3{1, 2, 1}, Vector3{-1, 2, -1}, Vector3{1, 2, -1}, Vector3{-1, 2, 1}},
                              isHidden))
        return way.back();
    }
  return std::nullopt;
}

}  // namespace

Player EnterCity(Tour& tour, const char* button) {
  Player player = tour.Veteran();
  player.GoToLobby();
  tour.Wait(1);
  player.Tap(button);
  player.WaitForSpawn();
  return player;
}

void WalkThroughStreets(Player player, Vector3 place) {
  const std::vector<Vector3> way = player.Ask([&] { return WayTo(place); });
  if (way.empty()) throw std::runtime_error("no way leads there");
  for (const Vector3 corner : way) player.WalkTo(corner);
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
  fireUntil(0.07, [&] { return man->isAggressive; });

  std::optional<Vector3> corner;
  player.WaitUntil("there is a corner to hide behind, and he still follows there", [&] {
    corner = HidingPlace(man->object.Position());
    return corner && Distance(*corner, man->object.Position()) < man->enemyAreaBehavior->chasingDistance - 10;
  });
  WalkThroughStreets(player, *corner);
  const int health = player.Ask([] { return PlayerBehavior::MyPlayer()->health(); });
  player.WaitUntil("the man finds and hits him", [&] { return PlayerBehavior::MyPlayer()->health() < health; }, 60);
  player.TurnTo(placeOfMan() + Vector3::Up);
  player.Picture("enemy");

  fireUntil(0.4, [&] { return man->isDead(); });
  tour.Wait(1);
  player.Picture("dead enemy");
  EXPECT_GE(player.Ask([] { return GameController::instance->offlineKolKill; }), 1);
}
