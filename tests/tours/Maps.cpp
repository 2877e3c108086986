/*
 * Takes players through the city to the entrances of the arenas and checks the offer to fight, the
 * match it leads into, and the map on different screens. The helpers build on each other:
 * StepIntoEntrance ends with the offer on the screen, and FightIn accepts it and waits for the
 * arena. Each waits for what it has caused, so the next step can rely on it.
 */
#include "combatants/player/PlayerBehavior.h"
#include "content/scenes/city/Plan.h"
#include "engine/network/Network.h"
#include "engine/widgets/map/MapItem.h"
#include "match/GameController.h"
#include "missions/story/ManagerMissions.h"
#include "support/Tour.h"
#include "support/TourStreets.h"
#include "world/map/UIWorldMap.h"

namespace {

/// He is spared the long way, and walks the last steps.
void StepIntoEntrance(Player player, const std::string& arena) {
  // The arena has to be one of the plan's entrances, as the place is read straight from what is
  // found.
  const Vector3 place = std::ranges::find(CityPlan::entrances, arena, &CityPlan::Entrance::arena)->place;
  // Put down a little above the ground and 2.9 short of the place, so that he still enters by
  // walking.
  player.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(place + Vector3{0, 0.1f, -2.9f}); });
  player.WalkTo(place);
  player.WaitFor("Map/Fight");
}

void DieAndReturn(Player player) {
  player.Read([] { PlayerBehavior::MyPlayer()->DieBy(); });
  player.WaitFor("open map");
  // The map button may show before he lives again, so his state is waited for, and then the
  // controls.
  player.WaitUntil("he lives again", [] { return !PlayerBehavior::MyPlayer()->isDead(); });
  player.WaitFor("joystick");
}

void FightIn(Player player, const std::string& arena) {
  StepIntoEntrance(player, arena);
  player.Tap("Map/Fight");
  // The scene becomes active before his character is there, and what follows needs both.
  player.WaitUntil("he is in the arena", [&] { return Scenes::Active() == arena && PlayerBehavior::MyPlayer(); });
  EXPECT_TRUE(player.Ask([] { return !Network::IsOffline() && GameController::IsPlaying(TypeGame::deathmath); }));
}

}  // namespace

TOUR(EntrancesOfTheCity) {
  Player ada = EnterCity(tour, "Lobby/City"), bob = EnterCity(tour, "Lobby/CityOnline");
  Player cleo = EnterCity(tour, "Lobby/CityOnline");
  // Ada goes first, so that hers is the one arena with somebody in it when Bob chooses another.
  FightIn(ada, "pvp6_port");
  StepIntoEntrance(bob, "pvp8_hospital");
  bob.Tap("Map/Fight");
  bob.WaitUntil("he has found Ada, as nobody fights there",
                [] { return Scenes::Active() == "pvp6_port" && GameController::Players().size() == 2; });
  EXPECT_EQ(cleo.Ask([] { return GameController::Players().size(); }), 1u) << "he has left her city";

  StepIntoEntrance(cleo, "pvp1_island");
  cleo.Picture("offer");
  FightIn(cleo, "pvp6_port");
  for (Player player : {ada, bob, cleo}) {
    player.WaitForSpawn();
    player.WaitFor("joystick");
    player.WaitUntil("they have met", [] { return GameController::Players().size() == 3; }, 3);
  }
}

// The offer goes away when she dies, and without a link it leads back to the lobby with a notice,
// even out of a mission.
TOUR(EntranceWithoutALink) {
  Player ada = EnterCity(tour, "Lobby/City");
  StepIntoEntrance(ada, "pvp1_island");
  DieAndReturn(ada);
  EXPECT_FALSE(ada.Sees("Map/Fight")) << "the offer ends with her";

  StepIntoEntrance(ada, "pvp1_island");
  ada.Read([] { ManagerMissions::instance->StartMissionWithId("FirstErrand", true); });
  // After the offer has appeared and before she accepts it, so it is the way into the match that
  // fails.
  ada.CutLink();
  ada.Tap("Map/Fight");
  ada.Tap("Map/Leave");  // although her mission is lost
  ada.WaitFor("Lobby/City");
  ada.WaitFor("No connection", 1);
}

TOUR(MapsOnAllScreens) {
  // A small screen with Russian text and a wide one. The first entry names its type because the
  // list's type is taken from it.
  for (const TourStart& start : {TourStart{.scene = "Level1", .width = 1024, .height = 768, .language = "ru"},
                                 {.scene = "Level1", .width = 2400, .height = 1080}}) {
    Player player = tour.Veteran(start);
    StepIntoEntrance(player, "pvp8_hospital");
    player.Picture(Join("entrance ", start.width));
    player.Tap("open map");
    player.Tap("Map/Legend");
    player.Tap("sheet");
    // The marker can be chosen before its icon exists, so the picture waits for the icon.
    player.WaitUntil(
        "the marker is drawn", [] { return bool(UIWorldMap::instance->IconOf(*UIWorldMap::instance->CurMarker())); },
        1);
    if (start.width > 2000) player.DragBy("slider", {200, 0});
    player.Picture(Join("map ", start.width));
    // He dies with the sheet open; it must be gone when he is back.
    DieAndReturn(player);
    EXPECT_FALSE(player.Sees("sheet"));
    player.Quit();
  }
}
