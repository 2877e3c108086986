#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/network/Lobby.h"
#include "engine/network/NetPlayer.h"

struct EventHeader;
struct MessageReader;
struct RoomJoined;

/// The room that this game is in. Outside of one it has no name, players or properties, and what is written is dropped.
class Room {
 public:
  static bool IsJoined();
  static const std::string& Name();
  /// 0: any number.
  static int MaxPlayers();
  static bool IsListed();
  /// Each game says how it sees it, and the master's word counts: also that of the next one, if this one leaves.
  static void SetListed(bool isListed);

  // --- Players ---
  /// Sorted by number.
  static std::vector<Ref<NetPlayer>> Players();
  static int PlayerCount();
  static Ref<NetPlayer> Player(int number);
  /// The one who decides what must be decided once. None outside of a room.
  static Ref<NetPlayer> Master();
  /// Also true without a room: then nobody else is there to decide. Whoever is cut off from the others leads nobody.
  static bool IsMaster();
  /// The master may name anybody; the others only the next in order, and only while the master is silent.
  /// Takes effect in the order of the room.
  static void SetMaster(const NetPlayer& player);
  /// The next higher number, then from the start; none when there is nobody else.
  static Ref<NetPlayer> NextAfter(const NetPlayer& player);
  /// The players of a team. The list may be sorted in place and keeps that order until a player comes, goes or changes.
  static std::vector<Ref<NetPlayer>>& Team(NetTeam team);

  // --- Properties; any member may write them, and all copies end equal ---
  static const NetProperties& All();
  static bool Has(std::string_view key) { return All().Has(key); }
  template <typename T>
  static T Get(std::string_view key, T otherwise = {}) {
    return All().Get(key, std::move(otherwise));
  }
  static std::string Get(std::string_view key, const char* otherwise) { return All().Get(key, otherwise); }
  /// Here at once, with the others when it arrives. A value of none removes the key.
  static void Set(const std::string& key, Value value) { Set(NetProperties{{key, std::move(value)}}); }
  static void Set(const NetProperties& changes);
  /// What stands here holds in the room: no own write is still on its way.
  static bool IsSettled(std::string_view key);
  /// Drops a key from this copy only; the next write of anybody brings it back.
  static void Forget(std::string_view key);

  // --- Notices; a disabled component gets them too ---
  /// His properties can be read already.
  static thread_local Event<NetPlayer&> playerEntered;
  /// A new master is in force, if he was it; his objects are still there.
  static thread_local Event<NetPlayer&> playerLeft;
  static thread_local Event<NetPlayer&> masterChanged;

 private:
  friend class Network;
  friend class NetPlayer;

  static void BeginFrame();
  /// The members are read from there.
  static void Enter(const RoomJoined& joined, MessageReader& members);
  static void OpenLocal(const RoomSettings& settings);
  /// Only the own number stays, by which this player still knows the objects that he made.
  static void Clear();
  static void SetMyNumber(int number);
  static void SetMyUserId(std::string userId);
  static void Receive(const EventHeader& event, MessageReader& reader);
  static void TellListed();
  static void FollowMaster();
  static void ReceiveProperties(const EventHeader& event, const NetProperties& changes);
  static NetPlayer& AddPlayer(int number, std::string userId, NetProperties properties);
};
