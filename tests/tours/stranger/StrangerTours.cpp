#include "tours/stranger/Stranger.h"

#include "combatants/player/PlayerBehavior.h"
#include "content/scenes/city/Plan.h"
#include "engine/core/Scenes.h"
#include "inventory/chests/ChestController.h"
#include "inventory/chests/BaseChest.h"
#include "match/rounds/RoomTimer.h"
#include "support/Tour.h"
#include "support/TourFighting.h"
#include "tours/stranger/Trials.h"

namespace {

/// Where the honest players meet.
struct Ground {
  TourStart start;
  Vector3 open;  // some metres of it, and nothing above
  bool hasRounds = true;
};

// --- What a match is there for ---

void Walk(Player player) {
  constexpr float fewestMetres = 2;
  constexpr int patience = 20;  // a weapon may stun somebody for so long, but not for ever
  for (int second = 0; second < patience; ++second) {
    const Vector3 from = player.Place();
    player.Hold("W", 1);
    if (Distance(player.Place(), from) > fewestMetres) return;
  }
  throw std::runtime_error(player.Name() + " cannot walk");
}

void Score(Tour& tour, Player killer, Player victim, const Ground& ground) {
  const auto points = [&] { return CharacterOf(killer.Name()).Points(); };
  const int before = victim.Ask(points);
  Face(tour, killer, victim, ground.open);
  if (!ShootAt(killer, victim)) throw std::runtime_error(killer.Name() + " cannot hurt " + victim.Name());
  tour.Wait(0.5);
  for (const Player& player : {killer, victim})
    if (player.Ask(points) <= before) throw std::runtime_error(Join("it counts for nothing with ", player.Name()));
}

std::optional<Vector3> NearestLoot() {
  if (!ChestController::instance || !PlayerBehavior::MyPlayer()) return std::nullopt;
  auto chests = ChestController::instance->Chests();
  std::erase_if(chests, [](const auto& chest) { return chest->listItem.size() != 1 || chest->position.y > 1; });
  if (chests.empty()) return std::nullopt;
  const Vector3 me = PlayerBehavior::MyPlayer()->object.Position();
  return std::ranges::min(chests, {}, [&](const auto& chest) { return Distance(chest->position, me); })->position;
}

void Loot(Player player) {
  player.WaitForSpawn();
  player.WaitUntil("there is loot", [] { return NearestLoot().has_value(); }, 60);
  const Vector3 chest = *player.Ask(NearestLoot);
  player.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(chest + Vector3{1.5f, 0.1f, 0}); });
  player.TurnTo(chest + Vector3::Up);
  player.WaitFor("loot row");
  player.Press("E");
  player.WaitUntil("he has it", [&] { return NearestLoot() != chest; }, 5);
}

void PlayWithStranger(Tour& tour, const Ground& ground, int seed, const std::function<bool(int)>& sends) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran(ground.start);
  if (ground.hasRounds) PlayRule(ada, "Plain");
  Player bob = tour.Veteran(ground.start);
  tour.Wait(3);
  const bool hasLoot = ada.Ask(NearestLoot).has_value();
  const auto timeLeft = [] { return RoomTimer::instance ? RoomTimer::instance->GetTime() : 0; };
  const double end = tour.Time() + ada.Ask(timeLeft);

  Stranger stranger(tour, ada, ground.start.room, seed, sends);
  tour.bystander = [&] { stranger.Act(); };
  for (auto [one, other] : {std::pair(ada, bob), {bob, ada}}) {
    Score(tour, one, other, ground);
    Walk(one);
    if (hasLoot) Loot(one);
  }
  if (ground.hasRounds) {
    SitOutRound(tour, ada);
    EXPECT_NEAR(tour.Time(), end, 15) << "the round has its time";
    for (Player player : {ada, bob}) player.Tap("Hud/PlayOn");
  } else {
    tour.Pass(60);
  }
  Player cleo = tour.Veteran(ground.start);
  Score(tour, cleo, bob, ground);
  Walk(cleo);
  if (hasLoot) Loot(cleo);
  Score(tour, ada, cleo, ground);
  tour.bystander = nullptr;
}

}  // namespace

TEST(Tour, StrangerInDeathmatch) {
  TryStrangers("StrangerInDeathmatch", [](Tour& tour, int seed, const auto& sends) {
    PlayWithStranger(tour, {.start = {.room = "open"}, .open = {7, 0.1f, 0}}, seed, sends);
  });
}
