/*
 * Carries items by finger between a bag, its weapon cells and the things lying around, and
 * disturbs some of the carries halfway. The callback given to Carry runs while the item is held:
 * there the rounds run out, the bag is closed or the link is cut. The steps build on one another,
 * since counts and the weapon in hand are what the earlier carries left.
 */
#include <ranges>

#include "combatants/player/PlayerBehavior.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/chests/ChestController.h"
#include "inventory/screens/InventoryCellUI.h"
#include "inventory/screens/InventoryUI.h"
#include "support/TestItems.h"
#include "support/TourFighting.h"

namespace {

const std::string kit = "RAVLO_Medkit_Kit", sight = "RAVLO_Upgrade_Sight01", rifle = "RAVLO_Weapon_Rifle01",
                  better = "RAVLO_Weapon_Rifle02", rounds = "RAVLO_ammoRifle";

PlayerInventory& Inventory() { return *InventoryController::Inventory(); }

OnScreen InTheBag(const std::string& id) {
  // The search runs when the place is asked for, so id is captured by copy. It goes from the last
  // match back and skips cells of the surroundings, where the same item may also lie; without a
  // match it yields null.
  return {id, [id]() -> Ref<SceneObject> {
            for (const auto& cell : InventoryUI::instance->FindCellsByItem(id) | std::views::reverse)
              if (cell->StorageType != StorageType::environment) return cell->_itemGO;
            return nullptr;
          }};
}

std::string InTheBackpack() { return Listed(Inventory().GetAllItems(StorageType::stored)); }

}  // namespace

/// What a finger carries ends where it is dropped, whatever happens meanwhile.
TOUR(Bag) {
  Player ada = tour.Veteran({.scene = "Loot", .room = "yard"});
  ada.WaitForSpawn();
  ada.Read([] {
    ChestController::instance->CreateChest(TypeChest::LOOTBOX,
                                           PlayerBehavior::MyPlayer()->object.Position() + Vector3{0, 0, 2.5f},
                                           {Item(kit, 2), Item(better)});
    Inventory().RemoveAllItem(StorageType::stored);  // that of a test scene never ends
    Inventory().AddItem(StorageType::firstWeapon, Item(rifle));
    Inventory().AddItem(StorageType::thirdWeapon, Item("RAVLO_Weapon_Pistol01"));
    for (const ItemPtr& item : {Item(rounds, 20), Item(kit, 3), Item(sight)})
      Inventory().AddItem(StorageType::stored, item);
  });
  tour.Wait(0.5);
  ada.Press("I");
  ada.Carry(InTheBag(sight), LyingAround(better), [&] {
    const auto reserve = [] { return Inventory().GetCountAmmo(WeaponAmmoType::rifle); };
    EXPECT_EQ(ada.Ask(reserve), 20);
    ada.WaitUntil("the last rounds are in her rifle", [&] { return reserve() == 0; });
  });
  // The rounds went into the rifle and the sight out of the bag, which leaves her three kits. The
  // two from the chest then make five.
  EXPECT_EQ(ada.Ask(InTheBackpack), kit + ":3");
  ada.Carry(LyingAround(kit), InTheBag(kit));
  EXPECT_EQ(ada.Ask(InTheBackpack), kit + ":5") << "they join her own";

  ada.Carry(LyingAround(better), InTheBag(rifle));
  EXPECT_EQ(ada.Ask([] { return Inventory().SelectedWeapon()->Id; }), better) << "also in her hands";

  ada.Carry(InTheBag(kit), LyingAround(sight), [&] { ada.Press("I"); });
  ada.Carry(InTheBag(better), "inventory");
  EXPECT_EQ(ada.Ask([] { return Inventory().SelectedWeapon()->Id; }), better) << "a thumb has slipped off it";
  ada.Press("I");
  ada.Carry(InTheBag(better), InTheBag("RAVLO_Weapon_Pistol01"), [&] {
    ada.CutLink();
    tour.Wait(2);
    ada.Picture("link");
  });
  ada.RestoreLink();
  EXPECT_EQ(ada.Ask(InTheBackpack), kit + ":5") << "the bag was closed first";
  EXPECT_EQ(ada.Ask([] { return Inventory().SelectedWeapon()->Id; }), better) << "it fell onto a message";
}
