/*
 * Sets off blasts, rockets, homing missiles, mines, sticky charges, waves, arrows and grenades in
 * small built scenes and checks whom they hurt, how much, and what stays behind. GAME_TEST cases
 * play in a single scene around a Gunner, whose player is the local one. TEST cases run one or two
 * games through TestMatch, and what belongs to one game goes through In or Ask. Many charges skip
 * the weapon and come from PlaceCharge, which needs a local player first. Frames are then stepped,
 * and the outcome is read from the dummies' hits, from health and from BlastCount.
 */
#include "combatants/movement/PlayerStateController.h"
#include "combatants/movement/ThirdPersonController.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Resources.h"
#include "engine/network/Network.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/renderers/Line.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "foundation/Team.h"
#include "foundation/storage/settings.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/items/ProductItemConverter.h"
#include "match/deathmatch/TDMManager.h"
#include "npc/mobs/MobBehavior.h"
#include "npc/mobs/MobWeapon.h"
#include "support/GameTest.h"
#include "support/Gunner.h"
#include "support/TestCars.h"
#include "support/TestMatch.h"
#include "support/TestView.h"
#include "weapons/effects/ExplosionEffects.h"
#include "weapons/effects/WeaponParts.h"
#include "weapons/explosives/FieldOfView.h"
#include "weapons/explosives/GrenadeWeapon.h"
#include "weapons/explosives/OnChargeExplosionHoming.h"
#include "weapons/explosives/OnChargeRocket.h"
#include "weapons/explosives/StickyCharges.h"
#include "weapons/explosives/TrajectoryUI.h"
#include "weapons/firing/Turret.h"
#include "weapons/projectiles/OnChargeWave.h"

namespace {

/// The local player's, at rest, and for 40.
template <typename Charge = OnChargeExplosion>
Charge& PlaceCharge(const std::string& id, Vector3 place) {
  // The component asked for must be on the prefab, since the result of Find is dereferenced at
  // once. Name a derived type where a case needs its own methods or fields.
  Charge& charge = *Network::Create("Grenade/" + id, place, Quaternion::Identity).Find<Charge>();
  // The local player is dereferenced here, so a Gunner or SpawnAll has to come first, and in a
  // match the call belongs inside In.
  charge.InitCharge(place, place, 40, {}, Layers::None, PlayerBehavior::MyPlayer()->Weapon());
  return charge;
}

// Counts the blast effects that are in the scene now, not the blasts so far: an old one drops out
// when its effect is gone. A case that wants to see just its second blast waits a few hundred
// steps first.
int BlastCount() { return static_cast<int>(Scenes::FindAll<ExplosionAudio>().size()); }

// Puts two grenades into the store and one stack into the hand. The steps let the change of
// weapons finish; if something else were held then, the cast to a reference would throw
// std::bad_cast.
GrenadeWeapon& TakeGrenade(Gunner& gunner) {
  const ItemPtr grenades = ProductItemConverter::Make("Weapon_Frag01", 2);
  InventoryController::Inventory()->AddItem(StorageType::stored, grenades);
  gunner.manager.equipedManager->EquipWeapon(grenades->Id, grenades, false);
  Steps(8);
  return dynamic_cast<GrenadeWeapon&>(*gunner.player.Weapon());
}

int GrenadesLeft() {
  // The stack is looked up by a freshly made item of the same kind. Nothing found means that the
  // last one is used up, hence 0.
  const ItemPtr left =
      InventoryController::Inventory()->GetItem(StorageType::stored, ProductItemConverter::Make("Weapon_Frag01"));
  return left ? left->Count() : 0;
}

}  // namespace

GAME_TEST(Blast, HurtsEachOnceWhomItSeesAndPullsNothingIn) {
  Gunner gunner;
  // From the blast at x = 0, one stands 2 m away in the open, one 9 m away, and one 3 m away
  // behind the box at x = -1.5.
  Dummy &near = Dummy::At({2, 0, 20}), &far = Dummy::At({9, 0, 20}), &hidden = Dummy::At({-3, 0, 20});
  AddTestBox({-1.5f, 2, 20}, {0.2f, 4, 6});
  RigidBody& plank = SceneObject::Create("plank").Add<RigidBody>();  // only its end reaches into the blast
  plank.usesGravity = false;
  // The plank is 8 long and centred at z = 28, so its end lies at z = 24, 4 m from the blast, and
  // its middle 8 m. Without gravity, a velocity other than zero can only come from the blast.
  plank.object.SetPosition({0, 3, 28});
  plank.object.Add<BoxCollider>().SetSize({0.2f, 0.2f, 8});

  PlaceCharge("Weapon_Frag01", {0, 0.2f, 20}).BlowUp();
  Steps(20);
  // Comparing the whole list checks the number of hits as well as their strength: a second hit
  // would make it longer.
  EXPECT_EQ(near.hits, std::vector{40.0f});
  EXPECT_TRUE(far.hits.empty() && hidden.hits.empty());
  EXPECT_EQ(plank.Velocity(), Vector3::Zero);
  EXPECT_EQ(BlastCount(), 1);
  EXPECT_FALSE(Scenes::Find<OnChargeExplosion>());
}

GAME_TEST(Blast, HurtsTheShooterToo) {
  Gunner gunner;
  gunner.player.ressurect();
  gunner.Take("Weapon_Launcher01");
  // The near face of the wall is at z = 2.9, so the shot bursts close enough to reach the one who
  // fired it.
  AddTestBox({0, 2, 3}, {6, 4, 0.2f});
  gunner.Tap();
  Steps(30);
  EXPECT_EQ(gunner.player.health(), 30);
}

TEST(Blast, APeerWhoSetsOffHundredsLeavesOnlyAFewToBeShown) {
  TestMatch match(2);
  match.SpawnAll();
  for (int frame = 0; frame < 10; ++frame) {
    // Ten frames of 30 make 300 charges, each destroyed as soon as it is made. Destroying them is
    // enough for the other game to show blasts, and it must hold 24 of them, not 300.
    match.In(1, [] {
      for (int i = 0; i < 30; ++i) Network::Destroy(Network::Create("Grenade/Weapon_Frag01", {}, Quaternion::Identity));
    });
    match.Step();
  }
  match.Step(5);
  EXPECT_EQ(match.Ask(0, BlastCount), 24);
}

TEST(Rocket, IsGoneFromItsTubeInEveryGameUntilTheNextIsLoaded) {
  TestMatch match(2);
  match.SpawnAll();
  match.In(0, [&] { HandWeapon(match.Player(0), "Weapon_Rocket01"); });
  match.Seconds(1);
  // Ask runs this inside the game it names, so each game is judged by its own object of the same
  // player's weapon.
  const auto isLoaded = [&] {
    return match.Player(0).Weapon()->object.Find<DisableObjectOnShoot>()->obj[0]->IsActiveSelf();
  };
  for (const int rounds : {0, 1}) {
    match.In(0, [&] { match.Player(0).Weapon()->SetChargerAmmoNew(rounds); });
    match.Seconds(0.2);
    for (const int game : {0, 1}) EXPECT_EQ(match.Ask(game, isLoaded), rounds == 1);
  }
  // The pistol comes between so that the launcher is really taken up anew. It is emptied at once,
  // and the other game must not show a rocket in it from the start.
  match.In(0, [&] { HandWeapon(match.Player(0), "Weapon_Pistol01"); });
  match.Seconds(1);
  match.In(0, [&] { HandWeapon(match.Player(0), "Weapon_Rocket01")->SetCurrAmmo(0); });
  match.Seconds(1);
  EXPECT_FALSE(match.Ask(1, isLoaded)) << "empty when it is taken up";
}

GAME_TEST(Rocket, ExplodesOnceInACorner) {
  Gunner gunner;
  // The boxes span x from -2 to 0 and from 0 to 2. A rocket flying along x = 0 meets both at once,
  // and two contacts must still give one blast and one hit.
  for (const float x : {-1.0f, 1.0f}) AddTestBox({x, 2, 25}, {2, 4, 1});
  Dummy& dummy = Dummy::At({2, 0, 23});
  // Damage is copied before the steps because the rocket is gone after them, and a reference to it
  // would be of no use.
  const float damage = PlaceCharge<OnChargeRocket>("Weapon_Rocket01", {0, 1, 20}).Damage;
  Steps(30);
  EXPECT_EQ(dummy.hits, std::vector{damage});
  EXPECT_EQ(BlastCount(), 1);
  EXPECT_FALSE(Scenes::Find<OnChargeRocket>());
}

GAME_TEST(Rocket, HurtsInTheFrameInWhichItHits) {  // who drives fast is gone in the next
  Gunner gunner;
  AddTestBox({0, 2, 25}, {6, 4, 1});
  const Dummy& dummy = Dummy::At({2, 0, 23});
  // The wall's face is at z = 24.5, 1 m ahead. The single step of 1/15 s must cover that way and
  // also deal the hit; nothing may be put off to a later frame.
  PlaceCharge<OnChargeRocket>("Weapon_Rocket01", {0, 1, 23.5f});
  Steps(1, 1 / 15.0f);
  EXPECT_EQ(dummy.hits.size(), 1u);
}

GAME_TEST(Rocket, MayStickUntilItsTimeIsUpOrEndInTheAir) {
  Gunner gunner;
  AddTestBox({0, 2, 25}, {6, 4, 1});
  OnChargeRocket& sticky = PlaceCharge<OnChargeRocket>("Weapon_Rocket01", {0, 1, 20});
  sticky.stickyBomb = true;
  // At 60 steps a second, 55 steps are 0.92 s, so the rocket still hangs on the wall's face at z =
  // 24.5. Ten more make 1.08 s, and its time is up.
  sticky.lifeTime = 1;
  Steps(55);
  EXPECT_NEAR(sticky.object.Position().z, 24.4f, 0.3f);
  Steps(10);
  EXPECT_EQ(BlastCount(), 1);

  // Long enough for the first blast's effect to go, or the search for ExplosionAudio below might
  // find that one.
  Steps(300);
  OnChargeRocket& flak = PlaceCharge<OnChargeRocket>("Weapon_Rocket01", {20, 5, 0});
  flak.explosionAfterDeactivate = true;
  // From z = 0 it should burst 10 m on. It moves a whole frame at a time and so ends a little
  // beyond, which the 10.7 with its tolerance allows for.
  flak.distanceDeactivate = 10;
  Steps(40);
  EXPECT_NEAR(Scenes::Find<ExplosionAudio>()->object.Position().z, 10.7f, 0.8f);
}

GAME_TEST(Rocket, StopsEachCarThatHasNoArmour) {
  Gunner gunner;
  const std::vector<std::string> ids = CatalogueVehicles([](CarType type) { return type != CarType::Titan; });
  for (const std::string& id : ids) {
    EntityBehavior& car = ParkVehicle(id, {0, 0.1f, 12});
    Steps(30);
    gunner.Take("Weapon_Rocket01");
    gunner.aim = {0, 0.8f, 12};
    gunner.Tap();
    Steps(60);
    // Multiplying keeps the test for less than a fifth in whole numbers: of 1000, 199 burns
    // because 995 < 1000, and 200 does not. Cars and motorcycles must get there by one rocket, the
    // other types must not.
    const bool isBurning = 5 * car.health() < car.maxHealth();  // soon it blows up
    EXPECT_EQ(isBurning, car.Type == CarType::Car || car.Type == CarType::Motorcycle) << id << " " << car.health();
    // The next vehicle is parked on the same spot, so this one has to be gone at once.
    DestroyNow(car.object);
  }
}

GAME_TEST(HomingCharge, ClearsAWallFollowsItsTargetAndEndsWithIt) {
  Gunner gunner;
  // The wall is 6 high and stands between the start at z = 5 and the target at z = 60, so a
  // straight flight at height 1 would end in it.
  AddTestBox({0, 3, 35}, {20, 6, 1});
  Dummy& dummy = Dummy::At({0, 0, 60});
  PlaceCharge<OnChargeExplosionHoming>("Weapon_Homing01", {0, 1, 5}).Chase(dummy);
  Steps(60);
  // Moved 8 m aside in mid-flight: a charge that went on to the old place would not give the one
  // hit expected.
  dummy.object.SetPosition({8, 0, 60});
  Steps(150);
  EXPECT_EQ(dummy.hits.size(), 1u);

  Steps(200);
  PlaceCharge<OnChargeExplosionHoming>("Weapon_Homing01", {0, 1, 5}).Chase(dummy);
  Steps(20);
  // With its target gone after 20 steps of flight, the charge must blow up by itself. The 200
  // steps before leave no effect of the first one to be counted.
  DestroyNow(dummy.object);
  Steps(20);
  EXPECT_EQ(BlastCount(), 1);
}

/// It aims at the driver's head, which a low one has in the open.
GAME_TEST(HomingCharge, HurtsEachVehicleFromAllSides) {
  Gunner gunner;
  for (const std::string& id : CatalogueVehicles([](CarType) { return true; }))
    for (const float side : {0.0f, 70.0f, 180.0f, 250.0f}) {
      EntityBehavior& vehicle = ParkVehicle(id, {0, 0.1f, 60});
      Steps(10);
      const int before = vehicle.health();
      // A start 18 m from the middle of the vehicle, turned about it: side 0 gives z = 78, side
      // 180 gives z = 42.
      const Vector3 from = Vector3{0, 1.5f, 60} + Quaternion::Euler(0, side, 0) * Vector3{0, 0, 18};
      PlaceCharge<OnChargeExplosionHoming>("Weapon_Homing01", from).Chase(vehicle);
      Pass(2);
      // The full 40 must arrive, neither weakened by distance nor dealt twice, for instance to
      // both the driver's place and the hull.
      EXPECT_EQ(vehicle.health(), before - 40) << id << " " << side;
      DestroyNow(vehicle.object);
    }
}

/// Whoever lies there, and whatever is parked, is below the point that it aims at.
GAME_TEST(HomingCharge, HurtsLittleFromAfar) {
  constexpr float away = 4;
  Gunner gunner;
  const auto blowUp = [](Vector3 place) {
    OnChargeExplosion& missile = PlaceCharge("Weapon_Homing01", place + Vector3::Up);
    missile.object.SetPosition(place);  // what never moved touches nothing that stands
    missile.BlowUp();
    Pass(0.5f);
  };
  for (const std::string& id : CatalogueVehicles([](CarType) { return true; })) {
    EntityBehavior& vehicle = ParkVehicle(id, {0, 0.1f, 60});
    Steps(10);
    const int before = vehicle.health();
    // The ray finds the hull at height 1, and the blast goes 4 m in front of that point. Measuring
    // from the hull gives long and short vehicles the same gap: a hull met at z = 62 puts it at z
    // = 66.
    blowUp(Physics::CastRay({0, 1, 80}, -Vector3::Forward).point + Vector3::Forward * away);
    // Of the 40 that a direct hit deals, between 4 and 12 may arrive here.
    EXPECT_NEAR(before - vehicle.health(), 8, 4) << id;
    DestroyNow(vehicle.object);
  }
  gunner.player.ressurect();
  gunner.player.playerStateController->LieDown();
  // Time to get down before health and position are taken.
  Steps(90);
  const int before = gunner.player.health();
  blowUp(gunner.player.object.Position() + Vector3{away, 0.3f, 0});
  EXPECT_NEAR(before - gunner.player.health(), 10, 4);
}

/// Boards and shut doors, wherever a frame begins.
GAME_TEST(HomingCharge, HurtsNobodyThroughAWallAndFliesThroughNone) {
  Gunner gunner;
  AddTestBox({0, 5, 35}, {20, 10, 0.1f});
  Dummy &behind = Dummy::At({0, 0, 36}), &before = Dummy::At({2, 0, 33});
  size_t blasts = 0;
  // Twelve starts, 0.17 m apart, at three frame rates give 36 flights. The frames end at ever
  // different distances from a wall 0.1 m thick, so a charge that tested just its end points would
  // slip through in some of them.
  for (const float framesPerSecond : {30.0f, 60.0f, 120.0f})
    for (float start = 25; start < 27; start += 0.17f, ++blasts) {
      PlaceCharge<OnChargeExplosionHoming>("Weapon_Homing01", {0, 1, start}).Chase(behind);
      Pass(1, 1 / framesPerSecond);
      EXPECT_TRUE(behind.hits.empty()) << framesPerSecond << " " << start;
    }
  // Proves that each charge did burst on the near side. Without it, charges that never went off
  // would pass as well, since the one behind would be unhurt all the same.
  EXPECT_EQ(before.hits.size(), blasts);
}

/// It comes through a window, or over the handlebars.
TEST(HomingCharge, HurtsTheVehicleWhoseDriverItMeets) {
  for (const auto& [id, turn] : {std::pair("_moto_street", 0.0f), {"_car_hatch", 0}, {"_car_van", 180}}) {
    TestMatch match(2);
    // Each game parks its own car before anybody spawns, with the same turn in both.
    for (const int game : {0, 1})
      match.In(game, [&] { ParkCar(id, {0, 0.1f, 50}).object.SetRotation(Quaternion::Euler(0, turn, 0)); });
    match.SpawnAll();
    match.In(0, [&] { HandWeapon(match.Player(0), "Weapon_Pistol01"); });
    match.Seconds(5);
    match.In(1, [] { AskForSeat(CarOfView()); });
    match.Seconds(2);
    // The charge belongs to game 0 while the driver sits in game 1, where the loss is read. So the
    // damage must cross the network, and go to the car in full although the driver is what is
    // aimed at.
    match.In(0, [] { PlaceCharge<OnChargeExplosionHoming>("Weapon_Homing01", {0, 1, 20}).Chase(CarOfView()); });
    match.Seconds(2.5);
    EXPECT_EQ(match.Ask(1, [] { return CarOfView().maxHealth() - CarOfView().health(); }), 40) << id;
  }
}

GAME_TEST(RemoteCharge, TheEleventhSetsOffTheFirstAndOneThatIsRemovedSilencesNoOther) {
  Gunner gunner;
  std::vector<Ref<OnChargeExplosionWidhDetonator>> laid;
  // Laid 20 m apart, so that no blast can reach the next charge and confuse the count.
  for (int i = 0; i < 11; ++i)
    laid.push_back(PlaceCharge<OnChargeExplosionWidhDetonator>("Weapon_Remote01", {20.0f * i, 0.5f, 30}));
  Steps(20);
  // A Ref tests false once its object is gone. The eleventh pushes out the oldest, laid[0], and
  // ten stay on the player's list.
  EXPECT_FALSE(laid[0]);
  EXPECT_EQ(gunner.player.listDetonatorGrenade.size(), 10u);
  EXPECT_EQ(BlastCount(), 1);

  // Hung below the player, this is the one that DeactivateGrenade takes away without a blast. The
  // other nine go off, and with the first blast, whose effect is still there, that makes 10.
  laid[1]->object.SetParent(&gunner.player.object);
  gunner.player.DeactivateGrenade();
  gunner.player.ExplosionAllGrenade();
  Steps(20);
  EXPECT_EQ(BlastCount(), 10);
  EXPECT_FALSE(gunner.player.HaveLaidC4());
}

TEST(Mine, SparesMatesButNobodyWhereThereAreNoTeams) {
  for (const bool areMates : {true, false}) {
    TestMatch match(2, areMates ? TypeGame::TDM : TypeGame::deathmath);
    match.SpawnAll();
    match.In(0, [&] {
      if (areMates) {
        // Switched off, it is there to be found but does not run a match of its own.
        SceneObject::Create("teams").Add<TDMManager>().SetEnabled(false);
        for (const int game : {0, 1}) match.Player(game).SetLocalTeam(Team(1));
        // A failed ASSERT leaves just this lambda, not the case: the mine would not be laid, and
        // the waiting below would go on.
        ASSERT_TRUE(PlayerBehavior::IsTeammate(match.Player(1)));
      }
      PlaceCharge("Weapon_Mine01", match.Player(1).object.Position() + Vector3{1, 0.5f, 0}).ThrowGrenade({}, false);
    });
    match.Seconds(1.5);
    // Both games must agree: no blast for a mate, exactly one where there are no teams.
    for (const int game : {0, 1}) EXPECT_EQ(match.Ask(game, BlastCount), areMates ? 0 : 1);
  }
}

TEST(Mine, WaitsForWhoLaidItOnlyInARoom) {
  for (const bool isOffline : {false, true}) {
    TestMatch match(1);
    match.SpawnAll();
    match.In(0, [&] {
      settings::SetOfflineMode(isOffline);
      // The mine lies 1 m from its own layer, who is the only one around. In a room it goes off
      // beside him; offline it stays quiet.
      PlaceCharge("Weapon_Mine01", match.Player(0).object.Position() + Vector3{1, 0.5f, 0}).ThrowGrenade({}, false);
    });
    match.Seconds(1.5);
    EXPECT_EQ(match.Ask(0, BlastCount), isOffline ? 0 : 1);
  }
}

TEST(RemoteCharge, GoesWithoutABlastWhenWhoLaidItLeaves) {
  TestMatch match(2);
  match.SpawnAll();
  match.In(1, [] { PlaceCharge("Weapon_Remote01", {0, 0.5f, 30}).ThrowGrenade({}, false); });
  match.Seconds(1);
  const auto isThere = [] { return bool(Scenes::Find<OnChargeExplosion>()); };
  // Shows that the charge had reached game 0, so that its absence later means something.
  // Destroying a charge can leave a blast in other games; here the owner's leaving must not.
  EXPECT_TRUE(match.Ask(0, isThere));
  match.End(1);
  match.Seconds(1);
  EXPECT_FALSE(match.Ask(0, isThere));
  EXPECT_EQ(match.Ask(0, BlastCount), 0);
}

TEST(StickyCharge, GoesWithItsCarrierInEveryGameAndObeysOnlyItsOwner) {
  TestMatch match(2);
  match.SpawnAll();
  match.In(0, [&] {
    const Vector3 chest = match.Player(1).object.Position() + Vector3::Up;
    // It starts 3 m behind the other player, with his chest as the only point of its path, and so
    // sticks to him.
    PlaceCharge("Weapon_Remote01", chest - Vector3::Forward * 3).ThrowGrenade({chest}, false);
  });
  match.Seconds(1);
  const auto charge = [] { return Scenes::Find<OnChargeExplosionAdhesive>(); };

  // Its owner cannot hang it onto itself or far away, and nobody else can move it at all.
  match.In(0, [&] {
    NetView& view = *charge()->netView();
    view.Call("AttachToParent", To::Others, view.number, "model", Vector3::Zero, Quaternion::Identity);
    view.Call("AttachToParent", To::Others, match.Player(0).viewId(), "Head", Vector3::Up * 9000, Quaternion::Identity);
  });
  match.In(1, [&] {
    // Game 1 carries the charge but does not own it, so its call must be ignored. Then the carrier
    // walks 2 m, and the charge has to come along.
    charge()->netView()->Call("AttachToParent", To::Others, match.Player(0).viewId(), "Head", Vector3::Zero,
                              Quaternion::Identity);
    PlayerBehavior::MyPlayer()->object.Move({0, 0, 2});
  });
  match.Seconds(1.5);
  for (const int game : {0, 1})
    match.In(game, [&] {
      // Still hanging on player 1 in both games means that all three calls were refused; the
      // distance shows that it also followed him.
      EXPECT_TRUE(charge()->object.IsBelow(match.Player(1).object));
      EXPECT_LT(Distance(charge()->object.Position(), match.Player(1).GetPositionForChargeHit()), 0.7f);
    });
  match.End(1);
  match.Seconds(1);
  match.In(0, [&] {
    EXPECT_FALSE(charge());
    EXPECT_EQ(BlastCount(), 0) << "nobody would be hurt by it";
  });
}

GAME_TEST(StickyCharge, TwoThatMeetInTheAirHangTogether) {
  Gunner gunner;
  settings::SetOfflineMode(true);
  OnChargeExplosion &one = PlaceCharge("Weapon_Remote01", {0, 3, 9}),
                    &other = PlaceCharge("Weapon_Remote01", {0, 3, 9.1f});
  for (OnChargeExplosion* charge : {&one, &other}) charge->ThrowGrenade({}, false);
  Steps(5);
  // Exactly one must hang below the other. Two equal answers would mean that they did not join, or
  // that each was the other's parent.
  EXPECT_NE(one.object.IsBelow(other.object), other.object.IsBelow(one.object));
}

GAME_TEST(Arrows, EachHurtsOnceAndADartAHeadTheMore) {
  Gunner gunner;
  Dummy& dummy = Dummy::At({0, 0, 6});
  for (const auto& [id, height] :
       {std::pair("Weapon_Crossbow01", 1.63f), {"Weapon_Dart01", 0.5f}, {"Weapon_Dart01", 2.1f}}) {
    gunner.Take(id);
    gunner.aim = {0, height, 5.8f};
    gunner.Tap();
    Steps(30);
  }
  // The three shots in order: the bolt, a dart at height 0.5, and a dart at 2.1 that meets the
  // head and counts 1.7 times, 54.4 instead of 32.
  EXPECT_EQ(dummy.hits, (std::vector{125.0f, 32.0f, 32 * 1.7f}));
  EXPECT_EQ(BlastCount(), 0);
}

GAME_TEST(Charges, MeetTheComputersPeople) {
  Gunner gunner;
  for (const char* id :
       {"Weapon_Launcher01", "Weapon_Rocket01", "Weapon_Homing01", "Weapon_Crossbow01", "Weapon_Dart01"}) {
    MobBehavior& mob =
        *Copy(*Resources::Load<SceneObject>("Enemies/Gunman"), {.position = Vector3{0, 0, 8}}).Find<MobBehavior>();
    // Enough health for the mob to outlive one shot of each weapon, so that the full loss can be
    // read.
    mob.SetMaxHealth(500);
    mob.SetHealth(500);
    const float damage = gunner.Take(id).damage;
    gunner.aim = {0, 0.7f, 8};
    gunner.Tap();
    Steps(45);
    EXPECT_EQ(mob.health(), 500 - damage) << id;
    DestroyNow(mob.object);
  }
}

GAME_TEST(Charges, PassAPlayerBesideTheMuzzle) {
  Gunner gunner;
  gunner.Take("Weapon_Dart01");
  gunner.aim = {0, 1.2f, 8};
  gunner.Tap();  // now it is raised
  Steps(30);
  // Placed after the first shot, so that this one cannot hit them. The near one stands 0.6 m to
  // the side and 0.45 m ahead, close to the flight but not in it.
  const Dummy &near = Dummy::At({0.6f, 0, 0.45f}), &far = Dummy::At({0, 0, 8});
  gunner.Tap();
  Steps(30);
  EXPECT_TRUE(near.hits.empty());
  EXPECT_EQ(far.hits.size(), 1u);
}

GAME_TEST(Charges, HotSauceStrengthensWhatFliesToo) {
  Gunner gunner;
  gunner.GiveBuff(BuffType::DamageChange, 15);
  for (const char* id : {"Weapon_Rocket01", "Weapon_Crossbow01", "Weapon_Wave01"}) {
    Dummy& dummy = Dummy::At({0, 0, 6});
    const float damage = gunner.Take(id).damage;
    gunner.aim = {0, 1.2f, 6};
    gunner.Tap();
    Steps(60);
    // An ASSERT, because front() of an empty list is undefined. A buff of 15 means 1.15 times the
    // weapon's figure, so 100 would become 115.
    ASSERT_EQ(dummy.hits.size(), 1u) << id;
    EXPECT_NEAR(dummy.hits.front(), 1.15f * damage, 0.1f) << id;
    DestroyNow(dummy.object);
  }
}

GAME_TEST(MobWeapon, SeesThePlayerUnlessAWallIsBetween) {
  Gunner gunner;
  BaseWeapon& gun = SceneObject::Create("gun").Add<BaseWeapon>();
  gun.object.SetPosition({0, 1.4f, 9});
  gun.SetIsMobWeapon(true);
  // The open view is checked first; otherwise a gun that saw nothing at all would pass the second
  // check.
  EXPECT_TRUE(gun.object.Find<MobWeapon>()->RaycastToTarget());
  AddTestBox({0, 2, 5}, {6, 4, 0.2f});
  EXPECT_FALSE(gun.object.Find<MobWeapon>()->RaycastToTarget());
}

GAME_TEST(Wave, EndsAtAWallAndGoesWhenItIsNotHeardAnyMore) {
  Gunner gunner;
  gunner.Take("Weapon_Wave01");
  AddTestBox({0, 2, 5}, {6, 4, 0.2f});
  gunner.Tap();
  Steps(20);
  const Ref<OnChargeWave> wave = Scenes::Find<OnChargeWave>();
  // The wave is still there after 20 steps, but its trigger is off, so nothing behind the wall can
  // be hurt while it fades. After 40 more the object is gone too, and the Ref tests false.
  EXPECT_FALSE(wave->damageTrigerOnCharge->IsEnabled());
  EXPECT_EQ(gunner.player.health(), 100);
  Steps(40);
  EXPECT_FALSE(wave);
}

TEST(Wave, GrowsInTheOtherGamesAndTouchesNothingThere) {
  TestMatch match(2);
  match.SpawnAll();
  // At a height of 30 it is far from the players, so the growth is all that happens.
  match.In(0, [] { PlaceCharge<OnChargeWave>("Weapon_Wave01", {0, 30, 0}).IncreaseWave(16); });
  match.Seconds(0.4);
  match.In(1, [] {
    const SceneObject& wave = Scenes::Find<OnChargeWave>()->object;
    EXPECT_GT(wave.LocalScale().x, 3);
    // Game 1 merely shows the wave. A trigger left on there could deal the same damage a second
    // time.
    for (const Ref<Collider>& trigger : wave.FindAllBelow<Collider>()) EXPECT_FALSE(trigger->IsEnabled());
  });
}

GAME_TEST(Grenade, LeavesLateInTheSwingAndFallsToHisFeetIfHeDiesBefore) {
  Gunner gunner;
  GrenadeWeapon& grenade = TakeGrenade(gunner);
  gunner.Hold(45);
  // The throw comes late: nothing has left after 45 steps, and one grenade has after 51.
  EXPECT_FALSE(Scenes::Find<OnChargeExplosion>());
  gunner.Hold(6);
  gunner.Release();
  EXPECT_EQ(Scenes::FindAll<OnChargeExplosion>().size(), 1u);
  EXPECT_EQ(GrenadesLeft(), 1);
  // Ending the wait after the throw must not take a second grenade from the stack.
  grenade.StopWaitForThrowGrenadeAnimation(true);
  EXPECT_EQ(GrenadesLeft(), 1);

  Steps(200);
  // Without the reset the cooldown of the first throw could hold up the second. One grenade was
  // left and two are added; the one that drops at death makes it 2.
  InventoryController::instance->grenadeCooldown.Reset();
  TakeGrenade(gunner);
  gunner.Hold(30);
  gunner.player.Kill(Mortal::NoKiller, "", {}, false, "", {});
  Steps(60);
  EXPECT_LT(Scenes::Find<OnChargeExplosion>()->object.Position().Length(), 2);
  EXPECT_EQ(GrenadesLeft(), 2);
}

GAME_TEST(Grenade, FliesAsFastAtEachFrameRateAndThroughNobody) {
  Gunner gunner;
  std::vector<Vector3> arc;
  // Points 0.8 m apart along x, from 0 to 24, all at one height, so that x alone tells how far it
  // flew.
  for (int i = 0; i <= 30; ++i) arc.push_back({0.8f * static_cast<float>(i), 1.2f, 20});
  for (const float framesPerSecond : {10.0f, 15.0f, 60.0f}) {
    const auto throwIt = [&] {
      OnChargeExplosion& grenade = PlaceCharge("Weapon_Frag01", arc.front());
      grenade.ThrowGrenade(arc, false);
      Pass(0.8f, 1 / framesPerSecond);
      const float way = grenade.object.Position().x;
      DestroyNow(grenade.object);
      return way;
    };
    EXPECT_NEAR(throwIt(), 0.8f * 20, 2) << framesPerSecond;
    // About 20 m/s makes 2 m a frame at 10 frames a second. The ends of the frames, near x = 8 and
    // x = 10, lie on either side of the dummy, so the way between them has to be tested too.
    Dummy& dummy = Dummy::At({9.1f, 0, 20});
    EXPECT_LT(throwIt(), 9.1f) << framesPerSecond;
    DestroyNow(dummy.object);
  }
}

GAME_TEST(Grenade, TakesTwiceAsLongForOneWhoLies) {
  Gunner gunner;
  TakeGrenade(gunner);
  gunner.player.tController->playerState = PlayerState::Liedown;
  // Standing, the throw falls between 45 and 51 steps. Lying, it must not come within 92, but must
  // within 100.
  gunner.Hold(92);
  EXPECT_FALSE(Scenes::Find<OnChargeExplosion>());
  gunner.Hold(8);
  EXPECT_TRUE(Scenes::Find<OnChargeExplosion>());
}

GAME_TEST(Grenade, ItsArcEndsAtAWallAndItsReachToo) {
  Gunner gunner;
  TakeGrenade(gunner);
  const TrajectoryUI& display = TrajectoryUI::instance();
  const Vector3 landing = display._trajectoryLine->points.back();
  EXPECT_NEAR(landing.z, 20.5f, 1);

  // The near face of this wall is 1.9 m beyond the landing point. The marker, 6 m in radius, keeps
  // its width of 12 but is cut in depth to 6 + 1.9.
  AddTestBox(landing + Vector3{0, 0, 2}, {30, 4, 0.2f});
  Steps(2);
  const Bounds reach = display._explosionVisualise->viewMeshFilter->WorldBounds();
  EXPECT_NEAR(reach.Size().x, 12, 0.2f);
  EXPECT_NEAR(reach.Size().z, 6 + 1.9f, 0.2f);

  // Now a high wall at z = 10 stops the flight itself. The line must end just before its face at
  // 9.9, and the marker must vanish.
  AddTestBox({0, 5, 10}, {6, 10, 0.2f});
  Steps(60);
  EXPECT_NEAR(display._trajectoryLine->points.back().z, 9.8f, 0.05f);
  EXPECT_FALSE(display._explosionVisualise->IsActive());
}

GAME_TEST(Grenade, ABuffWidensTheBlastAsItWidensTheMarker) {
  Gunner gunner;
  gunner.GiveBuff(BuffType::ExplosionRadius, 50);
  TakeGrenade(gunner);
  const Vector3 landing = TrajectoryUI::instance()._trajectoryLine->points.back();
  // The plain radius of 6 grows by 50 percent to 9. So 8 m is hit because of the buff alone, and
  // 10.5 m is still outside.
  Dummy &within = Dummy::At({8, 0, landing.z}), &beyond = Dummy::At({-10.5f, 0, landing.z});
  gunner.Tap();
  Steps(260);
  EXPECT_EQ(within.hits.size(), 1u);
  EXPECT_TRUE(beyond.hits.empty());
}

GAME_TEST(Turret, FiresAheadAndComesRoundAgain) {
  Gunner gunner;
  Dummy &ahead = Dummy::At({20, 0, 10}), &beside = Dummy::At({30, 0, 0});
  SceneObject& head = SceneObject::Create("turret");
  // Built while inactive, so that the turret finds its point, weapon and rotations set when it
  // wakes.
  head.SetActive(false);
  head.SetPosition({20, 1.2f, 0});
  Turret& turret = head.Add<Turret>();
  turret.point = head;
  turret.weapon = head.Add<BaseWeapon>();
  turret.weapon->damageSource = 5;
  turret.weapon->minSpreadWeapon = turret.spread = 0;
  // From straight ahead it turns by 90 degrees, from +z to +x, where the second dummy stands 10 m
  // away.
  turret.rotations = {{0, 90}};
  head.SetActive(true);
  // That is 13.5 s, enough for ahead, beside and ahead again: two hits and one.
  Steps(135, 0.1f);
  EXPECT_EQ(ahead.hits.size(), 2u);
  EXPECT_EQ(beside.hits.size(), 1u);
}
