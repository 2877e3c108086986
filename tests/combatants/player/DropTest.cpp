/*
 * Follows a jump from the sky over several games: free fall, hanging on the parachute, standing on
 * the ground. The player's own game starts each stage, and StageOf turns what any game sees of him
 * into a word that can be compared. Jump has to come before Open, and both wait half a second for
 * the news to reach the others. Further tests end the drop by death, by a lost connection and by
 * calls from another player's game.
 */
#include "combatants/movement/ParachuteBehavior.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerTransformNet.h"
#include "support/TestRounds.h"

namespace {

const TestRounds::Map royale{.type = TypeGame::Brawlfields};

std::string StageOf(const PlayerBehavior& player) {
  // The order matters: falling is asked first, then the parachute, and only for somebody on the
  // ground does a parent or a disabled lerpScript mean that something was left behind.
  if (player.isFreeFalling) return "falls";
  if (player.inParachute) return player.object.Parent() ? "hangs" : "hangs on nothing";
  return player.object.Parent() ? "stands on something" : player.lerpScript->IsEnabled() ? "stands" : "is frozen";
}

// `game` is the one that is asked and `ofPlayer` the one it is asked about, so the same player can
// be compared on all devices.
std::string StageIn(TestRounds& match, int game, int ofPlayer) {
  return match.Ask(game, [&] { return StageOf(TestRounds::Player(ofPlayer)); });
}

void Jump(TestRounds& match, int game, float height) {
  match.Seconds(4);  // until the protection after his spawn is over
  match.Put(game, {200, height, 0});
  match.In(game, [] { PlayerBehavior::MyPlayer()->FreeFallStage(); });
  match.Seconds(0.5);
}

void Open(TestRounds& match, int game) {
  match.In(game, [] {
    PlayerBehavior::MyPlayer()->ParachuteStage(true);
    // The second call has to change nothing; a further parachute would show up where they are
    // counted after a player has left.
    PlayerBehavior::MyPlayer()->ParachuteStage(true);
  });
  match.Seconds(0.5);
}

TEST(Drop, TakesHimToTheGroundOnAllDevicesAndLeavesNothingBehind) {
  TestRounds match(2, royale, 1);
  Jump(match, 0, 60);
  for (const int game : {0, 1}) EXPECT_EQ(StageIn(match, game, 0), "falls");
  Open(match, 0);
  // Enters while he already hangs there, so this game has missed the calls and must get his stage
  // some other way.
  match.Enter(2);
  match.Seconds(1);
  for (const int game : {0, 1, 2}) {
    EXPECT_EQ(StageIn(match, game, 0), "hangs") << game;
    const Vector3 place = match.Ask(game, [] { return TestRounds::Player(0).object.Position(); });
    // The copies follow with a delay while he sinks, hence the metre of tolerance.
    EXPECT_NEAR(place.y, match.Ask(0, [] { return TestRounds::Player(0).object.Position().y; }), 1) << game;
  }

  // Moves the parachute and not the player, since he hangs on it as its child. It saves waiting
  // for the long way down.
  match.In(0, [] { PlayerBehavior::MyPlayer()->myParachute()->object.SetPosition({200, 6, 0}); });
  match.Seconds(6);
  for (const int game : {0, 1, 2}) {
    EXPECT_EQ(StageIn(match, game, 0), "stands") << game;
    EXPECT_NEAR(match.Ask(game, [] { return TestRounds::Player(0).object.Position().y; }), 0, 0.3f) << game;
  }
  // What the drop changed for him has to be undone: gravity, protection and the parachute, with no
  // harm from the landing.
  match.In(0, [] {
    PlayerBehavior& me = *PlayerBehavior::MyPlayer();
    EXPECT_EQ(me.health(), me.maxHealth());
    EXPECT_EQ(me.tController->gravity, 20);
    EXPECT_FALSE(me.IsImmortal());
    EXPECT_FALSE(me.myParachute()->object.IsActive());
  });
}

TEST(Drop, NeverEndsWithoutAParachute) {
  TestRounds match(1, royale);
  Jump(match, 0, 60);
  // Open is not called here, so the parachute has to open by itself before he reaches the ground.
  match.Seconds(6);
  EXPECT_EQ(StageIn(match, 0, 0), "hangs");
}

TEST(Drop, EndsWithHisDeathAndWithHisLink) {
  TestRounds match(2, royale);
  Jump(match, 0, 60);
  Open(match, 0);
  match.In(0, [] { PlayerBehavior::MyPlayer()->DieBy(-1); });
  match.Seconds(1);
  // The five letters accept "stands" and "stands on something", but not falling, hanging or being
  // frozen.
  for (const int game : {0, 1}) EXPECT_EQ(StageIn(match, game, 0).substr(0, 5), "stand") << game;

  Jump(match, 1, 60);
  Open(match, 1);
  match.End(1, true);
  match.Seconds(42);  // the others wait for him to come back
  match.In(0, [] {
    EXPECT_EQ(GameController::Players().size(), 1u);
    // Among::All is meant to find inactive ones too: of the two parachutes only that of the
    // remaining player may be left.
    EXPECT_EQ(Scenes::FindAll<ParachuteBehavior>(Among::All).size(), 1u);
  });
}

TEST(Drop, IsHisOwnAndWithHisOwnParachute) {
  TestRounds match(2, royale);
  match.Seconds(4);
  match.In(1, [] {
    PlayerBehavior& victim = TestRounds::Player(0);
    // Sent from the second game about the first player's character. His own game must not begin a
    // drop on another's word.
    victim.netView()->Call("FreeFallStage", To::Others);
    victim.netView()->Call("GetInParachute", To::Others);
    PlayerBehavior& me = *PlayerBehavior::MyPlayer();
    // Tries to take the first player's parachute for the second character; the link must not be
    // accepted.
    me.netView()->Call("InitParachute", To::Others, victim.myParachute()->viewId());
  });
  match.Seconds(0.5);
  match.In(0, [] {
    EXPECT_EQ(StageOf(TestRounds::Player(0)), "stands");
    EXPECT_NE(TestRounds::Player(1).myParachute(), TestRounds::Player(0).myParachute());
  });
}

}  // namespace
