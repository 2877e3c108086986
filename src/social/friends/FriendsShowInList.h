#pragma once

#include "engine/text/Enums.h"
#include "social/friends/PlayerInfo.h"

/// Where a list of friends stands: in the lobby, or where a match is about to begin or under way.
NAMED_ENUM(FriendsUIChatTypeUsing, lobby = 0, firstLevel = 1);

/// Only those who are online can come along or answer at once.
inline bool IsListed(const PlayerInfo& player, FriendsUIChatTypeUsing use) {
  return use == FriendsUIChatTypeUsing::lobby || player.isOnline;
}
