#include "lobby/profile/PlayerProfile.h"

#include "foundation/languages/FilterBadWorld.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"

thread_local Event<> PlayerProfile::onPlayerNameChenged;

std::string PlayerProfile::PlayerName() { return ZAVStorage::Get<std::string>(settings::keyCryptoName); }

void PlayerProfile::SetPlayerName(const std::string& value) {
  const std::string name = Trim(FilterBadWorld::FilterString(value));
  if (name.empty() || name == PlayerName()) return;
  ZAVStorage::Set<std::string>(settings::keyCryptoName, name);
  settings::tekName = name;
  onPlayerNameChenged();
}
