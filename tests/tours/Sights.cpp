/*
 * Checks what a player sees through the main camera: scopes, aiming aids, fixed cameras after
 * death, watching a mate, buffs and the cameras of the test range. Statics such as MyPlayer()
 * belong to the game that runs the code, so the same helper reports on Ada or Bob depending on
 * whose Ask or Read it is given to. FourInTeams fills a room and WatchAMate brings its first
 * player to the point where she watches another, from which both spectator tours go on. Much of
 * the rest is a matter of timing: a wait lets a camera finish moving before its angle or place is
 * compared.
 */
#include "buffs/sources/BuffController.h"
#include "combatants/movement/JetpackBehavior.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/aiming/AIMCamera.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/TPSCamera.h"
#include "controls/spectating/SpectatorController.h"
#include "controls/spectating/StaticCamerasController.h"
#include "engine/maths/Maths.h"
#include "engine/picture/Camera.h"
#include "foundation/storage/CustomiseSettings.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/items/ProductItemConverter.h"
#include "match/GameController.h"
#include "support/TourFighting.h"
#include "weapons/aiming/AutoAim.h"
#include "weapons/aiming/OpticalAimHUD.h"
#include "weapons/aiming/PlayerTargetDetector.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

// 70 is the view without a scope throughout these tours; a smaller number means that the picture
// is magnified.
float WorldViewAngle() { return Camera::Main()->fieldOfView; }
// In degrees, and it jumps where a full circle closes. Compare two headings through DeltaAngle,
// not by subtraction.
float Heading() { return Camera::Main()->object.EulerAngles().y; }
int OwnHealth() { return PlayerBehavior::MyPlayer()->health(); }

}  // namespace

// The right mouse button both opens and closes the scope, so a round must leave it closed or the
// next press does the opposite. Each weapon is taken through a shot, a turn and the C key with the
// scope open, then back to the ordinary view.
TOUR(Sights) {
  Player ada = tour.Veteran({.room = "sights", .hasMouse = true});
  Player bob = tour.Veteran({.room = "sights"});
  ada.WalkTo({6, 0, -4});
  bob.WalkTo({6, 0, 5});
  bob.TurnTo(ada);

  const std::pair<const char*, float> views[] = {
      {"Weapon_Rifle01", 55}, {"Weapon_Sniper02", 40}, {"Weapon_Sniper01", 15}, {"Weapon_Crossbow01", 30}};
  for (const auto& [weapon, fieldOfView] : views) {
    SCOPED_TRACE(weapon);
    Hand(ada, weapon);
    // The last shot may have killed him. He has to be up before he can walk, and he may have come
    // back at another place.
    bob.WaitUntil("he is up again", [] { return !PlayerBehavior::MyPlayer()->isDead(); });
    bob.WalkTo({6, 0, 5});
    tour.Wait(1);
    ada.TurnTo(bob);
    ada.Press("Right Mouse");
    tour.Wait(1);
    EXPECT_EQ(ada.Ask(WorldViewAngle), fieldOfView);
    ada.TurnTo(bob, 0.9f);
    ada.Picture(weapon);

    // Full health makes any hit show as a value below 100, whatever harm earlier rounds did.
    bob.Read([] { PlayerBehavior::MyPlayer()->SetHealth(100); });
    ada.Press("Left Mouse");
    bob.WaitUntil("he is hit", [] { return OwnHealth() < 100; }, 2);
    tour.Wait(1);

    const float before = ada.Ask(Heading);
    for (int i = 0; i < 10; ++i) ada.MoveMouse({30, 0});
    tour.Wait(1);
    const float turned = ada.Ask(Heading);
    // Ten moves of 30 must turn the scoped view by more than 3 degrees. The bound is low because
    // one number serves four magnifications, from 55 down to 15.
    EXPECT_GT(DeltaAngle(before, turned), 3);

    ada.Press("C");
    tour.Wait(1);
    EXPECT_EQ(ada.Ask(WorldViewAngle), fieldOfView);
    // C must neither close the scope nor bring the third-person camera back while the aiming
    // camera is on.
    EXPECT_FALSE(ada.Ask([] { return AIMCamera::IsOn() && TPSCamera::instance->IsEnabled(); }))
        << "two cameras at once";
    ada.Press("C");
    tour.Wait(1);
    ada.Press("Right Mouse");
    tour.Wait(1);
    EXPECT_EQ(ada.Ask(WorldViewAngle), 70);
    // The turn made through the scope has to survive its closing. If she faced 40 degrees with the
    // scope open, anything from 28 to 52 passes. Her body, hidden or not while aiming, must be
    // drawn again.
    EXPECT_NEAR(DeltaAngle(turned, ada.Ask(Heading)), 0, 12);
    EXPECT_TRUE(ada.Ask([] { return PlayerBehavior::MyPlayer()->mainRenderer->IsEnabled(); }));
  }

  // Another weapon closes the scope.
  ada.Press("Right Mouse");
  // She still holds the crossbow of the last round, so it is that scope which the rifle has to
  // close.
  tour.Wait(0.5);
  Hand(ada, "Weapon_Rifle01");
  tour.Wait(1);
  EXPECT_EQ(ada.Ask(WorldViewAngle), 70);
  ada.Picture("afterwards");

  // So do a grenade and death, and it opens again afterwards.
  for (const auto& [weapon, fieldOfView] : views)
    for (const bool dies : {false, true}) {
      SCOPED_TRACE(Join(weapon, dies ? " and death" : " and a grenade"));
      // Eight rounds, four weapons with a grenade and with death. The check of the angle after the
      // right button also proves that the round before left the scope fit to open again.
      Hand(ada, weapon);
      tour.Wait(4);
      ada.TurnTo(ada.Place() + Vector3{30, 12, 0});
      ada.Press("Right Mouse");
      tour.Wait(0.5);
      EXPECT_EQ(ada.Ask(WorldViewAngle), fieldOfView);
      if (dies) {
        // 1000 is ten times full health, so one blow is enough. The check after 0.2 seconds falls
        // in the time before she comes back.
        ada.Read([] { PlayerBehavior::MyPlayer()->GetDamage(1000, DamageType::Special, 1); });
        tour.Wait(0.2);
        EXPECT_TRUE(ada.Ask([] { return TPSCamera::instance->IsEnabled(); })) << "she sees herself fall";
        ada.WaitUntil("she is back", [] { return !PlayerBehavior::MyPlayer()->isDead(); });
      } else {
        ada.Hold("G", 0.5);
      }
      tour.Wait(2.5);
      // Both ways of closing must end alike, so one block checks both. The weapon has to hang
      // below her own object again, and neither the weapon nor the scope's display may still think
      // that she aims.
      ada.Read([] {
        const PlayerBehavior& me = *PlayerBehavior::MyPlayer();
        EXPECT_EQ(WorldViewAngle(), 70);
        EXPECT_TRUE(TPSCamera::instance->IsEnabled() && me.mainRenderer->IsEnabled());
        EXPECT_TRUE(me.Weapon()->object.IsBelow(me.object));
        EXPECT_FALSE(me.Weapon()->inOpticalAIM || OpticalAimHUD::instance->modeAimActive);
      });
    }
}

TOUR(AimingAids) {
  Player ada = tour.Veteran({.room = "aids", .hasMouse = true});
  ada.Read([] { CustomiseSettings::AutoZoom = true; });
  Player bob = tour.Veteran({.room = "aids"});
  // Makes a question for Ask or WaitUntil out of an item type. The inner lambda copies the type,
  // because the parameter is gone by the time the question is put.
  const auto holds = [](ItemType type) {
    return [=] { return PlayerBehavior::MyPlayer()->Weapon()->ItemWeapon()->Type == type; };
  };
  ada.WalkTo({6, 0, -4});
  bob.WalkTo({6, 0, 3});

  // Near him the view is drawn onto him, and narrows after a while.
  ada.TurnTo(Vector3{9, 1.2f, 3});
  EXPECT_FALSE(ada.Ask([] { return bool(PlayerTargetDetector::targetInfo.target); }));
  while (!ada.Ask([] { return bool(PlayerTargetDetector::targetInfo.target); })) {
    ada.MoveMouse({-15, 0});
    tour.Wait(0.1);
  }
  tour.Wait(3);
  EXPECT_TRUE(ada.Ask([] { return bool(TPSCamera::instance->mortalHit); }));
  // They stand 7 apart, from z -4 to z 3, so the view narrows by 35 * 7 / 50 = 4.9, from 70 to
  // 65.1.
  EXPECT_NEAR(ada.Ask(WorldViewAngle), 70 - 35 * 7 / 50.0, 1);

  // Her rifle runs dry on him: she draws the pistol.
  bob.Read([] { PlayerBehavior::MyPlayer()->SetIsImmortal(true); });
  ada.Read([] { PlayerBehavior::MyPlayer()->Weapon()->recoilAndScatterPersent = 0; });
  ada.KeyDown("Left Mouse");
  // Ten turns of 0.3 seconds give about 3 seconds of firing, and the wait below allows 3 more. The
  // button stays down throughout, so the change of weapon has to come by itself.
  for (int i = 0; i < 10 && !ada.Ask(holds(ItemType::pistol)); ++i) {
    ada.TurnTo(bob);  // against the kick
    tour.Wait(0.3);
  }
  ada.WaitUntil("she holds the pistol", holds(ItemType::pistol), 3);
  ada.KeyUp("Left Mouse");
  bob.Read([] {
    PlayerBehavior::MyPlayer()->SetIsImmortal(false);
    PlayerBehavior::MyPlayer()->SetHealth(100);
  });
  tour.Wait(1);

  // With her fists she lunges at him, strikes once, and can walk again.
  bob.Read([] { PlayerBehavior::MyPlayer()->SetHealth(100); });
  ada.TurnTo(bob);
  ada.Press("5");
  bob.WaitUntil("he is struck", [] { return OwnHealth() < 100; }, 4);
  tour.Wait(2);
  // More than half his health left after two seconds tells one blow from a series. The distance
  // shows the lunge: she began about 7 away and no other step brought her nearer.
  EXPECT_GT(bob.Ask(OwnHealth), 50);
  EXPECT_LT(Distance(ada.Place(), bob.Place()), 1.5f);
  ada.Press("1");
  ada.WalkTo({6, 0, -2});
}

TOUR(Panorama) {
  // Compares the cameras themselves, so a fixed camera counts as foreign even when it stands in
  // the same place.
  const auto isOwnView = [] { return Camera::Main() == TPSCamera::instance->mainCamera; };
  for (const char* arena : {"pvp1_island", "pvp8_hospital", "pvp6_port"}) {
    Player ada = tour.Veteran({.scene = arena, .room = arena});
    // As long as she is protected the blow below would not kill her, and no fixed camera would
    // appear.
    ada.WaitUntil("her protection is over", [] { return !PlayerBehavior::MyPlayer()->IsImmortal(); });
    ada.Read([] { PlayerBehavior::MyPlayer()->GetDamage(1000, DamageType::Special, 1); });
    ada.WaitUntil("a fixed camera shows the arena", std::not_fn(isOwnView), 3);
    tour.Wait(0.5);
    ada.Picture(arena);
    ada.WaitUntil("she is back", [] { return !PlayerBehavior::MyPlayer()->isDead(); });
    tour.Wait(1);
    EXPECT_TRUE(ada.Ask(isOwnView));
    EXPECT_FALSE(ada.Ask([] { return ChangeCameraUi::instance->_sprite->IsActive(); }));

    // Back before the change has come, she keeps her own view.
    ada.Read([] {
      // Both calls are made in one Read, so Reset arrives before the change of camera has
      // happened. After a second her own view must still be there, and no late change may have
      // slipped through.
      StaticCamerasController::instance->ActivateCamera(0, true);
      StaticCamerasController::instance->Reset(true);
    });
    tour.Wait(1);
    EXPECT_TRUE(ada.Ask(isOwnView));
    ada.Quit();
  }
}

/// The first of four dies in an assault, and watches him.
static Player WatchAMate(Tour& tour, const std::vector<Player>& players) {
  Player ada = players[0];
  PlayRule(ada, "IslandAssault");
  tour.Wait(2);
  ada.WaitForSpawn();
  ada.WaitUntil("her protection is over", [] { return !PlayerBehavior::MyPlayer()->IsImmortal(); });
  // G is still down when she dies, and this function does not let go of it. Spectator releases it
  // once she is back and then checks that her controls work.
  ada.KeyDown("G");
  tour.Wait(0.3);
  ada.Read([] { PlayerBehavior::MyPlayer()->GetDamage(1000, DamageType::Special, 1); });
  ada.WaitUntil(
      "she watches her mate",
      [] {
        // Nobody may be watched yet, so the reference is tested first. It is not enough that a
        // mate has been picked: the camera must really be aimed at him.
        const Ref<PlayerBehavior>& watched = SpectatorController::instance->CurrentCameraTarget();
        return watched && watched->IsTeammate() && TPSCamera::instance->cameraTarget.Get() == &watched->object;
      },
      4);
  // Ada's game knows the mate by his id alone. Asking each player for their own id finds the
  // Player through which the tour can steer him.
  return *std::ranges::find_if(players, [&](const Player& player) {
    return player.Ask([] { return PlayerBehavior::ID(); }) ==
           ada.Ask([] { return SpectatorController::instance->CurrentCameraTarget()->ownerId(); });
  });
}

static std::vector<Player> FourInTeams(Tour& tour) {
  std::vector<Player> players;
  for (int i = 0; i < 4; ++i) players.push_back(tour.Veteran({.room = "watch", .mode = TypeGame::TDM}));
  return players;
}

TOUR(SpectatorOfTheLastMate) {
  const std::vector<Player> players = FourInTeams(tour);
  Player ada = players[0], mate = WatchAMate(tour, players);
  const auto eye = [] { return Camera::Main()->object.Position(); };
  // Keeps her dead, so that she goes on watching for the whole tour.
  ada.Read([] { PlayerBehavior::MyPlayer()->canRespawnNow = false; });
  // He runs when he falls, so a camera that lost hold of him would show it as a jump.
  for (const char* key : {"W", "Left Shift"}) mate.KeyDown(key);
  tour.Wait(1.3);
  mate.Read([] { PlayerBehavior::MyPlayer()->GetDamage(1000, DamageType::Special, 1); });
  const Vector3 fallen = ada.Ask(eye);
  // Looks after every frame instead of once at the end, since a jump could last a single frame and
  // be over again.
  for (double time = 0; time < 1.5; time += tour.frameSeconds) {
    tour.Wait(tour.frameSeconds);
    EXPECT_LT(Distance(ada.Ask(eye), fallen), 1) << "the view jumps aside after " << time;
  }
  mate.Press("Escape");
  mate.Tap("Hud/Leave");
  tour.Wait(1);
  EXPECT_LT(Distance(ada.Ask(eye), fallen), 5) << "she does not follow him into the sky";
}

TOUR(Spectator) {
  const std::vector<Player> players = FourInTeams(tour);
  Player ada = players[0], mate = WatchAMate(tour, players);
  mate.TurnTo(mate.Ask([] { return PlayerBehavior::MyPlayer()->object.PointToWorld({5, 1, -5}); }));
  // The angle between her view and his, on the ground plane. Without the projection the camera's
  // tilt would count as looking aside.
  const auto aside = [] {
    const SceneObject& watched = SpectatorController::instance->CurrentCameraTarget()->object;
    return Angle(ProjectOnPlane(TPSCamera::instance->object.Forward(), Vector3::Up), watched.Forward());
  };
  ada.WaitUntil("she looks where he looks", [&] { return aside() < 10; }, 2);
  ada.Picture("watching");
  ada.DragAt({900, 400}, {200, 0});
  EXPECT_GT(ada.Ask(aside), 20) << "or around him";
  ada.Press("Escape");
  ada.WaitFor("Hud/Resume");
  ada.Press("Escape");
  ada.WaitFor("pause");
  ada.Picture("watching after a pause");
  // Coming back must undo all of it: the camera returns to her own figure, the controls can be
  // touched, and a drag turns the view.
  ada.WaitUntil("she is back", [] { return !PlayerBehavior::MyPlayer()->isDead(); });
  ada.KeyUp("G");
  tour.Wait(1);
  EXPECT_TRUE(ada.Ask([] { return TPSCamera::instance->cameraTarget.Get() == &PlayerBehavior::MyPlayer()->object; }));
  for (const char* control : {"joystick", "jump", "fire", "pause"}) EXPECT_TRUE(ada.CanTap(control)) << control;
  const auto direction = [] { return TPSCamera::instance->object.Forward(); };
  const Vector3 before = ada.Ask(direction);
  ada.DragAt({900, 400}, {200, 0});
  EXPECT_GT(Angle(before, ada.Ask(direction)), 10) << "she can look around";
}

TOUR(Supplies) {
  Player ada = tour.Veteran({.room = "supplies"});
  ada.WalkTo({6, 0, -4}, 0.3f);
  ada.TurnTo(Vector3{6, 0, 3});
  ada.Read([] {
    for (const char* id : {"Boost_Speed", "Boost_Regeneration"}) {
      const auto drink = ItemAs<ItemConsumableCooldown>(ProductItemConverter::Make(id));
      BuffController::OnUseBoost(*drink);
    }
    // The fire lies 2.5 from where she stands, near enough to burn her. Walking to z -9 takes her
    // away from it before the gas is pictured.
    GameController::instance->SetZone("Zone_Gas", {8, 0, 9}, {-1, "Weapon_ZombieGrenade"});
    GameController::instance->SetZone("Zone_Fire", {6, 0, -1.5f}, {-1, "Weapon_Fire01"});
  });
  tour.Wait(2);
  ada.Picture("fire");
  ada.WaitUntil("it burns her", [] { return OwnHealth() < 80; }, 4);
  ada.WalkTo({6, 0, -9});
  ada.TurnTo(Vector3{8, 1, 9});
  // The title shows while the finger is down, so the picture and the check have to happen inside
  // the hold.
  ada.HoldOn("buff", [&] {
    tour.Wait(3.5);
    ada.Picture("gas");
    EXPECT_TRUE(ada.Sees("Market/Boost_Speed_title"));
  });

  ada.Read([] {
    BuffController::OnUseBoost(*ItemAs<ItemConsumableCooldown>(ProductItemConverter::Make("Boost_Damage")));
    PlayerBehavior::MyPlayer()->GetSpeedNegative(-30, 3);
  });
  ada.Tap("crouch");
  // A hold of 0.1 must not count as one; the same button held for half a second below opens the
  // title.
  ada.HoldOn("regeneration", 0.1);
  tour.Wait(0.5);
  EXPECT_FALSE(ada.Sees("Buffs/heart_title")) << "a short touch opens nothing";
  ada.HoldOn("regeneration", [&] {
    tour.Wait(0.5);
    ada.Picture("buffs");
    EXPECT_TRUE(ada.Sees("Buffs/heart_title"));
  });
  ada.Tap("stand");

  // The converter makes a sample item, and the inventory counts what matches it.
  const auto medkits = [] {
    return InventoryController::Inventory()->GetCountItem(ProductItemConverter::Make("Medkit_Bandage"));
  };
  ada.Press("H");
  tour.Wait(0.7);
  ada.Picture("medkit");
  ada.WaitUntil("she is healed", [] { return OwnHealth() == 100; }, 2);
  tour.Wait(1.5);
  EXPECT_EQ(ada.Ask(medkits), 4);
  // Time enough for the boosts to run out; their button must then be gone.
  tour.Pass(35);
  EXPECT_FALSE(ada.Sees("buff"));
}

TOUR(Cameras) {
  Player ada = tour.Veteran({.scene = "Range", .room = "range"}),
         bob = tour.Veteran({.scene = "Range", .room = "range"});
  // The depth must be more than 1, which also rules out a figure behind the camera, and the chest
  // must keep clear of the picture's edges.
  const auto isInView = [] {
    const Vector3 place = Camera::Main()->WorldToViewport(PlayerBehavior::MyPlayer()->chestTransform->Position());
    return place.z > 1 && Rect{0.1f, 0.1f, 0.8f, 0.8f}.Contains({place.x, place.y});
  };
  ada.Tap("Cameras");
  for (const char* camera : {"Follow", "Trail", "Orbit", "Drag", "Fly", "Chase", "Own"}) {
    ada.Tap(camera);
    ada.Hold("W", 0.3);
    tour.Wait(2);
    EXPECT_TRUE(ada.Ask(isInView)) << camera;
  }
  // These two do not keep her in view, so the test is whether the camera comes within 12 of a
  // fixed place.
  for (const char* camera : {"Tow", "Race"}) {
    ada.Tap(camera);
    tour.Wait(2);
    EXPECT_LT(ada.Ask([] { return Distance(Camera::Main()->object.Position(), {-10, 0, -31}); }), 12) << camera;
  }

  // Two fingers that part bring the orbit nearer.
  ada.Tap("Orbit");
  for (int frame = 0; frame <= 11; ++frame) {
    const TouchPhase phase = frame == 0 ? TouchPhase::Began : frame == 11 ? TouchPhase::Ended : TouchPhase::Moved;
    ada.Read([&] {
      // The fingers lie 30 either side of 640 at first, 60 apart, and part by 3 a frame: 63, 66,
      // up to 93 at frame 11. One feed per frame lets each step be read as a movement.
      for (const int finger : {0, 1}) Input::FeedTouch(finger, phase, {640 + (finger - 0.5f) * (60 + 3 * frame), 380});
    });
    tour.Wait(tour.frameSeconds);
  }
  const auto orbit = [] {
    return Distance(Camera::Main()->object.Position(), PlayerBehavior::MyPlayer()->chestTransform->Position());
  };
  // Nine steps of 3 count, at 0.05 each: 4.5 - 1.35 = 3.15.
  EXPECT_NEAR(ada.Ask(orbit), 4.5 - 9 * 3 * 0.05, 0.2);

  // The stick follows a finger in its second zone, and lets go with it.
  ada.Tap("Own");
  const Vector3 before = ada.Place();
  ada.DragBy("stick zone", {0, 30}, 1);
  tour.Wait(1);
  const Vector3 after = ada.Place();
  EXPECT_GT(Distance(before, after), 1);
  tour.Wait(1);
  // The finger has gone, so a second later she must stand where she stood.
  EXPECT_LT(Distance(after, ada.Place()), 0.1f);

  ada.Tap("Scope");
  tour.Wait(0.5);
  EXPECT_EQ(ada.Ask(WorldViewAngle), 15);
  ada.Tap("Own");
  tour.Wait(0.5);
  EXPECT_EQ(ada.Ask(WorldViewAngle), 70);

  ada.Tap("Crosshair");
  ada.Tap("Jetpack");
  ada.KeyDown("Space");
  tour.Wait(2);
  EXPECT_GT(ada.Place().y, 4);
  ada.Picture("jetpack");
  // Asked in Bob's game, where Ada is a figure driven from afar: her flames have to start and stop
  // for others too, not just for her.
  const auto seesFlames = [] { return CharacterOf("Ada").tController->jetpack->reactiveFire->IsActive(); };
  EXPECT_TRUE(bob.Ask(seesFlames));
  ada.KeyUp("Space");
  ada.WaitUntil("she has landed", [] { return PlayerBehavior::MyPlayer()->object.Position().y < 0.5f; });
  EXPECT_FALSE(bob.Ask(seesFlames));
}
