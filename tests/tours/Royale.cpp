/*
 * Two tours through the royale mode, from the lobby to the result. In the first, three parties of
 * two share a match while the master quits twice: the helpers move, arm and place the players, and
 * questions to several of them check that plane, zone, spectating, places and earnings still
 * agree. In the second, a single player waits until she may start alone, and stays within the zone
 * until it closes. Stages count down, so the steps around the zone have to come in that order.
 */
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "controls/spectating/SpectatorController.h"
#include "engine/core/Scenes.h"
#include "engine/network/Room.h"
#include "engine/physics/Physics.h"
#include "engine/sound/AudioListener.h"
#include "engine/widgets/Label.h"
#include "foundation/GameLayers.h"
#include "foundation/storage/settings.h"
#include "hud/results/RAVLOEndWindow.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/chests/BaseChest.h"
#include "inventory/chests/ChestController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/royale/PlaneController.h"
#include "modes/zone/KillSphere.h"
#include "progression/levels/LevelManager.h"
#include "support/TestCars.h"
#include "support/TourFighting.h"
#include "support/TourParties.h"
#include "weapons/firing/BaseWeapon.h"
#include "world/objects/Doors.h"

namespace {

constexpr Vector3 village{-210, 0, 60};

PlayerBehavior& Me() { return *PlayerBehavior::MyPlayer(); }
bool RidesPlane() { return Me().inPlane; }
bool IsDown() { return Me().waitingResurrection; }
// Being in the room is not enough after a lost link: his character must exist as well, since Me()
// goes through it.
bool IsBack() { return Room::IsJoined() && PlayerBehavior::MyPlayer(); }

const KillSphere& Zone() { return *BrawlfieldsController::instance->killSphere; }

/// As the end window says it.
std::string PlaceOf(const Player& player) {
  return player.Ask([] { return Scenes::Find<RAVLOEndWindow>()->_placeInAlivePlayer->text; });
}

// Pairs compare by money first and by experience only when the money is equal, so {100, 5} is
// greater than {100, 3}.
std::pair<int, int> Earnings() { return {settings::CashCount(), LevelManager::SumExpiriance()}; }

void MoveTo(Player player, Vector3 place) {
  player.Read([=] { Me().object.SetPosition(place); });
}

/// On dry ground as near to that place as can be.
void MoveToLand(Player player, Vector3 place) {
  player.Read([=] {
    for (int i = 0; i < 200; ++i) {
      // A spiral: each try turns by 137.5 degrees and lies 4 * sqrt(i) away, so the first is the
      // place itself, the second 4 m off, the fifth 8 m and the last about 56 m. The turn keeps
      // the tries evenly spread, and the first that fits is also the nearest of them.
      const Vector3 aside = Quaternion::Euler(0, 137.5f * i, 0) * Vector3::Forward * (4 * std::sqrt(i));
      const auto ground =
          Physics::CastRay(place + aside + Vector3::Up * 120, -Vector3::Up, 200, GameLayers::GroundMask);
      // Only a mesh counts as land, which leaves out other colliders on the ground layers, and
      // nothing below height 0 is taken.
      if (!dynamic_cast<MeshCollider*>(ground.collider.Get()) || ground.point.y < 0) continue;
      return Me().object.SetPosition(ground.point + Vector3::Up * 0.1f);
    }
    throw std::runtime_error("there is no land");
  });
}

const DoorUnit& NearestDoor() {
  // Needs at least one door in the list. It is worked out anew on each call from where the player
  // stands at that moment.
  return *std::ranges::min(DoorController::instance->listDoors, {}, [](const Ref<DoorUnit>& door) {
    return Distance(door->object.Position(), Me().object.Position());
  });
}

/// The nearest chest with a gun, and that gun.
std::pair<Vector3, std::string> NearestGun() {
  // So far away that any real chest is nearer. Without a gun in any chest, this place and the
  // empty name are what comes back.
  std::pair<Vector3, std::string> nearest{{0, 1e6f, 0}, ""};
  for (const Ref<BaseChest>& chest : ChestController::instance->Chests())
    for (const ItemPtr& item : chest->listItem)
      if (item->Type == ItemType::rifle || item->Type == ItemType::pistol)
        if (Distance(chest->position, Me().object.Position()) < Distance(nearest.first, Me().object.Position()))
          nearest = {chest->position, item->Id};
  return nearest;
}

/// Through the door of the house that he has come down beside.
void ArmInAHouse(Player player) {
  MoveTo(player, player.Ask([] { return NearestDoor().object.Position() - NearestDoor().object.Forward() * 2.5f; }));
  player.Tap("open door");
  const auto [chest, gun] = player.Ask(NearestGun);
  // From 2.5 m behind the door to 1 m before it, so he has to walk through the opening. The door
  // is looked up again, from beside it.
  player.WalkTo(player.Ask([] { return NearestDoor().object.Position() + NearestDoor().object.Forward(); }), 0.5f);
  player.WalkTo(chest, 1.5f);
  player.Picture("house");
  player.Press("I");
  player.Picture("loot");
  player.Tap(LyingAround(gun));
  player.Press("I");
  // The name is copied into the check under its own name. Empty hands are tested first, as there
  // is no name to read then.
  player.WaitUntil("the gun is in his hands", [gun = gun] {
    return InventoryController::WeaponInHands() && InventoryController::WeaponInHands()->name == gun;
  });
}

/// Until the zone rests or moves in that stage; the last one is 0.
void PassUntilStage(Tour& tour, const Player& player, int stage) {
  // Returns at once if the zone is at that stage or past it, and gives up after 100 rounds of 5
  // without failing, so what follows has to notice.
  for (int waits = 0; waits < 100 && player.Ask([] { return Zone().CurrentStage(); }) > stage; ++waits) tour.Pass(5);
}

}  // namespace

/// Three parties; one of them has the master twice, and loses him.
TOUR(Royale) {
  tour.SetDelay(0.1);
  Player ada = tour.Veteran(), bob = tour.Veteran({.width = 2400, .height = 1080, .language = "ru"}),
         cleo = tour.Veteran({.width = 1024, .height = 768}), dan = tour.Veteran(), eve = tour.Veteran({.name = "Eve"}),
         fay = tour.Veteran({.name = "Fay"});
  // Those who stay to the end; Eve and Fay quit on the way and are left out of the later checks.
  std::vector<Player> all{ada, bob, cleo, dan};
  for (Player player : {eve, fay, ada, bob, cleo, dan}) player.GoToLobby();
  GatherParty(eve, fay);
  GatherParty(ada, bob);
  GatherParty(cleo, dan);
  // She goes in before the other parties, which makes her the master, as is checked on the plane.
  eve.ChooseMode(TypeGame::Brawlfields);
  fay.WaitUntil("she has followed", Room::IsJoined);  // and will be the next master
  for (Player leader : {ada, cleo}) leader.ChooseMode(TypeGame::Brawlfields);
  for (Player player : all) player.WaitUntil("all are there", [] { return Room::PlayerCount() == 6; }, 60);
  ada.WaitFor("Hud/GetReady", 60);
  ada.Picture("waiting");
  const auto before = bob.Ask(Earnings);

  eve.WaitUntil("she rides the plane", RidesPlane, 60);
  EXPECT_TRUE(eve.Ask(Room::IsMaster));
  eve.Quit();  // before the common start
  for (Player player : all) player.WaitFor("Royale/Jump", 60);
  ada.Picture("plane");
  bob.Picture("plane wide");
  // Asked after the master has quit: two of those who remain must still see the plane in nearly
  // the same place.
  const Vector3 plane = bob.Ask([] { return PlaneController::instance->plane()->Position(); });
  EXPECT_LT(Distance(plane, dan.Ask([] { return PlaneController::instance->plane()->Position(); })), 3);
  std::vector<Player> jumpers{ada, bob, cleo, dan, fay};
  for (Player& player : jumpers) player.Tap("Royale/Jump");
  for (Player& player : jumpers) player.Dive(village);
  ada.Picture("falling");
  // Her link is gone while she falls and comes back only after Ada's parachute has opened, so she
  // has to rejoin in the middle of the descent.
  cleo.CutLink();
  ada.WaitUntil("her parachute is open", [] { return Me().inParachute; });
  tour.Wait(1);
  ada.Picture("parachute");
  cleo.RestoreLink();
  cleo.WaitUntil("she is back", IsBack, 60);
  for (Player& player : jumpers) player.WaitForSpawn();
  for (Player& player : jumpers) player.KeyUp("W");
  EXPECT_EQ(ada.Ask([] { return Me().health(); }), 100) << "a landing does not hurt";

  // A gun from the first house, an enemy, and a mate who helps.
  ArmInAHouse(ada);
  Face(tour, ada, dan, village + Vector3{0, 0.3f, 34});
  MoveTo(cleo, village + Vector3{0, 0.3f, 40});
  // Short bursts with a look in between, because Dan must be down but not dead for his mate to
  // help him.
  for (int bursts = 0; bursts < 30 && !dan.Ask(IsDown); ++bursts) ShootAt(ada, dan, 0.5);
  ASSERT_TRUE(dan.Ask(IsDown));
  dan.Picture("down");
  MoveTo(ada, village + Vector3{0, 0.3f, -30});
  cleo.WalkTo(dan.Place(), 1.5f);
  const Vector3 car = cleo.Place() + Vector3{2.5f, 0.3f, 0};
  for (Player player : {ada, bob, cleo, dan, fay}) player.Read([&] { ParkVehicle("_car_hatch", car, 511); });
  // Once the door is offered, E could mean either the car or the mate; Dan getting up shows which
  // one it was.
  cleo.WaitFor("car door");
  cleo.Press("E");  // means the mate first
  tour.Wait(1);
  cleo.Picture("helping");
  dan.WaitUntil("he is on his feet", [] { return !IsDown() && !Me().isDead(); });

  // The next master leaves while the zone is in its second stage, which leaves Dan outside.
  const Vector3 safe = ada.Ask([] { return Zone().GetSafeSphereCenter(); });
  float aside = 0;  // nobody stands on another's head
  // The offsets are 5, 10, 15 and 20, one for each player in turn.
  for (Player player : {ada, bob, cleo, fay}) MoveToLand(player, safe + Vector3::Right * (aside += 5));
  PassUntilStage(tour, ada, 4);
  // From the middle of the zone towards the village, 40 beyond the edge: with a radius of 100,
  // that is 140 from the middle.
  const Vector3 outward = ada.Ask([] { return (village - Zone().Middle()).Normalized() * (Zone().Radius() + 40); });
  MoveToLand(dan, ada.Ask([] { return Zone().Middle(); }) + outward);
  EXPECT_TRUE(fay.Ask(Room::IsMaster));
  fay.Quit();
  dan.WaitFor("Royale/Outside");
  dan.Picture("outside");
  ada.Picture("zone");
  ada.Press("M");
  tour.Wait(0.5);
  ada.Picture("map");
  ada.Press("Escape");
  // With the second master gone too, the zone must have the same stage and nearly the same size
  // for everyone who stayed.
  for (const Player& player : all) {
    EXPECT_EQ(player.Ask([] { return Zone().CurrentStage(); }), 4);
    EXPECT_NEAR(player.Ask([] { return Zone().Radius(); }), bob.Ask([] { return Zone().Radius(); }), 1);
  }
  dan.WaitFor("Royale/Watch", 120);
  dan.Tap("Royale/Watch");
  dan.WaitUntil("he watches his mate",
                [&] { return SpectatorController::instance->CurrentCameraTarget().Get() == &CharacterOf("Cleo"); });
  tour.Wait(1);
  EXPECT_LT(dan.Ask([] {
    return Distance(Scenes::Find<AudioListener>()->object.Position(), CharacterOf("Cleo").object.Position());
  }),
            3)
      << "he hears what is around her";
  dan.Picture("watching");
  const Vector3 beside = cleo.Place() + Vector3{3, 0.5f, 0};
  // Parked in each player's game, so that Dan can see the car that Cleo gets into.
  for (Player player : all) player.Read([&] { ParkVehicle("_car_hatch", beside); });
  cleo.Read([] { AskForSeat(CarOfView()); });
  const auto view = [] { return TPSCamera::instance->GetCurrentCameraType(); };
  dan.WaitUntil("he sees the car that she gets into", [&] { return view() == BaseCamera::CameraType::Vehicle; });
  tour.Wait(1);
  dan.Picture("watching her drive");
  cleo.Read([] { Me().GetOutOfCar(false); });
  dan.WaitUntil("he sees her again", [&] { return view() == BaseCamera::CameraType::Spectator; });

  Face(tour, ada, cleo, cleo.Place() + Vector3::Up * 0.2f);
  // Dan is already out, so Cleo is the last of her party and her death decides the match.
  EXPECT_TRUE(ShootAt(ada, cleo, 30));
  for (Player player : all) player.WaitFor("Hud/ToLobby", 60);
  tour.Wait(2);
  EXPECT_EQ(PlaceOf(ada), PlaceOf(bob));
  EXPECT_EQ(PlaceOf(cleo), PlaceOf(dan));
  // Only the start of the text is compared, whatever follows the place.
  EXPECT_EQ(PlaceOf(bob).substr(0, 2), "#1");
  EXPECT_EQ(PlaceOf(dan).substr(0, 2), "#2");
  bob.Picture("result");
  cleo.Picture("second");
  const auto paid = bob.Ask(Earnings);
  EXPECT_GT(paid, before);
  tour.Pass(15);
  EXPECT_EQ(bob.Ask(Earnings), paid) << "nobody is paid twice";
}

TOUR(RoyaleAlone) {
  Player ada = tour.Veteran();
  ada.GoToLobby();
  ada.ChooseMode(TypeGame::Brawlfields);
  const auto before = ada.Ask(Earnings);
  ada.WaitFor("Hud/GetReady", 60);
  // The pauses add up: there is no offer at once and none after 50, but it has to appear within
  // the 20 that follow.
  for (const double later : {0, 50}) {
    tour.Pass(later);
    EXPECT_FALSE(ada.Sees("Royale/PlayAlone")) << "somebody may still come";
  }
  ada.WaitFor("Royale/PlayAlone", 20);
  ada.Tap("Royale/PlayAlone");
  ada.WaitFor("Royale/Jump");
  ada.Tap("Royale/Jump");
  ada.Land();
  // At each stage from 5 down to 1 she moves on to the coming circle, so the zone itself never
  // ends her match before it closes.
  for (int stage = 5; stage > 0; --stage) {  // always in the middle of the next circle, which ends like all others
    PassUntilStage(tour, ada, stage);
    MoveToLand(ada, ada.Ask([] { return Zone().GetSafeSphereCenter(); }));
  }
  ada.WaitFor("Royale/Closed", 120);
  ada.Picture("the zone has closed");
  ada.WaitFor("Royale/Place", 60);
  EXPECT_EQ(ada.Ask(Earnings), before) << "there was nobody to win against";
  ada.Tap("Hud/ToLobby");
  ada.GoToLobby();
}
