#include "combatants/player/PlayerBehavior.h"
#include "engine/maths/Random.h"
#include "engine/network/Room.h"
#include "match/GameController.h"
#include "match/rounds/RoomTimer.h"
#include "modes/race/RaceController.h"
#include "progression/levels/LevelManager.h"
#include "support/Sequences.h"
#include "support/TourDriving.h"
#include "support/TourFighting.h"
#include "tours/agreement/Account.h"
#include "tours/agreement/Deeds.h"

/// All games tell the same story. Some players do at random whatever one can do in that mode, then they rest, and what
/// two of their games answer differently is a fault. A mode to come is a line below, and what one might do besides is a
/// line in Deeds.cpp.
///
///   TOUR_SEEDS=1-500 ./test Tour.AgreementInTeams     // support/Sequences.h says more

namespace {

struct Stage {
  TourStart start;
  std::string rule = {};  // of content/match/Rules.cpp; else the master draws them
  bool isClosed = false;  // once it has begun nobody comes
  /// Who comes by the lobby, and with whom. Without any Ada and Bob go straight into a room of their own.
  std::vector<std::vector<std::string>> parties = {};
  Seeds seeds = {1, 1};                // for the tests: those that hold today
  std::vector<std::string> kept = {};  // sequences that have shown a fault
};

bool IsRoyale(const Stage& stage) { return stage.start.mode == TypeGame::Brawlfields; }

std::vector<Doing> DeedsOn(const Stage& stage) {
  std::vector<Doing> deeds = Deeds();
  if (IsRoyale(stage)) deeds.insert(deeds.end(), DeedsInRoyale().begin(), DeedsInRoyale().end());
  return deeds;
}

bool HasBegun() {
  const Ref<RaceController> race = RaceController::instance;
  if (race ? !race->enableMove : RoomTimer::instance && !RoomTimer::IsRoundRunning()) return false;
  return PlayerBehavior::MyPlayer() && !PlayerBehavior::MyPlayer()->isDead();
}

void AwaitRound(Players& players) {
  for (Player player : players.all) player.WaitUntil("the round runs", HasBegun, 60);
  players.tour.Wait(4);  // nobody can be hurt before
}

Players Begin(Tour& tour, const Stage& stage) {
  Players players{tour, stage.start};
  if (!stage.parties.empty()) {
    players.start.stored = [](const std::string&) { LevelManager::SetCurrentLevel(1000); };  // new ones bring gifts
    players.Meet(stage.start.mode, stage.parties);
    if (IsRoyale(stage)) LandTogether(players);
    else AwaitRound(players);
    return players;
  }
  players.start.room = "agreement";
  const Player ada = players.Call("Ada");
  if (!stage.rule.empty()) PlayRule(ada, stage.rule);
  players.Call("Bob");
  if (stage.isClosed) players.Call("Cleo");
  AwaitRound(players);
  return players;
}

/// Whatever two games of one room answer differently. Some are in none, and after some matches each player has one of
/// his own.
std::map<Fact, std::string> FindDisputes(Tour& tour) {
  std::map<std::string, std::map<Fact, Answer>> accounts;
  std::map<Fact, Answer> all;
  std::string room;
  for (const Player& player : tour.Players()) {
    const std::string his = player.Ask([] { return std::string(GameController::instance ? Room::Name() : ""); });
    if (room.empty()) room = his;
    if (his.empty() || his != room) continue;
    accounts[player.Name()] = player.Ask(TellOfMatch);
    for (const auto& [fact, answer] : accounts[player.Name()])
      if (answer.isHeard) all.emplace(fact, answer);
  }
  std::map<Fact, std::string> disputes;
  for (const auto& [fact, first] : all) {
    std::string told;
    bool isDisputed = false;
    for (auto& [name, account] : accounts) {
      const Answer answer = account.contains(fact) ? account[fact] : Answer{"unknown"};
      isDisputed |= !answer.AgreesWith(first);
      told += Join(told.empty() ? "" : ", ", answer.ToString(), " for ", name);
    }
    if (isDisputed) disputes[fact] = told;
  }
  return disputes;
}

/// What is on its way when they are first asked has arrived when they are asked again.
Differences FindDifferences(Tour& tour) {
  const std::map<Fact, std::string> before = FindDisputes(tour);
  tour.Wait(2);
  Differences differences;
  for (const auto& [fact, told] : FindDisputes(tour))
    if (before.contains(fact)) differences.insert(Join(fact.first, ": of ", fact.second, ": ", told));
  return differences;
}

Differences Live(Tour& tour, const Stage& stage, Sequences::Moments& moments) {
  tour.frameSeconds = 1 / 10.0;
  tour.SetDelay(0.1);
  Players players = Begin(tour, stage);
  const std::vector<Doing> deeds = DeedsOn(stage);
  for (const std::string& moment : std::exchange(moments, {})) {
    const std::size_t space = std::min(moment.find(' '), moment.size() - 1);
    const std::string name = moment.substr(0, space), deed = moment.substr(space + 1);
    const auto found = std::ranges::find(deeds, deed, &Doing::name);
    if (found == deeds.end()) throw std::runtime_error("There is no moment \"" + moment + '"');
    tour.Note(moment);
    players.BringBack();
    if (players.IsAside(name) || (stage.isClosed && !players.IsThere(name))) continue;
    moments.push_back(moment);  // also if it throws
    const Player who = players.Call(name);
    if (!found->live(players, who)) moments.pop_back();
  }
  players.Rest();
  players.faults.merge(FindDifferences(tour));
  return players.faults;
}

std::vector<std::string> LotsOn(const Stage& stage) {
  std::vector<std::string> lots;
  for (const Doing& deed : DeedsOn(stage)) lots.insert(lots.end(), deed.weight, deed.name);
  return lots;
}

void Agree(const Stage& stage) {
  constexpr int fewest = 10, most = 50;  // of which some do not come about
  const auto draw = [lots = LotsOn(stage)](Random& random) {
    const int size = random.Range(2, 5);
    Sequences::Moments moments(random.Range(fewest, most));
    for (std::string& moment : moments) moment = Join(Players::names[random.Range(0, size)], " ", random.Pick(lots));
    return moments;
  };
  TrySequences({draw, [&](Tour& tour, Sequences::Moments& moments) { return Live(tour, stage, moments); }, stage.kept,
                stage.seeds});
}

}  // namespace

TEST(Tour, AgreementInDeathmatch) { Agree({.start = {.mode = TypeGame::deathmath}}); }
TEST(Tour, AgreementInTeams) {
  Agree({.start = {.mode = TypeGame::TDM},
         .rule = "Plain",
         .kept = {"Dan loses the way for 20 s, Bob crouches, Dan sees the round end, Dan waits, Bob runs"}});
}
TEST(Tour, AgreementInAssault) { Agree({.start = {.mode = TypeGame::TDM}, .rule = "IslandAssault"}); }
TEST(Tour, AgreementAmongFlags) {
  Agree(
      {.start = {.mode = TypeGame::TDM},
       .rule = "IslandFlags",
       .kept = {"Ada quits, Ada goes by train, Bob puts the game aside, Ada sees the round end, Ada quits, Ada wounds "
                "somebody"}});
}
TEST(Tour, AgreementInTheCity) { Agree({.start = {.scene = "Level1", .mode = TypeGame::normal}}); }
TEST(Tour, AgreementInMechBattle) { Agree({.start = {.scene = "mech1_avenue", .mode = TypeGame::MechdropV2}}); }
TEST(Tour, AgreementAmongRobots) { Agree({.start = {.scene = "mech2_quarry", .mode = TypeGame::WalkingRobots}}); }
TEST(Tour, AgreementInTankBattle) {
  Agree({.start = {.scene = "tank1_ridge", .mode = TypeGame::tanks},
         .kept = {"Cleo puts the game aside, Bob quits, Bob kills somebody"}});
}
TEST(Tour, AgreementAmongZombies) { Agree({.start = {.scene = "pvp8_hospital", .mode = TypeGame::Zombie}}); }
TEST(Tour, AgreementInTheInfection) { Agree({.start = {.scene = "pvp11_Zombie", .mode = TypeGame::Zombie}}); }
TEST(Tour, AgreementInTheChase) { Agree({.start = {.scene = "cr_1", .mode = TypeGame::CopsAndRobbers}}); }
TEST(Tour, AgreementOnSkyIslands) {
  Agree({.start = {.scene = "sky1_islands", .mode = TypeGame::SkyBlock}, .rule = "SkyBlocks"});
}
TEST(Tour, AgreementInTheHunt) {
  Agree({.start = {.scene = "critter1_glade", .mode = TypeGame::Critterra},
         .rule = "Creatures",
         .kept = {"Cleo takes medicine, Ada quits, Bob quits, Cleo goes for a prize, Cleo puts the game aside, Ada "
                  "crouches"}});
}
TEST(Tour, AgreementInRace) { Agree({.start = {.scene = "race1_valley", .mode = TypeGame::race}, .isClosed = true}); }
TEST(Tour, AgreementInBallGame) { Agree({.start = {.scene = "ball1_stadium", .mode = TypeGame::Boostball}}); }

TEST(Tour, AgreementInRoyale) {
  Agree({.start = {.mode = TypeGame::Brawlfields}, .isClosed = true, .parties = {{"Ada"}, {"Bob"}, {"Cleo"}, {"Dan"}}});
}
TEST(Tour, AgreementOfPartiesInRoyale) {
  Agree({.start = {.mode = TypeGame::Brawlfields},
         .isClosed = true,
         .parties = {{"Ada", "Bob"}, {"Cleo", "Dan"}},
         .kept = {"Cleo kills somebody, Cleo goes by train, Ada quits, Cleo waits, Cleo is cut off while all rest, Bob "
                  "plays the next match"}});
}
TEST(Tour, AgreementOfPartyInRoyale) {
  Agree({.start = {.mode = TypeGame::Brawlfields}, .isClosed = true, .parties = {{"Ada", "Bob"}}});
}
TEST(Tour, AgreementOfPartyInTeams) { Agree({.start = {.mode = TypeGame::TDM}, .parties = {{"Ada", "Bob"}}}); }
TEST(Tour, AgreementOfPartyInTheInfection) {
  Agree({.start = {.mode = TypeGame::Zombie}, .parties = {{"Ada", "Bob"}}});
}
TEST(Tour, AgreementOfPartyInBallGame) { Agree({.start = {.mode = TypeGame::Boostball}, .parties = {{"Ada", "Bob"}}}); }
