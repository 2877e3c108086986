/*
 * Plays a ball game between two connected games and checks which reported goals the master
 * accepts. The ball is set moving by the master and taken over by the second player, who then puts
 * it somewhere and reports a goal. The waits between these steps let the other side hear of them,
 * and the score is read as the points of both teams. Speed, place and the state of the round
 * decide what counts.
 */
#include "engine/physics/RigidBody.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/VictoryPointManager.h"
#include "modes/boostball/BoostballBall.h"
#include "modes/boostball/BoostballCotroller.h"
#include "support/TestRounds.h"

namespace {

BoostballCotroller& Ball() { return *BoostballCotroller::instance; }

void AddBallGame() {
  for (const float side : {-1.0f, 1.0f}) {
    SceneObject& goal = SceneObject::Create("goal");
    // The blue goal lies at z = -60 and the red one at 60, so a shot to -60 is one into the blue
    // goal.
    goal.tag = side < 0 ? "BoostballGateBlue" : "BoostballGateRed";
    goal.SetPosition({0, 0, side * 60});
  }
  SceneObject& level = SceneObject::Create("ball game");
  level.SetActive(false);
  SceneObject& object = SceneObject::Create("ball", &level);
  BoostballBall& ball = object.Add<BoostballBall>();
  ball.ballRigidbody = object.Add<RigidBody>();
  ball.ballRigidbody->usesGravity = false;
  ball.ballView = object.Add<NetView>();
  // Both games build the same ball with the same number, by which its view is known on either
  // side.
  ball.ballView->number = 30;
  ball.ballView->canBeTakenOver = true;
  object.Add<BoostballBallSync>().boostballBall = ball;
  ball.ballView->streamed = {Ref<Component>(object.Find<BoostballBallSync>())};
  BoostballCotroller& game = level.Add<BoostballCotroller>();
  game.boostballBall = ball;
  game.boostballBallSpawnPoint = level;
  game.ballSpace = Vector3::One * 1000;
  game.boostballStarted = true;
  level.SetActive(true);
}

std::string Goals() {
  const auto goals = [](const char* team) { return VictoryPointManager::Instance().GetVictoryPoint(team); };
  return Join(goals("One"), ":", goals("Two"));
}

/// The second player has it, and it moves as fast as it did when it came to him.
void PassBall(TestRounds& match, float speed) {
  // The level has to stand in both games before the master takes the ball and gives it its speed.
  for (const int game : {0, 1}) match.In(game, AddBallGame);
  match.In(0, [&] {
    Ball().inRestartWindow = true;
    Ball().boostballBall->ballView->TakeOver();
    Ball().boostballBall->ballRigidbody->SetVelocity({0, 0, speed});
  });
  match.Seconds(5);
  match.In(1, [] { Ball().boostballBall->ballView->TakeOver(); });
  match.Seconds(0.3);
}

/// What the master counts once the other says that it is a goal.
std::string ShootFrom(TestRounds& match, float z) {
  match.In(1, [&] {
    Ball().boostballBall->object.SetActive(true);
    Ball().boostballBall->object.SetPosition({0, 0, z});
  });
  // Lets the new place reach the master before the claim, which is judged by it.
  match.Seconds(0.3);
  match.In(1, [] {
    Ball().boostballBall->object.SetActive(false);  // there are no cars for a kick-off
    Ball().Goal(NetTeam::red);
  });
  match.Seconds(0.7);
  return match.Ask(0, Goals);
}

TEST(Ball, AGoalCountsOnceAlsoWhileTheMasterLooksAtTheLastResults) {
  TestRounds match(2, {.type = TypeGame::Boostball, .roundTime = 100});
  PassBall(match, -20);
  // The same claim is made three times. At z = 0 there is no goal, at -60 the second team scores,
  // and the repeat finds no new kick-off.
  EXPECT_EQ(ShootFrom(match, 0), "0:0") << "from the middle of the field";
  EXPECT_EQ(ShootFrom(match, -60), "0:1");
  EXPECT_EQ(ShootFrom(match, -60), "0:1") << "before the kick-off";
  EXPECT_EQ(match.Ask(1, Goals), "0:1");
}

TEST(Ball, AGoalCountsOnceThatFallsAsTheMastersLinkBreaks) {
  // The master is offline for four seconds. With 100 left the round outlasts that and the score is
  // compared. With 1.5 left it ends meanwhile, so the result is compared instead.
  for (const double leftOfRound : {100.0, 1.5}) {
    TestRounds match(2, {.type = TypeGame::Boostball, .roundTime = 200});
    PassBall(match, -20);
    match.In(0, [&] { Room::Set("EndRoundTime", Network::Time() + leftOfRound); });
    match.Seconds(0.2);
    match.SetOnline(0, false);
    ShootFrom(match, -60);
    match.Seconds(3);
    match.SetOnline(0, true);
    match.Seconds(2.5);
    for (const int game : {0, 1}) {
      if (leftOfRound > 10) EXPECT_EQ(match.Ask(game, Goals), "0:1") << game;
      else EXPECT_EQ(match.Result(game).matchResult, game == 1 ? TDMResult::Winner : TDMResult::Loser);
    }
  }
}

TEST(Ball, NoGoalCountsThatItWasCarriedTo) {
  TestRounds match(2, {.type = TypeGame::Boostball, .roundTime = 100});
  // Without speed, a ball that lies in the goal was not shot there.
  PassBall(match, 0);
  EXPECT_EQ(ShootFrom(match, -60), "0:0");
}

}  // namespace
