#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/maths/Quaternion.h"
#include "engine/network/Lobby.h"
#include "engine/network/ServiceAddress.h"

class Link;
class SceneObject;
struct EventHeader;
enum class MessageKind : uint8_t;
struct MessageReader;
struct MessageWriter;
struct ObjectCreation;

/// The connection to the room service: lobby, ways into a room, the clock that all players share, and objects that
/// appear in all games of a room. Whatever comes in reaches the game at the beginning of a frame.
///
///   Network::Connect(version);                                    // … lobbyJoined
///   Network::SearchRoom({.lobby = "Lobby", .filter = "C0 = 16"}); // … roomJoined, or searchFailed
///   SceneObject& me = Network::Create("RealPlayer", position, Quaternion::Identity);
class Network {
 public:
  // --- Connection ---
  /// Only games that give the same version meet. Does nothing while connected or on the way.
  static void Connect(std::string gameVersion);
  static void Disconnect();
  /// Secret, and another one after each connection: by it the room service knows the player again, also in his next
  /// run.
  static const std::string& Token();
  static void SetToken(std::string token);
  static bool IsConnected();
  /// In a room from which nothing comes any more: the link has broken, and may hold again in a moment.
  static bool IsCutOff();
  /// In the lobby: rooms can be created, searched and joined.
  static bool IsReady();
  /// Without a server: connected and ready at once, rooms hold this player alone, and nothing is sent.
  static void SetOffline(bool isOffline);
  static bool IsOffline();
  /// Offline, and in such a room already, without any notice of it.
  static void OpenQuietRoom(const NetProperties& properties);

  // --- Ways into a room. They answer whether the request was sent: only when ready ---
  /// The room keeps a place for each companion, named by user id.
  static bool CreateRoom(const RoomSettings& settings, const std::vector<std::string>& companions = {});
  static bool JoinRoom(const std::string& name, const std::vector<std::string>& companions = {});
  static bool SearchRoom(const RoomSearch& search, const std::vector<std::string>& companions = {});
  /// Back to the lobby. Nothing to leave is no error.
  static void LeaveRoom();
  /// The listed rooms, the oldest first. Kept current in the lobby.
  static const std::vector<RoomEntry>& RoomList();
  /// Has it sent once more, for who is in a room … roomListChanged
  static void RefreshRoomList();

  // --- The shared clock ---
  /// Seconds, equal for all players; stands still while a frame runs. 0 only before the first connection.
  static double Time();
  /// There and back, in milliseconds.
  static int RoundTripTime();

  // --- Objects in all games of the room ---
  /// A copy of the template, here at once. Its views belong to this player and go with him.
  static SceneObject& Create(const std::string& templatePath, Vector3 position, const Quaternion& rotation);
  /// The same, but it belongs to the room and survives its maker. Only for the master.
  static SceneObject& CreateForRoom(const std::string& templatePath, Vector3 position, const Quaternion& rotation);
  /// Everywhere; for its owner, its creator and the master. Destroying twice does nothing.
  static void Destroy(const Ref<SceneObject>& object);

  // --- Flow of messages ---
  /// While paused, all that happens in the room waits in order. The connection and own writes go on.
  static void PauseRoom();
  static void ResumeRoom();
  /// States of streamed components leave that often in a second.
  static void SetStateRate(int perSecond);
  /// Whether calls and states of views in that interest group reach this game. At first all do.
  static void SwitchGroup(uint8_t group, bool isOn);
  static void SwitchAllGroups(bool isOn);
  /// Beside the frames, so that a long scene load does not break the link. Off while the application is paused.
  static void SetKeptAlive(bool isKeptAlive);

  // --- Notices; a disabled component gets them too ---
  // connecting: connected, lobbyJoined, roomListChanged; or connectFailed, disconnected
  // a broken link: connectionLost, disconnected
  // leaving a room: lobbyJoined, roomListChanged
  static thread_local Event<> connected;
  static thread_local Event<const std::string&> connectFailed;
  static thread_local Event<const std::string&> connectionLost;  // the room can still be read
  static thread_local Event<> disconnected;
  static thread_local Event<> lobbyJoined;
  static thread_local Event<> roomListChanged;
  static thread_local Event<> roomCreated;  // and then roomJoined
  static thread_local Event<> roomJoined;
  static thread_local Event<RoomRefusal, const std::string&> createFailed;
  static thread_local Event<RoomRefusal, const std::string&> joinFailed;
  static thread_local Event<RoomRefusal, const std::string&> searchFailed;

  // --- The way to the server ---
  static void SetServer(ServiceAddress address);
  static int ServerPort();
  /// The server speaks a newer language: only an update helps.
  static bool IsOutdated();
  /// Tests put a way of their own here.
  static void SetLinks(std::function<std::unique_ptr<Link>()> open);

 private:
  friend class Frame;
  friend class NetPlayer;
  friend class NetView;
  friend class Room;
  friend class StateStreams;

  /// Brings in what has come.
  static void Dispatch();
  /// Sends the states of this player's objects and all that waits.
  static void EndFrame();
  static void Quit();
  static void HangUp();

  /// In a room of the server: others may be in reach.
  static bool IsOnline();
  /// Says whether it went out. A message that is too large is an error of the caller.
  static bool Send(const MessageWriter& message);

  template <typename Wish>
  static bool Request(MessageKind kind, const Wish& room, const std::vector<std::string>& companions);
  static void Receive(std::string message, double arrived);
  static void ReceiveWelcome(MessageReader& reader, double arrived);
  static void ReceiveRoomList(MessageReader& reader);
  static void ReceiveJoined(MessageReader& reader);
  static void ReceiveRefusal(MessageReader& reader);
  static void ReceiveEvent(const std::string& message);
  static void ReceiveState(const EventHeader& event, MessageReader& reader);
  static void ReceiveCreation(const EventHeader& event, MessageReader& reader);
  static void ReceiveDestruction(MessageReader& reader);
  static void LoseLink(const std::string& cause);
  static void Greet();
  static void Ping();
  static bool IsUnanswered();
  static void SendGroups();
  static SceneObject& Create(ObjectCreation creation);
  static SceneObject& Build(const ObjectCreation& creation, int creator);
};
