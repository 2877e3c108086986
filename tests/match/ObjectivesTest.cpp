/*
 * Plays short matches between several simulated games that share one room, and checks who holds a
 * capture point, who is paid for it and which rule is in force. Each test puts players into or
 * beside the points, lets simulated seconds pass and then asks single games what they see.
 * Questions run inside the asked game, since the singletons and found objects belong to it. Games
 * are numbered from 0. Those counted as absent take the next numbers and come in through Enter.
 */
#include "content/Palette.h"
#include "match/deathmatch/DeathMatchController.h"
#include "match/objectives/ControllablePoint.h"
#include "match/objectives/ControllablePointColor.h"
#include "match/objectives/GameTypeRulesAssault.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/objectives/VictoryPointSource.h"
#include "match/rounds/DefaultGameMode.h"
#include "net/connection/NetworkSession.h"
#include "support/TestRounds.h"

namespace {

// The players wait 100 units to the side. A test moves one into a point by Put and takes him out
// again the same way, for leaving is what ends his hold on its progress.
constexpr Vector3 offThePoints{100, 0, 0}, hill{0, 0, 0}, fort{0, 0, 7};

/// Nobody stands in a point.
struct PointMatch : TestRounds {
  // Only the first games are placed here. Whoever enters later has to be put aside by the test
  // itself, as game 3 is further down.
  PointMatch(int games, const char* rule, int absent = 0, TypeGame type = TypeGame::TDM, int roundTime = 100)
      : TestRounds(games, {.type = type, .roundTime = roundTime, .rule = rule}, absent) {
    for (int game = 0; game < games; ++game) Put(game, offThePoints + Vector3::Forward * (game * 3.0f));
  }
  // Gives the owner as the asked game sees it, and an empty string while the point is not
  // captured, whatever CaptureOwner still contains. The point is used unchecked, so the rule must
  // have brought it into the scene before.
  std::string Holder(int game) {
    return Ask(game, [] {
      const Ref<ControllablePoint> point = Scenes::Find<ControllablePoint>();
      return point->IsCaptured() ? point->CaptureOwner : "";
    });
  }
};

GAME_TEST(ControlPoint, StaysCapturedUntilItIsDrained) {
  ControllablePoint& point = SceneObject::Create("point").Add<ControllablePoint>();
  point.MaxPoint = 10;
  std::string news;
  // The listener reads the owner, so CaptureOwner has to be set before the event is raised.
  point.OnCapturedThisPoint.Add(point, [&] { news += "+" + point.CaptureOwner; });
  point.OnUncapturedThisPoint.Add(point, [&] { news += "-"; });
  // Each row adds 6 to a point that is full at 10. A gets 6, then 12 cut to 10, which captures it
  // once. B first drains it, 10 - 6 = 4, then 4 - 6 stops at 0 and frees it, and only the next 6
  // are his own. With nobody there the progress falls back to 0, without news, as nothing was
  // captured.
  for (const auto& [who, progress, told] : {std::tuple("", 0, ""),
                                            {"A", 6, ""},
                                            {"A", 10, "+A"},
                                            {"A", 10, "+A"},
                                            {"B", 4, "+A"},
                                            {"B", 0, "+A-"},
                                            {"B", 6, "+A-"},
                                            {"", 0, "+A-"}}) {
    point.AddPoint(who, 6);
    EXPECT_EQ(point.CurrentPoint, progress);
    EXPECT_EQ(news, told);
  }
}

TEST(ControlPoint, IsFrozenByTwoTeamsAndPaysItsHolderAlsoUnderANewMaster) {
  PointMatch match(3, "IslandOnePoint", 1);
  // Games 1 and 2 belong to different teams and stand one unit to either side of the middle, so
  // eight seconds bring neither of them forward. The same eight seconds are enough once game 2 has
  // gone.
  match.Put(1, hill + Vector3::Right);
  match.Put(2, hill - Vector3::Right);
  match.Seconds(8);
  EXPECT_EQ(match.Holder(0), "");
  match.Put(2, offThePoints);
  match.Seconds(8);
  match.Put(1, offThePoints - Vector3::Right * 5);

  match.Enter(3);
  match.Put(3, offThePoints - Vector3::Right * 9);
  match.Seconds(1);
  for (int game = 0; game < 4; ++game) EXPECT_EQ(match.Holder(game), "Two") << "held and empty, in game " << game;
  // The colour depends on who looks. The point belongs to Two, so it is blue for game 3 of that
  // team and red for game 2 of the other.
  const auto colour = [] { return Scenes::Find<ControllablePointColorAbstract>()->CurrentColor(); };
  EXPECT_EQ(match.Ask(3, colour), Palette::Blue);
  EXPECT_EQ(match.Ask(2, colour), Palette::Red);

  // The holder gets about one point a second with nobody in the point. Five seconds after the
  // first master has left, the sum must have grown by 5, so the next master neither stops the
  // payment nor begins it anew.
  const int before = match.Points(2, "Two");
  EXPECT_GT(before, 0);
  match.In(0, Network::LeaveRoom);
  match.Seconds(5);
  for (const int game : {1, 2, 3}) EXPECT_NEAR(match.Points(game, "Two"), before + 5, 1);
}

TEST(ControlPoint, AllOfThemScoreOnlyTogether) {
  PointMatch match(2, "IslandAllPoints");
  // The check for 0 comes before each move, so it also covers the times when one and two of the
  // three points are held. Only after the third may points appear.
  for (const float x : {-14.0f, 0.0f, 14.0f}) {
    EXPECT_EQ(match.Points(1, "One"), 0);
    match.Put(0, {x, 0, 0});
    match.Seconds(8);
  }
  EXPECT_GT(match.Points(1, "One"), 0);
  match.Put(1, hill);
  match.Seconds(8);
  // The middle point has been taken from One by now. The sum is read after that, so two more
  // seconds have to leave it unchanged although One still held the other two.
  const int lost = match.Points(1, "One");
  match.Seconds(2);
  EXPECT_EQ(match.Points(1, "One"), lost);
}

// Without teams the owner is the id of a player. The round lasts 14 seconds and is over after the
// second eight. Holding the hill then outranks the round score of 50 that the other one was given.
TEST(ControlPoint, AHillBelongsToOnePlayer) {
  PointMatch match(2, "IslandHill", 0, TypeGame::deathmath, 14);
  match.Put(1, hill);
  match.Seconds(8);
  EXPECT_EQ(match.Holder(0), "p1");
  EXPECT_EQ(match.Points(0, "p1"), 1);
  match.In(0, [] { TestRounds::Player(0).SetRoundScore(50); });
  match.Seconds(8);
  EXPECT_EQ(match.Result(1).place, 1) << "whatever else the other one did";
  EXPECT_EQ(match.Result(0).place, 2);
}

// Fifty seconds on the hill bring nothing while no second player is there. As soon as one has
// entered, the same place begins to pay, though the newcomer stays away from it.
TEST(ControlPoint, IsNothingToOneWhoWaitsAlone) {
  PointMatch match(1, "IslandHill", 1, TypeGame::deathmath);
  match.Put(0, hill);
  match.Seconds(50);
  EXPECT_EQ(match.Points(0, "p0"), 0);
  EXPECT_EQ(match.Holder(0), "");
  EXPECT_EQ(match.EndedRounds(0), 0);
  match.Enter(1);
  match.Put(1, offThePoints);
  match.Seconds(12);
  EXPECT_GT(match.Points(0, "p0"), 0);
}

TEST(ControlPoint, ComesAnewAlsoAfterARoundThatTheMasterOnlyWatches) {
  PointMatch match(3, "IslandHill", 0, TypeGame::deathmath, 14);
  match.Seconds(14);
  // Game 0, the master, stays at its results while the others play the next round. That one ends
  // too, 3 + 9 + 6 = 18 seconds later with a limit of 14, so games 1 and 2 have seen two ends and
  // the master one. Even so, all three must have a free point and a rule afterwards.
  for (const int game : {1, 2}) match.In(game, [] { GameController::instance->CurrentGameMode().RestartRound(); });
  match.Seconds(3);
  match.Put(1, hill);
  match.Seconds(9);
  EXPECT_EQ(match.Holder(2), "p1");
  match.Seconds(6);
  EXPECT_EQ(match.EndedRounds(1), 2);
  EXPECT_EQ(match.EndedRounds(0), 1);
  for (const int game : {0, 1, 2}) {
    EXPECT_EQ(match.Holder(game), "");
    EXPECT_TRUE(match.Ask(game, [] { return bool(GameTypeRulesController::instance->CurrentRule()); }));
  }
}

TEST(GameTypeRules, AreTheMastersAlone) {
  PointMatch match(2, "IslandHill");
  match.In(1, [] { Network::Create("GameTypeRules/IslandAssault", {}, Quaternion::Identity); });
  match.Seconds(1);
  for (const int game : {0, 1})
    EXPECT_FALSE(match.Ask(game, [] {
      // True for a missing rule as well as for the assault rule, so the expected false means that
      // the master's own rule is still in force in both games.
      const Ref<GameTypeRulesBase> rule = GameTypeRulesController::instance->CurrentRule();
      return !rule || rule->object.Find<GameTypeRulesAssault>();
    }));
}

TEST(GameTypeRules, StayWithARoomThatStoodEmpty) {
  PointMatch match(1, "IslandHill", 1);
  match.CutLink(0);
  match.Enter(1);
  match.Seconds(1);
  // Exactly one: 0 would mean that the rule went with the last player, 2 that the newcomer drew
  // another beside it.
  EXPECT_EQ(match.Ask(1, [] { return Scenes::FindAll<GameTypeRulesBase>().size(); }), 1);
}

TEST(GameTypeRules, AreDrawnByTheNextMasterWhereTheFirstHasLeftTooSoon) {
  PointMatch match(2, "IslandHill");
  // The master removes the rule and is gone half a second later, before he has provided a new one.
  // The duty has to pass to game 1 with the lead.
  match.In(0, [] { GameTypeRulesController::instance->DestoryRules(); });
  match.Seconds(0.5);
  match.In(0, Network::LeaveRoom);
  match.Seconds(1);
  EXPECT_TRUE(match.Ask(1, [] { return bool(GameTypeRulesController::instance->CurrentRule()); }));
}

TEST(GameTypeRules, AreTheSameForAllWhereTwoMastersHaveDrawnThem) {
  PointMatch match(2, "IslandOnePoint");
  // Game 1 becomes master, but game 0 is cut off for a second and still takes itself for one. So
  // both pass the check in draw, and two rules are made that have to become one.
  match.In(0, [] { Room::SetMaster(*Room::Player(2)); });
  match.Interrupt(0, 1);  // he does not hear that it has come about
  match.Seconds(0.5);
  const auto draw = [] {
    EXPECT_TRUE(Room::IsMaster());
    GameTypeRulesController::instance->ReinitRule();
  };
  for (const int game : {0, 1}) match.In(game, draw);
  match.Seconds(3);
  // Compares the network numbers, since two separate objects of the same kind of rule would look
  // alike otherwise.
  const auto ruleOf = [&](int game) {
    return match.Ask(game,
                     [] { return GameTypeRulesController::instance->CurrentRule()->object.Find<NetView>()->number; });
  };
  EXPECT_EQ(ruleOf(0), ruleOf(1));
  EXPECT_EQ(match.Ask(0, [] { return Scenes::FindAll<GameTypeRulesBase>().size(); }), 1);
}

TEST(GameTypeRules, ComeBackIntoARoomThatHadToBeMadeAnew) {
  PointMatch match(1, "IslandHill");
  match.In(0, [] {
    // Takes the rule away and lets two frames pass until it is really gone. Only then does the
    // call for a newly made room show that a rule is drawn again.
    Network::Destroy(GameTypeRulesController::instance->CurrentRule()->object);
    Steps(2);
    EXPECT_FALSE(GameTypeRulesController::instance->CurrentRule());
    NetworkSession::OnCreateAllPlayer();
  });
  match.Seconds(0.5);
  EXPECT_TRUE(match.Ask(0, [] { return bool(GameTypeRulesController::instance->CurrentRule()); }));
}

TEST(Assault, IsWonByHoldingTheFortAndTheNextRoundHasItsRule) {
  PointMatch match(2, "IslandAssault");
  match.delay = 0.1;
  // Reads the singleton of the current game, so it must run through Ask or inside In. Player 1
  // belongs to Two, the team that has to take the fort.
  const auto attackersSpawn = [] {
    return SpawnPointChief::instance->GetAllActualSpawnPoints(TestRounds::Player(1))[0].position.z;
  };
  EXPECT_EQ(match.Holder(1), "One");
  EXPECT_LT(match.Ask(1, attackersSpawn), -10);
  match.Put(1, fort);
  match.Seconds(14);
  EXPECT_EQ(match.Holder(1), "Two");
  // With the fort taken, Two spawns further forward than z = -10. In the next round this has to be
  // undone, together with the owner.
  EXPECT_GT(match.Ask(1, attackersSpawn), -10);
  // 14 + 33 = 47 seconds are far below the limit of 100, so the victory comes from holding the
  // fort and not from the clock.
  match.Seconds(33);
  EXPECT_EQ(match.Result(0).matchResult, TDMResult::Loser);
  EXPECT_EQ(match.Result(1).matchResult, TDMResult::Winner);

  for (const int game : {0, 1}) match.In(game, [] { GameController::instance->CurrentGameMode().RestartRound(); });
  match.Seconds(5);
  for (const int game : {0, 1}) {
    EXPECT_EQ(match.EndedRounds(game), 1);
    EXPECT_EQ(match.Holder(game), "One");
    match.In(game, [&] {
      EXPECT_EQ(Scenes::FindAll<GameTypeRulesBase>().size(), 1);
      EXPECT_TRUE(GameTypeRulesController::instance->CurrentRule());
      EXPECT_LT(attackersSpawn(), -10);
    });
  }
}

TEST(Assault, IsWonByTheDefendersWhenTimeRunsOut) {
  // The round lasts 6 seconds and nobody enters the fort, so One still has it at the end.
  PointMatch match(2, "IslandAssault", 0, TypeGame::TDM, 6);
  match.Score(1, 0);  // counts for nothing
  match.Seconds(8);
  EXPECT_EQ(match.Result(0).matchResult, TDMResult::Winner);
  EXPECT_EQ(match.Result(1).matchResult, TDMResult::Loser);
}

TEST(VictoryPoints, OfManyKillersOfOneVictimReachAll) {
  TestRounds match(2, {.roundTime = 100});
  match.Seconds(50);  // nobody dies so often in a moment
  match.In(0, [] {
    VictoryPointSource& source = *TestRounds::Player(0).object.Find<VictoryPointSource>();
    // Twelve different killers are reported by one source in a single frame, and each of them must
    // arrive in both games. The 5 points given in the name of player 1 come from game 0, which
    // does not own him, so k1 has 1 and not 6.
    for (int killer = 1; killer <= 12; ++killer) source.AddPoints(Join("k", killer), 1);
    TestRounds::Player(1).object.Find<VictoryPointSource>()->AddPoints("k1", 5);  // is not his to say
  });
  match.Seconds(1);
  for (const int game : {0, 1})
    for (int killer = 1; killer <= 12; ++killer) EXPECT_EQ(match.Points(game, Join("k", killer)), 1);
}

TEST(VictoryPoints, StayThroughEveryLeavingAndReturnOfTheVictim) {
  TestRounds match(2, {.roundTime = 100}, 2);
  // The victim's own game reports the kill, so p0 depends on points that come from someone who may
  // leave at once.
  const auto dieIn = [&](int game) {
    match.In(game,
             [] { DeathMatchController::instance->KillPlayer(*PlayerBehavior::MyPlayer(), TestRounds::Player(0)); });
    match.Seconds(1);
  };
  dieIn(1);
  // The second number is the player he comes back as: game 2 is p1 again while game 1 still is.
  // One death in each of the two games gives p0 2 points, which must neither vanish with a game
  // nor be counted twice, also for game 3 that enters last.
  match.Enter(2, 1);  // he is back before his former game is given up
  match.Seconds(1);
  match.In(1, Network::LeaveRoom);
  dieIn(2);
  match.In(2, Network::LeaveRoom);
  match.Seconds(1);
  EXPECT_EQ(match.Points(0, "p0"), 2);

  match.Enter(3, 1);
  match.Seconds(1);
  for (const int game : {0, 3}) EXPECT_EQ(match.Points(game, "p0"), 2);
}

}  // namespace
