/*
 * Keeps one starter pack on offer by storing its id, and finds the pack again from that id when it
 * is needed. A new level may choose the pack, BeginSale starts its time and tells the listeners,
 * and Give hands over what was paid. Level changes, updates of the server's time and the lobby's
 * start all end in BeginSale, so listeners can hear of the same pack repeatedly.
 */
#include "store/starterpacks/StarterPacksManager.h"

#include <algorithm>

#include "backend/config/JSONManager.h"
#include "engine/core/content/Describe.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"
#include "lobby/controllerMenu.h"
#include "progression/levels/LevelManager.h"

DESCRIBE(StarterPacksManager, Component) {}

thread_local Ref<StarterPacksManager> StarterPacksManager::instance;
thread_local Event<const std::optional<StarterPack>&> StarterPacksManager::onChooseStarterPack;

namespace {

constexpr StoredValue<std::string> offeredPack{"currentStarterPack"};

}  // namespace

void StarterPacksManager::Wake() {
  instance = this;
  starterPacks = ReadStarterPacks(ZAVStorage::Get<std::string>(STARTER_PACK_NAME_FOR_PREFS));
  LevelManager::onLevelChanged.Add(this, &StarterPacksManager::CheckForAvaliableStarterPack);
  JSONManager::Instance().serverTimeUpdate.Add(this, &StarterPacksManager::BeginSale);
  controllerMenu::onLobbyStart.Add(this, &StarterPacksManager::BeginSale);
}

// --- Offering ---

std::optional<StarterPack> StarterPacksManager::currentStarterPack() const {
  // An id that matches no pack in the list gives none, so a pack that the server has dropped is no
  // longer offered.
  const auto found = std::ranges::find(starterPacks, std::string(offeredPack), &StarterPack::starterPackID);
  return found == starterPacks.end() ? std::nullopt : std::optional(*found);
}

void StarterPacksManager::RemoveCurrentStarterPack() { offeredPack = ""; }

void StarterPacksManager::CheckForAvaliableStarterPack() {
  // Where several packs need this level the last one in the list wins; where none does, the
  // earlier offer stays.
  for (const StarterPack& pack : starterPacks)
    if (pack.neededPlayerLevelToShow == LevelManager::CurrentLevel()) offeredPack = pack.starterPackID;
  BeginSale();
}

/// Its time does not run before the server's clock is known.
void StarterPacksManager::BeginSale() {
  const std::optional<StarterPack> pack = currentStarterPack();
  // Only a pack without an end time is started, so repeated calls do not prolong a sale that runs.
  if (pack && pack->availableUntil() == 0) pack->SetAvailable();
  onChooseStarterPack(pack);
}

// --- Handing over ---

bool StarterPacksManager::Give(const std::string& inAppID) {
  // Searched by the store's id and not by the current offer, so a payment that comes after the
  // offer has changed still finds its pack.
  const auto pack = std::ranges::find(starterPacks, inAppID, &StarterPack::inAppID);
  if (pack == starterPacks.end()) return false;
  const StoreTransaction transaction;
  for (const Reward& reward : pack->listRewards) reward.GiveReward();
  pack->SetPurchased();
  // Without a lobby only the message is left out; the rewards are given already.
  if (controllerMenu::thisScript)
    controllerMenu::thisScript->showMessage(
        Join(ScriptLocalization::Get("Bank/Reward"), ": ",
             ScriptLocalization::Get(Join("StarterPacks/", pack->starterPackID, "_info"))));
  onChooseStarterPack(currentStarterPack());
  return true;
}
