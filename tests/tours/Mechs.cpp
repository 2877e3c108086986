/*
 * Plays a whole mech match: calling, driving, fighting, the wreck, the next round, and a broken
 * link. The pilots are placed in one wide street, where there is room for mechs to fall and
 * nothing between them. What one player does is checked in the game of another, as each has his
 * own copy of every mech. RideOf works only while its pilot sits in a mech, so CallMech waits for
 * that before anything aims or measures.
 */
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/network/Room.h"
#include "engine/picture/Camera.h"
#include "match/GameController.h"
#include "support/TourFighting.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanSpawner.h"
#include "vehicles/titans/TitanTargetDetector.h"

namespace {

// On foot there is no car, and in another car the cast gives null, so both count as not in a mech.
bool IsInMech() { return dynamic_cast<TitanBehavior*>(PlayerBehavior::MyPlayer()->CurrentCar().Get()); }
TitanBehavior& RideOf(const std::string& pilot) {
  // The cast to a reference throws if he rides something else, and he has to ride something.
  return dynamic_cast<TitanBehavior&>(*CharacterOf(pilot).CurrentCar());
}
float Meter() { return TitanSpawner::Instance().titanSpawnRecharge(); }

/// In the outer street, which is straight and wide.
void PutInStreet(Player player, float x) {
  player.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition({x, 0.2f, 72}); });
}

/// A mech's view keeps its pitch.
void AimMech(Player pilot, const Player& other) {
  const float sensitivity = pilot.Ask([] { return TPSCamera::instance->sensitivityX; });
  const auto left = [&] {
    const Vector3 place = RideOf(other.Name()).object.Position() - Camera::Main()->object.Position();
    return DeltaAngle(Camera::Main()->object.EulerAngles().y, Quaternion::Look(place).EulerAngles().y);
  };
  // The remaining angle is asked again before each drag, so every pass corrects the error of the
  // last, until it is within one degree or six are done. With 15 degrees left and a sensitivity of
  // 2 the drag is 15 * 1280 / 60 = 320 pixels.
  for (int i = 0; i < 6 && std::abs(pilot.Ask(left)) > 1; ++i)
    pilot.DragAt({700, 500}, {pilot.Ask(left) * 1280 / (30 * sensitivity), 0});
}

void CallMech(Tour& tour, Player player, const Player& other) {
  player.WaitFor("call mech");
  player.TurnTo(other);
  player.Picture(player.Name() + " can call");
  player.Tap("call mech");
  tour.Wait(0.6);
  player.Picture(player.Name() + " sees it fall");
  tour.Wait(0.9);
  player.Picture(player.Name() + " runs to it");
  player.WaitUntil("he sits in his mech", IsInMech, 5);
  // A call uses up the whole meter, so the next one has to be earned.
  EXPECT_EQ(player.Ask(Meter), 0);
  tour.Wait(1);
}

}  // namespace

TOUR(Mechs) {
  tour.SetDelay(0.1);
  const TourStart start{.scene = "mech1_avenue", .room = "mechs", .mode = TypeGame::MechdropV2};
  Player ada = tour.Veteran(start), bob = tour.Veteran(start);
  for (Player player : {ada, bob}) player.WaitForSpawn();
  tour.Wait(3);
  ada.Picture("on foot");
  // Before a house there is no room for one, and he is told.
  ada.WaitUntil("the ring is full", [] { return TitanSpawner::Instance().canSpawnTitan(); }, 15);
  PutInStreet(ada, 0);
  tour.Wait(0.5);
  ada.Read([] {
    SceneObject& me = PlayerBehavior::MyPlayer()->object;
    const Vector3 step = Quaternion::Euler(0, TPSCamera::instance->object.EulerAngles().y, 0) * Vector3::Forward;
    // She goes one unit at a time the way the camera looks, until there is no room, and at most a
    // hundred steps.
    for (int i = 0; i < 100 && TitanSpawner::Instance().HasRoom(); ++i) me.SetPosition(me.Position() + step);
  });
  tour.Wait(0.5);
  ada.Press("V");
  tour.Wait(0.5);
  ada.Picture("no room");
  PutInStreet(ada, -25);
  PutInStreet(bob, 25);
  CallMech(tour, ada, bob);
  CallMech(tour, bob, ada);
  AimMech(ada, bob);
  AimMech(bob, ada);
  ada.Hold("W", 1);
  ada.Picture("two mechs");
  // Taken before the pause, with the same key held as before; less than 2 of movement shows that
  // the mech does not obey it.
  const Vector3 place = ada.Place();
  ada.Press("Escape");
  ada.Hold("W", 1);
  EXPECT_LT(Distance(ada.Place(), place), 2) << "it stands under the pause";
  ada.Press("Escape");

  // She joins when both mechs already stand turned, so her copies must have got their headings
  // afterwards.
  Player cleo = tour.Veteran(start);
  tour.Wait(2);
  for (const Player& pilot : {ada, bob})
    for (const bool isTop : {true, false}) {
      const auto heading = [&] {
        const TitanBehavior& mech = RideOf(pilot.Name());
        return (isTop ? mech.topTitanPart : mech.bottomTitanPart)->EulerAngles().y;
      };
      // Compared as a turn and not as plain numbers, since 359 and 1 degrees are only 2 apart.
      EXPECT_LT(std::abs(DeltaAngle(cleo.Ask(heading), pilot.Ask(heading))), 8) << pilot.Name() << isTop;
    }
  PutInStreet(cleo, 0);
  cleo.TurnTo(ada, 0);
  cleo.Picture("a late joiner");
  // Out of the street, so that she does not stand between the two when they shoot.
  cleo.Read([] { PlayerBehavior::MyPlayer()->object.SetPosition({24, 0.2f, 24}); });
  tour.Wait(0.5);

  // Shots of the guns, and then missiles, until the other's mech is a wreck.
  const auto health = [&] { return bob.Ask([] { return RideOf("Bob").health(); }); };
  const int whole = health();
  AimMech(ada, bob);
  ada.Hold("Left Mouse", 1.5);
  ada.Picture("guns");
  tour.Wait(0.5);
  const int afterGuns = health();
  EXPECT_LT(afterGuns, whole);
  const auto isLocked = [] { return bool(RideOf("Ada").TargetDetector().enemyCatchedForHomingMissle); };
  ada.WaitUntil("he is locked", isLocked);
  ada.Picture("locked");
  // Looks away to lose the lock, so that the missiles can be seen to wait for a new one.
  ada.DragAt({700, 500}, {300, 0});
  ada.WaitUntil("she looks past him", [&] { return !isLocked(); });
  ada.KeyDown("Right Mouse");  // they start as soon as they can
  AimMech(ada, bob);
  ada.WaitUntil("he is locked again", isLocked);
  tour.Wait(1.2);
  ada.Picture("missiles");
  bob.Picture("missiles come");
  ada.KeyUp("Right Mouse");
  tour.Wait(3);
  // More than 100 below the value after the guns, so this loss is the missiles'.
  EXPECT_LT(health(), afterGuns - 100);
  // At most 12 bursts of two seconds, each aimed anew, and none once he is out of his mech.
  for (int i = 0; i < 12 && bob.Ask(IsInMech); ++i) {
    AimMech(ada, bob);
    ada.Hold("Left Mouse", 2);
  }
  EXPECT_FALSE(bob.Ask(IsInMech)) << "he is thrown out of the wreck";
  ada.Picture("the wreck");
  bob.WaitForSpawn();
  EXPECT_FALSE(bob.Ask(IsInMech));

  SitOutRound(tour, ada);
  for (Player player : {ada, bob}) {
    player.WaitFor("Hud/PlayOn");
    player.Picture("results of " + player.Name());
  }
  for (Player player : {ada, bob}) player.Tap("Hud/PlayOn");
  for (Player player : {ada, bob}) player.WaitForSpawn();
  for (const Player& player : {ada, bob}) {
    EXPECT_FALSE(player.Ask(IsInMech));
    // The meter starts over with the round and may have gained a little since.
    EXPECT_LT(player.Ask(Meter), 40);
  }
  ada.Picture("the second round");

  // After a broken link he calls a new one, which the others see.
  bob.CutLink();
  tour.Wait(3);
  bob.RestoreLink();
  // Three are Ada, Bob and Cleo: he must be counted once and have a character again.
  bob.WaitUntil("he is back", [] { return Room::PlayerCount() == 3 && PlayerBehavior::MyPlayer(); }, 60);
  bob.WaitForSpawn();
  PutInStreet(ada, -25);
  PutInStreet(bob, 25);
  CallMech(tour, bob, ada);
  // Asked of Ada, because Bob's own game would show his mech even if nobody else saw it.
  EXPECT_TRUE(ada.Ask([] { return bool(CharacterOf("Bob").CurrentCar()); }));
}
