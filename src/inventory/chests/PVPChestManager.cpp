/*
 * Runs the refilling chests through the rounds of a match. Start fetches the presets of the map,
 * then WaitForRound waits for the room's timer flag and GenerateChests takes the places from a
 * pool. OnRoundEnd gives them back and starts the next wait, so the cycle goes on by itself. Which
 * filling was taken and when is kept as text in a room property, which PVPChestCooldown reads and
 * rewrites.
 */
#include "inventory/chests/PVPChestManager.h"

#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Split.h"
#include "foundation/runtime/PoolManager.h"
#include "inventory/chests/ChestController.h"
#include "inventory/chests/PVPChestBehavior.h"
#include "inventory/generation/SharedRandom.h"
#include "match/GameController.h"
#include "match/rounds/GameModeControllerBase.h"
#include "net/connection/NetworkSession.h"

DESCRIBE(PVPChestManager, Component) {}

thread_local Ref<PVPChestManager> PVPChestManager::instanse;

namespace {

constexpr const char* PlacePool = "PVPChestBehavior";
constexpr const char* BOILER_INDEX_IN_ROOM_PROPERTIES = "C1";

std::vector<PVPChestCooldown> CooldownsOfRoom() {
  std::vector<PVPChestCooldown> cooldowns;
  const auto text = NetworkSession::GetCustomProperties<std::string>(TypeCustomProperties::PVPChestCooldown);
  for (const std::string& entry : Split(text, '/')) {
    // The example text "0$512.5$1/2$530$0" gives two entries, the first of which says that chest 0
    // was emptied at 512.5 with filling 1. An entry without exactly three fields is passed over,
    // and the others still count.
    std::vector<std::string> fields = Split(entry, '$');
    if (fields.size() != 3) continue;
    // A time written with a decimal comma, such as "512,5", is read as 512.5.
    std::ranges::replace(fields[1], ',', '.');
    const auto id = ReadInt(fields[0]), preset = ReadInt(fields[2]);
    const auto time = ReadDouble(fields[1]);
    // An entry counts only if all three numbers can be read. A negative filling is turned away
    // here, so callers get 0 or more.
    if (id && time && preset && *preset >= 0) cooldowns.push_back({*id, *time, *preset});
  }
  return cooldowns;
}

}  // namespace

void PVPChestManager::Start() {
  listPointsPreset =
      PVPChestPresetsConfig::Instance().GetPresetsForMap(Scenes::Active(), GameController::instance->curTypeGame);
  // Without presets nothing is subscribed or started, so GenerateChests can rely on a list that is
  // not empty.
  if (listPointsPreset.empty()) return;
  GameModeControllerBase::OnEndRound.Add(this, &PVPChestManager::OnRoundEnd);  // also of one that he only watches
  Room::masterChanged.Add(this, &PVPChestManager::OnMasterChanged);
  _wait = StartRoutine(WaitForRound(0));
  StartRoutine(AskForMissing());
}

bool PVPChestManager::RoundStarted() {
  return NetworkSession::GetCustomProperties<bool>(TypeCustomProperties::TimerStarted);
}

Routine PVPChestManager::WaitForRound(float delay) {
  // The delay comes before the first look at the flag, so after a round's end a flag that is still
  // set cannot start new chests for 2.5 seconds.
  co_await Seconds(delay);
  co_await Until{RoundStarted};
  if (Room::IsMaster()) co_await Seconds(1);  // the others have their places by then
  GenerateChests();
}

void PVPChestManager::GenerateChests() {
  constexpr int mostRounds = 10'000;
  const int round =
      std::clamp(NetworkSession::GetCustomProperties<int>(TypeCustomProperties::IndexRound), 0, mostRounds);
  SharedRandom random = SharedRandom::OfRoom();
  int preset = 0;
  // The generator starts afresh from the room's seed and is wound forward: round 0 uses the second
  // draw, round 3 the fifth. A player who joins late thus gets the same preset without knowing the
  // earlier rounds. The clamp above keeps this loop short whatever the room says.
  for (int draw = 0; draw < round + 2; ++draw) preset = random.NextInRange(0, listPointsPreset.size());

  for (const PVPChestConfig& config : listPointsPreset[preset].listPVPChest) {
    const auto place = PoolManager::instance->TakeFromPool<PVPChestBehavior>(PlacePool, &object);
    place->SetPropertiesFromConfig(config, Room::Get<int32_t>(BOILER_INDEX_IN_ROOM_PROPERTIES));
    // The id is the index in the list, counted from 0 in the order of the preset. Cooldown records
    // name chests by it, so changing that order changes which chest a record means.
    place->chestID = listChestsOnScene.size();
    place->object.SetPosition(config.chestPosition);
    place->object.SetActive(true);
    listChestsOnScene.push_back(place);
  }
  // A second pass, so that each place has its id and stands in the list before the first InitChest
  // runs.
  for (const auto& place : listChestsOnScene) place->InitChest();
}

Routine PVPChestManager::AskForMissing() const {
  for (;;) {
    co_await Seconds(5);
    // One request covers however many are missing. Between rounds the list is empty, so nothing is
    // asked although the loop goes on.
    if (std::ranges::any_of(listChestsOnScene, [](const auto& place) { return place->IsMissing(); }))
      ChestController::instance->AskForPVPChests();
  }
}

void PVPChestManager::OnRoundEnd() {
  if (Room::IsMaster()) NetworkSession::SetCustomProperties(TypeCustomProperties::PVPChestCooldown, Value());
  NetworkSession::RemoveKeyCustomProperties(TypeCustomProperties::PVPChestCooldown);
  // The exchange empties the member before the loop, so whatever runs during the clean-up no
  // longer finds the old places in it.
  for (const auto& place : std::exchange(listChestsOnScene, {})) {
    place->ResetChest();
    PoolManager::instance->ReturnToPool(PlacePool, place->object);
  }
  ChestController::instance->RemoveAllChestsFromScene();
  // Ends a wait that may still be pending. Two of them side by side would each generate the chests
  // of the next round.
  _wait.Stop();
  _wait = StartRoutine(WaitForRound(2.5f));
}

void PVPChestManager::OnMasterChanged(NetPlayer& master) {
  // Only the game that has just become master goes on, and only during a round.
  if (!master.IsMe() || !RoundStarted()) return;
  for (const auto& place : listChestsOnScene) place->HandleChangeMaster();
}

void PVPChestManager::HandleReconnectedPlayer() {
  for (const auto& place : listChestsOnScene) place->CheckForCooldown(true);
}

std::optional<PVPChestCooldown> PVPChestCooldown::Of(int chestID) {
  for (const PVPChestCooldown& cooldown : CooldownsOfRoom())
    if (cooldown.chestID == chestID) return cooldown;
  return std::nullopt;
}

void PVPChestCooldown::Record() const {
  std::vector<PVPChestCooldown> cooldowns = CooldownsOfRoom();
  const auto last = std::ranges::find(cooldowns, chestID, &PVPChestCooldown::chestID);
  // Replacing the entry keeps one per chest, as Of returns the first that it finds. The whole text
  // is then written anew, so entries that could not be read disappear with it.
  if (last == cooldowns.end()) cooldowns.push_back(*this);
  else *last = *this;

  std::string text;
  for (const auto& entry : cooldowns)
    text += Join(text.empty() ? "" : "/", entry.chestID, "$", entry.time, "$", entry.presetNumber);
  NetworkSession::SetCustomProperties(TypeCustomProperties::PVPChestCooldown, text);
}
