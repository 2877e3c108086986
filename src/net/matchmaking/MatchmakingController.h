#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/network/Lobby.h"
#include "net/matchmaking/MatchmakingDistributor.h"
#include "net/matchmaking/RoomCreate.h"

class NetPlayer;
class Panel;
struct RoomCreate;

enum class TypeEndSeartchMatch : int;

/// The search for a match in the scene "Connected". The player waits in a room with others of his level band until its
/// master assigns them a match; one of them creates that, and the others join. The session rests meanwhile.
class MatchmakingController : public Component, public MatchmakingKeys {
 public:
  static thread_local Ref<MatchmakingController> instance;

  Ref<Panel> _blockPanel;  // covers the screen when the scene is left

  /// Back to the lobby, unless he is on the way into an assigned match.
  void LeaveMatchMaking(TypeEndSeartchMatch typeEndSeartch);

  void Wake() override;
  void Start() override { RestartConnect(false); }
  void OnPause(bool isPaused) override;
  void OnDestroy() override;

 private:
  // Searching
  static void PublishMe();
  void RestartConnect(bool withDownBoiler);
  Routine FindFreeRoom(bool withDownBoiler);
  bool WaitsInVain(int now);
  bool HasBetterRoom();
  void JoinRoom(bool withDownBoiler, int roomNumber);
  RoomWish Wish() const;
  std::vector<RoomEntry> Rooms() const;
  static void CreateDumb(int roomNumber);
  static bool ChangeBoiler();

  // As the master of a waiting room
  static void MatchMakingDistributer();
  static Ref<NetPlayer> FindBetterMaster(const RoomCreate& assignment);

  // Into the assigned match
  void CheckAlreadyConnectToRoom();
  Routine CreateOrJoin(RoomInfoCreate roomInfo);
  void ReportSearch(TypeEndSeartchMatch end);

  // Notices of the room service
  void OnRoomCreated();
  void OnRoomJoined();
  void OnPlayerEntered(NetPlayer& player);
  void OnMasterChanged(NetPlayer& master);
  void OnJoinFailed(RoomRefusal code, const std::string& text);
  void OnCreateFailed(RoomRefusal code, const std::string& text);
  void OnConnectionFailed(const std::string& cause);

  int _startWaitTime = 0;
  int _lastArrival = 0, _matchDueSince = 0;  // in this room, as this game saw it
  std::map<std::string, int> _barrenRooms;   // left because their master hands out no matches, and when
  std::string _asked;                        // the room that it tried last
  double _aloneSince = 0, _nextLook = 0;     // real time
  bool _isLeaving = false;
  bool joinRoom = false;       // he has taken up an assignment
  bool _createPlayer = false;  // it was his turn to create the room
  bool _isCreated = false;     // but somebody had done so
  RoutineHandle _findFreeRoom, _createorJoin;
};
