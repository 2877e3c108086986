/*
 * Fights a tank battle between two players and checks steering, aiming, the pause, destruction, a
 * lost connection, a late guest and the change to the next battle. Ada at z -9 and Bob at z 14
 * both stand at x 0, so a turret that points at him has an angle near 0. Put() brings them back to
 * these places before the scenes that count on it. What one player does is often asked in the
 * other's game, to see that it gets there.
 */
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Scenes.h"
#include "engine/maths/Maths.h"
#include "engine/network/Room.h"
#include "match/deathmatch/TDMManager.h"
#include "support/TourDriving.h"
#include "support/TourFighting.h"
#include "support/TourTanks.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/tanks/TankTower.h"

namespace {

std::string RoomName() { return std::string(Room::Name()); }
float TurretOf(const std::string& driver) { return TankOf(driver).tower->object.EulerAngles().y; }

}  // namespace

TOUR(Tanks) {
  tour.SetDelay(0.1);
  const TourStart start{.scene = "tank1_ridge", .room = "tanks", .mode = TypeGame::tanks};
  Player ada = tour.Veteran(start), bob = tour.Veteran(start);
  for (Player player : {ada, bob}) player.WaitUntil("he sits in his tank", IsInTank);
  EXPECT_NE(ada.Ask(TDMManager::MyTeam), bob.Ask(TDMManager::MyTeam));
  tour.Wait(2);
  bob.Picture("start");

  // The turret gets to where she looks, though the hull turns away below it.
  Put(ada, {0, 0.2f, -9}, 90);
  Put(bob, {0, 0.2f, 14}, 160);
  tour.Wait(1);
  ada.TurnTo(bob);
  const float hull = ada.Ask([] { return TankOf("Ada").object.EulerAngles().y; });
  ada.Hold("D", 2);
  const float turret = ada.Ask([] { return TurretOf("Ada"); });
  // DeltaAngle() goes the short way round, so passing 360 does no harm: from 350 to 20 it is 30.
  EXPECT_GT(std::abs(DeltaAngle(hull, ada.Ask([] { return TankOf("Ada").object.EulerAngles().y; }))), 30);
  ada.TurnTo(bob);
  tour.Wait(1.5);
  // Bob is straight ahead along z, so 0 is right however far the hull has turned. The angle from
  // before she looked again is printed if this fails.
  EXPECT_LT(std::abs(DeltaAngle(ada.Ask([] { return TurretOf("Ada"); }), 0)), 12) << turret;
  // The same turret in both games: Bob has to see it where Ada has it, within 3.
  EXPECT_LT(std::abs(DeltaAngle(ada.Ask([] { return TurretOf("Ada"); }), bob.Ask([] { return TurretOf("Ada"); }))), 3);
  ada.Picture("aiming");

  // The key goes down before the pause and up during it. If the steering stuck, the hull would go
  // on turning through the second that is measured below.
  ada.KeyDown("D");
  ada.Press("Escape");
  ada.KeyUp("D");
  tour.Wait(1);
  const float stands = ada.Ask([] { return TankOf("Ada").object.EulerAngles().y; });
  tour.Wait(1);
  EXPECT_NEAR(ada.Ask([] { return TankOf("Ada").object.EulerAngles().y; }), stands, 2) << "under the pause";
  ada.Press("Escape");
  ada.TurnTo(bob);
  bob.TurnTo(ada);
  tour.Wait(1.5);
  bob.Picture("aimed at");
  ada.Read([] {
    const Vector3 ahead = TankOf("Ada").object.Position() + Vector3{0, 1, 6};
    TankOf("Ada").GetDamage(15, DamageType::Explosive, PlayerBehavior::MyPlayer()->viewId(), ahead, false, ahead, 1,
                            "");
  });
  tour.Wait(0.2);
  ada.Picture("her own blast");

  // Against the back wall of her base she comes round though she keeps driving.
  Put(ada, {0, 0.2f, -70}, 200);
  ada.KeyDown("W");
  tour.Wait(2);
  const float held = ada.Ask([] { return TankOf("Ada").object.EulerAngles().y; });
  ada.Hold("D", 2);
  ada.KeyUp("W");
  // Signed on purpose: D must raise the angle by more than 25 while W presses her against the
  // wall.
  EXPECT_GT(DeltaAngle(held, ada.Ask([] { return TankOf("Ada").object.EulerAngles().y; })), 25);
  Put(ada, {0, 0.2f, -40}, 0);
  tour.Wait(0.5);
  ada.KeyDown("D");
  ada.Hold("S", 3);
  ada.KeyUp("D");
  // Turning on the spot would leave this distance near 0, so it shows that S moves her while D
  // steers.
  EXPECT_GT(Distance(ada.Place(), {0, 0.2f, -40}), 4) << "backwards and steering";
  Put(ada, {0, 0.2f, -9}, 90);

  // The second time shows that the tank he was given can be destroyed like the first.
  for (const char* time : {"once", "twice"}) {
    ASSERT_TRUE(DestroyTank(tour, ada, bob));
    ada.Picture(Join("destroyed ", time));
    bob.WaitUntil("he sits in a whole tank again", IsInTank, 15);
    tour.Wait(2);
    // Asked in Ada's game, which has to learn that Bob's new tank is whole.
    EXPECT_TRUE(ada.Ask([] { return TankOf("Bob").health() == TankOf("Bob").maxHealth(); }));
    // He need not come back where he was, and the next shots are fired from the known places.
    Put(bob, {0, 0.2f, 14}, 160);
    tour.Wait(2);
  }
  bob.Picture("back in a tank");

  // A lost link mends none.
  bob.Read([] { TankOf("Bob").SetHealth(300); });
  tour.Rooms().StopServer();
  tour.Wait(2);
  tour.Rooms().StartServer();
  tour.Wait(10);
  // The damage has to outlast the break in both games. A tank made whole on the return would show
  // more than 300.
  for (const Player& player : {ada, bob}) EXPECT_EQ(player.Ask([] { return TankOf("Bob").health(); }), 300);

  Player cleo = tour.Veteran(start);
  cleo.WaitUntil("she sits in a tank of her own", IsInTank);
  // Cleo joined long after both had boarded, so her game must be told who sits where.
  for (const char* driver : {"Ada", "Bob"})
    EXPECT_TRUE(cleo.Ask([&] { return TankOf(driver).haveDriver(); })) << driver;

  SitOutRound(tour, ada);
  for (Player player : {ada, bob, cleo}) player.WaitFor("Hud/PlayOn");
  ada.Picture("results");
  // Taken while all are still in the old room, as the next battle is recognised by its different
  // name.
  const std::string room = ada.Ask(RoomName);
  for (Player player : {ada, bob, cleo}) player.Tap("Hud/PlayOn");
  cleo.Tap("Hud/ToLobby");  // she has changed her mind
  for (Player player : {ada, bob}) player.WaitUntil("he sits in a tank of the next battle", IsInTank, 60);
  EXPECT_NE(ada.Ask(RoomName), room);
  EXPECT_EQ(ada.Ask(RoomName), bob.Ask(RoomName));
  EXPECT_EQ(cleo.Ask([] { return std::string(Scenes::Active()); }), "Lobby");
}
