#include "combatants/player/PlayerBehavior.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/VictoryPointManager.h"
#include "support/TourFighting.h"
#include "vehicles/titans/TitanBehavior.h"

namespace {

bool IsAtHelm() { return dynamic_cast<TitanBehavior*>(PlayerBehavior::MyPlayer()->CurrentCar().Get()); }

}  // namespace

TOUR(Robots) {
  tour.SetDelay(0.1);
  const TourStart start{.scene = "mech2_quarry", .room = "robots", .mode = TypeGame::WalkingRobots};
  Player ada = tour.Veteran(start), bob = tour.Veteran(start);
  for (Player player : {ada, bob}) player.WaitUntil("he sits in his mech", IsAtHelm);
  EXPECT_NE(ada.Ask(TDMManager::MyTeam), bob.Ask(TDMManager::MyTeam));
  tour.Wait(2);
  ada.Picture("a mech from the start");

  // She takes a flag.
  ada.Read([] { PlayerBehavior::MyPlayer()->CurrentCar()->object.SetPosition({0, 0.2f, -3}); });
  tour.Wait(8);
  ada.Picture("at a flag");
  ada.Read([] { PlayerBehavior::MyPlayer()->CurrentCar()->object.SetPosition({-40, 0.2f, -12}); });
  tour.Wait(8);
  ada.Read([] { PlayerBehavior::MyPlayer()->CurrentCar()->object.SetPosition({40, 0.2f, 12}); });
  tour.Wait(10);
  ada.Picture("all flags");
  const std::string team = ada.Ask([] { return std::string(ToText(TDMManager::MyTeam())); });
  EXPECT_GT(bob.Ask([&] { return VictoryPointManager::Instance().GetVictoryPoint(team); }), 0);

  SitOutRound(tour, ada);
  for (Player player : {ada, bob}) player.WaitFor("Hud/PlayOn");
  ada.Picture("results");
  for (Player player : {ada, bob}) player.Tap("Hud/PlayOn");
  for (Player player : {ada, bob}) player.WaitUntil("he sits in his mech again", IsAtHelm);
  tour.Wait(2);
  bob.Picture("the second round");
}
