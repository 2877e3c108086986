/*
 * Runs several games in one match and checks how players get group numbers and whose details each
 * game listens to. A number shows up both in the player's own manager and in his netGroupId
 * property. Distance then decides who is subscribed, while the plain position has to arrive in
 * either case.
 */
#include "net/sync/CommonTransformNet.h"
#include "net/sync/NetGroupManager.h"
#include "support/TestRounds.h"

namespace {

int OwnGroup() { return NetGroupManager::instance->indexPlayer(); }

TEST(NetGroups, EachGetsANumberOfHisOwnFromWhoeverIsTheMaster) {
  TestRounds match(2, {}, 1);
  // Game 1 hands out 77 here, yet game 0 must still have 1 afterwards.
  match.In(1, [] { NetGroupManager::instance->object.Find<NetView>()->Call("SendIndexToPlayer", To::Others, 77); });
  match.Seconds(0.2);
  EXPECT_EQ(match.Ask(0, OwnGroup), 1);
  EXPECT_EQ(match.Ask(1, OwnGroup), 2);
  match.In(0, Network::LeaveRoom);
  match.Enter(2);
  match.Seconds(3);
  EXPECT_EQ(match.Ask(2, OwnGroup), 3);
  EXPECT_EQ(match.Ask(1, [] { return TestRounds::Player(2).props->netGroupId; }), 3);
}

TEST(NetGroups, OnALargeMapOnlyWhoIsNearIsHeardInDetail) {
  TestRounds match(2, {.type = TypeGame::Brawlfields});
  match.In(0, [] { NetGroupManager::instance->_distanceForSubscription = 0; });
  // The far place stands between two near ones, so the last round also shows that a lost
  // subscription comes back.
  for (const auto& [x, isNear] : {std::pair(-7.25f, true), {412.3456f, false}, {112.5f, true}}) {
    match.Put(1, {x, 0, 0});
    match.Seconds(1.5);
    match.In(0, [&] {
      EXPECT_EQ(TestRounds::Player(1).IsPlayerSubscribed(), isNear) << x;
      EXPECT_NEAR(TestRounds::Player(1).object.Find<CommonTransformNet>()->position().x, x, 0.0011);
      EXPECT_TRUE(TestRounds::Player(0).IsPlayerSubscribed());
    });
  }
}

TEST(NetGroups, WhoRunsFarAwayIsSeenToGoEvenly) {
  constexpr float frame = 1 / 60.0f, way = 6 * frame;
  TestRounds match(2, {.type = TypeGame::Brawlfields});
  match.In(0, [] { NetGroupManager::instance->_distanceForSubscription = 0; });
  match.Put(1, {400, 0, 0});
  match.Seconds(2);
  float last = 0, longest = 0;
  const auto run = [&](int game) {
    SceneObject& runner = TestRounds::Player(1).object;
    if (game == 1) return runner.Move({way, 0, 0});
    longest = std::max(longest, runner.Position().x - std::exchange(last, runner.Position().x));
  };
  match.Step(1, frame, run);
  // The first step measured from last = 0 to about 400, which is no real stride, so the maximum
  // starts again.
  longest = 0;
  match.Step(180, frame, run);
  EXPECT_GT(last, 415);
  EXPECT_LT(longest, 2 * way);
}

TEST(NetGroups, WhoComesAfterHundredsIsHeardToo) {
  TestRounds match(1, {.type = TypeGame::Brawlfields}, 1);
  match.In(0, [] {
    // Uses up 255 numbers before the newcomer asks for his.
    for (int i = 0; i < 255; ++i) NetGroupManager::instance->GetPlayerIndex(NetPlayer::Me().Number());
  });
  match.Enter(1);
  match.Seconds(4);
  EXPECT_TRUE(match.Ask(0, [] { return TestRounds::Player(1).IsPlayerSubscribed(); }));
}

TEST(NetGroups, WhoGoesAwayDoesNotSilenceAnotherOfHisGroup) {
  TestRounds match(3, {.type = TypeGame::Brawlfields});
  match.In(0, [] { NetGroupManager::instance->_distanceForSubscription = 0; });
  // Both share group 9, so dropping the whole group when player 2 leaves would freeze player 1 at
  // 5 instead of 15.
  for (const int game : {1, 2}) {
    match.In(game, [] { NetPlayer::Me().Set("netGroupId", 9); });
    match.Put(game, {5, 0, 0});
  }
  match.Seconds(2.5);
  match.Put(2, {400, 0, 0});
  match.Seconds(2.5);
  match.Put(1, {15, 0, 0});
  match.Seconds(1.5);
  match.In(0, [] {
    EXPECT_FALSE(TestRounds::Player(2).IsPlayerSubscribed());
    EXPECT_NEAR(TestRounds::Player(1).object.Position().x, 15, 0.1f);
  });
}

}  // namespace
