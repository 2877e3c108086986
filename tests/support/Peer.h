/*
 * Writes the client's side of the protocol as plain message texts, without a game or a link. A
 * helper opens a writer with the message's kind, appends its parts in order and takes the finished
 * text.
 */
#pragma once

#include "engine/network/Messages.h"

/// What peers say that are no games of ours.
namespace peer {

// The fold adds the parts from left to right, so the order of the arguments is the order in the
// message.
template <typename... Parts>
std::string Said(MessageWriter message, const Parts&... parts) {
  (message.Add(parts), ...);
  return message.Take();
}

inline std::string Hello(const Greeting& greeting = {.version = "version"}) {
  return Said(MessageWriter(MessageKind::Hello), greeting);
}

/// And so much of the room has come.
inline std::string Ping(double sent = 1, uint32_t heard = 0) {
  MessageWriter ping(MessageKind::Ping);
  ping.Number(sent);
  ping.Number(heard);
  return ping.Take();
}

inline std::string CreateRoom(const RoomSettings& room, const Entrant& entrant = {}) {
  return Said(MessageWriter(MessageKind::CreateRoom), room, entrant);
}

inline std::string JoinRoom(const std::string& name, const Entrant& entrant = {}) {
  return Said(MessageWriter(MessageKind::JoinRoom), NamedRoom{name}, entrant);
}

inline std::string SearchRoom(const RoomSearch& search, const Entrant& entrant = {}) {
  return Said(MessageWriter(MessageKind::SearchRoom), search, entrant);
}

}  // namespace peer
