/*
 * Reads and stores the player's name, and raises an event when it changes.
 */
#include "lobby/PlayerProfile.h"

#include "foundation/FilterBadWorld.h"
#include "foundation/ZAVStorage.h"
#include "foundation/settings.h"

thread_local Event<> PlayerProfile::onPlayerNameChenged;

std::string PlayerProfile::PlayerName() { return ZAVStorage::Get<std::string>(settings::keyCryptoName); }

void PlayerProfile::SetPlayerName(const std::string& value) {
  const std::string name = Trim(FilterBadWorld::FilterString(value));
  // Tested after filtering and trimming, so a name of which nothing remains is dropped without an
  // event.
  if (name.empty() || name == PlayerName()) return;
  ZAVStorage::Set<std::string>(settings::keyCryptoName, name);
  settings::tekName = name;
  onPlayerNameChenged();
}
