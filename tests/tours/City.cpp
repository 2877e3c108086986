/*
 * Plays through the city as one or two simulated players and compares what their games report with
 * what the street plan promises. Functions handed to Ask, Read and WaitUntil look at the
 * singletons of the player they are handed to, so the same lambda can be put to Ada and to Bob and
 * the answers compared. Movement is scripted as places relative to CityPlan, and waits on doors,
 * lifts and ferries keep the script in step with things that move by themselves. Within a tour the
 * steps build on each other: a walk starts where the step before it has left the player.
 */
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "content/scenes/city/Plan.h"
#include "engine/device/Screen.h"
#include "engine/network/Network.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/map/MapItem.h"
#include "engine/widgets/map/MapSheet.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "missions/story/ManagerMissions.h"
#include "npc/mobs/FakeZombie.h"
#include "npc/mobs/Strollers.h"
#include "progression/rewards/HidenPakageManager.h"
#include "support/Tour.h"
#include "support/TourDriving.h"
#include "support/TourStreets.h"
#include "vehicles/EntityBehavior.h"
#include "world/city/DistrictDetector.h"
#include "world/city/ManagerPreloadingSectors.h"
#include "world/map/MapWindow.h"
#include "world/map/UIWorldMap.h"
#include "world/objects/Doors.h"

namespace {

// Dereferences MyPlayer() without a check, so it is only for moments when the player has spawned.
// While a city is being replaced MyPlayer() is null, which CityStartedOver waits for.
PlayerBehavior& Visitor() { return *PlayerBehavior::MyPlayer(); }
Vector3 PlaceOf(const char* name) { return Scenes::FindObject(name)->Position(); }
// Offsets are added to the plaza's own height, so a point to look at gets its height added by the
// caller, as in OnPlaza(-16, 17) + Vector3::Up.
Vector3 OnPlaza(float x, float z) { return CityPlan::plaza + Vector3{x, 0, z}; }

// The café's door is whichever door lies nearest to the plaza, not one with a certain id, so a new
// door closer to the plaza would take its place in these tours. The list must not be empty, as
// std::ranges::min needs an element. It returns a copy of the Ref, so the reference handed out
// relies on listDoors to keep the door alive.
DoorUnit& CafeDoor() {
  return *std::ranges::min(DoorController::instance->listDoors, {}, [](const Ref<DoorUnit>& door) {
    return Distance(door->object.Position(), CityPlan::plaza);
  });
}

void ExpectCoinsInReach() {
  for (const PakageSettings& coin : HidenPakageManager::instance->pakageList->packageSettingsList) {
    // Something must lie within 2.5 below the coin for a player to stand on.
    EXPECT_TRUE(Physics::CastRay(coin.Position, -Vector3::Up, 2.5f)) << coin.PakageIndex << " hangs in the air";
    // Triggers may overlap the coin, since they do not bar the way. A solid collider within 0.3
    // means that it is stuck in a wall or a piece of furniture.
    for (const Ref<Collider>& collider : Physics::OverlapSphere(coin.Position, 0.3f))
      EXPECT_TRUE(collider->IsTrigger()) << coin.PakageIndex << " lies inside of " << collider->object.name;
  }
}

// Leaves the player at (-16, 11.5) from the plaza, right before the door, which is where the tours
// go on from.
void OpenTheCafe(Player player) {
  player.WalkTo(OnPlaza(-1, 2));
  player.WalkTo(OnPlaza(-16, 6));
  player.WalkTo(OnPlaza(-16, 11.5f));
  player.Tap("open door");
  // The open flag alone is not enough. The door's collider has to be enabled as well before
  // anybody walks on, and both must happen within the limit of 2.
  player.WaitUntil("the door is open", [] { return CafeDoor().isOpen && CafeDoor().collider->IsEnabled(); }, 2);
}

/// The ground that the picture shows below his icon is where he stands.
void ExpectOnMap(const MapView& view) {
  // The icon's place is relative to the middle of the map's plane, and uv is the part of the
  // texture that the plane shows. With uv centred on 0.5 and 0.2 wide, an icon a quarter of the
  // plane's width to the right lies at 0.5 + 0.2 * 0.25 = 0.55 of the mapped ground's width. The
  // same sum is done for the height, where the picture's y stands for the world's z.
  const Vector3 icon = view.IconOf(*Visitor().iconMiniMap)->object.LocalPosition();
  const Rect &uv = view.plane->uv, &ground = CityPlan::mapped;
  EXPECT_TRUE(view.plane->texture);
  EXPECT_NEAR(ground.x + ground.width * (uv.Center().x + uv.width * icon.x / view.plane->width),
              Visitor().object.Position().x, 1);
  EXPECT_NEAR(ground.y + ground.height * (uv.Center().y + uv.height * icon.y / view.plane->height),
              Visitor().object.Position().z, 1);
}

/// Whether the road markings around that place are loaded.
bool IsGroundLoadedAt(Vector3 place) {
  // The sector with the nearest centre answers for the place, even if the place lies outside of
  // it. Height plays no part, and there has to be at least one ground sector.
  const auto& sectors = ManagerPreloadingSectors::thisScript->dictionaryPreloadSectors[TypeOfSector::Ground];
  const auto away = [&](const Ref<PreloadSector>& sector) {
    return (sector->centerPoint - Vector2{place.x, place.z}).Length();
  };
  return std::ranges::min(sectors, {}, away)->scriptSector->resourcesLoaded;
}

/// From the plaza to the northern shore, and on the next street all the way to the southern one.
void DriveAcrossTheCity(Tour& tour, Player driver) {
  using CityPlan::Street;
  // The check is handed to DriveThrough for use on the way. It throws instead of noting a failure,
  // so the first hole ends the drive and the places after it are not tried. A car below -0.3 has
  // already fallen through, and then the sectors need not be asked.
  const auto drive = [&](float speed, const std::vector<Vector3>& places) {
    DriveThrough(tour, driver, places, speed, [&] {
      const Vector3 place = driver.Place();
      if (place.y < -0.3f || !driver.Ask([&] { return IsGroundLoadedAt(place); }))
        throw std::runtime_error(Join("there is no ground at ", place.x, ", ", place.z));
    });
  };
  // Street() gives the same coordinates for both directions: 4 and 5 are used as x here, the last
  // one as z.
  const float up = Street(4), down = Street(5), north = Street(CityPlan::blocks);
  // Legs with corners are driven at 25 and the long straights at 90. A corner is given as a place
  // 2 off the crossing's centre line and another one well along the next street, which makes the
  // car swing round instead of turning on the spot.
  drive(25, {{down, 0, Street(3) - 2}, {down - 20, 0, Street(3)}, {up - 2, 0, Street(3)}, {up, 0, -50}});
  drive(90, {{up, 0, 0}, {up, 0, 120}, {up, 0, north - 55}});
  Halt(driver);
  drive(25, {{up, 0, north + 2}, {up + 20, 0, north}, {down + 2, 0, north}, {down, 0, north - 22}});
  drive(90, {{down, 0, 200}, {down, 0, 60}, {down, 0, -85}, {down, 0, -160}});
  driver.Picture("driving");
  // The drive has come through this corner shortly before, where missing ground would have thrown.
  // A false answer now therefore means that the sector was unloaded again, not that it was never
  // there.
  EXPECT_FALSE(driver.Ask([&] { return IsGroundLoadedAt({down, 0, north}); })) << "what she has left is let go";
  drive(60, {{down, 0, -220}, {down, 0, -275}});
}

}  // namespace

// One long visit: café and coin, lift and roof, zip line, a fight in the streets, both maps, the
// car, the ferry and the way out. A step that leaves her somewhere else upsets the ones after it,
// because the walks are given as fixed places.
TOUR(City) {
  Player ada = EnterCity(tour, "Lobby/City");
  tour.Wait(1);
  ada.Picture("plaza");
  OpenTheCafe(ada);
  ada.Picture("door");
  ada.Read(ExpectCoinsInReach);
  // Read before she steps onto the coin, so that the difference of 20 is the coin's alone.
  const int gold = ada.Ask(settings::MonetBCount);
  ada.TurnTo(OnPlaza(-16, 17) + Vector3::Up);
  ada.Picture("hidden coin");
  ada.WalkTo(OnPlaza(-16, 17));
  EXPECT_EQ(ada.Ask(settings::MonetBCount), gold + 20);
  tour.Wait(0.7);
  ada.Picture("found coin");

  ada.WalkTo(OnPlaza(-16, 6));
  ada.WalkTo(OnPlaza(-6, 6));
  ada.WalkTo(OnPlaza(-3.5f, 12));
  // Seeing the lift leave first and then come down means that it has just arrived when she steps
  // on. With the second wait alone, a lift that was about to leave would do, and she would walk
  // into an empty shaft.
  ada.WaitUntil("the lift has left", [] { return PlaceOf("elevator").y > 1; });
  ada.WaitUntil("it is down", [] { return PlaceOf("elevator").y < 0.2f; });
  ada.WalkTo("elevator", 0.5f);
  // Her own height is asked, not the lift's, so a lift that rises without her does not count.
  ada.WaitUntil("she is up", [] { return Visitor().object.Position().y > 32.48f; });
  ada.WalkTo(OnPlaza(12, 12));
  ada.WalkTo(OnPlaza(12, 4));
  ada.TurnTo(OnPlaza(-100, -120) + Vector3::Up * 10);
  ada.Picture("roof");

  ada.TurnTo(OnPlaza(12, -100) + Vector3::Up * 30);
  // W stays down until the line has taken her, since she has to walk off towards it. It is let go
  // before the ride is watched.
  ada.KeyDown("W");
  ada.WaitUntil("she hangs on the line", [] { return GameController::instance->useZipLine; }, 3);
  ada.KeyUp("W");
  tour.Wait(2.5);
  ada.Picture("zip line");
  // Off the line is not yet on the ground, so both are required before her health is looked at.
  ada.WaitUntil("she is down", [] { return !GameController::instance->useZipLine && Visitor().isGrounded(); }, 8);
  tour.Wait(1.1);
  EXPECT_TRUE(ada.Ask([] { return Visitor().health() == Visitor().maxHealth(); }));
  EXPECT_EQ(ada.Ask([] { return DistrictDetector::instance->currentDistrictName; }), "OldTown");

  // Kept for the way back: after the fight she returns here through the streets.
  const Vector3 landing = ada.Place();
  WalkThroughStreets(ada, CityPlan::WalkAround(3, 3)[3]);
  PickAFight(tour, ada);
  WalkThroughStreets(ada, landing);

  ada.Read([] { ExpectOnMap(*MapWindow::instance->miniMapView); });
  ada.Press("M");
  ada.Tap("plus");
  ada.DragBy("sheet", {60, 40});
  // Asked before the first tap, as the taps below do set a marker.
  EXPECT_FALSE(ada.Ask([] { return bool(UIWorldMap::instance->CurMarker()); })) << "a drag is no tap";
  // Taps on the sheet switch the marker on, off and on again. CurMarker() is dereferenced after
  // each of them, so it has to be there even while it is inactive.
  for (const bool isMarked : {true, false, true}) {
    ada.Tap("sheet");
    EXPECT_EQ(ada.Ask([] { return UIWorldMap::instance->CurMarker()->IsActive(); }), isMarked);
  }
  ada.Tap("Map/Legend");
  // The sheet has been dragged by now, so the sum in ExpectOnMap has to hold for a shifted part of
  // the picture too.
  ada.Read([] { ExpectOnMap(*UIWorldMap::instance); });
  ada.Picture("map");
  ada.Press("M");
  ada.WaitFor("joystick");

  // The street called down in DriveAcrossTheCity, where the drive begins and ends. The ferry's
  // landing is at its southern end, which is why the walks below use the same x.
  const float street = CityPlan::Street(5);
  ada.WalkTo(OnPlaza(-20, -16));
  ada.WalkTo(OnPlaza(27, -16));
  ada.WalkTo({street - 6.4f, 0, -52}, 0.5f);
  ada.Tap("car door");
  ada.WaitUntil("she drives", [] { return Visitor().inCar; });
  tour.Wait(1);
  DriveAcrossTheCity(tour, ada);
  Halt(ada);
  ada.Press("E");
  ada.WaitUntil("she is out", [] { return !Visitor().inCar; });

  ada.WalkTo({street + 2, 0, -296});
  ada.WalkTo({street, 0, -310});
  // As with the lift, away first and then back, so that she boards a ferry that has only just come
  // in.
  ada.WaitUntil("the ferry is away", [] { return PlaceOf("Ferry").z < -320; }, 45);
  ada.WaitUntil("it is back", [] { return PlaceOf("Ferry").z > -318.01f; }, 45);
  ada.WalkTo("Ferry", 1);
  // The ferry goes from z -318 to z -374, with the middle at -346. Her own z is asked here, so a
  // ferry that crosses without her lets this wait run out.
  ada.WaitUntil("she is halfway", [] { return Visitor().object.Position().z < -345; });
  ada.Picture("ferry");
  ada.WaitUntil("it has landed", [] { return PlaceOf("Ferry").z < -373.99f; });
  ada.WalkTo({street, 0, -388});
  EXPECT_GT(ada.Place().y, 0);

  ada.Press("Escape");
  ada.Tap("Hud/Leave");
  ada.GoToLobby();
}

TOUR(CityStartedOver) {
  Player ada = EnterCity(tour, "Lobby/City");
  ada.Read([] { ManagerMissions::instance->StartMissionWithId("HotNoodles", true); });
  ada.Tap("pause");
  ada.Tap("Hud/Replay");
  ada.Picture("mission at stake");
  ada.Tap("Lobby/Cancel");
  // Cancel must leave the running mission alone. Only the second try, ended with Ok, starts the
  // city over.
  EXPECT_TRUE(ada.Ask([] { return ManagerMissions::instance->ExistStartedMissions(); }));
  ada.Tap("Hud/Replay");
  ada.Tap("Lobby/Ok");
  // Without this wait WaitForSpawn could be content with the player of the old city, who is still
  // there right after the tap.
  ada.WaitUntil("the old city is gone", [] { return !PlayerBehavior::MyPlayer(); });
  ada.WaitForSpawn();
  OpenTheCafe(ada);
}

TOUR(CityOnline) {
  tour.SetDelay(0.1);
  Player ada = EnterCity(tour, "Lobby/CityOnline"), bob = EnterCity(tour, "Lobby/CityOnline");
  ASSERT_EQ(bob.Ask([] { return GameController::Players().size(); }), 2u);
  OpenTheCafe(ada);
  bob.WaitUntil("he sees the door open", [] { return CafeDoor().isOpen; }, 1);

  // The same people stroll past both.
  const auto strollers = [] {
    // Keyed by the stroller's number, so that the two games can be compared figure by figure even
    // if each of them has some that the other lacks.
    std::map<int, Vector3> places;
    for (const auto& [number, figure] : Scenes::Find<Strollers>()->Bodies()) places[number] = figure->object.Position();
    return places;
  };
  const std::map<int, Vector3> seenByAda = ada.Ask(strollers), seenByBob = bob.Ask(strollers);
  int seenByBoth = 0;
  for (const auto& [number, place] : seenByAda) {
    const auto same = seenByBob.find(number);
    if (same == seenByBob.end()) continue;
    ++seenByBoth;
    EXPECT_LT(Distance(place, same->second), 0.5f);
  }
  // Without this count the loop above would also pass if the two games had no stroller in common.
  EXPECT_GE(seenByBoth, 4);

  // Has to run inside the player's game, as it measures from Visitor(), and needs at least one
  // stroller.
  const auto nearest = [&] {
    const auto away = [](Vector3 place) { return Distance(place, Visitor().object.Position()); };
    const std::map<int, Vector3> places = strollers();
    return std::ranges::min(std::views::values(places), {}, away);
  };
  bob.WalkTo(CityPlan::WalkAround(4, 3)[3] + Vector3{-3, 0, 3});
  bob.WaitUntil("somebody comes by", [&] { return Distance(nearest(), Visitor().object.Position()) < 8; }, 90);
  bob.TurnTo([&] { return nearest() + Vector3::Up; });
  bob.Picture("strollers");

  // Those who lie in the streets make room for others.
  const auto lying = [] {
    return std::ranges::count_if(std::views::values(Scenes::Find<Strollers>()->Bodies()),
                                 [](const Ref<FakeZombie>& figure) { return figure->isDead(); });
  };
  bob.Read([] {
    for (const auto& [number, figure] : Scenes::Find<Strollers>()->Bodies()) figure->DieBy();
  });
  const auto shot = bob.Ask(lying);
  tour.Pass(40);
  // The halving rounds down: of 5 who were shot, 5 / 2 = 2, so at most one may still lie there.
  // Nobody shot at all fails too, as 0 is not less than 0.
  EXPECT_LT(bob.Ask(lying), shot / 2);

  // Ferries move in every step only near a player.
  for (Player player : {ada, bob}) player.Read([] { Visitor().object.SetPosition({60, 0.2f, -297}); });
  tour.Wait(5.1);
  // Within 10 of the middle, between -356 and -336, it is surely moving. At a landing the two
  // games would agree even if they were out of step.
  ada.WaitUntil("the ferry is under way", [] { return std::abs(PlaceOf("Ferry").z + 346) < 10; }, 45);
  const auto apart = [&](const char* name) {
    return Distance(ada.Ask([&] { return PlaceOf(name); }), bob.Ask([&] { return PlaceOf(name); }));
  };
  // The two games are asked one after the other, so a little difference is allowed. The lift gets
  // far more room, since neither player is near it.
  EXPECT_LT(apart("Ferry"), 0.5f);
  EXPECT_LT(apart("elevator"), 7);
}

TOUR(CityFromTheTrack) {
  Player ada = tour.Veteran({.scene = "Track", .room = "track", .mode = TypeGame::normal}), bob = tour.Veteran();
  bob.GoToLobby();
  bob.Tap("Lobby/Training");
  bob.Tap("PVP_map_info/Track");
  bob.Tap("Lobby/Start");
  bob.WaitForSpawn();
  // Ada goes from a shared room to the offline city, Bob from the training to the online one. The
  // first entry spells out std::tuple because the list's type cannot be deduced from bare braces.
  for (auto [player, choice, isOffline] : {std::tuple(ada, "Lobby/City", true), {bob, "Lobby/CityOnline", false}}) {
    player.WalkTo("entrance", 0.8f);
    tour.Wait(1.2);
    player.Tap(choice);
    // They already have a player on the track, so the new scene must be active before a spawn
    // means anything.
    player.WaitUntil("the city is open", [] { return Scenes::Active() == "Level1"; });
    player.WaitForSpawn();
    EXPECT_EQ(player.Ask(Network::IsOffline), isOffline);
  }
}

TOUR(IsletsBeforeTheCity) {
  Player ada = tour.Veteran({.scene = "Level1"});
  // The islets have to hold at quality level 0 too. Level 2 is set again before the swim.
  ada.Read([] { Screen::SetQualityLevel(0); });
  for (const Vector3 islet : {Vector3{360, 9, -252}, {-207, 9, -388}, {-408, 40, 442}, {578, 40, 68}}) {
    ada.Read([&] {
      Visitor().object.SetPosition(islet);
      Visitor().tController->ResetFlyDown();
    });
    tour.Wait(2);
    // She is put down at a height of 9 or 40. After two seconds anything above 2 means that solid
    // ground has caught her.
    EXPECT_GT(ada.Place().y, 2) << "fell through the islet at " << islet.x;
  }
  ada.TurnTo(Vector3{0, 20, 0});
  ada.Picture("on a hill");
  ada.Read([] { Screen::SetQualityLevel(2); });

  // Begins below the surface, so that swimming and then climbing ashore are both put to the test.
  ada.Read([] { Visitor().object.SetPosition({328, -2.3f, -229.5f}); });
  ada.WaitUntil("she swims", [] { return Visitor().inWater(); });
  ada.WalkTo({345, 0, -241.6f});
  EXPECT_GT(ada.Place().y, 0);
  ada.Picture("ashore");
}

TOUR(Districts) {
  Player ada = tour.Veteran({.scene = "Level1", .width = 960, .height = 540});
  ada.Read([] {
    // insert() tells in second whether the id was new, so the second door with the same id is the
    // one that is reported.
    std::set<std::string> ids;
    for (const Ref<DoorUnit>& door : DoorController::instance->listDoors)
      EXPECT_TRUE(ids.insert(door->id).second) << "two doors are " << door->id;
  });
  for (const CityPlan::District& district : CityPlan::districts) {
    const Vector3 corner = CityPlan::WalkAround(district.column + 1, district.row)[0];
    ada.Read([&] {
      // Set down 0.1 above the corner, so that she settles onto the pavement instead of starting
      // inside of it.
      Visitor().object.SetPosition(corner + Vector3{0, 0.1f, 0});
      Visitor().tController->ResetFlyDown();
    });
    ada.TurnTo(corner + Vector3{30, 5, 14});
    tour.Wait(1);
    EXPECT_TRUE(ada.Ask([] { return Visitor().isGrounded(); })) << district.name;
    ada.Picture(district.name);
  }
}
