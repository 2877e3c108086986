/*
 * Ties player properties to the offline setting: while it is on, writes are dropped and reads give
 * the default.
 */
#include "net/properties/NetPlayerExtentions.h"

#include "foundation/storage/settings.h"

bool NetPlayerExtentions::CanRead() { return !settings::offlineMode(); }

void NetPlayerExtentions::UpdateProperty(NetPlayer& player, std::string_view key, Value value) {
  if (!settings::offlineMode()) player.Queue(std::string(key), std::move(value));
}
