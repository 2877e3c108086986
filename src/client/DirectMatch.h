#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/network/Lobby.h"
#include "foundation/TypeGame.h"

/// Leads past start-up and lobby straight into a match: of the room with that name, which the first player makes, or
/// without a room for one who plays alone.
class DirectMatch : public Component {
 public:
  /// The services without which there is no match.
  static constexpr const char* firstScene = "Services";
  /// It needs them too, and is entered in the same way.
  static constexpr const char* lobby = "Lobby";

  static bool IsMap(const std::string& scene);
  static void Enter(const std::string& room, const std::string& scene, TypeGame mode);

  void ShowNoServers();

 private:
  Routine Enter();
  void OnConnectFailed(const std::string& cause);
  void OnJoinFailed(RoomRefusal code, const std::string& text);
  void OnCreateFailed(RoomRefusal code, const std::string& text);
  void OnRoomJoined();
  [[noreturn]] void GiveUp(const std::string& why) const;

  std::string _room;
  std::string _scene;
  TypeGame _mode{};
};
