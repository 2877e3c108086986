/*
 * Keeps a chest at a fixed place and fills it again after each cooldown, with an icon and a clock
 * above it. SetPropertiesFromConfig has to come first, since InitChest starts a routine that needs
 * the config and the fillings. The chest is attached in SetChest, whether this game or another
 * made it; from then on its becoming empty starts CountDown, which ends in Refill. For a shared
 * chest each game moves _numberOfCurrentItems by itself, while the items travel from the master
 * through ChestController. ResetChest undoes all this before the next use.
 */
#include "inventory/chests/PVPChestBehavior.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/WorldText.h"
#include "foundation/runtime/PoolManager.h"
#include "inventory/chests/ChestController.h"
#include "inventory/chests/PVPChestManager.h"
#include "inventory/generation/SharedRandom.h"
#include "inventory/items/ItemFactoryRPCExporter.h"
#include "match/rounds/RoomTimer.h"

DESCRIBE_RECORD(PVPChestTexture) {
  FIELD(type);
  FIELD(texture).Required();
}
DESCRIBE(PVPChestIconUI, Component) {
  FIELD(_textureList);
  FIELD(icon).Required();
  FIELD(timer).Required();
}
DESCRIBE(PVPChestBehavior, Component) {}

namespace {
constexpr const char* IconPool = "PVPChestIcon";
}

void PVPChestIconUI::SetTexture(PVPChestIcon type) {
  // A type without an entry leaves the old texture in place.
  for (const PVPChestTexture& entry : _textureList)
    if (entry.type == type) icon->OwnMaterial().textures["_MainTex"] = entry.texture;
}

void PVPChestIconUI::NeedShowIcon(bool isShown) { icon->object.SetActive(isShown); }

void PVPChestIconUI::LateUpdate() {
  constexpr float nearby = 10;  // from further off the clock would be taken for that of a flag
  const Ref<Camera> camera = Camera::Main();
  if (!camera) return;
  // This switches the clock by distance only. Whether there is a countdown to show is decided by
  // the active state of its object, which CountDown sets.
  timer->SetEnabled(Distance(camera->object.Position(), object.Position()) < nearby);
  if (icon->IsVisible() || timer->IsVisible()) object.SetEulerAngles({0, camera->object.EulerAngles().y, 0});
}

// --- At the start of a round ---

void PVPChestBehavior::SetPropertiesFromConfig(const PVPChestConfig& config, int numberOfTier) {
  _config = config;
  // A tier that is not configured falls back to the first one, so listTiers must not be empty.
  const auto tier = std::ranges::find(config.listTiers, numberOfTier, &TierAndListItems::numberOfTier);
  listItems = (tier == config.listTiers.end() ? config.listTiers.at(0) : *tier).listItemsForTier;
  // Only the start of the cycle changes, not its order: A, B, C with a draw of 1 becomes B, C, A.
  // The draw comes from the room's random source because games refer to a filling by its index, as
  // the cooldown record does.
  std::ranges::rotate(listItems, listItems.begin() + SharedRandom::OfRoom().NextInRange(0, listItems.size()));
}

void PVPChestBehavior::InitChest() {
  // Registered before the wait begins, so a chest that the master announces meanwhile is attached
  // at once.
  ChestController::OnPVPChestCreated.Add(this, &PVPChestBehavior::SetChest);
  _appearance = StartRoutine(Appear());
}

Routine PVPChestBehavior::Appear() {
  // Someone who joins 12 seconds into the round with a delay of 30 waits only 18. Without a
  // RoomTimer the full delay counts.
  const float wait =
      _config.delayBeforeAppearance - (RoomTimer::instance ? RoomTimer::instance->GetTimeSinseRoundStarted() : 0);
  if (_config.delayBeforeAppearance > 0 && wait > 0) co_await Seconds(wait);
  if (!chest) CreateChest();
  if (!chest) {  // the master may have been faster
    // Finds a chest that ChestController already knows. If there is none yet, both calls return
    // without effect and the creation event attaches it later.
    SetChest(chestID);
    CheckForCooldown(true);
  }
}

void PVPChestBehavior::CreateChest() {
  ChestController& controller = *ChestController::instance;
  // The number moves on even in a game that creates nothing below, so that its icon matches what
  // the master puts in. During a cooldown it stays, and the chest starts out empty.
  const ItemList items = RunningCooldown() ? ItemList() : NextItems();  // somebody has just emptied it
  if (_config.isLocal)
    controller.PutPVPChestWithItems({chestID, TypeChest::PVPChest, _config.chestPosition, _config.chestRotation, items,
                                     BaseChest::Nobody, _config.belongingToTheTeam},
                                    true);
  else if (Room::IsMaster())
    controller.CreatePVPChestForItem(chestID, TypeChest::PVPChest, _config.chestPosition, _config.chestRotation,
                                     ItemFactoryRPCExporter::ConvectorListItemsToString(items), 0,
                                     _config.belongingToTheTeam);
}

ItemList PVPChestBehavior::NextItems() {
  // The number starts at -1, so three fillings are used as 0, 1, 2, 0.
  _numberOfCurrentItems = NextNumber();
  return listItems[_numberOfCurrentItems].Items();
}

void PVPChestBehavior::SetChest(int id) {
  // The event tells of other chests too, and may come again for this one; a second pass would take
  // another icon and subscribe twice.
  if (id != chestID || chest) return;
  chest = ChestController::instance->GetPVPChestWithID(id);
  if (!chest) return;
  // The chest can arrive before this game has drawn a filling. The number is then still -1 and
  // would index outside the list in SetUpIcon.
  _numberOfCurrentItems = std::max(_numberOfCurrentItems, 0);
  chest->HideChestGraphics();  // it comes back in its own look
  chest->uiType = _config.uiType;
  chest->OnChestBecameEmpty.Add(this, &PVPChestBehavior::OnChestBecameEmpty);
  SetUpIcon();
  // Has to follow SetUpIcon, because a countdown writes to the icon.
  CheckForCooldown(false);
}

void PVPChestBehavior::SetUpIcon() {
  chestIcon = PoolManager::instance->TakeFromPool<PVPChestIconUI>(IconPool, &object);
  chestIcon->object.SetLocalPosition(Vector3::Up);
  chestIcon->object.SetLocalScale(Vector3::One);
  chestIcon->object.SetActive(true);
  chestIcon->SetTexture(listItems[_numberOfCurrentItems].iconType);
  chestIcon->timer->object.SetActive(false);
  chestIcon->NeedShowIcon(false);
  chest->OnChestBecameVisible.Add(chestIcon.Get(), &PVPChestIconUI::NeedShowIcon);
  PlayerBehavior::OnTeamChange.Add(this, &PVPChestBehavior::ShowIconToTeam);
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer()) ShowIconToTeam(*player);
}

void PVPChestBehavior::ShowIconToTeam(PlayerBehavior& player) {
  if (&player != PlayerBehavior::MyPlayer().Get()) return;
  const Team owner = _config.belongingToTheTeam, his = player.localTeam();
  // Hidden only if the chest and the player belong to two different teams.
  chestIcon->object.SetActive(owner == Team::None || his == Team::None || his == owner);
}

// --- Empty, and full again ---

void PVPChestBehavior::OnChestBecameEmpty() {
  // A second countdown would refill twice and skip a filling.
  if (_countdown.IsRunning()) return;
  // The record lets a game that comes later, or attaches the chest late, join the countdown at the
  // right second.
  if (!_config.isLocal && Room::IsMaster()) PVPChestCooldown{chestID, Network::Time(), _numberOfCurrentItems}.Record();
  _countdown = StartRoutine(CountDown(0));
}

Routine PVPChestBehavior::CountDown(float elapsed) {
  chestIcon->timer->object.SetActive(true);
  // Shows what comes next without moving the number; Refill does that.
  chestIcon->SetTexture(listItems[NextNumber()].iconType);
  for (; elapsed <= _config.cooldownTime; ++elapsed) {
    const int left = _config.cooldownTime - elapsed;
    // 65 seconds left read as 1:05.
    chestIcon->timer->text = Join(left / 60 % 60, ":", Padded(left % 60, 2));
    co_await Seconds(1);
  }
  chestIcon->timer->object.SetActive(false);
  Refill();
}

void PVPChestBehavior::Refill() {
  const ItemList items = NextItems();
  chestIcon->SetTexture(listItems[_numberOfCurrentItems].iconType);
  // In a shared chest the items change only when the master's message arrives, in his own game as
  // well.
  if (_config.isLocal) chest->RefreshListItems(items);
  else if (Room::IsMaster())
    ChestController::instance->RefreshPVPChestItems(chestID, _config.chestPosition,
                                                    ItemFactoryRPCExporter::ConvectorListItemsToString(items), 0);
}

std::optional<PVPChestCooldown> PVPChestBehavior::RunningCooldown() const {
  const auto cooldown = _config.isLocal ? std::nullopt : PVPChestCooldown::Of(chestID);
  const bool isRunning = cooldown && cooldown->time != 0 && Network::Time() - cooldown->time < _config.cooldownTime;
  return isRunning ? cooldown : std::nullopt;
}

void PVPChestBehavior::CheckForCooldown(bool afterReconnect) {
  if (!chest) return;
  if (const auto cooldown = RunningCooldown()) {
    _countdown.Stop();
    // The record holds the filling that was emptied, so CountDown shows the one after it. The
    // remainder keeps the index inside this game's list.
    _numberOfCurrentItems = cooldown->presetNumber % listItems.size();
    // Emptied at 100, with the clock now at 112 and a cooldown of 30, it resumes at 0:18. The
    // lower bound matters if this clock runs slightly behind the recorded time.
    _countdown = StartRoutine(CountDown(std::max(Network::Time() - cooldown->time, 0.0)));
    return;
  }
  if (!afterReconnect) return;
  // Ids are compared in order and in full. A chest that has been partly looted usually matches no
  // filling, and the number then stays as it was.
  const auto filling = std::ranges::find_if(listItems, [&](const PVPChestItemsConfig& set) {
    return std::ranges::equal(set.productIDs, chest->listItem, {}, &ItemNameAndCount::productID, &ItemBase::Id);
  });
  if (filling == listItems.end()) return;
  _numberOfCurrentItems = filling - listItems.begin();
  chestIcon->SetTexture(filling->iconType);
}

void PVPChestBehavior::HandleChangeMaster() {
  // Empty with no countdown running means that the filling never came from the former master.
  if (chest && chest->listItem.empty() && !_countdown.IsRunning()) Refill();
  // A running Appear creates the chest itself and asks only then who is master.
  if (chest || _appearance.IsRunning()) return;
  _numberOfCurrentItems = 0;
  CreateChest();
}

void PVPChestBehavior::ResetChest() {
  StopAllRoutines();
  ChestController::OnPVPChestCreated.RemoveAll(this);
  PlayerBehavior::OnTeamChange.RemoveAll(this);
  if (chest) {
    chest->OnChestBecameEmpty.RemoveAll(this);
    // The icon goes back to a pool, so it must stop listening to this chest before it serves
    // another.
    chest->OnChestBecameVisible.RemoveAll(chestIcon);
    PoolManager::instance->ReturnToPool(IconPool, chestIcon->object);
  }
  chest = nullptr;
  chestIcon = nullptr;
  _numberOfCurrentItems = -1;
}
