/*
 * Gives the rest of the game typed access to the room's properties and to the lobby's list of
 * rooms. Keys are turned into text here, and the calls are passed on.
 */
#include "engine/network/Network.h"
#include "foundation/ZAVDebug.h"
#include "net/NetworkSession.h"

// --- Properties of the room ---

void NetworkSession::SetCustomProperties(TypeCustomProperties key, Value value) {
  // Outside of a room the value is dropped with an error in the log.
  if (!Room::IsJoined()) return ZAVDebug::LogError("Room is Null", "NetworkSession");
  Room::Set(ToText(key), std::move(value));
}

bool NetworkSession::ContainsKey(TypeCustomProperties key) { return Room::Has(ToText(key)); }

void NetworkSession::RemoveKeyCustomProperties(TypeCustomProperties key) { Room::Forget(ToText(key)); }

// --- The lobby's list ---

const std::vector<RoomEntry>& NetworkSession::actualList() { return Network::RoomList(); }

// The name must match exactly. The entry is copied, so it outlasts later changes of the list.
std::optional<RoomEntry> NetworkSession::GetRoomInfoByName(std::string_view name) {
  const auto found = std::ranges::find(actualList(), name, &RoomEntry::name);
  return found == actualList().end() ? std::nullopt : std::optional(*found);
}

void NetworkSession::SetVisibleRoom(bool isVisible) { Room::SetListed(isVisible); }
