/*
 * Follows items from chests into bags, hands and loot boxes, and checks that the players in a
 * match agree on where each one is. The helpers turn chests and inventories into values or
 * conditions, which are then asked of one player or compared between several. The order matters,
 * as what somebody picks up early is worn, used, lost or looted later in the same tour. Players
 * who join late show whether the state of the chests, and the time left on an emptied one, reaches
 * them too.
 */
#include "catalogue/products/ProductConfig.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/picture/renderers/WorldText.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/chests/ChestController.h"
#include "inventory/chests/PVPChestBehavior.h"
#include "inventory/items/ProductItemConverter.h"
#include "inventory/screens/InventoryCellUI.h"
#include "inventory/screens/InventoryUI.h"
#include "support/TestCars.h"
#include "support/TestItems.h"
#include "support/TourFighting.h"
#include "weapons/firing/BaseWeapon.h"
#include "weapons/firing/WeaponUpgradeContainer.h"

namespace {

// Keyed by the chest's id, so two players' answers can be compared whole, whatever order their
// chests are listed in.
std::map<int, std::string> ChestsOfTheMatch() {
  std::map<int, std::string> chests;
  for (const Ref<BaseChest>& chest : ChestController::instance->Chests()) chests[chest->id] = Listed(chest->listItem);
  return chests;
}

// Builds a condition that counts anew on each call through all storages of the player asked, so it
// follows items that come and go.
auto Carries(std::string id) {
  return [id] {
    ItemTally carried;
    for (const auto& [type, storage] : InventoryController::Inventory()->Storages()) carried.Add(storage.GetAllItems());
    return carried.contains(id);
  };
}

// Empty hands answer false, as the weapon is tested before its name is read.
auto Holds(std::string id) {
  return [id] { return InventoryController::WeaponInHands() && InventoryController::WeaponInHands()->name == id; };
}

}  // namespace

TOUR(Loot) {
  const std::string helmet = "RAVLO_Armor_Hat03", rifle = "RAVLO_Weapon_Rifle01";
  tour.SetDelay(0.1);
  Player ada = tour.Veteran({.scene = "Loot", .room = "yard"});
  Player bob = tour.Veteran({.scene = "Loot", .room = "yard", .width = 2400, .height = 1080, .language = "ru"});
  EXPECT_GE(ada.Ask(ChestsOfTheMatch).size(), 8u);  // of fourteen places some stay empty
  EXPECT_EQ(ada.Ask(ChestsOfTheMatch), bob.Ask(ChestsOfTheMatch));
  ada.Picture("yard");
  bob.Tap("inventory");
  bob.Picture("empty wide");
  bob.Press("I");

  // Both reach for the only helmet.
  ada.WalkTo({-0.8f, 0, -2.4f}, 0.3f);
  // As far from the helmet as Ada, on its other side, so both can take it when they press the key.
  bob.WalkTo({0.8f, 0, -2.4f}, 0.3f);
  for (Player player : {ada, bob}) {
    player.TurnTo({0, 0.5f, 0});
    player.WaitFor("Inventory/Take");
  }
  ada.Picture("helmet");
  for (Player player : {ada, bob}) player.Press("E");
  ada.WaitUntil("she wears it", Carries(helmet));
  // Leaves time for a second helmet to reach Bob by mistake before that is ruled out.
  tour.Wait(1);
  EXPECT_FALSE(bob.Ask(Carries(helmet)));

  // She fits out a rifle.
  ada.WalkTo({0, 0, 9}, 0.3f);
  ada.TurnTo({0, 0.6f, 12});
  ada.Picture("armoury");
  ada.Press("I");
  ada.Tap(LyingAround(rifle));
  ada.Tap(LyingAround("RAVLO_ammoRifle"));
  ada.Tap(LyingAround("RAVLO_Medkit_Kit"));
  ada.Tap(LyingAround("RAVLO_Weapon_Frag01"));
  // The steps inside run while the finger is held down. Holding only shows the popup and must not
  // take the sight, which is dragged onto the first card next.
  ada.HoldOn(LyingAround("RAVLO_Upgrade_Sight01"), [&] {
    tour.Wait(0.7);
    ada.Picture("popup");
  });
  ada.Carry(LyingAround("RAVLO_Upgrade_Sight01"), "card 1");
  tour.Wait(0.1);
  ada.Picture("full");
  ada.Press("I");
  ada.WaitUntil("the sight is on her rifle", [] {
    const Ref<BaseWeapon> weapon = InventoryController::WeaponInHands();
    // Without a weapon in hand there are no mounts, and the condition is simply not met yet.
    const auto mounts = weapon ? weapon->object.Find<WeaponUpgradeContainer>() : nullptr;
    return mounts && mounts->GetUpgradeSlot(WeaponUpgradeType::sight)->weaponUpgrade;
  });
  // With the throw still held, opening either screen has to put the grenade away and bring the
  // rifle back. The second press closes that screen, and after both rounds the grenade must still
  // be hers.
  for (const char* between : {"I", "Escape"}) {  // the bag, and the pause
    ada.HoldOn("throw", [&] {
      ada.WaitUntil("a grenade is in her hand", Holds("RAVLO_Weapon_Frag01"));
      ada.Press(between);
      ada.WaitUntil("she has her rifle back", Holds(rifle));
    });
    ada.Press(between);
  }
  tour.Wait(1);
  EXPECT_TRUE(ada.Ask(Carries("RAVLO_Weapon_Frag01"))) << "it was thrown";
  ada.Tap("grenades");
  EXPECT_TRUE(ada.Ask([] { return InventoryController::Inventory()->SelectedWeapon()->Type == ItemType::grenade; }));
  tour.Wait(0.5);
  ada.Picture("grenade");

  // He beats her; her medkit helps only once. He loots her box.
  const auto health = [] { return PlayerBehavior::MyPlayer()->health(); };
  bob.WalkTo(ada.Place() - Vector3{0, 0, 1}, 0.3f);
  bob.TurnTo(ada);
  bob.Hold("Left Mouse", 0.3);
  ada.WaitUntil("it hurts", [&] { return health() < 100; });
  bob.TurnTo(bob.Place() + Vector3{5, 1, 0});  // else he would lunge at her again
  tour.Wait(1);
  // Using it takes the kit out of her bag, so she cannot heal again during the blows that follow.
  ada.Tap("medicine");
  ada.WaitUntil("she is healed", [&] { return health() == 100; }, 4);
  EXPECT_FALSE(ada.Ask(Carries("RAVLO_Medkit_Kit")));
  bob.TurnTo(ada);
  // Ends at her death, or after 30 blows if she somehow lives, so it cannot go on for ever.
  for (int blow = 0; blow < 30 && !ada.Ask([] { return PlayerBehavior::MyPlayer()->isDead(); }); ++blow) {
    bob.Hold("Left Mouse", 0.3);
    tour.Wait(0.5);
  }
  bob.WaitFor("loot row");
  bob.Picture("box wide");
  bob.Tap("more");
  bob.Tap(LyingAround(rifle));
  bob.Tap(LyingAround(helmet));
  bob.Picture("full wide");
  bob.Press("I");
  bob.WaitUntil("he holds her rifle", Holds(rifle));
  // Looting has to move the helmet and not copy it.
  EXPECT_FALSE(ada.Ask(Carries(helmet)));

  // Joins after all the taking and has to be told of it: the emptied chest 0 is gone for her, and
  // the three lists are equal.
  Player cleo = tour.Veteran({.scene = "Loot", .room = "yard"});
  tour.Wait(1);
  EXPECT_FALSE(cleo.Ask(ChestsOfTheMatch).contains(0)) << "the helmet's";
  for (Player player : {ada, bob}) EXPECT_EQ(player.Ask(ChestsOfTheMatch), cleo.Ask(ChestsOfTheMatch));
}

/// The same key takes loot and opens the door of a car.
TOUR(LootBesideACar) {
  // All items in all chests together, so that one press can be seen to take exactly one.
  const auto lying = [] {
    std::size_t items = 0;
    for (const Ref<BaseChest>& chest : ChestController::instance->Chests()) items += chest->listItem.size();
    return items;
  };
  const auto boarded = [] { return bool(PlayerBehavior::MyPlayer()->CurrentCar()); };
  Player ada = tour.Veteran({.scene = "Loot", .room = "yard", .hasMouse = true});
  ada.Read([] { ParkVehicle("_car_hatch", {2.5f, 0.2f, 10}); });
  ada.WalkTo({0, 0, 10}, 0.3f);
  ada.WaitFor("Inventory/Take");
  tour.Wait(1.5);
  ada.Picture("beside a car");
  // As long as there is loot the key belongs to it and the door is not offered. Each round has to
  // lower the count by one, say from 5 to 4; the assertion also stops a loop that would otherwise
  // never end.
  while (ada.Sees("Inventory/Take")) {
    EXPECT_FALSE(ada.Sees("KeyPrompts/GetIn"));
    const std::size_t before = ada.Ask(lying);
    ada.Hold("E", 0.4);
    tour.Wait(0.5);
    ASSERT_EQ(ada.Ask(lying), before - 1);
  }
  ada.WaitFor("KeyPrompts/GetIn");
  ada.Picture("nothing left");
  ada.Press("E");
  ada.WaitUntil("she has boarded", boarded);

  // Whoever looks at the car means it, also while somebody's box lies beside it.
  tour.Wait(1);
  ada.Press("E");
  ada.WaitUntil("she is out again", [&] { return !boarded(); });
  tour.Wait(1);
  ada.Read([] {
    const ItemPtr grenade = ProductItemConverter::ProductToItem(ProductConfig::GetProduct("RAVLO_Weapon_Frag01"));
    // One grenade in a box near both her and the car, so that only the way she looks decides what
    // the key does.
    ChestController::instance->CreateChest(TypeChest::LOOTBOX, {0, 0, 8}, {grenade});
  });
  // Turned away from the car, the key takes from the box; turned to the car, it opens the door,
  // though the box's row is still shown.
  ada.TurnTo({-20, 1, 10});
  ada.WaitFor("loot row");
  ada.WaitUntil("the key takes from it", [&] { return !ada.Sees("KeyPrompts/GetIn"); });
  ada.TurnTo({2.5f, 0.9f, 10});
  ada.WaitFor("KeyPrompts/GetIn");
  EXPECT_TRUE(ada.Sees("loot row"));
  ada.Picture("a box beside a car");
  ada.Press("E");
  ada.WaitUntil("she drives off", boarded);
}

TOUR(Loadout) {
  // The text of the first chest clock that is running for the player asked, or an empty string
  // when none is.
  const auto countdown = [] {
    for (const auto& icon : Scenes::FindAll<PVPChestIconUI>())
      if (icon->timer->IsActive()) return icon->timer->text;
    return std::string();
  };
  Player ada = tour.Veteran({.room = "island"});
  Player bob = tour.Veteran({.room = "island", .width = 1024, .height = 768, .hasMouse = true});
  ada.WaitUntil("she holds her rifle", Holds("Weapon_Rifle01"));
  ada.Press("2");
  ada.WaitUntil("she holds her shotgun", Holds("Weapon_Shotgun01"));
  // Continues from the weapon in hand: after the second comes the third.
  ada.Press("Wheel Down");
  ada.WaitUntil("she holds the next one", Holds("Weapon_Sniper01"));
  ada.Press("I");
  ada.Picture("window");
  ada.Press("I");
  bob.Picture("cells on a tablet");

  bob.Press("I");
  // The window has to let go of the mouse first, since the pointer is needed to carry a card.
  bob.WaitUntil("he has the mouse back", [] { return !Input::HasMouse(); });
  // Puts the fourth weapon in the first place; the key 1 then has to draw the pistol.
  bob.Carry(OnScreen("item").In("weapon 4"), OnScreen("item").In("weapon 1"));
  tour.Wait(0.1);
  bob.Picture("window on a tablet");
  bob.Press("I");
  bob.Press("1");
  bob.WaitUntil("the pistol is his first weapon", Holds("Weapon_Pistol01"));

  // She empties a chest; who comes later sees how long that lasts.
  ada.WaitUntil("the chests are there", [] { return ChestsOfTheMatch().size() >= 4; });
  const Vector3 chest = ada.Ask([] {
    const Vector3 me = PlayerBehavior::MyPlayer()->object.Position();
    auto chests = ChestController::instance->Chests();
    // Works on a copy of the list. Only chests with a single item are kept, so one press empties
    // the chosen one, and only those no higher than 1. At least one must remain, because the
    // nearest is picked from what is left.
    std::erase_if(chests, [](const auto& chest) { return chest->listItem.size() != 1 || chest->position.y > 1; });
    return std::ranges::min(chests, {}, [&](const auto& chest) { return Distance(chest->position, me); })->position;
  });
  ada.WalkTo(chest, 3);
  ada.TurnTo(chest + Vector3::Up);
  ada.WaitFor("loot row");
  ada.Picture("chest");
  ada.Press("E");
  // Part of the wait for new loot is over before Cleo joins, so her clock can match only if she is
  // given the time that remains.
  tour.Wait(10);
  ada.Picture("empty chest");
  Player cleo = tour.Veteran({.room = "island"});
  cleo.WalkTo(chest, 5);  // its clock is seen from near only
  EXPECT_NE(cleo.Ask(countdown), "");
  // Drops the first two characters, so a text such as "0:42" is compared as 42. A difference of 1
  // is allowed because the two are asked one after the other.
  EXPECT_NEAR(std::stoi(cleo.Ask(countdown).substr(2)), std::stoi(ada.Ask(countdown).substr(2)), 1);
  // Long enough for the clock to run out. After that no chest may be empty, and both players must
  // see the same new contents.
  tour.Pass(45);
  EXPECT_EQ(cleo.Ask(countdown), "");
  EXPECT_EQ(cleo.Ask(ChestsOfTheMatch), ada.Ask(ChestsOfTheMatch));
  for (const auto& [id, items] : cleo.Ask(ChestsOfTheMatch)) EXPECT_NE(items, "") << id;
}
