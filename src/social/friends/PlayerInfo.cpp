/*
 * Rebuilds a player from his stored list, derives skin ids from product names and writes a player
 * as text.
 */
#include "social/friends/PlayerInfo.h"

#include "engine/text/Text.h"

void PlayerInfo::InitByList(const Json& list) {
  const auto text = [&](std::size_t i) {
    // A missing or non-string entry reads as empty, so a short list still loads.
    return i < list.size() && list[i].is_string() ? list[i].get<std::string>() : "";
  };
  playerId = text(0);
  name = text(1);
  skinId = text(2).empty() ? usualSkin : text(2);
}

std::string PlayerInfo::SkinIdOf(std::string_view product) {
  const std::string_view prefix = skinPrefix;
  // "shablon_12" gives "12"; without the prefix it is "94".
  return product.starts_with(prefix) ? std::string(product.substr(prefix.size())) : usualSkin;
}

std::string ToText(const PlayerInfo& player) {
  return Join("playerId: ", player.playerId, "\nname: ", player.name, "\nskinId: ", player.skinId,
              "\nroomName: ", player.roomName, "\nnetVersion: ", player.netVersion, "\nuserId: ", player.userId,
              "\ngroup_id: ", player.groupId, "\nisOnline: ", player.isOnline, "\nlevel: ", player.rank);
}
