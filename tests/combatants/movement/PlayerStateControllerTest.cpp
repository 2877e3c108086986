/*
 * Checks when a character may change between standing, crouching, lying, swimming and being
 * stunned. Requests come through the buttons or the PlayerStateController, and the result is read
 * from the motor's playerState. A change needs room around him and time to settle, so the tests
 * put steps or an empty Push between requests. The last test looks at the buttons themselves,
 * which follow the motor's stance.
 */
#include "combatants/movement/PlayerStateController.h"
#include "combatants/movement/TriggerEnterCollector.h"
#include "controls/buttons/PlayerStateUI.h"
#include "engine/physics/Collider.h"
#include "support/Walker.h"

namespace {

// Builds a button by hand with the two child objects that it switches between; without them it
// would have no faces to show.
PlayerStateUI& StanceButton(PlayerState stance) {
  SceneObject& object = SceneObject::Create("button");
  PlayerStateUI& button = object.Add<PlayerStateUI>();
  button._activeButton = SceneObject::Create("active", &object);
  button._inactiveButton = SceneObject::Create("inactive", &object);
  button._buttonStateResponsible = stance;
  return button;
}

// The place is the middle of the block, so one that stands on the ground needs half its height as
// y.
SceneObject& Block(const char* name, Vector3 place, Vector3 size) {
  SceneObject& block = SceneObject::Create(name);
  block.SetPosition(place);
  block.Add<BoxCollider>().SetSize(size);
  return block;
}

}  // namespace

GAME_TEST(PlayerStateController, NeedsRoomToLieDownAndToGetUp) {
  Walker walker;
  PlayerStateUI &lie = StanceButton(PlayerState::Liedown), &crouch = StanceButton(PlayerState::Crouch);
  // Reaches from 0.4 to 1.4 metres in front of him, where a lying body would stretch out.
  SceneObject& crate = Block("crate", {0, 0.5f, 0.9f}, {1, 1, 1});
  // A step has to pass before the triggers can report the new block.
  Steps(1);
  lie.LieDown();
  EXPECT_EQ(walker.motor.playerState, PlayerState::Stand) << "a crate is in the way";
  // Only the name changes and the box stays where it is, so the name alone decides that it is
  // ignored.
  crate.name = "Sector 7";
  lie.LieDown();
  EXPECT_EQ(walker.motor.playerState, PlayerState::Liedown) << "sectors are in nobody's way";
  crate.SetActive(false);
  // Gives the lying down time to settle, since a request during a change is refused. Otherwise the
  // next refusal would prove nothing about the table.
  Steps(90);

  // Its underside is at 1.15 metres: high enough to lie below, too low to stand up.
  SceneObject& table = Block("table", {0, 1.2f, 0}, {2, 0.1f, 2});
  Steps(1);
  crouch.Stand();
  EXPECT_EQ(walker.motor.playerState, PlayerState::Liedown) << "below a table";
  table.SetActive(false);
  Steps(90);
  crouch.Stand();
  EXPECT_EQ(walker.motor.playerState, PlayerState::Stand);
}

GAME_TEST(PlayerStateController, ChangesOnlyOnceItHasSettled) {
  Walker walker;
  PlayerStateController& stances = *walker.player.playerStateController;
  stances.Crouch();
  EXPECT_EQ(walker.motor.playerState, PlayerState::Crouch);
  stances.Stand();
  EXPECT_EQ(walker.motor.playerState, PlayerState::Crouch) << "is still going down";
  Steps(60);
  stances.StartStun();
  EXPECT_FALSE(walker.player.canMove || walker.player.canShoot);
  // A stun cannot be left by asking for another stance, only through EndStun, which makes him
  // stand although he was crouching before.
  stances.Stand();
  EXPECT_EQ(walker.motor.playerState, PlayerState::Stun);
  stances.EndStun();
  EXPECT_EQ(walker.motor.playerState, PlayerState::Stand);
  EXPECT_TRUE(walker.player.canMove && walker.player.canShoot);
}

GAME_TEST(PlayerStateController, DoesNotCrawlIntoThings) {
  Walker walker;
  walker.player.playerStateController->LieDown();
  // Two seconds without a push let him finish lying down before the wall is put up.
  walker.Push({}, 2);
  // The near face is at 1.6 metres. Stopping before 0.8 leaves the other 0.8 metres for the body
  // stretched out in front of him.
  Block("wall", {0, 0.5f, 1.7f}, {4, 1, 0.2f});
  walker.Push({0, 1}, 4);
  EXPECT_GT(walker.Place().z, 0.3f);
  EXPECT_LT(walker.Place().z, 0.8f) << "the head stays out of the wall";
  const float x = walker.Place().x;
  // Along the wall he still gets on, about half a metre in this second.
  walker.Push({1, 0}, 1);
  EXPECT_NEAR(walker.Place().x, x + 0.5f, 0.1f);
}

GAME_TEST(PlayerStateController, RisesAsTheWaterGetsDeeper) {
  Walker walker;
  PlayerStateController& stances = *walker.player.playerStateController;
  walker.motor.ChangeState(PlayerState::Liedown);
  // The order matters, because each case starts from the stance that the one before has left: 1.9
  // lets him lie, 1.5 raises him to a crouch and 1.2 to his feet.
  const std::pair<float, PlayerState> depths[] = {
      {1.9f, PlayerState::Liedown}, {1.5f, PlayerState::Crouch}, {1.2f, PlayerState::Stand}, {-1, PlayerState::Stand}};
  for (const auto& [distance, stance] : depths) {
    stances.MoveUp(distance);
    EXPECT_EQ(walker.motor.playerState, stance) << distance;
  }
  // After the last distance, -1, both lower stances have to be allowed again.
  EXPECT_TRUE(stances.canLiedown && stances.canCrouch);
}

GAME_TEST(PlayerStateController, SwimsOnAfterAStun) {
  Walker walker;
  walker.player.SetInWater(true);
  walker.player.playerStateController->StartStun();
  walker.player.playerStateController->EndStun();
  // In water the end of a stun leads back to swimming, whereas on land it leads to standing.
  EXPECT_EQ(walker.motor.playerState, PlayerState::Swimming);
  walker.player.SetInWater(false);
  EXPECT_EQ(walker.motor.playerState, PlayerState::Stand);
  EXPECT_TRUE(walker.player.canShoot);
}

GAME_TEST(PlayerStateUI, ShowsTheStanceThatItStandsFor) {
  Walker walker;
  PlayerStateUI &stand = StanceButton(PlayerState::Stand), &crouch = StanceButton(PlayerState::Crouch);
  // The walker was there before the buttons were made, so they are told of him by hand.
  for (PlayerStateUI* button : {&stand, &crouch}) button->OnPlayerCreated();
  const auto shown = [&] { return std::pair(stand._activeButton->IsActive(), crouch._activeButton->IsActive()); };
  // Standing lights neither button: the one for Stand keeps its active face off here and also
  // after he has risen again.
  EXPECT_EQ(shown(), std::pair(false, false));
  walker.motor.ChangeState(PlayerState::Crouch);
  EXPECT_EQ(shown(), std::pair(false, true));
  EXPECT_FALSE(crouch._inactiveButton->IsActive());
  walker.motor.ChangeState(PlayerState::Stand);
  EXPECT_EQ(shown(), std::pair(false, false));
}
