#pragma once

#include <string>

#include "engine/core/Object.h"
#include "engine/network/NetProperties.h"
#include "engine/text/Enums.h"

/// The team that the player property "team" names. Its names are keys of room properties.
NAMED_ENUM(NetTeam, none = 0, red = 1, blue = 2);

/// A member of the room. The own record is there without any room too and takes its properties along into the next one.
class NetPlayer : public Object {
 public:
  /// The one who plays here.
  static NetPlayer& Me();

  /// From 1 up, never used again in the room. Mine is -1 offline and before the first room.
  int Number() const { return _number; }
  /// Friends know it; empty before the first connection.
  const std::string& UserId() const { return _userId; }
  bool IsMe() const { return this == &Me(); }
  bool IsMaster() const;
  /// Nothing comes from him: his link is broken, and he may be back in a moment. His objects stand still until then.
  bool IsAway() const { return _isAway; }
  NetTeam Team() const;

  // --- Properties; everybody sees them, only the player himself writes them ---
  const NetProperties& All() const { return _properties; }
  bool Has(std::string_view key) const { return _properties.Has(key); }
  template <typename T>
  T Get(std::string_view key, T otherwise = {}) const {
    return _properties.Get(key, std::move(otherwise));
  }
  std::string Get(std::string_view key, const char* otherwise) const { return _properties.Get(key, otherwise); }
  /// Sent at once. A value of none removes the key.
  void Set(const std::string& key, Value value);
  /// Waits for SendQueued, which sends the last value of each key, all in one.
  void Queue(const std::string& key, Value value);
  void SendQueued();

 private:
  friend class Network;
  friend class Room;

  void Send(const NetProperties& changes);

  int _number = -1;
  bool _isAway = false;
  std::string _userId;
  NetProperties _properties;
  NetProperties _queued;
  double _lastEvent = 0;  // when he sent it, by the clock that all players share; his older states are past
};
