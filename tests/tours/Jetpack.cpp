/*
 * Flies the jetpack from pick-up to loss. The first tour walks onto one, uses up its fuel, waits
 * for the next and dies with it; the second repeats short flights at several frame rates. Heights
 * are compared with the ground measured before take-off, so that must be read while she stands.
 */
#include "combatants/movement/JetpackBehavior.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "foundation/storage/settings.h"
#include "support/Tour.h"
#include "world/objects/JetpackPickUp.h"

namespace {
// Needs a spawned character, and is meant to run inside the player's game, through Ask, Read or
// WaitUntil.
PlayerBehavior& JetpackFlyer() { return *PlayerBehavior::MyPlayer(); }
float FlyersHeight() { return JetpackFlyer().object.Position().y; }
float FlyersFuel() { return JetpackFlyer().tController->jetpack->fuel; }
}  // namespace

TOUR(Jetpack) {
  Player ada = tour.Veteran({.scene = "pvp6_port", .room = "jetpack"});
  ada.Read([] {
    // Three units in front of the pick-up, so that she has to walk into it and does not get it at
    // once.
    JetpackFlyer().object.SetPosition(Scenes::FindAll<JetpackPickUp>().at(0)->object.PointToWorld({0, 0.1f, 3}));
  });
  tour.Wait(1);
  ada.TurnTo(ada.Ask([] { return Scenes::FindAll<JetpackPickUp>().at(0)->object.PointToWorld({0, 1, 0}); }));
  ada.Picture("lies there");
  ada.KeyDown("W");
  ada.WaitUntil("she wears it", [] { return FlyersFuel() == 100; }, 3);
  ada.KeyUp("W");
  tour.Wait(1);
  const float ground = ada.Ask(FlyersHeight);
  ada.KeyDown("Space");
  tour.Wait(2);
  ada.Picture("flies");
  EXPECT_GT(ada.Ask(FlyersHeight), ground + 3);
  const Vector3 start = ada.Place();
  ada.KeyDown("S");
  tour.Wait(2);
  ada.KeyUp("S");
  // The climb is taken out, so only the way along the ground counts.
  EXPECT_GT(ProjectOnPlane(ada.Place() - start, Vector3::Up).Length(), 5) << "she has started from standing";
  // With the waits above this makes 18 s in the air, and 22 s with the next one: a full tank must
  // last longer than the first and be empty by the second.
  tour.Wait(14);
  EXPECT_GT(ada.Ask(FlyersFuel), 0);
  tour.Wait(4);
  EXPECT_EQ(ada.Ask(FlyersFuel), 0);
  ada.KeyUp("Space");
  ada.WaitUntil("she has fallen", [] { return FlyersHeight() < 10; }, 20);

  // Who waits for the next one gets it, and loses it with her life.
  tour.Wait(10);  // until she has recovered from that fall
  ada.WaitForSpawn();
  ada.Read([] {
    JetpackFlyer().object.SetPosition(Scenes::FindAll<JetpackPickUp>().at(0)->object.PointToWorld({0, 0.1f, 0}));
  });
  ada.WaitUntil("she wears the next", [] { return FlyersFuel() == 100; }, 60);

  ada.KeyDown("Space");
  tour.Wait(1);
  ada.Press("Escape");
  // The key is let go while the pause is open. The jetpack must stop all the same, though the
  // flight no longer gets the release.
  ada.KeyUp("Space");
  tour.Wait(0.2);
  EXPECT_FALSE(ada.Ask([] { return JetpackFlyer().tController->jetpack->isFlying; })) << "it would rise on by itself";
  ada.Press("Escape");

  ada.Read([] { JetpackFlyer().DieBy(); });
  tour.Wait(1);
  ada.WaitForSpawn();
  EXPECT_FALSE(ada.Ask([] { return JetpackFlyer().jetpackShow(); }));
}

TOUR(JetpackAtSlowFrames) {
  Player ada = tour.Veteran({.scene = "pvp6_port", .room = "jetpack"});
  ada.Read([] { JetpackBehavior::ActivateNewBalloon(); });
  tour.Wait(1);
  const float ground = ada.Ask(FlyersHeight);
  for (const int framesPerSecond : {10, 15, 20, 60}) {
    tour.frameSeconds = 1.0 / framesPerSecond;
    for (int press = 0; press < 4; ++press) {
      // Fills both the stored fuel and that of the jetpack, so that each press starts alike.
      ada.Read([] { settings::jetpackFuel = JetpackFlyer().tController->jetpack->fuel = 100; });
      ada.KeyDown("Space");
      tour.Wait(1.2);
      EXPECT_GT(ada.Ask(FlyersHeight), ground + 1.5f) << framesPerSecond << " pictures a second, press " << press;
      ada.KeyUp("Space");
      ada.WaitUntil("she has landed", [] { return JetpackFlyer().isGrounded(); });
      // The pause grows from 0.41 to 0.5 s over the four presses, so they fall at different
      // moments within a frame, which lasts 0.1 s at 10 pictures a second.
      tour.Wait(0.41 + 0.03 * press);
    }
  }
}
