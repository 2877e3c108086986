/*
 * Tries the weapons in two or three games that share a shooting range. Ada fetches things from
 * where they lie, lines up with Bob and uses them on him; what happens is then asked of both
 * games, which have to agree on places and health. RangeDay holds the steps that the tours share,
 * usually in the order Draw or Take, LineUp, Throw or a shot, SeeBlast, BobsHealth. The tours lean
 * on what earlier steps left behind, such as the weapon in her hands, Bob's remaining health and
 * whether he is alive, so steps can't be moved freely.
 */
#include "buffs/sources/ZoneEffect.h"
#include "combatants/health/RagdollController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraShakeController.h"
#include "engine/core/Scenes.h"
#include "engine/maths/Maths.h"
#include "engine/picture/Camera.h"
#include "hud/markers/PointerPanel.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/chests/ChestController.h"
#include "inventory/chests/PVPChestBehavior.h"
#include "inventory/items/ProductItemConverter.h"
#include "support/Tour.h"
#include "support/TourDriving.h"
#include "support/TourFighting.h"
#include "vehicles/cars/CarBehavior.h"
#include "weapons/aiming/WeaponTargetDetector.h"
#include "weapons/effects/ExplosionEffects.h"
#include "weapons/firing/BaseWeapon.h"
#include "weapons/projectiles/FlyingCharge.h"

namespace {

constexpr Vector3 line{0, 0, 0}, open{0, 0, 12};

bool IsLocked() { return PlayerBehavior::MyPlayer()->Weapon()->WeaponTargetDetector().enemyCatchedForHomingMissle; }
bool CanBeHurt() { return !PlayerBehavior::MyPlayer()->isDead() && !PlayerBehavior::MyPlayer()->IsImmortal(); }

// With 200 he survives the crossbow's 125 and keeps 75.
void BecomeStrong() {
  PlayerBehavior::MyPlayer()->SetMaxHealth(200);
  PlayerBehavior::MyPlayer()->FullHealthAndArmor();
}

/// Ada tries things out on Bob.
struct RangeDay {
  explicit RangeDay(Tour& tour) : tour(tour) {}

  /// He may have to come back to life first. He goes first: with bare hands he would lunge at whom he passes.
  void LineUp(Vector3 hers = line, Vector3 his = open) {
    // Covers both his death and the time after it in which he is immortal, when a hit would not
    // count.
    bob.WaitUntil("he can be hurt", CanBeHurt);
    bob.WalkTo(his, 0.3f);
    ada.WalkTo(hers, 0.3f);
    bob.TurnTo(ada);
  }

  /// From where it lies ready. Stepping onto a gun's place brings the rounds for it; and whatever else one steps onto.
  void Take(const std::string& id, int pieces = 1, bool withRounds = false) {
    // Looked up by what it holds, in her own game, so the range can be laid out anew without
    // changing the tours.
    const Vector3 place = ada.Ask([&] {
      for (const Ref<BaseChest>& chest : ChestController::instance->Chests())
        for (const ItemPtr& item : chest->listItem)
          if (item->Id == id) return chest->position;
      throw std::runtime_error(id + " does not lie on the range");
    });
    // She comes and goes along an aisle beside the thing, so that she does not step onto its
    // neighbours and pick them up. For something at x -6, z -10 she walks down x -4.25 from z -2
    // to z -7.6, and then across to x -6.
    const Vector3 before = place + Vector3{0, 0, 2.4f}, aisle = before + Vector3{1.75f, 0, 0};
    ada.WalkTo({aisle.x, 0, -2}, 0.4f);
    ada.WalkTo(aisle, 0.4f);
    ada.WalkTo(before, 0.4f);
    // First the heading, level and far beyond it, then down onto the thing itself.
    ada.TurnTo(place - Vector3::Forward * 30);
    ada.TurnTo(place + Vector3::Up * 0.5f);
    ada.WaitFor("Inventory/Take");
    for (; pieces > 0; --pieces) {
      ada.Press("E");
      // Time for one piece to be taken before she asks for the next.
      tour.Wait(0.7);
    }
    if (withRounds) {
      ada.WalkTo(place + Vector3{0, 0, 0.8f}, 0.3f);
      tour.Wait(0.5);
      // Back to where she stood, so that the way out leads through the aisle again.
      ada.WalkTo(before, 0.4f);
    }
    ada.WalkTo(aisle, 0.4f);
    ada.WalkTo({aisle.x, 0, -2}, 0.4f);
  }

  void Draw(const std::string& id) {
    const auto isReady = [&] {
      const Ref<BaseWeapon> weapon = InventoryController::WeaponInHands();
      return weapon && weapon->name == id && weapon->chargerAmmoNew() > 0;
    };
    Take(id, 1, true);
    // Which slot it went into is not known. What she holds is looked at before a key is pressed,
    // so if it is in her hands already none is.
    for (const char* slot : {"1", "2", "3"}) {
      tour.Wait(1);
      if (ada.Ask([&] { return InventoryController::WeaponInHands()->name == id; })) break;
      ada.Press(slot);
    }
    ada.WaitUntil("she holds it, loaded", isReady, 6);
  }

  Vector3 Throw(Vector3 goal, bool isPictured = false) {
    return ThrowTo(tour, ada, goal, [&] {
      if (isPictured) ada.Picture("arc");
    });
  }

  /// Both see it at the same place.
  Vector3 SeeBlast(const std::string& name) {
    const auto place = [] { return Scenes::Find<ExplosionAudio>()->object.Position(); };
    for (Player player : {ada, bob})
      player.WaitUntil(name + " explodes", [] { return bool(Scenes::Find<ExplosionAudio>()); }, 8);
    EXPECT_LT(Distance(ada.Ask(place), bob.Ask(place)), 0.1f) << name;
    tour.Wait(0.1);
    ada.Picture(name);
    return ada.Ask(place);
  }

  /// On which both agree. He begins with a hundred whenever he comes to life.
  int BobsHealth() {
    // The second lets the hit arrive in both games. It has to be shorter than his way back to
    // life, as a deadly hit is expected to read 0.
    tour.Wait(1);
    const auto health = [] { return CharacterOf("Bob").health(); };
    EXPECT_EQ(ada.Ask(health), bob.Ask(health));
    return bob.Ask(health);
  }

  // Has to stand above the players, who are made from it in the order of their lines: Ada enters
  // the room first.
  Tour& tour;
  Player ada = tour.Veteran({.scene = "Range", .room = "range", .hasMouse = true});
  Player bob = tour.Veteran({.scene = "Range", .room = "range"});
};

// Ask for it within a player's game; the range has to have a car.
CarBehavior& TheCar() { return *Scenes::Find<CarBehavior>(); }

/// It stands behind the weapons, and the first to come gets the wheel.
void GetIn(Tour& tour, Player player, float side) {
  // The door is 1.9 to the side along the world's x, so this holds while the car stands as it was
  // parked. Side -1 and 1 keep two people from wanting the same door.
  const Vector3 door = player.Ask([] { return TheCar().object.Position(); }) + Vector3{1.9f * side, 0, 0};
  player.WalkTo({-23, 0, -3});
  player.WalkTo({-23, 0, door.z + 4});
  player.WalkTo(door + Vector3{0, 0, 4});
  player.WalkTo(door, 0.4f);
  player.Tap("car door");
  tour.Wait(2);
}

/// She has 30 left. One is used up, however often she asks meanwhile.
void UseMedkit(RangeDay& day) {
  const auto medkits = [] {
    return InventoryController::Inventory()->GetCountItem(ProductItemConverter::Make("Medkit_Kit"));
  };
  day.Take("Medkit_Kit", 2);
  EXPECT_EQ(day.ada.Ask(medkits), 2);
  // Three presses within a second, while the first medkit is still being used.
  for (int presses = 0; presses < 3; ++presses) {
    day.ada.Press("H");
    day.tour.Wait(0.3);
  }
  day.tour.Wait(6);
  // One medkit brings 30 to 90; a second one would have gone beyond that.
  for (const Player& player : {day.ada, day.bob}) EXPECT_EQ(player.Ask([] { return CharacterOf("Ada").health(); }), 90);
  EXPECT_EQ(day.ada.Ask(medkits), 1);
}

/// It opens, turns her in both games, and closes.
void TryScope(RangeDay& day) {
  Player ada = day.ada;
  const auto viewAngle = [] { return Camera::Main()->fieldOfView; };
  const auto heading = [] { return CharacterOf("Ada").object.EulerAngles().y; };
  day.Draw("Weapon_Sniper01");
  day.LineUp();
  ada.TurnTo(day.bob);
  ada.Press("Right Mouse");
  day.tour.Wait(1);
  EXPECT_EQ(ada.Ask(viewAngle), 15);
  ada.Picture("scope");
  const float ahead = ada.Ask(heading);
  // Twenty small moves, as a hand makes them, 800 in all.
  for (int i = 0; i < 20; ++i) ada.MoveMouse({40, 0});
  day.tour.Wait(1.5);
  // The shortest way round the circle, so that turning from 355 to 10 degrees counts as 15 and not
  // as -345.
  EXPECT_GT(DeltaAngle(ahead, ada.Ask(heading)), 10);
  EXPECT_NEAR(DeltaAngle(ada.Ask(heading), day.bob.Ask(heading)), 0, 2);
  ada.Press("Right Mouse");
  day.tour.Wait(1);
  EXPECT_EQ(ada.Ask(viewAngle), 70);
}

}  // namespace

TOUR(Arsenal) {
  tour.SetDelay(0.1);
  RangeDay day(tour);
  Player ada = day.ada, bob = day.bob;
  ada.TurnTo(Vector3{-6, 0, -10});
  ada.Picture("weapons");

  day.Draw("Weapon_Rifle01");  // with bare hands she would lunge at him whenever he is near

  // Fire goes on burning.
  day.Take("Weapon_Fire01");
  day.LineUp();
  day.Throw(open + Vector3{1, 0, -1.5f});
  day.SeeBlast("fire");
  const int singed = day.BobsHealth();
  ada.Picture("burning");
  bob.Picture("on fire");
  // He leaves the place of the fire, and must still have lost more than in the first second.
  bob.WalkTo(open + Vector3::Forward * 5);
  tour.Wait(4);
  EXPECT_LT(day.BobsHealth(), singed);

  // A grenade lands where its arc said, and he is warned of it.
  day.Take("Weapon_Frag01");
  day.LineUp();
  const Vector3 landing = day.Throw(open + Vector3{1.5f, 0, -3}, true);
  // The warning comes while the grenade lies there, so it has to be looked for before the blast.
  bob.WaitUntil("he is warned", [] { return bool(Scenes::Find<PointerPanel>()); }, 3);
  tour.Wait(0.2);
  bob.Picture("warning");
  // The shake passes, so it is waited for before SeeBlast, which takes a while with its picture.
  for (Player player : {ada, bob})
    player.WaitUntil(
        "the camera shakes",
        [] { return CameraShakeController::instance->CurrentStateCameraShake == StateCameraShake::Explosion; }, 3);
  EXPECT_LT(Distance(day.SeeBlast("frag"), landing), 0.5f);
  EXPECT_EQ(day.BobsHealth(), 0);

  // Three ways to go off: the first by itself, the second when she presses the key, the third when
  // he comes near. He dies each time, and LineUp waits for him to return with 100.
  for (const std::string id : {"Weapon_Sticky01", "Weapon_Remote01", "Weapon_Mine01"}) {
    SCOPED_TRACE(id);
    day.Take(id);
    day.LineUp();
    const Vector3 place = day.Throw(open + Vector3{1.2f, 0, -3});
    tour.Wait(1.5);
    if (id == "Weapon_Remote01") {
      ada.Picture("detonator");
      ada.Press("F");
    }
    if (id == "Weapon_Mine01") {
      // The mine lies 3.2 m from him, and leaves him alone until he walks to within 2 m.
      EXPECT_EQ(day.BobsHealth(), 100);
      bob.Picture("mine");
      bob.WalkTo(place, 2);
    }
    EXPECT_LT(Distance(day.SeeBlast(id), place), 0.5f);
    EXPECT_EQ(day.BobsHealth(), 0);
  }

  TryScope(day);

  // The guns, of which some need two hits.
  struct Gun {
    std::string id;
    int damage;
    bool explodes;
  };
  // The order matters. If nothing heals him, he goes from 100 to 30 and 0, then from 200 to 75, 43
  // and 0, and the last gun takes him from 100 to 0. That one has to kill by a blast, and to stay
  // in her hands, for what follows the loop.
  for (const Gun& gun :
       {Gun{"Weapon_Launcher01", 70, true}, Gun{"Weapon_Homing01", 110, true}, Gun{"Weapon_Crossbow01", 125, false},
        Gun{"Weapon_Dart01", 32, false}, Gun{"Weapon_Wave01", 60, false}, Gun{"Weapon_Rocket01", 120, true}}) {
    SCOPED_TRACE(gun.id);
    day.Draw(gun.id);
    day.LineUp();
    if (gun.id == "Weapon_Crossbow01") bob.Read(BecomeStrong);  // it stays in whom it does not kill
    const int before = day.BobsHealth();
    // The launcher's shell is aimed at the ground by his feet, the others at his body.
    ada.TurnTo(bob, gun.id == "Weapon_Launcher01" ? 0 : 1);
    if (gun.id == "Weapon_Homing01") {
      // She aims 2 m past him, so that a hit is due to the lock and not to her aim.
      ada.TurnTo(open + Vector3{2, 1, 0});
      ada.WaitUntil("he is locked", IsLocked);
      tour.Wait(0.2);
      ada.Picture("lock");
    }
    ada.Press("Left Mouse");
    tour.Wait(0.1);
    ada.Picture(gun.id + " flies");
    if (gun.explodes) day.SeeBlast(gun.id);
    EXPECT_EQ(day.BobsHealth(), std::max(0, before - gun.damage));
    if (gun.id == "Weapon_Launcher01") {  // her own shell hurts her too, and a medkit heals
      // Two metres ahead of her, near enough for the full 70: from 100 to the 30 that UseMedkit
      // starts with.
      ada.TurnTo(line + Vector3::Forward * 2);
      ada.Press("Left Mouse");
      ada.WaitUntil("she is hurt", [] { return PlayerBehavior::MyPlayer()->health() == 30; }, 3);
      UseMedkit(day);
    }
    if (gun.id != "Weapon_Crossbow01") continue;
    for (const Player& player : {ada, bob})
      EXPECT_TRUE(player.Ask([] { return bool(CharacterOf("Bob").object.FindBelow<FlyingCharge>()); }));
  }

  // The last blast has thrown whom it killed, in both games.
  ada.Picture("thrown");
  // Somebody who stands has his hips lower than this, so the blast must have lifted him.
  for (const Player& player : {ada, bob})
    EXPECT_GT(player.Ask([] { return Scenes::Find<RagdollController>()->object.Descendant("Hips")->Position().y; }),
              1.3f);

  // Between two grenades the button rests, and she has her gun back. A short tap throws too.
  day.Take("Weapon_Frag01", 2);
  ada.WalkTo(line);
  ada.TurnTo(Vector3{-10, 1, 30});
  for (int grenades = 0; grenades < 2; ++grenades) {
    ada.Tap("throw");
    day.SeeBlast("far");
    EXPECT_FALSE(ada.CanTap("throw"));
    EXPECT_EQ(ada.Ask([] { return InventoryController::WeaponInHands()->name; }), "Weapon_Rocket01");
    // Until the button works again and the last blast is gone, which the next SeeBlast would
    // otherwise find.
    tour.Wait(3);
  }

  // A wall protects.
  bob.WaitUntil("he can be hurt", CanBeHurt);
  // Round the side of the wall; the straight way to his place behind it is blocked.
  bob.WalkTo({3, 0, 15.5f});
  day.LineUp({8, 0, 2}, {8, 0, 15.5f});
  // A metre and a half short of him: without the wall the blast would reach him.
  ada.TurnTo(Vector3{8, 1, 14});
  ada.Press("Left Mouse");
  day.SeeBlast("wall");
  EXPECT_EQ(day.BobsHealth(), 100);

  // After a minute no charge, blast or fire may be left over. Charges further out than 12 are
  // those that the turrets go on firing.
  tour.Pass(60);
  for (const Player& player : {ada, bob})
    player.Read([] {
      for (const Ref<FlyingCharge>& charge : Scenes::FindAll<FlyingCharge>())
        EXPECT_GT(std::abs(charge->object.Position().x), 12) << charge->object.name << " is none of the turrets'";
      EXPECT_FALSE(Scenes::Find<ExplosionAudio>());
      EXPECT_FALSE(Scenes::Find<ZoneEffecMolotov>());
    });

  // The master's turrets are seen to turn and to hit in the other game too.
  bob.WalkTo({3, 0, 15.5f});
  bob.WalkTo({-14.5f, 0, 8});
  for (const float side : {-1.0f, 1.0f})
    bob.WaitUntil("a turret has hit a board", [=] {
      // Bob's game has to show a charge close to each of the two boards, at x -17 and 17.
      return std::ranges::any_of(Scenes::FindAll<FlyingCharge>(), [=](const Ref<FlyingCharge>& charge) {
        return Distance(charge->object.Position(), {17 * side, 1.5f, 18}) < 3.5f;
      });
    });
  bob.TurnTo(Vector3{-17, 1.3f, 4});
  bob.Picture("turret");
}

/// What hits somebody goes with him, also for those who come later.
TOUR(StickyCharge) {
  tour.SetDelay(0.1);
  RangeDay day(tour);
  Player ada = day.ada, bob = day.bob;
  day.Draw("Weapon_Rifle01");
  day.Take("Weapon_Remote01");
  day.LineUp();
  ada.KeyDown("G");
  tour.Wait(0.7);
  // Raises her aim in small steps until the arc ends half a metre up, on him and not on the ground
  // before him. It gives up at 5.
  for (float height = 0.5f; height < 5 && ada.Ask(ArcEnd).y < 0.5f; height += 0.15f) ada.TurnTo(bob, height);
  ada.KeyUp("G");
  tour.Wait(2);
  // She comes when it already sticks to him, so her game has to learn of it on joining.
  Player cleo = tour.Veteran({.scene = "Range", .room = "range"});
  bob.WalkTo(open + Vector3{4, 0, 0});
  for (const Player& player : {ada, bob, cleo})
    EXPECT_TRUE(player.Ask([] { return bool(CharacterOf("Bob").object.FindBelow<FlyingCharge>()); })) << player.Name();
  ada.Press("F");
  // He has walked to x 4; a charge left where it hit him would go off near 0.
  EXPECT_NEAR(day.SeeBlast("blast").x, 4, 1);
  EXPECT_EQ(day.BobsHealth(), 0);
}

TOUR(Attachments) {
  RangeDay day(tour);
  day.bob.WalkTo({0, 0, 5});
  day.Draw("Weapon_Rifle01");
  for (const char* id : {"Upgrade_Sight02", "Upgrade_Magazine01", "Upgrade_Handle01", "Upgrade_Barrel01"}) {
    day.Take(id);
    for (const Player& player : {day.ada, day.bob})
      EXPECT_TRUE(player.Ask([&] { return CharacterOf("Ada").Weapon()->object.Descendant(id)->IsActive(); })) << id;
  }
  // He stands at her side as she turns away, so that the picture shows the gun from its flank.
  day.LineUp({0, 0, 5}, {0.6f, 0, 2.5f});
  day.ada.TurnTo(Vector3{30, 1.5f, 5});
  day.bob.TurnTo(Vector3{-0.6f, 1.3f, 5});
  day.bob.Picture("mounted");
}

TOUR(HomingLock) {
  RangeDay day(tour);
  Player ada = day.ada;
  day.Draw("Weapon_Homing01");
  // Putting the weapon away drops an earlier lock. The time runs from when the enemy is found
  // until he is locked, so drawing it does not count.
  const auto secondsToLock = [&] {
    ada.TurnTo(day.bob);
    ada.Press("4");  // with her fists up she looks for nobody
    tour.Wait(1);
    ada.Press("1");
    ada.WaitUntil("she has found him", [] {
      const Ref<BaseWeapon> weapon = InventoryController::WeaponInHands();
      return weapon->name == "Weapon_Homing01" && weapon->WeaponTargetDetector().nearestEnemy;
    });
    const double begin = tour.Time();
    ada.WaitUntil("he is locked", IsLocked, 3);
    return tour.Time() - begin;
  };
  day.LineUp({0, 0, 0}, {0, 0, 17});
  EXPECT_NEAR(secondsToLock(), 0.8, 0.1);
  // The same 17 m as before, so the 0.4 s more are due to the wall.
  day.LineUp({8, 0, 0}, {8, 0, 17});
  EXPECT_NEAR(secondsToLock(), 1.2, 0.1) << "behind the wall";

  ada.Press("4");
  tour.Wait(1);
  ada.Press("1");
  ada.WaitUntil("she has found him again",
                [] { return bool(InventoryController::WeaponInHands()->WeaponTargetDetector().nearestEnemy); });
  ada.Press("Escape");
  ada.Press("Escape");
  ada.WaitUntil("he is locked although she has paused meanwhile", IsLocked, 3);
}

TOUR(ThrowFromACar) {
  tour.SetDelay(0.1);
  RangeDay day(tour);
  Player ada = day.ada, bob = day.bob;
  day.Draw("Weapon_Rifle01");
  day.Take("Weapon_Frag01", 2);
  // He gets in first and so has the wheel, which leaves her free to throw.
  GetIn(tour, bob, -1);
  GetIn(tour, ada, 1);
  const int whole = bob.Ask([] { return TheCar().health(); });
  EXPECT_FALSE(bob.CanTap("throw"));

  ada.WaitFor("throw");
  ada.KeyDown("G");
  tour.Wait(1);
  ada.Picture("arc");
  const Vector3 landing = ada.Ask(ArcEnd);
  ada.KeyUp("G");
  // Where the arc ended just before she let go.
  EXPECT_LT(Distance(day.SeeBlast("blast"), landing), 1);
  EXPECT_EQ(bob.Ask([] { return TheCar().health(); }), whole);
  EXPECT_EQ(ada.Ask([] { return InventoryController::WeaponInHands()->name; }), "Weapon_Rifle01");
}

/// Whoever lets go of it while he may not throw has his gun again.
TOUR(RaisedGrenade) {
  tour.SetDelay(0.1);
  RangeDay day(tour);
  Player ada = day.ada;
  day.Draw("Weapon_Rifle01");
  day.Take("Weapon_Frag01", 2);
  // The inner function keeps its own copy of the name, since it is called after this one has
  // returned.
  const auto holds = [](std::string id) { return [=] { return InventoryController::WeaponInHands()->name == id; }; };
  const auto raise = [&] {
    ada.WaitFor("throw");
    ada.KeyDown("G");
    ada.WaitUntil("it is in her hand", holds("Weapon_Frag01"), 3);
  };
  raise();
  ada.CutLink();
  tour.Wait(1);
  // She has to let go while the link is still down; restored before that, it would be an ordinary
  // throw.
  ada.KeyUp("G");
  ada.RestoreLink();
  ada.WaitUntil("she has her rifle", holds("Weapon_Rifle01"), 5);
  raise();
  ada.Read([] { PlayerBehavior::MyPlayer()->GetStun(2); });
  // Within the two seconds for which she is stunned.
  ada.KeyUp("G");
  ada.WaitUntil("she has her rifle again", holds("Weapon_Rifle01"), 5);
}

/// A homing weapon finds the car that an enemy drives, and a mine goes off under it.
TOUR(CarHunt) {
  tour.SetDelay(0.1);
  RangeDay day(tour);
  Player ada = day.ada, bob = day.bob;
  // As BobsHealth does for him: a second for the damage to arrive, then both games have to agree.
  const auto carsHealth = [&] {
    tour.Wait(1);
    const auto health = [] { return TheCar().health(); };
    EXPECT_EQ(ada.Ask(health), bob.Ask(health));
    return bob.Ask(health);
  };
  day.Draw("Weapon_Rifle01");
  day.Take("Weapon_Mine01");
  // Drawn last, so that it is in her hands when she reaches the car.
  day.Draw("Weapon_Homing01");
  for (const Vector3 corner : {Vector3{23, 0, -3}, {23, 0, -26}, {8, 0, -30}}) ada.WalkTo(corner);
  ada.TurnTo([] { return TheCar().object.Position() + Vector3::Up; });
  tour.Wait(2);
  // The same aim gives a lock as soon as Bob sits in it, so the driver makes the difference.
  EXPECT_FALSE(ada.Ask(IsLocked)) << "nobody is in it";
  GetIn(tour, bob, -1);
  ada.WaitUntil("the car is locked", IsLocked, 4);
  const int whole = carsHealth();
  ada.Press("Left Mouse");
  day.SeeBlast("missile");
  const int hit = carsHealth();
  EXPECT_LT(hit, whole);

  const Vector3 parked = ada.Ask([] { return TheCar().object.Position(); });
  ada.TurnTo(parked + Vector3{0, 0, 9});
  const Vector3 mine = day.Throw({0, 0, -26});
  tour.Wait(2);
  // On past the mine by 12 m in the same line, so that the car does not stop short of it.
  DriveThrough(tour, bob, {mine, mine + (mine - parked).Normalized() * 12}, 6);
  EXPECT_LT(carsHealth(), hit);
}

/// Near an enemy an empty rifle gives way to the pistol, and bare hands lunge.
TOUR(CloseFight) {
  RangeDay day(tour);
  Player ada = day.ada, bob = day.bob;
  const auto holds = [](std::string id) {
    return [=] { return InventoryController::WeaponInHands() && InventoryController::WeaponInHands()->name == id; };
  };
  day.Draw("Weapon_Pistol01");
  day.Draw("Weapon_Rifle01");
  day.LineUp({0, 0, 2});
  // Two metres beside him, so that most of the magazine is gone before he is hit. He has to be
  // alive when it runs empty.
  ada.TurnTo(open + Vector3{-2, 1, 0});
  ada.KeyDown("Left Mouse");
  tour.Wait(2);
  ada.TurnTo(bob);  // with her last rounds
  ada.WaitUntil("the rifle is empty, and she has her pistol", holds("Weapon_Pistol01"), 5);
  ada.KeyUp("Left Mouse");
  // Stops once he is dead; twelve shots have to be enough.
  for (int shots = 0; shots < 12 && day.bob.Ask(CanBeHurt); ++shots) {
    ada.Press("Left Mouse");
    tour.Wait(0.2);
  }
  ada.WaitUntil("he is dead, and she has her rifle", holds("Weapon_Rifle01"), 2);
  // Five metres apart. Nobody presses anything for him: he lunges by himself.
  day.LineUp({0, 0, 2}, {0, 0, 7});  // he looks at her, and his hands are bare
  const auto isBeside = [] {
    return Distance(CharacterOf("Ada").object.Position(), CharacterOf("Bob").object.Position()) < 1.5f;
  };
  ada.WaitUntil("he has lunged at her", [&] { return isBeside() && CharacterOf("Ada").health() < 100; }, 4);
  constexpr int blow = 25;
  // How many blows have landed by now is open, so 75, 50 and 25 are all right, and 80 would not
  // be.
  for (const Player& player : {ada, bob}) EXPECT_EQ(player.Ask([] { return CharacterOf("Ada").health(); }) % blow, 0);
}
