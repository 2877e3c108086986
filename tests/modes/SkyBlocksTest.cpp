/*
 * Checks the mode in which a team lengthens its road block by block, first on the controller alone
 * and then in three linked games. The fixture gives each game its own islands, a red block to
 * steal and a blue home, so a theft or delivery is asked for in one game and its effect is read in
 * the others. The later tests cut links or end the first game midway, to see that who holds the
 * block survives a change of master.
 */
#include "engine/physics/Collider.h"
#include "match/objectives/VictoryPointManager.h"
#include "modes/skyblock/SkyBlockController.h"
#include "modes/skyblock/SkyFlag.h"
#include "support/TestRounds.h"

namespace {

constexpr Vector3 redBlock{0, 0, -50}, blueHome{0, 0, 40}, between{0, 0, 0};

/// With two roads of five blocks.
SkyBlockController& AddIslands() {
  // The object stays inactive until its number and both roads are filled in, so the controller
  // starts with five blocks on each side, hidden.
  SceneObject& object = SceneObject::Create("islands");
  object.SetActive(false);
  object.Add<NetView>().number = 20;
  SkyBlockController& islands = object.Add<SkyBlockController>();
  for (auto* road : {&islands.roadRed, &islands.roadBlue})
    for (int i = 0; i < 5; ++i) road->emplace_back(SceneObject::Create("block"))->SetActive(false);
  object.SetActive(true);
  return islands;
}

GAME_TEST(SkyBlocks, MakeARoadLonger) {
  SkyBlockController& islands = AddIslands();
  // Each row adds to what the rows before it left. Less than nothing stays at 0 and earns no
  // leader, 3 gives a score of 3 / 5 = 0.6, and 3 + 10 stops at the 5 blocks there are, which
  // completes the road.
  for (const auto& [more, blocks, leader] : {std::tuple(-1, 0, NetTeam::none),
                                             {0, 0, NetTeam::none},
                                             {3, 3, NetTeam::red},
                                             {10, 5, NetTeam::red},
                                             {1, 5, NetTeam::red}}) {
    islands.IncreaseScore(NetTeam::red, more);
    EXPECT_EQ(islands.GetCountBlocks(NetTeam::red), blocks);
    EXPECT_EQ(std::ranges::count_if(islands.roadRed, [](const auto& block) { return block->IsActive(); }), blocks);
    EXPECT_FLOAT_EQ(islands.GetScore(NetTeam::red), static_cast<float>(blocks) / 5);
    EXPECT_EQ(islands.GetRoadState(NetTeam::red), blocks == 5);
    EXPECT_EQ(islands.leaderTeam, leader);
  }
  // Blue draws level at 5 to 5. A tie does not change the leader, so the order in which the teams
  // arrive matters.
  islands.IncreaseScore(NetTeam::blue, 5);
  EXPECT_EQ(islands.leaderTeam, NetTeam::red) << "who was ahead";
  islands.Reset();
  EXPECT_EQ(islands.GetCountBlocks(NetTeam::red), 0);
  EXPECT_EQ(islands.leaderTeam, NetTeam::none);
}

/// The first and the third player are blue, the second is red.
struct Islands : TestRounds {
  Islands() : TestRounds(3, {.type = TypeGame::SkyBlock, .roundTime = 200, .rule = "SkyBlocks"}) {
    for (int game = 0; game < 3; ++game) {
      In(game, [] {
        AddIslands();
        SkyFlag& block = SceneObject::Create("block").Add<SkyFlag>();
        block.team = NetTeam::red;
        block.flagObject = SceneObject::Create("look", &block.object);
        block.object.SetPosition(redBlock);
        SkyFlagDropZone& home = SceneObject::Create("home").Add<SkyFlagDropZone>();
        home.team = NetTeam::blue;
        home.object.SetPosition(blueHome);
      });
      Put(game, between);
    }
    Seconds(1);
  }
  bool HasBlock(int game) {
    return Ask(game, [] { return SkyBlockController::instance->hasFlag(); });
  }
};

TEST(SkyBlocks, AreStolenByOneWhoStandsThereAndBroughtHome) {
  Islands match;
  const auto steal = [&](int game) {
    // Calls the handler directly in the thief's game, then leaves a second for the answer to
    // travel through the room.
    match.In(game, [] { SkyFlag::OnFlagCollision(NetTeam::red); });
    match.Seconds(1);
  };
  const auto deliver = [&](int game) {
    match.In(game, [] { SkyFlagDropZone::OnDropZoneCollision(NetTeam::blue); });
    match.Seconds(1);
  };
  steal(2);
  EXPECT_FALSE(match.HasBlock(2)) << "from afar";
  // They stand 0, 1 and 2 units to the right of the block, so distance no longer refuses any of
  // them and just team and order decide.
  for (const int game : {0, 1, 2}) match.Put(game, redBlock + Vector3::Right * game);
  match.Seconds(1);
  steal(1);
  EXPECT_FALSE(match.HasBlock(1)) << "it is his own";
  // The third player asks a second before the first one, who is of the same team and finds the
  // block taken.
  steal(2);
  steal(0);
  EXPECT_TRUE(match.HasBlock(2));
  EXPECT_FALSE(match.HasBlock(0)) << "it is gone";
  deliver(2);
  EXPECT_TRUE(match.HasBlock(2)) << "he is not at home";

  // Block and home are 90 units apart. The first delivery comes one second after the jump and is
  // refused. The next comes after 8 seconds, about 11 units a second, and is accepted.
  match.Put(2, blueHome);
  match.Seconds(1);
  deliver(2);
  EXPECT_TRUE(match.HasBlock(2)) << "nobody runs that fast";
  match.Seconds(6);
  deliver(2);
  // The repeated delivery must change nothing: below, points and blue blocks are still 1 in each
  // game.
  deliver(2);
  for (const int game : {0, 1, 2}) {
    EXPECT_FALSE(match.HasBlock(game));
    for (const char* participant : {"One", "p2"}) EXPECT_EQ(match.Points(game, participant), 1);
    EXPECT_EQ(match.Ask(game, [] { return SkyBlockController::instance->GetCountBlocks(NetTeam::blue); }), 1);
  }
}

TEST(SkyBlocks, GoHomeIfTheThiefDiesAsTheMastersLinkBreaks) {
  Islands match;
  match.Put(2, redBlock);
  match.Seconds(1);
  match.In(2, [] { SkyFlag::OnFlagCollision(NetTeam::red); });
  match.Seconds(1);
  // The master goes offline first, so it cannot hear of the death that follows.
  match.SetOnline(0, false);
  match.In(2, [] {
    // Immortality is taken away first, so the death does not depend on how long protection lasts
    // after an appearance.
    PlayerBehavior::MyPlayer()->SetIsImmortal(false);
    PlayerBehavior::MyPlayer()->DieBy();
  });
  match.Seconds(4);
  EXPECT_FALSE(match.Ask(2, [] { return PlayerBehavior::MyPlayer()->isDead(); }));
  EXPECT_FALSE(match.HasBlock(2));
}

/// The next master has heard of his death only later, together with all that came after it.
TEST(SkyBlocks, StayWithAThiefWhoTakesThemOnceMoreAfterHisDeathWhenTheMasterLeaves) {
  Islands match;
  const auto steal = [&] {
    match.Put(2, redBlock);
    match.Seconds(1);
    match.In(2, [] { SkyFlag::OnFlagCollision(NetTeam::red); });
    match.Seconds(1);
  };
  steal();
  match.SetOnline(1, false);
  match.In(2, [] {
    PlayerBehavior::MyPlayer()->SetIsImmortal(false);
    PlayerBehavior::MyPlayer()->DieBy();
  });
  match.Seconds(4);
  // If the death had not cost him the block, the second theft would prove nothing, so the test
  // stops here.
  ASSERT_FALSE(match.HasBlock(2));
  steal();
  match.SetOnline(1, true);
  match.Seconds(3);
  ASSERT_TRUE(match.HasBlock(2));
  // With the first game gone, the second becomes master. It was offline during the death and the
  // second theft, and must not take the block away because of the older event.
  match.End(0);
  match.Seconds(15);
  EXPECT_TRUE(match.Ask(1, Room::IsMaster));
  EXPECT_TRUE(match.HasBlock(2));
}

TEST(SkyBlocks, GoHomeFromWhoKeepsThemAlsoIfTheMasterLeaves) {
  Islands match;
  match.In(2, [] {
    // Here a trigger of 4 units around the block starts the theft, instead of a direct call, so
    // standing in it counts as touching it.
    BoxCollider& zone = SkyBlockController::instance->flags[0]->object.Add<BoxCollider>();
    zone.SetSize(Vector3::One * 4);
    zone.SetTrigger(true);
  });
  match.Put(2, redBlock);
  match.Seconds(40);
  match.End(0);
  // 40 seconds have passed, so this stops 2 seconds short of the limit. The 6 seconds after it go
  // 4 beyond. The time spent under the old master must count, or he would still hold the block
  // then.
  match.Seconds(Carrying::longest - 42);
  EXPECT_TRUE(match.HasBlock(2));
  match.Seconds(6);
  EXPECT_FALSE(match.HasBlock(2)) << "also if he still stands there";
  // Once it has been taken from him, he has to leave the trigger and enter it again to get the
  // block back.
  match.Put(2, between);
  match.Seconds(1);
  match.Put(2, redBlock);
  match.Seconds(1);
  EXPECT_TRUE(match.HasBlock(2));
}

}  // namespace
