/*
 * Answers who belongs to which assigned room and whose turn it is to create it, and carries the
 * assignment as JSON text. ToJson and FromJson must agree on every key, and on the order of the
 * players, on which IsCreator depends.
 */
#include "net/matchmaking/RoomCreate.h"

#include <algorithm>

#include "engine/network/Messages.h"
#include "engine/text/Json.h"

bool RoomInfoCreate::Lists(std::string_view idPlayer) const {
  return std::ranges::count(listPlayerInfo, idPlayer, &RoomInfoPlayer::idPlayer) > 0;
}

// True for the last player in the list whose time has passed, provided that the times do not fall
// along it. With 100, 109, 109 nobody creates at 100, the first does from 101 to 109, and the
// third from 110 on. The second never does, as his time passes together with the next one's. Who
// is not listed gets false.
bool RoomInfoCreate::IsCreator(std::string_view idPlayer, int serverTime) const {
  const auto he = std::ranges::find(listPlayerInfo, idPlayer, &RoomInfoPlayer::idPlayer);
  if (he == listPlayerInfo.end() || he->timeCreateRoom >= serverTime) return false;
  return he + 1 == listPlayerInfo.end() || (he + 1)->timeCreateRoom >= serverTime;
}

// The result points into listRooms, so it holds only while this assignment lives and its list is
// unchanged.
const RoomInfoCreate* RoomCreate::GetNameRoom(std::string_view idPlayer) const {
  const auto found = std::ranges::find_if(listRooms, [&](const RoomInfoCreate& room) { return room.Lists(idPlayer); });
  return found == listRooms.end() ? nullptr : &*found;
}

std::string RoomCreate::ToJson() const {
  Json rooms = Json::array();
  for (const RoomInfoCreate& room : listRooms) {
    Json players = Json::array();
    for (const RoomInfoPlayer& player : room.listPlayerInfo)
      players.push_back({{"idPlayer", player.idPlayer},
                         {"timeCreateRoom", player.timeCreateRoom},
                         {"timeConnectToRoom", player.timeConnectToRoom},
                         {"listIdPlayersInParty", player.listIdPlayersInParty},
                         {"countBadCreakeRoom", player.countBadCreakeRoom},
                         {"countBadDistributor", player.countBadDistributor},
                         {"boiler", player.boiler}});
    rooms.push_back({{"roomName", room.roomName},
                     {"typeGame", static_cast<int>(room.typeGame)},
                     {"nameScene", room.nameScene},
                     {"listPlayerInfo", players}});
  }
  return WriteJson({{"listRooms", rooms}});
}

std::optional<RoomCreate> RoomCreate::FromJson(std::string_view text) try {
  // Unreadable text becomes an empty value, on which at() throws, as it does for a missing key;
  // both end in the catch below as no assignment. An empty listRooms is valid and gives an
  // assignment without rooms.
  const Json json = ReadJson(text).value_or(Json());
  RoomCreate assignment;
  for (const Json& room : json.at("listRooms")) {
    RoomInfoCreate& info = assignment.listRooms.emplace_back(RoomInfoCreate{
        room.at("roomName"), static_cast<TypeGame>(room.at("typeGame").get<int>()), room.at("nameScene")});
    // One name that is too long rejects the whole assignment, not just its room.
    if (info.roomName.size() > longestName) return std::nullopt;  // no room can be called that
    for (const Json& player : room.at("listPlayerInfo"))
      info.listPlayerInfo.push_back({player.at("idPlayer"), player.at("timeCreateRoom"), player.at("timeConnectToRoom"),
                                     player.at("listIdPlayersInParty"), player.at("countBadCreakeRoom"),
                                     player.at("countBadDistributor"), player.at("boiler")});
  }
  return assignment;
} catch (const Json::exception&) {
  return std::nullopt;
}
