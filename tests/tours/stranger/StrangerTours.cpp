#include "combatants/health/DamageType.h"
#include "combatants/player/PlayerBehavior.h"
#include "content/scenes/city/Plan.h"
#include "engine/core/Scenes.h"
#include "engine/network/Room.h"
#include "inventory/carrying/InstanceConfigFactory.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/chests/BaseChest.h"
#include "inventory/chests/ChestController.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/rounds/RoomTimer.h"
#include "modes/race/RaceController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "support/Tour.h"
#include "support/TourDriving.h"
#include "support/TourFighting.h"
#include "support/TourTanks.h"
#include "tours/stranger/Stranger.h"
#include "tours/stranger/Trials.h"

namespace {

/// Where the honest players meet.
struct Ground {
  TourStart start;
  /// Places to shoot at each other, with some metres around: a stranger may put something onto one.
  std::vector<Vector3> open;
  bool hasRounds = true;
  std::string rule = "Plain";  // one that lasts
};

const std::vector<Vector3> islandGround{{7, 0.1f, 0}, {7, 0.1f, -9}, {7, 0.1f, 9}};

// --- What a match is there for ---

void Walk(Player player) {
  constexpr float fewestMetres = 2;
  constexpr int patience = 20;  // a weapon may stun somebody for so long, but not for ever
  for (int second = 0; second < patience; ++second) {
    const Vector3 from = player.Place();
    player.Hold(second % 2 == 0 ? "W" : "S", 1);                       // something may stand in the way
    if (second == patience / 2) Put(player, from + Vector3{5, 3, 5});  // or all around him: a car was put there
    if (Distance(player.Place(), from) > fewestMetres) return;
  }
  throw std::runtime_error(player.Name() + " cannot walk");
}

void Score(Tour& tour, Player killer, Player victim, const Ground& ground) {
  if (ground.open.empty()) return tour.Wait(10);  // nobody has a gun
  killer.Read([] {                                // a long round empties every gun
    InstanceConfigFactory::StartInitialisation(GameController::instance->curTypeGame,
                                               *InventoryController::Inventory());
  });
  const auto points = [&] { return CharacterOf(killer.Name()).Points(); };
  const auto scores = [&](Vector3 place) {
    Face(tour, killer, victim, place);
    const int before = victim.Ask(points);
    const bool isDead = ShootAt(killer, victim, 8);
    tour.Wait(0.5);
    return isDead && killer.Ask(points) > before && victim.Ask(points) > before;
  };
  // Once or twice the stranger may be faster.
  if (std::ranges::none_of(ground.open, scores))
    throw std::runtime_error(Join(killer.Name(), " gets no points for killing ", victim.Name()));
}

std::vector<Vector3> PlacesOfLoot() {
  std::vector<Vector3> places;
  if (!ChestController::instance) return places;
  for (const Ref<BaseChest>& chest : ChestController::instance->Chests())
    if (chest->position.y < 1) places.push_back(chest->position);
  return places;
}

/// Of the chests that stand there, and that nobody searches; others may have been put under the ground.
Ref<BaseChest> NearestLoot(const std::vector<Vector3>& places) {
  auto chests = ChestController::instance->Chests();
  std::erase_if(chests, [&](const auto& chest) {
    return chest->listItem.empty() || chest->chestIsOpen() || std::ranges::count(places, chest->position) == 0;
  });
  if (chests.empty()) return nullptr;
  const Vector3 me = PlayerBehavior::MyPlayer()->object.Position();
  return std::ranges::min(chests, {}, [&](const auto& chest) { return Distance(chest->position, me); });
}

/// Not when somebody else begins to search it before him.
bool TakeLoot(Tour& tour, Player player, const std::vector<Vector3>& places) {
  player.WaitUntil("there is loot", [&] { return bool(NearestLoot(places)); }, 60);
  const Vector3 place = player.Ask([&] { return NearestLoot(places)->position; });
  player.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(place + Vector3{1.5f, 0.1f, 0}); });
  const OnScreen offers[] = {"loot row", "Inventory/Take"};
  const auto isOffered = [&] { return std::ranges::any_of(offers, &OnScreen::IsShown); };
  tour.Wait(0.3);
  // Pushed onto the chest he cannot look at it, and need not.
  if (!player.Ask(isOffered)) player.TurnTo(place + Vector3::Up);
  player.WaitUntil("he is offered it", isOffered);
  const auto chest = [&] {
    const auto chests = ChestController::instance->Chests();
    const auto found = std::ranges::find(chests, place, [](const auto& c) { return c->position; });
    return found != chests.end() ? *found : nullptr;
  };
  const auto left = [&] { return chest() ? std::ssize(chest()->listItem) : 0; };
  const auto isSearched = [&] { return chest() && chest()->chestIsOpen(); };
  const auto before = player.Ask(left);
  if (player.CanTap("car door")) player.Tap(offers[player.Sees(offers[0]) ? 0 : 1]);  // else the key would board it
  else player.Press("E");
  player.WaitUntil("he has it", [&] { return left() < before || isSearched(); }, 5);
  return player.Ask(left) < before;
}

void Loot(Tour& tour, Player player, const std::vector<Vector3>& places) {
  constexpr int mostTries = 3;
  player.WaitForSpawn();
  for (int tries = 0; tries < mostTries; ++tries)
    if (TakeLoot(tour, player, places)) return;
  throw std::runtime_error(player.Name() + " finds no loot that nobody searches");
}

bool AreMates(const Player& one, const Player& other) {
  const Team team = one.Ask(TDMManager::MyTeam);
  return team != Team::None && team == other.Ask(TDMManager::MyTeam);
}

void PlayWithStranger(Tour& tour, const Ground& ground, const StrangersOrder& order) {
  tour.SetDelay(0.1);
  tour.frameSeconds = 1 / 15.0;
  Player ada = tour.Veteran(ground.start);
  if (ground.hasRounds) PlayRule(ada, ground.rule);
  Player bob = tour.Veteran(ground.start);
  tour.Wait(3);
  const std::vector<Vector3> loot = ada.Ask(PlacesOfLoot);
  const double end = tour.Time() + (ground.hasRounds ? ada.Ask([] { return RoomTimer::instance->GetTime(); }) : 120);

  Stranger stranger(tour, ada, ground.start.room, order);
  constexpr double longestTurn = 40;
  for (int turn = 0; tour.Time() < end - longestTurn; ++turn) {
    auto [one, other] = turn % 2 == 0 ? std::pair(ada, bob) : std::pair(bob, ada);
    Score(tour, one, other, ground);
    Walk(one);
    if (!loot.empty() && ground.hasRounds && turn % 3 == 0) Loot(tour, one, loot);  // elsewhere nothing refills
  }
  if (ground.hasRounds) {
    SitOutRound(tour, ada);
    if (std::abs(tour.Time() - end) > 15) throw std::runtime_error("the round did not have its time");
    for (Player player : {ada, bob}) player.Tap("Hud/PlayOn");
  }
  stranger.isSomebodyLoading = true;
  Player cleo = tour.Veteran(ground.start);
  stranger.isSomebodyLoading = false;
  Player enemy = AreMates(ada, cleo) ? bob : ada;
  if (!loot.empty()) Loot(tour, cleo, loot);
  Score(tour, cleo, enemy, ground);
  Walk(cleo);
  Score(tour, enemy, cleo, ground);
}

void MeetStranger(const Ground& ground) {
  TryStrangers([=](Tour& tour, const StrangersOrder& order) { PlayWithStranger(tour, ground, order); });
}

/// The honest players land, and whatever he does, the zone ends it, with a place for each.
void PlayRoyaleWithStranger(Tour& tour, const StrangersOrder& order) {
  tour.SetDelay(0.1);
  tour.frameSeconds = 1 / 15.0;
  std::vector<Player> honest;
  while (honest.size() < 3) {
    Player player = honest.emplace_back(tour.Veteran());
    player.GoToLobby();
    player.ChooseMode(TypeGame::Brawlfields);
  }
  for (Player player : honest)
    player.WaitUntil("the match begins", [] { return bool(BrawlfieldsController::StartOfMatch()); }, 60);
  Stranger stranger(tour, honest[0], honest[0].Ask([] { return std::string(Room::Name()); }), order);
  tour.frameSeconds = 1 / 6.0;  // the match is long
  for (Player player : honest) player.WaitFor("Royale/Place", 800);
}

/// Whatever he sends, both see the same winner.
void RaceWithStranger(Tour& tour, const StrangersOrder& order) {
  tour.SetDelay(0.1);
  const TourStart start{.scene = "race1_valley", .room = "open", .mode = TypeGame::race};
  Player ada = tour.Veteran(start), bob = tour.Veteran(start);
  ada.WaitUntil("the race begins", [] { return RaceController::instance->enableMove; }, 40);
  Stranger stranger(tour, ada, start.room, order);
  for (int lap = 0; lap < 3; ++lap) RushThroughLap(tour, {ada, bob});
  for (Player player : {ada, bob}) {
    player.WaitFor("Hud/PlayOn");
    player.WaitUntil("Ada has won", [] {
      const std::vector<RaceResult>& results = RaceController::instance->raceResult;
      return results.size() >= 2 && results[0].name == "Ada" && results[1].name == "Bob";
    });
  }
}

/// Nobody walks there: each destroys the other's tank, and both are back in one.
void FightInTanksWithStranger(Tour& tour, const StrangersOrder& order) {
  tour.SetDelay(0.1);
  tour.frameSeconds = 1 / 15.0;
  const TourStart start{.scene = "tank1_ridge", .room = "open", .mode = TypeGame::tanks};
  Player ada = tour.Veteran(start), bob = tour.Veteran(start);
  const auto waitForTanks = [&] {
    for (Player player : {ada, bob}) player.WaitUntil("he sits in his tank", IsInTank, 40);
  };
  waitForTanks();
  Stranger stranger(tour, ada, start.room, order);
  for (int turn = 0; turn < 6; ++turn) {
    waitForTanks();
    tour.Wait(3);  // they are protected for a moment
    Put(ada, {0, 0.2f, -9}, 0);
    Put(bob, {0, 0.2f, 14}, 180);
    tour.Wait(1);
    auto [gunner, target] = turn % 2 == 0 ? std::pair(ada, bob) : std::pair(bob, ada);
    if (!DestroyTank(tour, gunner, target)) throw std::runtime_error(target.Name() + "'s tank cannot be destroyed");
  }
  waitForTanks();
}

/// The zombies infect all who are left, and the next round begins.
void BeInfectedWithStranger(Tour& tour, const StrangersOrder& order) {
  tour.SetDelay(0.1);
  tour.frameSeconds = 1 / 15.0;
  const TourStart start{.scene = "pvp11_Zombie", .room = "open", .mode = TypeGame::Zombie};
  std::vector<Player> honest;
  while (honest.size() < 4) honest.push_back(tour.Veteran(start));
  const auto awaitRound = [&] {
    for (Player player : honest) player.WaitUntil("a round runs", RoomTimer::IsRoundRunning, 90);
    tour.Wait(5);
  };
  awaitRound();
  Stranger stranger(tour, honest[0], start.room, order);
  const auto isZombie = [](const Player& player) {
    return player.Ask([] { return PlayerBehavior::MyPlayer()->isZombie; });
  };
  for (int round = 0; round < 2; ++round) {
    const auto zombie = std::ranges::find_if(honest, isZombie);
    if (zombie == honest.end()) throw std::runtime_error("nobody is a zombie");
    for (Player human : honest) {
      if (isZombie(human)) continue;
      Face(tour, *zombie, human, {0, 0.1f, 0});
      zombie->Read([&] {
        CharacterOf(human.Name())
            .GetDamage(1000, DamageType::Kinetic, PlayerBehavior::MyPlayer()->viewId(), {}, std::nullopt, 1, "");
      });
      human.WaitUntil("he is infected", [] { return PlayerBehavior::MyPlayer()->isZombie; });
    }
    SitOutRound(tour, honest[0]);
    for (Player player : honest) player.Tap("Hud/PlayOn");
    awaitRound();
  }
}

}  // namespace

TEST(Tour, StrangerInTheInfection) { TryStrangers(&BeInfectedWithStranger); }
TEST(Tour, StrangerInTankBattle) { TryStrangers(&FightInTanksWithStranger); }
TEST(Tour, StrangerInRace) { TryStrangers(&RaceWithStranger); }
TEST(Tour, StrangerInBallGame) {
  MeetStranger({.start = {.scene = "ball1_stadium", .room = "open", .mode = TypeGame::Boostball}});
}
TEST(Tour, StrangerAmongRobots) {
  MeetStranger({.start = {.scene = "mech2_quarry", .room = "open", .mode = TypeGame::WalkingRobots}});
}
TEST(Tour, StrangerInRoyale) { TryStrangers(&PlayRoyaleWithStranger); }
TEST(Tour, StrangerInDeathmatch) { MeetStranger({.start = {.room = "open"}, .open = islandGround}); }
TEST(Tour, StrangerInTeams) { MeetStranger({.start = {.room = "open", .mode = TypeGame::TDM}, .open = islandGround}); }
TEST(Tour, StrangerAmongZombies) {
  MeetStranger({.start = {.scene = "pvp8_hospital", .room = "open", .mode = TypeGame::Zombie},
                .open = {{0, 0.1f, 0}, {0, 0.1f, 5}, {0, 0.1f, -5}}});
}
TEST(Tour, StrangerInMechBattle) {
  MeetStranger({.start = {.scene = "mech1_avenue", .room = "open", .mode = TypeGame::MechdropV2},
                .open = {{-4, 0.1f, 72}, {4, 0.1f, 72}}});
}
TEST(Tour, StrangerAmongFlags) {
  MeetStranger({.start = {.room = "open", .mode = TypeGame::TDM}, .open = islandGround, .rule = "IslandFlags"});
}
TEST(Tour, StrangerOnSkyIslands) {
  MeetStranger({.start = {.scene = "sky1_islands", .room = "open", .mode = TypeGame::SkyBlock},
                .open = {{0, 0.1f, 44}, {0, 0.1f, -44}},
                .rule = "SkyBlocks"});
}
TEST(Tour, StrangerInTheHunt) {
  MeetStranger({.start = {.scene = "critter1_glade", .room = "open", .mode = TypeGame::Critterra},
                .open = {{0, 0.1f, 0}, {0, 0.1f, 12}, {0, 0.1f, -12}},
                .rule = "Creatures"});
}
TEST(Tour, StrangerInTheChase) {
  MeetStranger({.start = {.scene = "cr_1", .room = "open", .mode = TypeGame::CopsAndRobbers},
                .open = {{-1, 0.1f, -33}, {11, 0.1f, -33}}});
}
TEST(Tour, StrangerInTheCity) {
  MeetStranger({.start = {.scene = "Level1", .room = "open", .mode = TypeGame::normal},
                .open = {CityPlan::plaza + Vector3{-4, 0.1f, 4}, CityPlan::plaza + Vector3{4, 0.1f, -4}},
                .hasRounds = false});
}
TEST(Tour, StrangerAmongLoot) { MeetStranger({.start = {.scene = "Loot", .room = "open"}, .hasRounds = false}); }
