/*
 * Plays matches of one to three games, joined by a simulated network, to check that chests stay
 * the same for all. Game 0 is the master, who decides about openings, takings and new chests; the
 * others ask him and are told the outcome. Tests act inside one game with In, let seconds pass so
 * that messages arrive, and compare the chests of the games as text by id. Later tests call the
 * network methods directly, to show what the master must refuse and how much he may send to one
 * player at a time.
 */
#include "combatants/player/PlayerBehavior.h"
#include "foundation/GameLayers.h"
#include "inventory/items/ItemFactoryRPCExporter.h"
#include "inventory/pickup/ItemAutoPickUpManager.h"
#include "inventory/pickup/LootController.h"
#include "inventory/screens/InventoryUI.h"
#include "support/Fuzz.h"
#include "support/LootMatch.h"

namespace {

using ChestTexts = std::map<int, std::string>;

// Takes by id, as the item is made anew here. The chest must still exist in the game where it is
// called.
void Reach(int chest, const std::string& id) { ChestController::instance->ChestOf(chest)->TryGetItem(Item(id)); }

// Goes past the methods of the controller straight to the network, so a test can send what the
// controller itself would not.
template <typename... Arguments>
void CallChests(const char* call, Arguments... arguments) {
  ChestController::instance->object.Find<NetView>()->Call(call, To::Others, arguments...);
}

TEST(Chests, OfTwoWhoReachForTheLastItemTheFirstHasIt) {
  LootMatch match(2);
  match.delay = 0.1;
  match.AddChest({{"helmet", 1}});
  // Game 1 reaches first and its call needs 0.1 seconds to arrive. The master reaches after 0.3,
  // when the item is already given away.
  for (int game : {1, 0}) {
    match.In(game, [] { Reach(0, "helmet"); });
    match.Seconds(0.3);  // until the master has heard of it
  }
  match.Seconds(1);
  EXPECT_EQ(match.Carried(1), (ItemTally{{"helmet", 1}}));
  EXPECT_EQ(match.Carried(0), ItemTally());

  match.AddChest({{"helmet", 1}});  // in the slot of the old one
  // Names chest 0, which is gone. The new chest has the id 1 even if it lies in the same slot, so
  // a late call cannot empty it.
  match.In(1, [] { ChestController::instance->TryGetItem(0, "helmet", 1); });
  match.Seconds(1);
  for (int game : {0, 1}) EXPECT_EQ(match.Chests(game), (ChestTexts{{1, "helmet"}})) << "a late take of the old one";
}

TEST(Chests, WhatFindsNoRoomOnArrivalIsPutBack) {
  LootMatch match(1);
  match.AddChest({{"grenade", 7}, {"smoke", 1}, {"knife", 1}}, TypeChest::LOW);
  match.In(0, [] {
    // Seven full stacks leave a single cell. It takes 5 grenades, while the other 2 and the smoke
    // go back into the chest, so nothing is lost on the way.
    MyInventory().AddItem(StorageType::stored, Item(RifleRounds, 350));
    Reach(0, "grenade");
    Reach(0, "smoke");
  });
  match.Seconds(4);
  EXPECT_EQ(match.Carried(0), (ItemTally{{RifleRounds, 350}, {"grenade", 5}}));
  EXPECT_EQ(match.Chests(0), (ChestTexts{{0, "grenade:2 knife smoke:1"}}));
}

TEST(Chests, OfTwoEqualGunsTheOneComesThatHeReachesFor) {
  LootMatch match(2);
  match.AddChest({{"knife", 1}});
  match.In(0, [] {
    const auto gun = Gun("rifle");
    gun->AddUpgrade(ItemAs<ItemWeaponUpgrade>(Item("sight")));
    // Only the middle one of three rifles has a sight. Their ids are equal, so a search by id
    // alone could hand over the wrong one.
    ChestController::instance->CreateChest(TypeChest::LOOTBOX, {}, {Item("rifle"), gun, Item("rifle")});
  });
  match.Seconds(0.5);
  match.In(1, [] {
    BaseChest& chest = *ChestController::instance->ChestOf(1);
    chest.TryGetItem(chest.listItem[1]);
  });
  match.Seconds(1);
  EXPECT_TRUE(match.Ask(1, [] { return MyInventory().Weapons().at(0)->ContainsUpgrade(WeaponUpgradeType::sight); }));
  // Both games must have removed the same rifle, or their chests would differ from now on.
  for (const int game : {0, 1})
    match.In(game, [] {
      for (const ItemPtr& left : ChestController::instance->ChestOf(1)->listItem)
        EXPECT_FALSE(ItemAs<ItemWeapon>(left)->ContainsUpgrade(WeaponUpgradeType::sight));
    });
}

TEST(Chests, WhatFallsFromAboveCanBeTakenOnTheGround) {
  LootMatch match(1);
  match.In(0, [] {
    ChestController::instance->layersMaskChest = GameLayers::Of(GameLayers::Default);
    MyInventory().AddItem(StorageType::stored, Item("grenade"));
    // Thrown from a height of 9, where nobody could reach it. The chest must end on the ground at
    // 0.
    PlayerBehavior::MyPlayer()->object.SetPosition({0, 9, 0});
    MyInventory().ThrowItem(StorageType::stored, MyInventory().GetFirstItem(StorageType::stored));
  });
  match.Seconds(0.5);
  const auto heights = match.Ask(0, [] {
    std::vector<float> found;
    for (const Ref<BaseChest>& chest : ChestController::instance->Chests()) found.push_back(chest->position.y);
    return found;
  });
  ASSERT_EQ(heights.size(), 1u);
  EXPECT_NEAR(heights[0], 0, 0.05f);
}

TEST(Chests, FloatOnWaterAndAreListedForSwimmers) {
  LootMatch match(1);
  match.In(0, [] {
    // The surface lies at 20 and is a trigger. The solid part below it reaches up to 18.73 + 0.2 =
    // 18.93, just under the height of a swimmer.
    const auto addWater = [](const char* name, float y, float height, bool isTrigger) {
      SceneObject& part = SceneObject::Create(name);
      part.SetLayer(GameLayers::Water);
      part.SetPosition({100, y, 0});
      BoxCollider& box = part.Add<BoxCollider>();
      box.SetSize({50, height, 50});
      box.SetTrigger(isTrigger);
    };
    addWater("surface", 20, 0.02f, true);
    addWater("what swimmers lie on", 18.73f, 0.4f, false);
    // One look starts just above the solid part, one just below the surface and one high in the
    // air. All must answer 19.86, a little under the surface, so for the first two the place lies
    // above the start.
    for (const float height : {18.94f, 19.8f, 30.0f})
      EXPECT_NEAR(ChestController::instance->GroundBelow({100, height, 0}).y, 19.86f, 0.02f) << height;
    // Lies 2 to the side of the swimmer and 0.92 above him, near enough to be listed.
    ChestController::instance->CreateChest(TypeChest::LOOTBOX, {100, 19.86f, 0}, {Item("helmet")});
    PlayerBehavior::MyPlayer()->SetInWater(true);
    PlayerBehavior::MyPlayer()->object.SetPosition({102, 18.94f, 0});
  });
  match.Seconds(0.5);
  EXPECT_EQ(match.Ask(0, [] { return ChestController::instance->chestsNear.size(); }), 1u);
}

TEST(Chests, OfARangeNeverRunOut) {
  LootMatch match(1);
  match.In(0, [] { ChestController::instance->isRehearsalEndless = true; });
  match.AddChest({{"grenade", 1}, {"knife", 1}});
  // Noted before anything is taken, to be compared with the state at the end.
  const ChestTexts full = match.Chests(0);
  match.In(0, [&] { Reach(full.begin()->first, "grenade"); });
  match.Seconds(3);
  match.In(0, [] { InventoryUI::instance->ShowHide(); });
  // The master has to grant the opening before items can be moved from the screen.
  match.Step(5);
  match.In(0, [] {
    for (const ItemPtr& item : MyInventory().GetAllItems(StorageType::environment))
      if (item->Id == "knife") MyInventory().MoveItem(item, StorageType::environment, StorageType::meleeWeapon);
    InventoryUI::instance->ShowHide();
  });
  match.Seconds(1);
  EXPECT_EQ(match.Carried(0), (ItemTally{{"grenade", 1}, {"knife", 1}}));
  EXPECT_EQ(match.Chests(0), full);
}

TEST(Chests, TheLootScreenHasThemAloneAndTellsWhatItChanged) {
  LootMatch match(2);
  match.AddChest({{RifleRounds, 30}});
  match.In(1, [] {
    MyInventory().AddItem(StorageType::thirdWeapon, Item("pistol"));
    InventoryUI::instance->ShowHide();
    // The pistol is thrown while the opening is still being asked for. It must end up in the chest
    // all the same.
    MyInventory().ThrowItem(StorageType::thirdWeapon,
                            MyInventory().SelectedWeapon());  // before the master has answered
  });
  match.Step(5);
  // Game 1 holds the chest by now, so neither the screen nor the reaching hand of the master gets
  // anything out of it.
  match.In(0, [] {
    InventoryUI::instance->ShowHide();
    Reach(0, RifleRounds);
  });
  match.In(1, [] { MyInventory().MoveItem(Item(RifleRounds, 10), StorageType::environment, StorageType::stored); });
  match.Step(5);
  EXPECT_EQ(match.Carried(0), ItemTally());
  // Closing tells the others what changed: 30 less 10 leaves 20 rounds, and the pistol has come
  // in.
  match.In(1, [] { InventoryUI::instance->ShowHide(); });
  match.Step(5);
  for (int game : {0, 1}) EXPECT_EQ(match.Chests(game), (ChestTexts{{0, "RAVLO_ammoRifle:20 pistol"}}));

  match.In(1, [] {
    // Opened and closed again before the master can answer. His grant arrives when nobody wants it
    // any more, and the chest must not stay locked by it.
    for (const bool isOpen : {true, false}) InventoryUI::instance->ShowHide(isOpen);
  });
  match.Step(10);
  EXPECT_FALSE(match.Ask(0, [] { return ChestController::instance->ChestOf(0)->chestIsOpen(); })) << "granted too late";
}

TEST(Chests, WhoIsCarriedAwayLetsGoOfThemAlsoWithAChangedGame) {
  for (const bool isChanged : {false, true}) {
    LootMatch match(2);
    match.AddChest({{"knife", 1}});
    const auto isOpen = [&] {
      return match.Ask(0, [] { return ChestController::instance->ChestOf(0)->chestIsOpen(); });
    };
    match.In(1, [&] {
      InventoryUI::instance->ShowHide();
      // Switched off, the player's own game no longer lets go of the chest when he is moved. The
      // master has to notice the distance himself.
      LootController::instance->SetEnabled(!isChanged);
    });
    match.Seconds(5);
    // Time alone does not close a chest: after 5 seconds beside it he still has it.
    EXPECT_TRUE(isOpen());
    match.In(1, [] { PlayerBehavior::MyPlayer()->object.SetPosition({40, 0.1f, 0}); });
    match.Seconds(5);
    EXPECT_FALSE(isOpen()) << (isChanged ? "by a changed game" : "");
    // A changed game keeps its screen open, but this no longer matters to the others.
    EXPECT_EQ(match.Ask(1, [] { return InventoryUI::instance->IsOpen(); }), isChanged);
  }
}

TEST(Chests, WhoComesBackHearsOfHundredsOfChanges) {
  LootMatch match(2);
  match.AddChest({{"knife", 1}});
  match.LoseLink(1);
  match.Seconds(1);
  match.In(0, [] {
    Reach(0, "knife");
    for (int i = 0; i < 450; ++i)
      ChestController::instance->CreateChest(TypeChest::NONE, {50, 0, 50}, {Item("grenade", i + 1)});
  });
  match.Seconds(1);
  match.ComeBack(1);
  match.Seconds(1);
  EXPECT_EQ(match.Chests(0).size(), 450u);
  EXPECT_EQ(match.Chests(1), match.Chests(0));
}

TEST(Chests, WhoComesLateIntoAnArenaFindsWhatWasPutDown) {
  // In this game type the chests belong to an arena, and who joins has to be told of them.
  LootMatch match(2, TypeGame::deathmath);
  match.LoseLink(1);
  match.Seconds(1);
  match.In(0, [] {
    for (int i = 0; i < 120; ++i)
      ChestController::instance->CreateChest(TypeChest::NONE, {50, 0, 50}, {Item("grenade", i + 1)});
  });
  match.ComeBack(1);
  match.Seconds(5);
  EXPECT_EQ(match.Chests(0).size(), 120u);
  EXPECT_EQ(match.Chests(1), match.Chests(0));
}

/// The master tells of it as he knows it, while its next filling is on its way to all.
TEST(Chests, WhoComesAsOneIsFilledAnewHasWhatTheOthersHave) {
  LootMatch match(2, TypeGame::deathmath);
  match.delay = 0.1;
  const auto text = [](const char* id) { return ItemFactoryRPCExporter::ConvectorListItemsToString({Item(id)}); };
  match.In(0, [&] {
    ChestController::instance->CreatePVPChestForItem(3, TypeChest::PVPChest, {}, Quaternion::Identity, text("helmet"),
                                                     0, Team::None);
  });
  match.Seconds(1);
  EXPECT_EQ(match.Chests(1), (ChestTexts{{3, "helmet"}}));
  match.In(0, [&] {
    // Both happen in the same moment. The answer for player 2 must not bring the old helmet back
    // after the new filling has reached him.
    ChestController::instance->RefreshPVPChestItems(3, {}, text("knife"), 0);
    ChestController::instance->GetInfoChestAfterReconnect(0, 2);
  });
  match.Seconds(1);
  for (const int game : {0, 1}) EXPECT_EQ(match.Chests(game), (ChestTexts{{3, "knife"}})) << game;
}

/// The master could tell of them as he knows them, while somebody's hand is already in them.
TEST(Chests, WhoComesAsSomethingIsTakenSeesWhatIsLeft) {
  LootMatch match(2, TypeGame::deathmath);
  match.delay = 0.1;
  match.LoseLink(1);
  match.Seconds(1);
  match.In(0, [] {
    // The first chest holds only a helmet and vanishes when that is taken. The second must remain
    // with the rest.
    for (const ItemList& items : {ItemList{Item("helmet")}, {Item("helmet"), Item("knife"), Item("grenade", 5)}})
      ChestController::instance->CreateChest(TypeChest::NONE, {9, 0, 9}, items);
  });
  match.ComeBack(1);
  match.In(0, [&] {
    // A copy, because taking the last item removes a chest from the controller while the loop
    // runs.
    const std::vector<Ref<BaseChest>> chests = ChestController::instance->Chests();
    for (const Ref<BaseChest>& chest : chests) ChestController::instance->TryGetItem(chest->id, "helmet", 1);
    ChestController::instance->TryGetItem(chests.back()->id, "grenade", 2);
    const std::string smoke = ItemFactoryRPCExporter::ConvectorItemToString(Item("smoke"));
    ChestController::instance->AskToAddItems(chests.back()->id, smoke, "a", 1);
    // Asked for while the takings and the added smoke are still on their way, so an answer from
    // the master's present state could miss them or count them twice.
    ChestController::instance->GetInfoChestAfterReconnect(0, Room::Players().back()->Number());
  });
  // Looked at twice, since a late message could still spoil what was right after the first second.
  for (const int seconds : {1, 5}) {
    match.Seconds(seconds);
    EXPECT_EQ(match.Chests(0), (ChestTexts{{1001, "knife grenade:3 smoke:1"}}));
    EXPECT_EQ(match.Chests(1), match.Chests(0));
  }
}

TEST(Chests, IgnoreWhatAPeerMayNotSayOrSaysWrong) {
  LootMatch match(3);
  match.AddChest({{"helmet", 1}});
  // A text that can be read, so a call with it is refused for what it asks and not for its form.
  // Adding the nonsense gives one that fails in its second item.
  const std::string bag = "ItemOneRPCExporter+bag?1?A?$";
  const Quaternion upright = Quaternion::Identity;
  match.In(1, [&] {
    CallChests("GetItemFromChest", 0, "helmet", 3, 1, 0.0, "a", 0);
    CallChests("TryOpenChests", 3, std::vector<int32_t>{0});
    CallChests("OpenChests", 2, std::vector<int32_t>{0});
    CallChests("SendPositionAndListItems", 7, TypeChest::LOW, Vector3(), upright, bag, 0.0, "b");
    CallChests("CreateChestForItem", -1, TypeChest::LOW, Vector3(), upright, bag + "nonsense$", 0.0, "c");
    CallChests("AddItemsToChest", 0, bag, "d");
    CallChests("AskToAddItems", 0, bag + "nonsense$", "d", 2);
  });
  match.In(0, [&] {
    // Comes from the master, who may use this call. Ids outside the range must be refused even
    // from him.
    for (const int id : {-1, INT32_MAX})
      CallChests("SendPositionAndListItems", id, TypeChest::LOW, Vector3(), upright, bag, 0.0, "e");
  });
  match.Seconds(1);
  for (int game : {0, 2}) {
    EXPECT_EQ(match.Chests(game), (ChestTexts{{0, "helmet"}}));
    EXPECT_FALSE(match.Ask(game, [] { return ChestController::instance->ChestOf(0)->chestIsOpen(); }));
  }
}

TEST(Chests, APeerCannotKeepOthersFromTheirLoot) {
  LootMatch match(3);
  match.AddChest({{"knife", 1}});
  match.In(0, [] { ChestController::instance->CreateChest(TypeChest::NONE, {500, 0, 0}, {Item("helmet")}); });
  match.Seconds(0.5);
  match.In(1, [] {
    const std::string grenade = ItemFactoryRPCExporter::ConvectorItemToString(Item("grenade"));
    std::string heap;
    for (int i = 0; i < 150; ++i) heap += ItemFactoryRPCExporter::ConvectorItemToString(Item("helmet"));
    // Five heaps of 150, each under its own ticket so that none passes for a repetition. The first
    // fits with the knife and makes 151; the others exceed the limit of a chest.
    for (int i = 0; i < 5; ++i) CallChests("AskToAddItems", 0, heap, Join("a", i), 2);
    CallChests("AskToAddItems", 1, grenade, "b", 2);
    // The ticket is far too long. Had it been accepted, the grenade would be the 152nd item.
    CallChests("AskToAddItems", 0, grenade, std::string(100'000, 'a'), 2);
    CallChests("TryOpenChests", 2, std::vector<int32_t>{1});
    ChestStructForJSON body{.timers = ChestStructForJSON::ChangeTimers};
    // Claims that the first 50 chests are empty. Only the master may say so, and the real ones
    // must keep their items.
    for (int id = 0; id < 50; ++id) body.listChestInfo.push_back({id, TypeChest::LOW, {}, Quaternion::Identity, {}});
    CallChests("SendInfoChestAfterReconnect", body.ToJson());
    // A hundred questions in a row must not delay the answer that player 3 needs when he comes
    // back below.
    for (int i = 0; i < 100; ++i) CallChests("GetInfoChestAfterReconnect", 0.0, 2);
  });
  match.Seconds(1);
  match.In(0, [] {
    EXPECT_EQ(ChestController::instance->ChestOf(0)->listItem.size(), 151u) << "a chest has its limit";
    EXPECT_FALSE(ChestController::instance->ChestOf(1)->chestIsOpen()) << "it is 500 m away from him";
    EXPECT_EQ(ChestController::instance->ChestOf(1)->listItem.size(), 1u);
  });
  match.In(2, [] { ChestController::instance->CreateChest(TypeChest::NONE, {9, 0, 9}, {Item("grenade")}); });
  match.LoseLink(2);
  match.Seconds(1);
  match.ComeBack(2);
  match.Seconds(2);
  // The two from the beginning and his own.
  EXPECT_EQ(match.Chests(2).size(), 3u);
  EXPECT_EQ(match.Chests(2), match.Chests(0));
}

TEST(Chests, APeerLaysThemWhereHeIs) {
  LootMatch match(2);
  match.In(1, [&] {
    // Otherwise he could pick up again what is laid at his feet.
    PlayerBehavior::MyPlayer()->object.Find<ItemAutoPickUpManager>()->SetEnabled(false);
    const std::string knife = ItemFactoryRPCExporter::ConvectorItemToString(Item("knife"));
    // The first asks for a place 500 away and is laid beside him instead. The second asks for an
    // airdrop, which is not his to make, so only one chest is there.
    for (const auto& [type, place, ticket] :
         {std::tuple(TypeChest::NONE, Vector3{500, 0, 0}, "a"), {TypeChest::AIRDROP, {}, "b"}})
      CallChests("CreateChestForItem", -1, type, place, Quaternion::Identity, knife, 0.0, ticket);
  });
  match.Seconds(1);
  ASSERT_EQ(match.Chests(0).size(), 1u);
  EXPECT_LT(match.Ask(0, [] { return ChestController::instance->Chests()[0]->position.Length(); }), 5);
}

// Measures chests by the length of their text, which is what has to go over the network when
// somebody is told of them.
std::size_t LettersOfChests() {
  std::size_t letters = 0;
  for (const Ref<BaseChest>& chest : ChestController::instance->Chests())
    letters += ItemFactoryRPCExporter::ConvectorListItemsToString(chest->listItem).size();
  return letters;
}

/// Chest by chest, many at once, or into those that are there.
TEST(Chests, APeerHeapsUpNoMoreThanTwoFullBags) {
  constexpr std::size_t fullBag = 23'000, most = 60'000;
  // Sixty attempts of 80 rifles each, at about 65 letters a rifle, come to some 312,000 letters.
  // Whether they are spread over time, sent at once or put into chests that are there, two for
  // each of the 30, the sum must end between 46,000 and 60,000.
  for (const auto& [pause, isIntoOthers] : {std::pair(0.6, false), {0.0, false}, {0.6, true}}) {
    LootMatch match(3);
    for (const int game : {1, 2})
      match.In(game, [] { PlayerBehavior::MyPlayer()->object.Find<ItemAutoPickUpManager>()->SetEnabled(false); });
    for (int i = 0; i < 30; ++i) match.AddChest({{"knife", 1}});
    const std::size_t before = match.Ask(0, LettersOfChests);
    for (int i = 0; i < 60; ++i) {
      match.In(1, [&] {
        const std::string guns = ItemFactoryRPCExporter::ConvectorListItemsToString(ItemList(80, Item("rifle")));
        NetView& view = *ChestController::instance->object.Find<NetView>();
        if (isIntoOthers) view.Call("AskToAddItems", To::Master, i / 2, guns, Join("a", i), 2);
        else
          view.Call("CreateChestForItem", To::Master, -1, TypeChest::LOOTBOX, Vector3(), Quaternion::Identity, guns,
                    0.0, Join("a", i));
      });
      if (pause > 0) match.Seconds(pause);
    }
    match.Seconds(1);
    const std::size_t heaped = match.Ask(0, LettersOfChests) - before;
    // The lower limit matters too: a player who drops two full bags honestly must not be refused.
    EXPECT_GT(heaped, 2 * fullBag);
    EXPECT_LT(heaped, most);

    const std::size_t count = match.Chests(0).size();
    match.In(
        2, [] { ChestController::instance->CreateChest(TypeChest::LOOTBOX, {9, 0, 9}, ItemList(150, Item("rifle"))); });
    match.Seconds(1);
    // The limit holds for each player by himself. What the first has heaped up must not stop
    // another from putting down 150 rifles.
    EXPECT_EQ(match.Chests(0).size(), count + 1) << "of somebody else";
    for (const int game : {1, 2}) EXPECT_EQ(match.Chests(game), match.Chests(0));
  }
}

/// Each has 13,000 letters. Only who leads knows of them.
void HeapUpFullChests(LootMatch& match, int count) {
  match.In(0, [&] {
    for (int id = 0; id < count; ++id)
      ChestController::instance->PutChestWithItems(
          {id, TypeChest::LOOTBOX, {100, 0, 100}, Quaternion::Identity, ItemList(200, Item("rifle"))});
  });
}

/// Who leads would lose his link if he said them at once. It breaks for a moment meanwhile.
TEST(Chests, AreAllToldToWhoComesBackHoweverManyLieThere) {
  // At 13,000 letters each these make 2.6 million, which has to be sent in portions. Hence the
  // long wait below.
  constexpr int count = 200;
  for (const TypeGame type : {TypeGame::TestScene, TypeGame::deathmath}) {
    LootMatch match(2, type);
    match.LoseLink(1);
    match.Seconds(1);
    HeapUpFullChests(match, count);
    match.ComeBack(1);
    match.Seconds(5);
    match.SetOnline(0, false);
    match.Seconds(1);
    match.SetOnline(0, true);
    match.Seconds(40);
    EXPECT_EQ(std::ssize(match.Chests(0)), count);
    EXPECT_EQ(match.Chests(1), match.Chests(0));
  }
}

TEST(Chests, AreSoonToldToWhoComesLateHoweverOftenAnotherAsks) {
  LootMatch match(3, TypeGame::deathmath);
  match.LoseLink(1);
  match.Seconds(1);
  HeapUpFullChests(match, 60);
  // Game 2 asks every 3.1 seconds for about a minute. If each question added a full round of
  // telling, the one who comes back would have to wait behind all of them.
  for (int time = 0; time < 20; ++time) {
    match.In(2, [] { ChestController::instance->AskForPVPChests(); });
    match.Seconds(3.1);
  }
  match.ComeBack(1);
  match.Seconds(25);
  EXPECT_EQ(match.Chests(1).size(), 60u);
}

TEST(Chests, AreToldToNobodyOnceTheirRoundIsOver) {
  LootMatch match(2, TypeGame::deathmath);
  HeapUpFullChests(match, 60);
  match.In(1, [] { ChestController::instance->AskForPVPChests(); });
  match.Seconds(3);
  // Makes sure that the telling is under way but can still be interrupted. Otherwise the check at
  // the end would prove nothing.
  EXPECT_GT(match.Chests(1).size(), 0u);
  for (const int game : {0, 1}) match.In(game, [] { ChestController::instance->RemoveAllChestsFromScene(); });
  // Long enough for portions still waiting to arrive. None may bring a chest of the old round
  // back.
  match.Seconds(12);
  EXPECT_EQ(match.Chests(1).size(), 0u);
}

TEST(Chests, HoldAllThatFallsAtOnceAlsoWhatTheMasterFoundTooMuch) {
  LootMatch match(2);
  match.In(1, [] {
    // All in one step, more than the master accepts at once. The sender has to ask again for those
    // refused, which the 12 seconds leave time for.
    for (int i = 0; i < 15; ++i) ChestController::instance->CreateChest(TypeChest::NONE, {9, 0, 9}, {Item("knife")});
  });
  match.Seconds(12);
  EXPECT_EQ(match.Chests(0).size(), 15u);
  EXPECT_EQ(match.Chests(1), match.Chests(0));
}

TEST(Chests, APeerCannotMakeWhatOthersPutDownVanish) {
  // Sends a change to chests in the way the master does, though the sender is an ordinary player.
  const auto change = [](int id, TypeChest type, int holder) {
    const ChestInfo chest{id, type, {}, Quaternion::Identity, {Item("knife")}, holder};
    CallChests("SendInfoChestAfterReconnect",
               ChestStructForJSON{.timers = ChestStructForJSON::ChangeTimers, .listChestInfo = {chest}}.ToJson());
  };
  // Each misuse gets a match of its own, so that one cannot hide the effect of another.
  const std::map<std::string, std::function<void()>> misuses{
      {"uses up the next ticket of another", [] { CallChests("AskToAddItems", 0, "", "3_1", 2); }},
      {"uses up the ids", [&] { change(1'000'000'000, TypeChest::LOW, BaseChest::Nobody); }},
      {"locks a chest for ever", [&] { change(0, TypeChest::LOOTBOX, 77); }},
      {"turns a chest into another kind", [&] { change(0, TypeChest::PVPChest, BaseChest::Nobody); }},
      {"piles up more than can be told", [] {
         const std::string heap = ItemFactoryRPCExporter::ConvectorItemToString(Item("grenade", 1'000'000));
         CallChests("AskToAddItems", 0, heap + heap, "a", 2);
       }}};
  for (const auto& [what, misuse] : misuses) {
    SCOPED_TRACE(what);
    LootMatch match(3);
    match.AddChest({{"knife", 1}});
    match.In(1, misuse);
    match.Seconds(0.5);
    // Player 3 puts down a chest after the misuse. It must get the next id, 1, and be seen by the
    // master.
    match.In(2, [] { ChestController::instance->CreateChest(TypeChest::NONE, {9, 0, 9}, {Item("helmet")}); });
    match.Seconds(0.5);
    EXPECT_EQ(match.Chests(0)[1], "helmet");
    match.In(0, [] {
      const BaseChest& chest = *ChestController::instance->ChestOf(0);
      EXPECT_FALSE(chest.chestIsOpen());
      EXPECT_EQ(chest.chestType, TypeChest::LOOTBOX);
      // A chest must still survive being written and read back, or nobody who comes later could be
      // told of it.
      EXPECT_TRUE(ChestStructForJSON::FromJson(ChestStructForJSON{.listChestInfo = {ChestInfo::Of(chest)}}.ToJson()));
    });
  }
}

GAME_TEST(ChestMessages, SurviveDamage) {
  OpenTestItems();
  // Damaged texts are expected to be complained about, and thousands of such lines would bury the
  // rest of the output.
  Log::Redirect([](LogLevel, const std::string&) {});
  const ChestInfo chest{5, TypeChest::MID, {1, 2, 3}, Quaternion::Euler(0, 40, 0), {Item("rifle"), Item("grenade", 3)}};
  const std::string change = ChestStructForJSON{.listChestInfo = {chest}, .receipts = {{"2_1", ""}}}.ToJson();
  // An intact message must come back letter for letter. Without this the part below could pass
  // with a reader that refuses everything.
  EXPECT_EQ(ChestStructForJSON::FromJson(change).value().ToJson(), change);
  // Both readers get damaged forms of both messages. Their answers are ignored, since all that
  // counts is that they return without a crash.
  Fuzz({change, PVPChestStructForJSON{{chest}}.ToJson()}, 2000, [](const std::string& text) {
    ChestStructForJSON::FromJson(text);
    PVPChestStructForJSON::FromJson(text);
  });
}

}  // namespace
