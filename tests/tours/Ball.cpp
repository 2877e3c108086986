/*
 * Plays the ball mode over delayed links until one side has five goals, and on into the next
 * round, while players lose their link, leave, come late or make false claims. The small functions
 * on top read the game of the player they are asked through, so one question gets different
 * answers from ada and bob. The score runs on from step to step: a goal added or dropped changes
 * the expectations after it.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/network/NetView.h"
#include "engine/network/Room.h"
#include "engine/physics/RigidBody.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoomTimer.h"
#include "modes/boostball/BoostballBall.h"
#include "modes/boostball/BoostballCotroller.h"
#include "support/TourDriving.h"
#include "support/TourFighting.h"
#include "vehicles/EntityBehavior.h"

namespace {

bool SitsInCar() { return bool(PlayerBehavior::MyPlayer() && PlayerBehavior::MyPlayer()->CurrentCar()); }
bool IsBallInPlay() {
  // The null check comes first, so this can be polled before the mode's controller exists and then
  // simply says no.
  const Ref<BoostballCotroller> game = BoostballCotroller::instance;
  return game && game->boostballStarted && game->boostballBall->object.IsActive();
}

/// Such as "One 2, Two 0".
std::string Goals() {
  const auto goals = [](const char* team) { return VictoryPointManager::Instance().GetVictoryPoint(team); };
  return Join("One ", goals("One"), ", Two ", goals("Two"));
}

std::string BallResult() {
  const TDMResult result = GameController::instance->CurrentGameMode().matchResultParams->matchResult;
  return result == TDMResult::Winner ? "winner" : result == TDMResult::Loser ? "loser" : "neither";
}

/// He rams the lying ball towards the other goal, from so far before it.
void Shoot(Tour& tour, Player player, float away = 9) {
  player.WaitUntil("he sits in his car", SitsInCar);
  // The car is aimed once, at where the ball lies now, so a ball still rolling would be missed.
  player.WaitUntil("the ball lies still", [] {
    const Ref<BoostballBall> ball = BoostballCotroller::instance->boostballBall;
    return IsBallInPlay() && ball->object.Position().y < 2.8f && ball->ballRigidbody->Velocity().Length() < 0.5f;
  });
  player.Read([=] {
    const Vector3 ball = BoostballCotroller::instance->boostballBall->object.Position();
    // The goal takes the ball's height, so the way is level. For team One with the ball at x 0, z
    // 0 the way is (0, 0, 1) and the car starts at z -9, or at z -30 if away is 30, facing the
    // ball.
    const Vector3 goal{0, ball.y, TDMManager::MyTeam() == Team::One ? 64.0f : -64.0f};
    const Vector3 way = (goal - ball).Normalized(), from = ball - way * away;
    SceneObject& car = PlayerBehavior::MyPlayer()->CurrentCar()->object;
    car.SetPose({from.x, 0.3f, from.z}, Quaternion::Look(way));
    car.Find<RigidBody>()->SetVelocity(way * 25);
  });
  tour.Wait(0.4);
}

/// His link breaks before he hits it.
void ShootUnheard(Tour& tour, Player player) {
  // At a steady 25 a second the car has gone 10 of its 30 when Shoot returns after 0.4, and needs
  // 1.2 for the whole. The hit thus falls into the second without a link.
  Shoot(tour, player, 30);
  player.CutLink();
  tour.Wait(1);
  player.RestoreLink();
}

/// As a changed game could that has just touched it.
void SayThatItIsIn(Tour& tour, Player player) {
  Put(player, {0, 0.3f, 10});
  player.Read([] {
    // He takes the ball over first, then reports a goal at the place of an actual gate; ada's
    // score must stay at nil all the same.
    BoostballCotroller::instance->boostballBall->ballView->TakeOver();
    const Vector3 goal = Scenes::FindTagged("BoostballGateBlue")->Position();
    PlayerBehavior& me = *PlayerBehavior::MyPlayer();
    me.RPC("BoostballGoalRPC", To::Others, NetTeam::red, me.ownerId(), me.nick(), goal);
  });
  tour.Wait(1);
}

}  // namespace

TOUR(Ball) {
  tour.SetDelay(0.1);
  tour.SetPhoneLinks();
  const TourStart start{.scene = "ball1_stadium", .room = "ball", .mode = TypeGame::Boostball};
  TourStart russian = start;
  russian.language = "ru";
  Player ada = tour.Veteran(start);
  tour.Wait(3);
  ada.Picture("waiting");
  Player bob = tour.Veteran(russian);
  for (Player player : {ada, bob}) player.WaitUntil("the ball is in play", IsBallInPlay, 40);
  for (Player player : {ada, bob}) player.WaitUntil("he sits in his car", SitsInCar);
  EXPECT_NE(ada.Ask(TDMManager::MyTeam), bob.Ask(TDMManager::MyTeam));
  tour.Wait(1);
  ada.Picture("the kick-off");
  SayThatItIsIn(tour, bob);
  EXPECT_EQ(ada.Ask(Goals), "One 0, Two 0");
  ShootUnheard(tour, bob);
  for (Player player : {ada, bob}) player.WaitUntil("it is in", [] { return Goals() == "One 0, Two 1"; }, 10);

  Shoot(tour, ada);
  ada.Picture("a shot");
  ada.WaitUntil("it is in", [] { return Goals() == "One 1, Two 1"; }, 10);
  ada.Picture("a goal");
  bob.Picture("the other side");
  tour.Wait(3.5);
  bob.Picture("the next kick-off");

  // The one who leaves was the master; the one who comes late is on his side.
  Player cleo = tour.Veteran(start);
  cleo.WaitUntil("she sits in her car", SitsInCar);
  ada.Quit();
  tour.Wait(2);
  for (const Player& player : {bob, cleo}) EXPECT_EQ(player.Ask(Goals), "One 1, Two 1");
  EXPECT_NE(cleo.Ask(TDMManager::MyTeam), bob.Ask(TDMManager::MyTeam));

  bob.CutLink();
  tour.Wait(2);
  bob.RestoreLink();
  // The count of two belongs to the condition: a car alone would not show that he is back in the
  // room with cleo.
  bob.WaitUntil("he sits in his car again", [] { return Room::PlayerCount() == 2 && SitsInCar(); }, 60);
  EXPECT_EQ(bob.Ask(Goals), "One 1, Two 1");

  // A changed game claims the ball from the other end of the field.
  for (Player player : {bob, cleo}) player.WaitUntil("the ball is in play", IsBallInPlay, 40);
  Put(bob, {0, 0.3f, 10});
  Put(cleo, {0, 0.3f, 58});
  // Bob stands at z 10 and claims first, cleo at z 58 and a second later. If the last claim won,
  // the ball would be hers, so his number as owner shows that hers was refused.
  const auto claim = [] { BoostballCotroller::instance->boostballBall->ballView->TakeOver(); };
  for (const Player& player : {bob, cleo}) {
    player.Read(claim);
    tour.Wait(1);
  }
  const int number = bob.Ask([] { return NetPlayer::Me().Number(); });
  EXPECT_EQ(bob.Ask([] { return BoostballCotroller::instance->boostballBall->ballView->Owner(); }), number);

  std::vector<int> cash;
  for (const Player& player : {bob, cleo}) cash.push_back(player.Ask(settings::CashCount));
  // Four shots take Two from 1 to 5, and Two's fifth goal ends the round: the results are waited
  // for right after.
  for (int goal = 2; goal <= 5; ++goal) {
    Shoot(tour, bob);
    for (Player player : {bob, cleo})
      player.WaitUntil("it is in", [&] { return Goals() == Join("One 1, Two ", goal); }, 10);
  }

  for (Player player : {bob, cleo}) player.WaitFor("Hud/PlayOn");
  EXPECT_EQ(bob.Ask(BallResult), "winner");
  EXPECT_EQ(cleo.Ask(BallResult), "loser");
  bob.Picture("results");
  EXPECT_GT(bob.Ask(settings::CashCount), cash[0]);
  EXPECT_EQ(cleo.Ask(settings::CashCount), cash[1]) << "she has not touched the ball";
  // Bob's entry alone is renewed, as cleo's was just found unchanged.
  cash[0] = bob.Ask(settings::CashCount);
  for (Player player : {bob, cleo}) player.Tap("Hud/PlayOn");
  for (Player player : {bob, cleo}) player.WaitUntil("the ball is in play again", IsBallInPlay, 40);
  for (Player player : {bob, cleo}) player.WaitUntil("he sits in his car", SitsInCar);
  tour.Wait(1);
  cleo.Picture("the second round");
  for (int i = 0; const Player& player : {bob, cleo}) {
    EXPECT_EQ(player.Ask(Goals), "One 0, Two 0");
    EXPECT_EQ(player.Ask(settings::CashCount), cash[i++]) << "nobody is paid twice";
  }
}
