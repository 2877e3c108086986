#include "combatants/movement/JetpackBehavior.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/TPSCamera.h"
#include "engine/picture/Camera.h"
#include "foundation/storage/CustomiseSettings.h"
#include "buffs/sources/BuffController.h"
#include "engine/maths/Maths.h"
#include "match/GameController.h"
#include "support/TourFighting.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/items/ProductItemConverter.h"
#include "weapons/aiming/OpticalAimHUD.h"
#include "combatants/movement/ThirdPersonController.h"
#include "weapons/aiming/AutoAim.h"
#include "weapons/aiming/PlayerTargetDetector.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

float FieldOfView() { return Camera::Main()->fieldOfView; }
float Heading() { return Camera::Main()->object.EulerAngles().y; }
int OwnHealth() { return PlayerBehavior::MyPlayer()->health(); }

/// As if he had picked it up in the place of what he holds.
void Hand(Player player, const std::string& id) {
  player.WaitUntil("he is armed", [] { return bool(PlayerBehavior::MyPlayer()->Weapon()); });
  player.Read([&] {
    PlayerInventory& inventory = *InventoryController::Inventory();
    const auto weapon = ItemAs<ItemWeapon>(ProductItemConverter::Make(id));
    weapon->SetCurrAmmo(weapon->MaxChargerAmmo);
    inventory.ThrowAndAddItem(inventory.GetStorageType(inventory.SelectedWeapon()), inventory.SelectedWeapon(), weapon);
  });
  player.WaitUntil("he holds " + id, [&] { return PlayerBehavior::MyPlayer()->Weapon()->name == id; });
}

}  // namespace

TOUR(Sights) {
  Player ada = tour.Veteran({.room = "sights", .hasMouse = true});
  Player bob = tour.Veteran({.room = "sights"});
  ada.WalkTo({6, 0, -7});
  bob.WalkTo({6, 0, 7});
  ada.TurnTo(bob);

  const std::pair<const char*, float> views[] = {{"Weapon_Rifle01", 40}, {"Weapon_Sniper02", 40}, {"Weapon_Sniper01", 15}, {"Weapon_Crossbow01", 30}};
  for (const auto& [weapon, fieldOfView] : views) {
    SCOPED_TRACE(weapon);
    Hand(ada, weapon);
    tour.Wait(1);
    ada.TurnTo(bob);
    ada.Press("Right Mouse");
    tour.Wait(1);
    EXPECT_EQ(ada.Ask(FieldOfView), fieldOfView);
    ada.Picture(weapon);

    bob.Read([] { PlayerBehavior::MyPlayer()->SetHealth(100); });
    ada.Press("Left Mouse");
    bob.WaitUntil("he is hit", [] { return OwnHealth() < 100; }, 2);
    tour.Wait(1);

    const float before = ada.Ask(Heading);
    for (int i = 0; i < 10; ++i) ada.MoveMouse({30, 0});
    tour.Wait(1);
    const float turned = ada.Ask(Heading);
    EXPECT_GT(DeltaAngle(before, turned), 3);
    ada.Press("Right Mouse");
    tour.Wait(1);
    EXPECT_EQ(ada.Ask(FieldOfView), 60);
    EXPECT_NEAR(DeltaAngle(turned, ada.Ask(Heading)), 0, 12);
    EXPECT_TRUE(ada.Ask([] { return PlayerBehavior::MyPlayer()->mainRenderer->IsEnabled(); }));
  }

  // Another weapon closes the scope.
  ada.Press("Right Mouse");
  tour.Wait(0.5);
  Hand(ada, "Weapon_Rifle01");
  tour.Wait(1);
  EXPECT_EQ(ada.Ask(FieldOfView), 60);
  ada.Picture("afterwards");
}

TOUR(Supplies) {
  Player ada = tour.Veteran({.room = "supplies"});
  ada.WalkTo({6, 0, -4});
  ada.TurnTo(Vector3{6, 0, 3});
  ada.Read([] {
    for (const char* id : {"Boost_Speed", "Boost_Regeneration"}) {
      const auto drink = ItemAs<ItemConsumableCooldown>(ProductItemConverter::Make(id));
      BuffController::OnUseBoost(*drink);
    }
    InventoryController::Inventory()->AddItem(StorageType::stored, ProductItemConverter::Make("Medkit_Kit", 2));
    GameController::instance->SetZone("Zone_Gas", {8, 0, 9}, {-1, "Weapon_ZombieGrenade"});
    GameController::instance->SetZone("Zone_Fire", {6, 0, -1.5f}, {-1, "Weapon_Fire01"});
  });
  tour.Wait(2);
  ada.Picture("fire");
  EXPECT_LT(ada.Ask(OwnHealth), 85);
  ada.WalkTo({6, 0, -9});
  ada.TurnTo(Vector3{8, 1, 9});
  ada.HoldOn("buff", [&] {
    tour.Wait(3.5);
    ada.Picture("gas");
    EXPECT_TRUE(ada.Sees("Market/Boost_Speed_title"));
  });

  const auto medkits = [] { return InventoryController::Inventory()->GetCountItem(ProductItemConverter::Make("Medkit_Kit")); };
  ada.Press("H");
  tour.Wait(1.5);
  ada.Picture("medkit");
  ada.WaitUntil("she is healed", [] { return OwnHealth() == 100; }, 2);
  tour.Wait(1.5);
  EXPECT_EQ(ada.Ask(medkits), 1);
  tour.Pass(35);
  EXPECT_FALSE(ada.Sees("buff"));
}

TOUR(Cameras) {
  Player ada = tour.Veteran({.scene = "Cameras"});
  const auto isInView = [] {
    const Vector3 place = Camera::Main()->WorldToViewport(PlayerBehavior::MyPlayer()->chestTransform->Position());
    return place.z > 1 && Rect{0.1f, 0.1f, 0.8f, 0.8f}.Contains({place.x, place.y});
  };
  for (const char* camera : {"Follow", "Trail", "Orbit", "Drag", "Fly", "Own"}) {
    ada.Tap(camera);
    ada.Hold("W", 0.3);
    tour.Wait(2);
    EXPECT_TRUE(ada.Ask(isInView)) << camera;
  }
  ada.Tap("Scope");
  tour.Wait(0.5);
  EXPECT_EQ(ada.Ask(FieldOfView), 15);
  ada.Tap("Own");
  tour.Wait(0.5);
  EXPECT_EQ(ada.Ask(FieldOfView), 60);

  ada.Tap("Crosshair");
  ada.Tap("Jetpack");
  ada.KeyDown("Space");
  tour.Wait(2);
  EXPECT_GT(ada.Place().y, 4);
  ada.Picture("jetpack");
  ada.KeyUp("Space");
  ada.WaitUntil("she has landed", [] { return PlayerBehavior::MyPlayer()->object.Position().y < 0.5f; });
}
