/*
 * Plays the chase for the gates with connected games, from the first hit to the end of the round.
 * Each game builds the same three gates, a player strikes through one helper, and the stage and
 * the gates' health are then read in one or more games. The sides are dealt by the match, so a
 * test asks who is a robber before it strikes. After the last gate the stage is -1 until the gates
 * close again.
 */
#include <algorithm>

#include "engine/outside/Analytics.h"
#include "engine/outside/OutsideServices.h"
#include "match/deathmatch/TDMManager.h"
#include "match/rounds/GameRoundStatistic.h"
#include "match/rounds/PVPManager.h"
#include "match/rounds/RoomTimer.h"
#include "modes/robbers/CRGate.h"
#include "modes/robbers/CopsAndRobbersController.h"
#include "modes/robbers/CopsRobbersSettings.h"
#include "support/TestRounds.h"

namespace {

CopsAndRobbersController& Chase() { return *CopsAndRobbersController::instance; }
int Stage() { return Chase().GetCurrentStage(); }

void AddGates() {
  SceneObject& level = SceneObject::Create("chase");
  level.SetActive(false);
  auto& chase = level.Add<CopsAndRobbersController>();
  chase.inventoryBonus = SceneObject::Create("bonus");
  for (int i = 0; i < 3; ++i) {
    SceneObject& object = SceneObject::Create("gate", &level);
    // The numbers 20 to 22 are the same in each game, so a hit finds the same gate everywhere.
    object.Add<NetView>().number = 20 + i;
    CRGate& gate = object.Add<CRGate>();
    object.Add<CRGateSync>().crGate = gate;
    gate.closedDate = {SceneObject::Create("closed", &object)};
    chase.gates.emplace_back(gate);
  }
  level.SetActive(true);
}

/// A robber, who is master, and a cop; or more of both.
struct TestChase : TestRounds {
  explicit TestChase(int players = 2)
      : TestRounds(players, {.type = TypeGame::CopsAndRobbers, .roundTime = 100, .pointsToWin = 1}) {
    for (int game = 0; game < players; ++game) In(game, AddGates);
    Seconds(3);
  }
  // The blows of one call fall within a moment, and the second that follows separates them from
  // the next call.
  void Hit(int by, int gate, float damage, int times = 1) {
    In(by, [&] {
      for (int i = 0; i < times; ++i)
        Chase().gates[gate]->GetDamage(damage, DamageType::Non, Player(by).viewId(), {}, std::nullopt, 1, "");
    });
    Seconds(1);
  }
};

TEST(Chase, GatesFallInOrderByTheHitsOfRobbersAlone) {
  TestChase match;
  // Team One are the robbers. With two players the other one is the cop.
  const int robber = match.Ask(0, TDMManager::MyTeam) == Team::One ? 0 : 1, cop = 1 - robber;
  // The cop strikes the right gate and the robber one that is not yet due, so the stage must stay
  // at 0.
  match.Hit(cop, 0, 1000);
  match.Hit(robber, 1, 1000);
  for (const int game : {0, 1}) EXPECT_EQ(match.Ask(game, Stage), 0);
  for (const int gate : {0, 1}) {
    // Five hits of 20 use up the 100 of a gate, and the stage moves on by one.
    for (int hit = 0; hit < 5; ++hit) match.Hit(robber, gate, 20);
    for (const int game : {0, 1}) EXPECT_EQ(match.Ask(game, Stage), gate + 1);
  }
  const auto feats = [] { return GameRoundStatistic::Instance().FeatsPerRound; };
  EXPECT_EQ(match.Ask(robber, feats), 2);
  EXPECT_EQ(match.Ask(cop, feats), 0);
}

TEST(Chase, AGateStandsAgainstHitsThatNobodyCanLand) {
  TestChase match;
  const int robber = match.Ask(0, TDMManager::MyTeam) == Team::One ? 0 : 1;
  const auto health = [] { return Chase().gates[0]->health(); };
  match.Hit(robber, 0, 100'000);
  // A blow takes 25 at most, so 100 goes to 75. The twenty blows that follow together take another
  // 25, not 500.
  EXPECT_EQ(match.Ask(0, health), 75) << "no gate falls at one blow";
  match.Hit(robber, 0, 1000, 20);
  EXPECT_EQ(match.Ask(0, health), 50) << "nor at twenty within a moment";
  match.Put(robber, {0, 0, 150});
  match.Hit(robber, 0, 10);
  EXPECT_EQ(match.Ask(0, health), 50) << "from too far away";
  // Brings him back into reach, so that his death is the one reason left for the next hit to fail.
  match.Put(robber, {});
  match.In(robber, [&] {
    TestRounds::Player(robber).SetIsImmortal(false);
    TestRounds::Player(robber).DieBy();
  });
  match.Hit(robber, 0, 10);
  EXPECT_EQ(match.Ask(0, health), 50) << "by a dead robber";
}

TEST(Chase, TheStrengthOfAGateGoesByTheRobbersUntilTheFirstHit) {
  TestChase match(4);
  const auto isRobber = [&](int game) { return match.Ask(game, TDMManager::MyTeam) == Team::One; };
  const auto strengths = [] { return std::pair(Chase().gates[0]->maxHealth(), Chase().gates[2]->maxHealth()); };
  // Picks a robber other than game 0, which has to stay in the match.
  const int one = isRobber(1) ? 1 : isRobber(2) ? 2 : 3;
  for (int game = 0; game < 4; ++game) EXPECT_EQ(match.Ask(game, strengths), std::pair(160, 160)) << game;
  // The hit fixes the first gate at 160. When a robber then leaves, the third gate, not yet
  // touched, drops to 100.
  match.Hit(one, 0, 10);
  match.In(one, [] { Network::Disconnect(); });
  match.Seconds(2);
  for (int game = 0; game < 4; ++game)
    if (game != one) EXPECT_EQ(match.Ask(game, strengths), std::pair(160, 100)) << game;
}

TEST(Chase, TheDeadWaitByTheirSideAndTheGatesThatHaveFallen) {
  TestChase match;
  match.In(0, [] {
    const CopsRobbersSettings& settings = CopsRobbersSettings::Instance();
    // A stage beyond the table takes its last entry and one below 0 the first: 7 is read as 2, and
    // -1 as 0. A player without a team waits 2.
    EXPECT_EQ(settings.GetRespawnTime(Team::Two, 1), settings.copsStageToRespawnTime[1]);
    EXPECT_EQ(settings.GetRespawnTime(Team::One, 7), settings.robbersStageToRespawnTime[2]);
    EXPECT_EQ(settings.GetRespawnTime(Team::One, -1), settings.robbersStageToRespawnTime[0]);
    EXPECT_EQ(settings.GetRespawnTime(Team::None, 0), 2);
    PlayerBehavior& me = TestRounds::Player(0);
    // Immortality has to go first, or the death would not take place.
    me.SetIsImmortal(false);
    me.DieBy();
    EXPECT_EQ(me.timeForRespawn, settings.GetRespawnTime(me.localTeam(), 0));
  });
}

int ReportsOfGates() {
  return static_cast<int>(
      std::ranges::count(OutsideServices::Calls(), "analytics: Cops_and_robbers_stats Gates_destroy=3"));
}

TEST(Chase, TheLastGateEndsTheRoundAndAllCloseAgain) {
  TestChase match;
  // Reports are counted in both games, so both start the service before the round can end.
  for (const int game : {0, 1}) match.In(game, [] { Analytics::Start("key"); });
  const int robber = match.Ask(0, TDMManager::MyTeam) == Team::One ? 0 : 1;
  for (const int gate : {0, 1, 2})
    for (int hit = 0; hit < 4; ++hit) match.Hit(robber, gate, 1000);
  for (const int game : {0, 1}) EXPECT_EQ(match.Ask(game, Stage), -1);
  match.Seconds(5);
  for (const int game : {0, 1}) {
    EXPECT_EQ(match.Ask(game, Stage), 0);
    EXPECT_EQ(match.Ask(game, [] { return Chase().gates[2]->health(); }), 100);
    EXPECT_EQ(match.Ask(game, ReportsOfGates), game == 0) << "the master tells of the round, once";
  }
}

}  // namespace
