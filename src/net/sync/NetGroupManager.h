#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/content/Class.h"
#include "engine/network/StateStream.h"

class SubscribeObjectOnGroup;

/// Each player sends the details of his character to an interest group of his own. The master hands out their numbers,
/// and every game listens only to the groups of those who are near.
class NetGroupManager : public Component, public Streamed {
 public:
  static thread_local Ref<NetGroupManager> instance;
  static constexpr int MostGroups = 240;  // of players; those above are for what else is heard only nearby

  float _distanceForSubscription = 9999;  // at least; an object may want to be heard further

  /// The own group; -1 until the master has answered.
  int indexPlayer() const { return _indexPlayer; }
  void GetPlayerIndex(int idPlayer);
  void SendIndexToPlayer(int index);

  void AddTargets(SubscribeObjectOnGroup& target);
  /// Subscribes to what has come near, and leaves what has gone away.
  void FindNearPlayers();
  /// Somebody's group has changed.
  void CheckPlayerSubscribe();

  void Wake() override { instance = this; }
  void Start() override;
  void OnDestroy() override;
  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;

 private:
  Routine AskForIndex();
  Routine WatchDistances();

  int _indexPlayer = -1;
  int _indexForNextPlayer = 1;  // all know it, for when they become the master
  std::vector<Ref<SubscribeObjectOnGroup>> _listTargets;
};
