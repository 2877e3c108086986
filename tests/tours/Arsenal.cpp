#include "buffs/sources/ZoneEffect.h"
#include "combatants/health/RagdollController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraShakeController.h"
#include "engine/core/Scenes.h"
#include "engine/maths/Maths.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/Line.h"
#include "hud/markers/PointerPanel.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/chests/ChestController.h"
#include "inventory/chests/PVPChestBehavior.h"
#include "inventory/items/ProductItemConverter.h"
#include "support/Tour.h"
#include "support/TourFighting.h"
#include "vehicles/cars/CarBehavior.h"
#include "weapons/aiming/WeaponTargetDetector.h"
#include "weapons/effects/ExplosionEffects.h"
#include "weapons/explosives/TrajectoryUI.h"
#include "weapons/firing/BaseWeapon.h"
#include "weapons/projectiles/FlyingCharge.h"

namespace {

constexpr int sturdy = 1000;

bool IsLocked() { return PlayerBehavior::MyPlayer()->Weapon()->WeaponTargetDetector().enemyCatchedForHomingMissle; }

/// Ada tries things out on Bob, who is made to last.
struct RangeDay {
  explicit RangeDay(Tour& tour) : tour(tour) {}

  void Stand(Vector3 hers, Vector3 his, int health = sturdy) {
    for (const auto& [player, place] : {std::pair(ada, hers), std::pair(bob, his)})
      player.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(place + Vector3::Up * 0.1f); });
    for (const Player& player : {ada, bob})
      player.Read([&] {
        CharacterOf("Bob").maxHealthDefault = sturdy;
        CharacterOf("Bob").SetMaxHealth(sturdy);
        CharacterOf("Bob").SetHealth(health);
      });
    tour.Wait(1.5);
    bob.TurnTo(ada);
  }

  /// In the place of all that she has.
  void Fetch(const std::string& id) {
    ada.Read([&] {
      InventoryController::Inventory()->RemoveAllItem(StorageType::stored);
      for (const StorageType slot : {StorageType::firstWeapon, StorageType::secondWeapon, StorageType::thirdWeapon})
        InventoryController::Inventory()->RemoveAllItem(slot);
    });
    PickUp(id);
  }

  /// From where it lies ready.
  void PickUp(const std::string& id) {
    const Vector3 place = ada.Ask([&] {
      for (const Ref<BaseChest>& chest : ChestController::instance->Chests())
        for (const ItemPtr& item : chest->listItem)
          if (item->Id == id) return chest->position;
      throw std::runtime_error(id + " does not lie on the range");
    });
    ada.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(place + Vector3{0, 0.1f, 2.4f}); });
    ada.TurnTo(place - Vector3::Forward * 30);
    ada.TurnTo(place + Vector3::Up * 0.5f);
    ada.WaitFor("Inventory/Take");
    for (int things = 0; things < 3; ++things) {  // with its rounds
      ada.Press("E");
      tour.Wait(0.7);
    }
  }

  void Draw(const std::string& id) {
    Fetch(id);
    ada.WaitUntil(
        "she holds it, loaded",
        [&] {
          const Ref<BaseWeapon> weapon = InventoryController::WeaponInHands();
          return weapon && weapon->name == id && weapon->chargerAmmoNew() > 0;
        },
        6);
  }

  /// She looks down until the arc ends there, and lets go. Answers where it ended.
  Vector3 Throw(Vector3 goal, bool isPictured = false) {
    ada.WaitFor("throw");
    ada.KeyDown("G");
    tour.Wait(0.5);
    const auto arcEnd = [&] { return ada.Ask([] { return TrajectoryUI::instance()._trajectoryLine->points.back(); }); };
    Vector3 aim = goal;
    for (int i = 0; i < 8 && Distance(arcEnd(), goal) > 0.8f; ++i) {
      if (i > 0) aim += Vector3{goal.x - arcEnd().x, (goal.z - arcEnd().z) * 0.3f, 0};
      ada.TurnTo(aim);
      tour.Wait(0.2);
    }
    tour.Wait(0.5);
    const Vector3 landing = arcEnd();
    if (isPictured) ada.Picture("arc");
    ada.KeyUp("G");
    ada.WaitUntil("it has left her hand", [] { return HasOwnCharge(); }, 3);
    return landing;
  }

  static bool HasOwnCharge() {
    return std::ranges::any_of(Scenes::FindAll<FlyingCharge>(), [](const Ref<FlyingCharge>& charge) {
      return charge->ownerWeapon && !charge->ownerWeapon->isMobWeapon();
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

  /// On which both agree.
  int BobsLoss() {
    tour.Wait(3);
    const auto health = [] { return CharacterOf("Bob").health(); };
    EXPECT_EQ(ada.Ask(health), bob.Ask(health));
    return sturdy - bob.Ask(health);
  }

  /// She has 30 left. It is used up once, however often she asks meanwhile.
  void UseMedkit() {
    const auto medkits = [] {
      return InventoryController::Inventory()->GetCountItem(ProductItemConverter::Make("Medkit_Kit"));
    };
    Fetch("Medkit_Kit");
    ada.Read([] {
      InventoryController::Inventory()->AddItem(StorageType::stored, ProductItemConverter::Make("Medkit_Kit", 2));
    });
    EXPECT_EQ(ada.Ask(medkits), 3);
    for (int presses = 0; presses < 3; ++presses) {
      ada.Press("H");
      tour.Wait(0.3);
    }
    tour.Wait(6);
    for (const Player& player : {ada, bob}) EXPECT_EQ(player.Ask([] { return CharacterOf("Ada").health(); }), 90);
    EXPECT_EQ(ada.Ask(medkits), 2);
  }

  Tour& tour;
  Player ada = tour.Veteran({.scene = "Range", .room = "range", .hasMouse = true});
  Player bob = tour.Veteran({.scene = "Range", .room = "range"});
};

}  // namespace

TOUR(Arsenal) {
  constexpr Vector3 line{0, 0, 0}, open{0, 0, 12};
  tour.SetDelay(0.1);
  RangeDay day(tour);
  Player ada = day.ada, bob = day.bob;
  bob.WaitUntil("his protection is over", [] { return !PlayerBehavior::MyPlayer()->IsImmortal(); });
  day.Fetch("Weapon_Frag01");
  day.Stand(line, open);
  ada.TurnTo(Vector3{-6, 0, -10});
  ada.Picture("weapons");

  // A grenade lands where its arc said, and he is warned of it.
  const Vector3 landing = day.Throw(open + Vector3{1.5f, 0, -3}, true);
  bob.WaitUntil("he is warned", [] { return bool(Scenes::Find<PointerPanel>()); }, 3);
  tour.Wait(0.2);
  bob.Picture("warning");
  for (Player player : {ada, bob})
    player.WaitUntil(
        "the camera shakes",
        [] { return CameraShakeController::instance->CurrentStateCameraShake == StateCameraShake::Explosion; }, 3);
  EXPECT_LT(Distance(day.SeeBlast("frag"), landing), 0.5f);
  EXPECT_EQ(day.BobsLoss(), 90);

  for (const auto& [id, damage] :
       {std::pair("Weapon_Sticky01", 110), {"Weapon_Remote01", 140}, {"Weapon_Mine01", 110}}) {
    SCOPED_TRACE(id);
    day.Fetch(id);
    day.Stand(line, open);
    const Vector3 place = day.Throw(open + Vector3{1.2f, 0, -3});
    tour.Wait(1.5);
    if (id == std::string_view("Weapon_Remote01")) {
      ada.Picture("detonator");
      ada.Press("F");
    }
    if (id == std::string_view("Weapon_Mine01")) {
      EXPECT_EQ(day.BobsLoss(), 0);
      bob.Picture("mine");
      bob.WalkTo(place, 2);
    }
    EXPECT_LT(Distance(day.SeeBlast(id), place), 0.5f);
    EXPECT_EQ(day.BobsLoss(), damage);
  }

  // Fire goes on burning.
  day.Fetch("Weapon_Fire01");
  day.Stand(line, open);
  day.Throw(open + Vector3{1, 0, -1.5f});
  day.SeeBlast("fire");
  tour.Wait(1);
  ada.Picture("burning");
  bob.Picture("on fire");
  bob.WalkTo(open + Vector3::Forward * 5);
  tour.Wait(10);
  EXPECT_FALSE(bob.Ask([] { return CharacterOf("Bob").DeathCount > 0; }));
  EXPECT_GT(day.BobsLoss(), 60);

  // A scope opens, turns her in both games, and closes.
  const auto viewAngle = [] { return Camera::Main()->fieldOfView; };
  const auto heading = [] { return CharacterOf("Ada").object.EulerAngles().y; };
  day.Draw("Weapon_Sniper01");
  day.Stand(line, open);
  ada.TurnTo(bob);
  ada.Press("Right Mouse");
  tour.Wait(1);
  EXPECT_EQ(ada.Ask(viewAngle), 15);
  ada.Picture("scope");
  const float ahead = ada.Ask(heading);
  for (int i = 0; i < 20; ++i) ada.MoveMouse({40, 0});
  tour.Wait(1.5);
  EXPECT_GT(DeltaAngle(ahead, ada.Ask(heading)), 10);
  EXPECT_NEAR(DeltaAngle(ada.Ask(heading), bob.Ask(heading)), 0, 2);
  ada.Press("Right Mouse");
  tour.Wait(1);
  EXPECT_EQ(ada.Ask(viewAngle), 60);

  // The guns.
  struct Gun {
    const char* id;
    int damage;
    bool explodes;
  };
  for (const Gun gun :
       {Gun{"Weapon_Launcher01", 70, true}, Gun{"Weapon_Homing01", 85, true}, Gun{"Weapon_Crossbow01", 95, false},
        Gun{"Weapon_Dart01", 32, false}, Gun{"Weapon_Wave01", 60, false}, Gun{"Weapon_Rocket01", 120, true}}) {
    SCOPED_TRACE(gun.id);
    day.Draw(gun.id);
    day.Stand(line, open);
    ada.TurnTo(bob, 1);
    if (gun.id == std::string_view("Weapon_Homing01")) {
      ada.TurnTo(open + Vector3{2, 1, 0});
      ada.WaitUntil("he is locked", IsLocked);
      tour.Wait(0.2);
      ada.Picture("lock");
    }
    ada.Press("Left Mouse");
    tour.Wait(0.2);
    if (gun.damage == 120 || gun.damage == 60) ada.Picture(std::string(gun.id) + " flies");
    if (gun.explodes) day.SeeBlast(gun.id);
    EXPECT_EQ(day.BobsLoss(), gun.damage);
    if (gun.id == std::string_view("Weapon_Launcher01")) {  // her own shell hurts her too, and a medkit heals
      ada.TurnTo(line + Vector3::Forward * 2);
      ada.Press("Left Mouse");
      ada.WaitUntil("she is hurt", [] { return PlayerBehavior::MyPlayer()->health() == 30; }, 3);
      day.UseMedkit();
    }
    if (gun.id != std::string_view("Weapon_Crossbow01")) continue;
    for (const Player& player : {ada, bob})
      EXPECT_TRUE(player.Ask([] { return bool(CharacterOf("Bob").object.FindBelow<FlyingCharge>()); }));
  }

  // Between two grenades the button rests, and she has her gun back. A short tap throws too.
  ada.Read([] {
    InventoryController::Inventory()->AddItem(StorageType::stored, ProductItemConverter::Make("Weapon_Frag01", 2));
  });
  ada.TurnTo(Vector3{-10, 1, 30});
  for (int grenades = 0; grenades < 2; ++grenades) {
    ada.Tap("throw");
    day.SeeBlast("far");
    EXPECT_FALSE(ada.CanTap("throw"));
    EXPECT_EQ(ada.Ask([] { return InventoryController::WeaponInHands()->name; }), "Weapon_Rocket01");
    tour.Wait(3);
  }

  // A wall protects.
  day.Stand({8, 0, 2}, {8, 0, 15.5f});
  ada.TurnTo(Vector3{8, 1, 14});
  ada.Press("Left Mouse");
  day.SeeBlast("wall");
  EXPECT_EQ(day.BobsLoss(), 0);

  // A blast throws whom it kills, in both games.
  day.Stand(line, open, 50);
  ada.TurnTo(open + Vector3{1, 0, -1.5f});
  ada.Press("Left Mouse");
  ada.WaitUntil("he falls", [] { return CharacterOf("Bob").isDead(); });
  tour.Wait(0.6);
  ada.Picture("thrown");
  for (const Player& player : {ada, bob})
    EXPECT_GT(player.Ask([] { return Scenes::Find<RagdollController>()->object.Descendant("Hips")->Position().y; }),
              1.3f);

  tour.Pass(60);
  for (const Player& player : {ada, bob})
    player.Read([] {
      for (const Ref<FlyingCharge>& charge : Scenes::FindAll<FlyingCharge>())
        EXPECT_GT(std::abs(charge->object.Position().x), 12) << charge->object.name << " is none of the turrets'";
      EXPECT_FALSE(Scenes::Find<ExplosionAudio>());
      EXPECT_FALSE(Scenes::Find<ZoneEffecMolotov>());
    });

  // The master's turrets are seen to turn and to hit in the other game too.
  day.Stand(line, {-14.5f, 0, 8});
  for (const float side : {-1.0f, 1.0f})
    bob.WaitUntil("a turret has hit a board", [=] {
      return std::ranges::any_of(Scenes::FindAll<FlyingCharge>(), [=](const Ref<FlyingCharge>& charge) {
        return Distance(charge->object.Position(), {17 * side, 1.5f, 18}) < 3.5f;
      });
    });
  bob.TurnTo(Vector3{-17, 1.3f, 4});
  bob.Picture("turret");
}

TOUR(Attachments) {
  RangeDay day(tour);
  day.bob.WalkTo({0, 0, 5});
  day.Draw("Weapon_Rifle01");
  for (const char* id : {"Upgrade_Sight02", "Upgrade_Magazine01", "Upgrade_Handle01", "Upgrade_Barrel01"}) {
    day.PickUp(id);
    for (const Player& player : {day.ada, day.bob})
      EXPECT_TRUE(player.Ask([&] { return CharacterOf("Ada").Weapon()->object.Descendant(id)->IsActive(); })) << id;
  }
  day.Stand({0, 0, 5}, {0.6f, 0, 2.5f});
  day.ada.TurnTo(Vector3{30, 1.5f, 5});
  day.bob.TurnTo(Vector3{-0.6f, 1.3f, 5});
  day.bob.Picture("mounted");
}

TOUR(HomingLock) {
  RangeDay day(tour);
  day.Draw("Weapon_Homing01");
  const auto secondsToLock = [&](float x) {
    day.ada.TurnTo(Vector3{0, 1, -40});
    day.Stand({x, 0, 0}, {x, 0, 17});
    day.ada.Read([] { PlayerBehavior::MyPlayer()->Weapon()->WeaponTargetDetector().SetEnabled(false); });
    day.ada.TurnTo(day.bob);
    day.ada.Read([] { PlayerBehavior::MyPlayer()->Weapon()->WeaponTargetDetector().SetEnabled(true); });
    const double begin = tour.Time();
    day.ada.WaitUntil("he is locked", IsLocked, 3);
    return tour.Time() - begin;
  };
  EXPECT_NEAR(secondsToLock(0), 0.9, 0.15);
  EXPECT_NEAR(secondsToLock(8), 1.3, 0.15) << "behind the wall";
}

TOUR(ThrowFromACar) {
  tour.SetDelay(0.1);
  RangeDay day(tour);
  Player ada = day.ada, bob = day.bob;
  const auto car = []() -> CarBehavior& { return *Scenes::Find<CarBehavior>(); };
  bob.WalkTo({0, 0, 5});
  day.Draw("Weapon_Rifle01");
  ada.Read([] {
    InventoryController::Inventory()->AddItem(StorageType::stored, ProductItemConverter::Make("Weapon_Frag01", 2));
  });
  const Vector3 parked = ada.Ask([&] { return car().object.Position(); });
  day.Stand(parked + Vector3{1.9f, 0, 0}, parked + Vector3{-1.9f, 0, 0});
  for (Player player : {bob, ada}) {
    player.Tap("car door");
    tour.Wait(2);
  }
  const int whole = bob.Ask([&] { return car().health(); });
  EXPECT_FALSE(bob.CanTap("throw"));

  ada.WaitFor("throw");
  ada.KeyDown("G");
  tour.Wait(1);
  ada.Picture("arc");
  const Vector3 landing = ada.Ask([] { return TrajectoryUI::instance()._trajectoryLine->points.back(); });
  ada.KeyUp("G");
  EXPECT_LT(Distance(day.SeeBlast("blast"), landing), 1);
  EXPECT_EQ(bob.Ask([&] { return car().health(); }), whole);
  EXPECT_EQ(ada.Ask([] { return InventoryController::WeaponInHands()->name; }), "Weapon_Rifle01");
}
