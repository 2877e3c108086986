/*
 * Changes a player in his own game and checks what the copy in a second game makes of the streamed
 * state. Values are compared after a few steps, while shots and jumps are watched frame by frame,
 * since they can be missed or seen twice. The jump check serves both the usual stream and the
 * lighter one.
 */
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerTransformNet.h"
#include "combatants/player/PlayerTransformViews.h"
#include "engine/core/Clock.h"
#include "support/Gunner.h"

TEST(PlayerTransformNet, CarriesTheWholeStateOfAPlayer) {
  TestMatch match(2);
  match.SpawnAll();
  match.Seconds(3);
  match.In(0, [&] {
    PlayerBehavior& me = match.Player(0);
    me.SetMaxHealth(2000);
    me.SetHealth(1600);
    me.SetMaxArmor(1000);
    me.SetArmor(600);
    me.SetPoints(130);
    me.DeathCount = 5;
    me.reduceArmorProcent = 30;
    me.reduceHelmetProcent = 100;
    me.SetCurrentResurrectionHP(77);
    me.SetRoundScore(123456);
    me.tController->ChangeState(PlayerState::Crouch);
  });
  // The copy gets its maxArmor by hand; only the armor itself is expected to arrive with the
  // state.
  match.In(1, [&] { match.Player(0).SetMaxArmor(1000); });
  match.Step(6);
  match.In(1, [&] {
    const PlayerBehavior& copy = match.Player(0);
    EXPECT_EQ(copy.maxHealth(), 2000);
    EXPECT_EQ(copy.health(), 1600);
    EXPECT_EQ(copy.armor(), 600);
    // Seven bits hold 0 to 127, so 130 arrives as 130 - 128 = 2.
    EXPECT_EQ(copy.Points(), 2) << "seven bits";
    EXPECT_EQ(copy.DeathCount, 5);
    EXPECT_EQ(copy.reduceArmorProcent, 30);
    EXPECT_EQ(copy.reduceHelmetProcent, 100);
    EXPECT_EQ(copy.currentResurrectionHP(), 77);
    EXPECT_EQ(copy.RoundScore(), 123456);
    EXPECT_EQ(copy.tController->playerState, PlayerState::Crouch);
  });
}

TEST(PlayerTransformNet, ASingleShotIsSeenThoughOneStateGetsLost) {
  TestMatch match(2);
  match.SpawnAll();
  const auto isSeen = [&] { return match.Ask(1, [&] { return match.Player(0).HoldsTrigger(); }); };
  match.In(0, [&] { HandWeapon(match.Player(0), "Weapon_Pistol01"); });
  match.Seconds(1);
  for (int shot = 0; shot < 2; ++shot) {  // every second frame sends a state
    // A round has 13 and 12 steps, 25 in all. The odd number makes the two shots meet the rhythm
    // of sending at different points.
    match.Step(13);
    EXPECT_FALSE(isSeen());
    match.In(0, [&] { match.Player(0).Weapon()->lastShootTime = Clock::GameTime() + 0.001; });
    match.Interrupt(0, 0.03);
    int frames = 0;
    for (int frame = 0; frame < 12; ++frame) match.Step(), frames += isSeen();
    EXPECT_GT(frames, 0);
  }
}

/// The first player jumps, and the second sees it once.
static void ExpectOneJump(TestMatch& match) {
  match.Seconds(1);
  match.In(0, [&] { match.Player(0).tController->lastJumpButtonTime = Clock::GameTime(); });
  float highest = 0;
  int jumps = 0;
  bool wasInTheAir = false;
  for (int frame = 0; frame < 90; ++frame) {
    match.Step();
    match.In(1, [&] {
      const PlayerBehavior& copy = match.Player(0);
      highest = std::max(highest, copy.object.Position().y);
      const bool isInTheAir = !copy.animatorWrapper->isGrounded();
      // Only the change from ground to air counts, so a copy that touches down in mid-jump would
      // give 2. The last frame has to find him on the ground again.
      jumps += isInTheAir && !wasInTheAir;
      wasInTheAir = isInTheAir;
    });
  }
  EXPECT_GT(highest, 0.4f);
  EXPECT_EQ(jumps, 1);
  EXPECT_FALSE(wasInTheAir);
}

TEST(PlayerTransformNet, ShowsAJumpFromTakeOffToLanding) {
  TestMatch match(2);
  match.SpawnAll();
  ExpectOneJump(match);
}

TEST(PlayerTransformViews, TheLighterStreamShowsAJumpToo) {
  TestMatch match(2);
  match.SpawnAll();
  match.Seconds(1);
  for (int game : {0, 1})
    match.In(game, [&] {
      PlayerBehavior& player = match.Player(0);
      // The usual script is switched off and all streams are emptied in both games, so that sender
      // and receiver are left with the same single stream and nothing else can move the copy.
      player.lerpScript->SetEnabled(false);
      for (const Ref<NetView>& view : player.object.FindAllBelow<NetView>()) view->streamed.clear();
      auto& stream = player.object.Add<NetTransformViewCustomForPlayer>();
      player.netView()->streamed = {stream};
    });
  ExpectOneJump(match);
}
