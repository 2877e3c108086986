/*
 * Lets four linked games play at random, with players taking, throwing, dragging, reloading and
 * dying while links lag and break, and checks that loot neither vanishes nor multiplies. One
 * looter moves for whichever game is current. Each round plays, cuts one link, plays on, restores
 * it and brings the games to rest. Only then are chests compared between games and the tally set
 * against the one from the start.
 */
#include "engine/maths/Random.h"
#include "inventory/pickup/ItemAutoPickUpManager.h"
#include "inventory/screens/InventoryCellUI.h"
#include "inventory/screens/InventoryDragDropUI.h"
#include "inventory/screens/InventoryHoldCellUI.h"
#include "inventory/screens/InventoryUI.h"
#include "support/LootMatch.h"

namespace {

/// Does one thing with loot that a player can do, in the game that runs.
class RestlessLooter {
 public:
  explicit RestlessLooter(int seed) : _random(seed) {}

  void Act() {
    const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
    if (!me || me->isDead()) return;
    if (me->object.Position().Length() > 4) LootMatch::StepNear();
    InventoryUI& screen = *InventoryUI::instance;
    screen.RefreshIfNeeded();
    // The upper bound is excluded, so there are 100 choices. A 14 kills on a coin toss of 0 and
    // otherwise falls through to a reload, so death comes about once in 200 turns. With the screen
    // closed, 22 to 79 takes and 80 to 99 throws; with it open, 22 to 49 taps and the rest drags.
    const int choice = _random.Range(0, 100);
    if (choice < 14) screen.ShowHide();
    else if (choice < 15 && _random.Range(0, 2) == 0) Die(*me);
    else if (choice < 22) Reload();
    else if (!screen.IsOpen() && choice < 80) Take();
    else if (!screen.IsOpen()) ThrowAway();
    else if (choice < 50) Tap(screen);
    else Drag(screen);
  }

 private:
  static void Die(PlayerBehavior& me) {
    me.SetIsImmortal(false);
    me.GetDamage(10000, DamageType::Special, me.viewId(), {}, std::nullopt, 1, "");
  }
  // Loads just what TakeAmmo hands over: a weapon for 30 rounds that holds 12 asks for 18, and if
  // it gets 10 it ends at 22.
  static void Reload() {
    for (const auto& weapon : MyInventory().Weapons())
      weapon->SetCurrAmmo(weapon->CurrAmmo() +
                          MyInventory().TakeAmmo(weapon->WeaponAmmoType, weapon->MaxChargerAmmo - weapon->CurrAmmo()));
  }
  void Take() {
    const auto chests = ChestController::instance->Chests();
    if (chests.empty()) return;
    BaseChest& chest = *chests[_random.Range(0, std::min<int>(chests.size(), 3))];  // all reach for the same few
    chest.TryGetItem(_random.Pick(chest.listItem));
  }
  void ThrowAway() {
    const auto& [type, storage] = _random.Pick(MyInventory().Storages());
    if (const ItemList items = storage.GetAllItems(); !items.empty())
      MyInventory().ThrowItem(type, _random.Pick(items));
  }
  void Tap(InventoryUI& screen) {
    if (const auto cells = screen.enviromentBlock->FindAllBelow<CellButtonUI>(); !cells.empty())
      _random.Pick(cells)->Click();
  }
  void Drag(InventoryUI& screen) {
    const auto items = screen.object.FindAllBelow<InventoryDragDropUI>();
    auto targets = screen.object.FindAllBelow<InventoryCellBaseUI>();
    if (items.empty()) return;
    InventoryDragDropUI& item = *_random.Pick(items);
    std::erase_if(targets, [&](const auto& target) { return !target->IsAvalible(*item._myCellUI); });
    // An item that fits no cell is still moved, with a null target.
    item.MoveItem(targets.empty() ? nullptr : _random.Pick(targets));
  }

  Random _random;
};

// Counts chests in game 0 alone, since each game has its own view of the same chests and adding
// all four would count that loot fourfold. Carried items are summed over all games.
ItemTally Everything(LootMatch& match, int games) {
  ItemTally all = match.Ask(0, [] {
    ItemTally lying;
    for (const Ref<BaseChest>& chest : ChestController::instance->Chests()) lying.Add(chest->listItem);
    return lying;
  });
  for (int game = 0; game < games; ++game)
    for (const auto& [id, units] : match.Carried(game)) all[id] += units;
  return all;
}

}  // namespace

TEST(Loot, NoItemIsLostOrDoubledWhateverPlayersAndLinksDo) {
  constexpr int games = 4;
  // Without shuffling the product is 0 and the seed stays 1, so runs repeat.
  const int seed =
      1 + testing::UnitTest::GetInstance()->random_seed() * GTEST_FLAG_GET(shuffle);  // others with --gtest_shuffle
  LootMatch match(games);
  for (const TypeChest type : {TypeChest::LOW, TypeChest::LOOTBOX, TypeChest::HIGH}) {
    match.AddChest({{"rifle", 1},
                    {"epicRifle", 1},
                    {"pistol", 1},
                    {RifleRounds, 170},
                    {"sight", 1},
                    {"grenade", 12},
                    {"helmet", 1}},
                   type);
    match.AddChest({{"rareRifle", 1},
                    {"knife", 1},
                    {"RAVLO_ammoPistol", 90},
                    {"epicSight", 1},
                    {"magazine", 1},
                    {"smoke", 4},
                    {"rareHelmet", 1},
                    {"bag", 1},
                    {"pouch", 1}},
                   type);
  }
  const ItemTally before = Everything(match, games);
  RestlessLooter looter(seed);
  // A generator of its own keeps the schedule of cuts independent of how many draws the looter
  // makes.
  Random fate(seed);
  const auto play = [&](int frames) {
    match.Step(frames, 1 / 15.0, [&](int) {
      looter.Act();
      looter.Act();
    });
  };
  const auto rest = [&](bool isResting) {
    for (int game = 0; game < games; ++game)
      match.In(game, [&] {
        InventoryUI::instance->ShowHide(false);
        PlayerBehavior::MyPlayer()->object.Find<ItemAutoPickUpManager>()->SetEnabled(!isResting);
      });
  };

  for (int round = 0; round < 10; ++round) {
    SCOPED_TRACE(round);
    match.delay = fate.Range(0.0f, 0.25f);
    play(fate.Range(15, 30));
    const int cut = fate.Range(0, games);
    // Even rounds also lose the link and come back; odd rounds just go offline and online again.
    const bool isForGood = round % 2 == 0;
    if (isForGood) match.LoseLink(cut);
    match.SetOnline(cut, false);
    play(fate.Range(2, 60));
    match.SetOnline(cut, true);
    if (isForGood) match.ComeBack(cut);
    play(fate.Range(0, 15));

    // With screens closed and automatic pick-up off, no player starts anything new, and the steps
    // below give moves under way time to finish before the count.
    rest(true);
    match.Step(20, 0.2);
    for (int game = 1; game < games; ++game) ASSERT_EQ(match.Chests(game), match.Chests(0)) << game;
    const ItemTally now = Everything(match, games);
    ASSERT_EQ(before.Beyond(now), ItemTally()) << "lost";
    ASSERT_EQ(now.Beyond(before), ItemTally()) << "doubled";
    rest(false);
  }
  // Six chests are laid at the start, so a last key above 20 shows that the equal tallies do not
  // come from an idle run.
  EXPECT_GT(match.Chests(0).rbegin()->first, 20) << "chests came and went";
}
