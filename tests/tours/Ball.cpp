#include "combatants/player/PlayerBehavior.h"
#include "engine/network/NetView.h"
#include "engine/physics/RigidBody.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoomTimer.h"
#include "modes/boostball/BoostballBall.h"
#include "modes/boostball/BoostballCotroller.h"
#include "support/TourFighting.h"
#include "vehicles/EntityBehavior.h"

namespace {

bool SitsInCar() { return bool(PlayerBehavior::MyPlayer() && PlayerBehavior::MyPlayer()->CurrentCar()); }
bool IsBallInPlay() {
  const Ref<BoostballCotroller> game = BoostballCotroller::instance;
  return game && game->boostballStarted && game->boostballBall->object.IsActive();
}

/// Such as "One 2, Two 0".
std::string Goals() {
  const auto goals = [](const char* team) { return VictoryPointManager::Instance().GetVictoryPoint(team); };
  return Join("One ", goals("One"), ", Two ", goals("Two"));
}

/// He rams the ball from close by. It flies on for both.
void Shoot(Tour& tour, Player player) {
  player.WaitUntil("he sits in his car", SitsInCar);
  player.WaitUntil("the ball is in play", IsBallInPlay);
  tour.Wait(2);
  player.Read([] {
    const float side = TDMManager::MyTeam() == Team::One ? 1.0f : -1.0f;  // the blue team's goal lies in the south
    SceneObject& ball = BoostballCotroller::instance->boostballBall->object;
    SceneObject& car = PlayerBehavior::MyPlayer()->CurrentCar()->object;
    const Vector3 goal{0, 0, side * 60};
    Vector3 way = goal - ball.Position();
    way.y = 0;
    const Vector3 from = ball.Position() - way.Normalized() * 9;
    car.SetPose({from.x, 0.4f, from.z}, Quaternion::Look(way));
    car.Find<RigidBody>()->SetVelocity(way.Normalized() * 35);
  });
}

}  // namespace

TOUR(Ball) {
  tour.SetDelay(0.1);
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
  Shoot(tour, ada);
  tour.Wait(0.3);
  ada.Picture("a shot");
  bob.Picture("the other side");
  tour.Wait(2);
  ada.Picture("a goal");
  std::printf("%s | %s\n", ada.Ask(Goals).c_str(), bob.Ask(Goals).c_str());
}
