#include "support/LootMatch.h"

#include "engine/core/Destroy.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/generation/SettingsChest.h"
#include "inventory/screens/InventoryUI.h"
#include "net/connection/NetworkSession.h"

PlayerInventory& MyInventory() { return *InventoryController::Inventory(); }

LootMatch::LootMatch(int games, TypeGame type) : TestMatch(games, type) {
  for (int game = 0; game < games; ++game)
    In(game, [&] {
      OpenTestItems();
      SceneObject& chests = SceneObject::Create("chests");
      chests.Add<NetView>().number = 14;
      ChestController& controller = chests.Add<ChestController>();
      controller.rehearsesRoyale = type == TypeGame::TestScene;
      controller._settings = Resources::Create<SettingsChest>();
      chests.Add<InventoryController>();
      InventoryLoader::LoadInventoryPanel(type, chests);
    });
  SpawnAll();
  for (int game = 0; game < games; ++game)
    In(game, [&] {
      StepNear();
      if (type != TypeGame::TestScene) return;
      MyInventory().RemoveAllItem();
      MyInventory().GetStorage(StorageType::stored)->IsInterminable = false;
    });
  Seconds(3);  // nobody is protected any more
}

void LootMatch::AddChest(const std::vector<std::pair<std::string, int>>& items, TypeChest type) {
  In(0, [&] {
    ItemList made;
    for (const auto& [id, count] : items) made.push_back(Item(id, count));
    ChestController::instance->CreateChest(type, {}, made);
  });
  Seconds(0.3 + 2 * delay);
}

void LootMatch::StepNear() {
  const float side = NetPlayer::Me().Number() * 70.0f;
  PlayerBehavior::MyPlayer()->object.SetPosition(Quaternion::Euler(0, side, 0) * Vector3{0, 0.1f, 2.5f});
}

void LootMatch::ComeBack(int game) {
  In(game, [] {
    for (const Ref<PlayerBehavior>& player : Scenes::FindAll<PlayerBehavior>(Among::All)) Destroy(player->object);
  });
  while (!Ask(game, Network::IsReady)) {
    In(game, [] { Network::Connect("test"); });
    Step(1, 1 / 30.0);
  }
  In(game, [] { Network::JoinRoom("room"); });
  while (!Ask(game, Room::IsJoined)) Step(1, 1 / 30.0);
  In(game, [] {
    JoinMatch();
    NetworkSession::OnCreateMyPlayer();
  });
  Step(2);
  In(game, [] {
    PlayerBehavior::MyPlayer()->resetLocal();
    StepNear();
  });
}

std::map<int, std::string> LootMatch::Chests(int game) {
  return Ask(game, [] {
    std::map<int, std::string> chests;
    for (const Ref<BaseChest>& chest : ChestController::instance->Chests()) chests[chest->id] = Listed(chest->listItem);
    return chests;
  });
}

ItemTally LootMatch::Carried(int game) {
  return Ask(game, [] {
    ItemTally tally;
    for (const auto& [type, storage] : MyInventory().Storages()) tally.Add(storage.GetAllItems());
    return tally;
  });
}
