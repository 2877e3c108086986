/*
 * Plays one round between two teams for a single point, with four players of whom one leaves and
 * one loses his link. The order of joining puts Ada and Cleo into team One and Bob and Dan into
 * Two, and the later scenes build on that. Bob's early success gives him the points he must still
 * have after his return. Team One's score is read when it loses the point and has to stand
 * unchanged up to the results.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/network/Room.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/ControllablePoint.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoomTimer.h"
#include "support/TourFighting.h"

namespace {

Player::Condition PointIsOf(std::string team) {
  // The team's name is copied into the condition, which is still in use when this function has
  // returned.
  return [=] {
    const Ref<ControllablePoint> point = Scenes::Find<ControllablePoint>();
    return point->IsCaptured() && point->CaptureOwner == team;
  };
}

int ScoreOfOne() { return VictoryPointManager::Instance().GetVictoryPoint("One"); }
int ScoreOfTwo() { return VictoryPointManager::Instance().GetVictoryPoint("Two"); }

}  // namespace

TOUR(Teams) {
  tour.SetDelay(0.1);
  const TourStart start{.room = "teams", .mode = TypeGame::TDM};
  Player ada = tour.Veteran(start);
  // Ada sets the rule while she is alone, before the others join.
  PlayRule(ada, "IslandOnePoint");
  Player bob = tour.Veteran(start), cleo = tour.Veteran(start), dan = tour.Veteran(start);
  tour.Wait(2);
  for (Player player : {ada, bob, cleo, dan}) {
    const bool isOne = player.Name() == "Ada" || player.Name() == "Cleo";
    EXPECT_EQ(player.Ask(TDMManager::MyTeam), isOne ? Team::One : Team::Two);
    EXPECT_EQ(player.Place().z > 0, isOne) << "each appears on the side of his team";
    EXPECT_TRUE(player.Ask([] { return RoomTimer::instance->TimerIsStarted(); }));
  }

  // Nobody speaks under another's name, or into the other team's ear.
  bob.Read([] {
    // Bob belongs to Two but claims One both times, and Ada's name in the first message. It has to
    // arrive under his own name, and the second must reach Dan and not Cleo.
    GameController::instance->addMessageToListOnline("Ada: give up", 0, Team::One, IdChatType::general);
    GameController::instance->addMessageToListOnline("Bob: our plan", 0, Team::One, IdChatType::myTeam);
  });
  dan.WaitFor("Bob: our plan");
  cleo.WaitFor("Bob: give up");
  // Dan already has this message, so its absence here is not just a delay.
  EXPECT_FALSE(cleo.Sees("our plan"));

  // Mates cannot hurt each other.
  Face(tour, ada, cleo);
  EXPECT_FALSE(ShootAt(ada, cleo, 3));
  EXPECT_EQ(cleo.Ask([] { return PlayerBehavior::MyPlayer()->health(); }), 100);
  Face(tour, bob, ada);
  // From this Bob has the points that are compared before and after his link is cut.
  ASSERT_TRUE(ShootAt(bob, ada));
  Face(tour, cleo, bob);
  ASSERT_TRUE(ShootAt(cleo, bob));

  // Team One takes the point,
  Face(tour, cleo, bob);
  cleo.WalkTo({2.6f, 0, -0.6f});
  bob.WaitUntil("the point is the enemy's", PointIsOf("One"));
  bob.TurnTo({0, 1.5f, 0});
  bob.Picture("the enemy holds it");
  // From about 2.7 off the middle she goes to about 8, which leaves the point to Bob.
  cleo.WalkTo({7, 0, -4});

  // and loses it, while the master leaves.
  bob.WalkTo({2.6f, 0, 0.6f});
  tour.Wait(2.5);
  bob.Picture("taking it");
  // She goes while Bob is still taking the point, so the capture has to be completed without her.
  ada.Quit();
  dan.WaitUntil("the point is his team's", PointIsOf("Two"));
  // Two holds the point from here on, so this number must not grow any more.
  const int one = dan.Ask(ScoreOfOne);
  EXPECT_GT(one, 1);

  // Bob comes back as he was.
  const auto kills = [] { return PlayerBehavior::MyPlayer()->Points(); };
  const int killsBefore = bob.Ask(kills), two = bob.Ask(ScoreOfTwo);
  EXPECT_GT(killsBefore, 0);
  bob.CutLink();
  tour.Wait(3);
  bob.RestoreLink();
  // Three, because Ada has left for good: Bob, Cleo and Dan.
  bob.WaitUntil(
      "he is back in his team", [] { return Room::PlayerCount() == 3 && TDMManager::MyTeam() == Team::Two; }, 60);
  tour.Wait(3);
  EXPECT_EQ(bob.Ask(kills), killsBefore);
  EXPECT_EQ(bob.Ask(ScoreOfOne), one);
  // His team went on scoring without him, so he needs the room's present score and not the one he
  // left with.
  EXPECT_GT(bob.Ask(ScoreOfTwo), two);

  SitOutRound(tour, dan);
  const auto result = [] { return GameController::instance->CurrentGameMode().matchResultParams->ToString(); };
  for (Player player : {bob, dan})
    EXPECT_EQ(player.Ask(result), (MatchResultParams{TypeGame::TDM, 1, TDMResult::Winner}.ToString()));
  EXPECT_EQ(cleo.Ask(result), (MatchResultParams{TypeGame::TDM, 2, TDMResult::Loser}.ToString()));
  EXPECT_TRUE(cleo.Sees(ToText(one))) << "the final score";
  bob.Picture("victory");
}
