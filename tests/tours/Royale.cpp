#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/network/Room.h"
#include "engine/widgets/Label.h"
#include "foundation/storage/settings.h"
#include "hud/results/RAVLOEndWindow.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/royale/PlaneController.h"
#include "modes/zone/KillSphere.h"
#include "progression/levels/LevelManager.h"
#include "support/Tour.h"

namespace {

Player InTheWaitingRoom(Tour& tour, TourStart start = {}) {
  Player player = tour.Veteran(std::move(start));
  player.GoToLobby();
  player.ChooseMode(TypeGame::Brawlfields);
  player.WaitFor("Hud/GetReady", 60);
  return player;
}

bool RidesPlane() { return PlayerBehavior::MyPlayer()->inPlane; }

const KillSphere& Zone() { return *BrawlfieldsController::instance->killSphere; }
bool ZoneMoves() { return Zone().ReturnCurrentLogicStage() == LogicSphere::Start; }

/// As the end window says it.
std::string PlaceOf(const Player& player) {
  return player.Ask([] { return Scenes::Find<RAVLOEndWindow>()->_placeInAlivePlayer->text; });
}

std::pair<int, int> Earnings() { return {settings::CashCount(), LevelManager::SumExpiriance()}; }

}  // namespace

TOUR(Royale) {
  tour.SetDelay(0.1);
  Player ada = InTheWaitingRoom(tour);
  tour.Wait(1);
  ada.Picture("waiting");
  Player bob = InTheWaitingRoom(tour, {.width = 2400, .height = 1080, .language = "ru"});
  Player cleo = InTheWaitingRoom(tour, {.width = 1024, .height = 768}), dan = InTheWaitingRoom(tour);
  std::vector<Player> all{bob, cleo, dan};
  const auto before = bob.Ask(Earnings);

  ada.WaitUntil("she rides the plane", RidesPlane, 60);
  EXPECT_TRUE(ada.Ask(Room::IsMaster));
  ada.Quit();  // before the common start
  for (Player player : all) player.WaitFor("Royale/Jump", 60);
  bob.Picture("plane");
  const Vector3 plane = bob.Ask([] { return PlaneController::instance->plane()->Position(); });
  EXPECT_LT(Distance(plane, dan.Ask([] { return PlaneController::instance->plane()->Position(); })), 3);
  bob.Tap("Royale/Jump");
  tour.Wait(2);
  bob.Picture("falling");
  bob.Land({-90, 0, -50});
  cleo.Land({95, 0, -70});
  dan.Land({10, 0, 85});

  // Nobody wins because he hears nothing of the others.
  cleo.CutLink();
  tour.Wait(6);
  cleo.RestoreLink();
  cleo.WaitUntil("she is back", [] { return Room::IsJoined() && PlayerBehavior::MyPlayer(); }, 60);
  cleo.WaitForSpawn();
  cleo.WaitUntil("the zone moves", ZoneMoves, 120);
  tour.Wait(1);
  for (const Player& player : all) {
    EXPECT_EQ(player.Ask([] { return Zone().CurrentStage(); }), 4);
    EXPECT_NEAR(player.Ask([] { return Zone().Radius(); }), bob.Ask([] { return Zone().Radius(); }), 1);
  }
  cleo.Picture("zone");
  cleo.Press("M");
  tour.Wait(0.5);
  cleo.Picture("map");
  cleo.Press("Escape");

  std::set<std::string> places;
  for (Player player : all) {
    player.WaitFor("Hud/ToLobby", 240);
    places.insert(PlaceOf(player));
  }
  EXPECT_EQ(places, (std::set<std::string>{"#1/3", "#2/3", "#3/3"}));
  tour.Wait(2);
  bob.Picture("result");
  const auto paid = bob.Ask(Earnings);
  EXPECT_GT(paid, before);
  tour.Wait(15);
  EXPECT_EQ(bob.Ask(Earnings), paid) << "nobody is paid twice";
}

TOUR(RoyaleAlone) {
  Player ada = InTheWaitingRoom(tour);
  const auto before = ada.Ask(Earnings);
  ada.Tap("Royale/PlayAlone");
  ada.WaitFor("Royale/Jump");
  ada.Tap("Royale/Jump");
  ada.Land();
  ada.WaitFor("Royale/Place", 400);  // she does not care for the zone
  EXPECT_EQ(ada.Ask(Earnings), before) << "there was nobody to win against";
  ada.Tap("Hud/ToLobby");
  ada.GoToLobby();
}
