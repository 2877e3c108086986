#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/network/Room.h"
#include "foundation/Team.h"
#include "foundation/TypeGame.h"
#include "net/properties/TypeCustomProperties.h"

class PlayerBehavior;

/// Whether this game is connected, and then whether it is in a match.
NAMED_ENUM(NetworkSessionState, None = 0, Lobby = 1, Game = 2);

/// The way to the other players: it keeps the game connected, finds and makes rooms, leads from a room into its match,
/// creates the player's character there, and brings him back after the connection broke for good. One object, for the
/// whole run.
class NetworkSession : public Component {
 public:
  static thread_local Ref<NetworkSession> instance;

  // --- Notices ---
  static thread_local Event<> OnCreateMyPlayer;
  static thread_local Event<> OnCreateAllPlayer;  // everybody in the room has a character here
  static thread_local Event<> OnDisconnect;       // in a match
  static thread_local Event<> OnReconnect;        // in the room again
  static thread_local Event<> OnMatchLost;        // to a broken link, and there is no way back
  static thread_local Event<NetPlayer&> OnChangeMaster;

  // --- Connection ---
  static constexpr float TIME_FOR_RECCONECT = 10;  // seconds between attempts

  NetworkSessionState sessionState = NetworkSessionState::None;

  /// From now on it connects, and again whenever the connection is lost.
  void OnConnectToNet();
  void ConnectToNet();
  /// Since the connection was lost in a match, until the player's character is there again.
  static bool IsReconnect() { return _isReconnect; }
  /// Nothing of the others arrives, noticed or not: until it does, nothing happens to anybody here.
  static bool IsCutOff();
  /// The services were started anew, and the others are still on their way back into the room.
  static bool AwaitsOthers();
  /// The shared clock when that happened.
  double NetTimeAfterReconnect() const { return _netTimeBeforeDisconnet; }

  // --- Rooms ---
  static TypeGame ChoosedTypeGame() { return _chooseTypeGame; }
  static void SetChoosedTypeGame(TypeGame type) { _chooseTypeGame = type; }
  static thread_local std::string roomPassword;  // of the room that was chosen last; never stored
  std::vector<std::string> expectedUsers;        // user ids of companions: rooms keep a place for each

  /// Into the fullest match of that type that suits the player, or into a new one; on any map unless one is named.
  void JoinRandomRoom(TypeGame chooseTypeGame, const std::string& scene = {});
  /// A moment after he has left the last one, unless he goes to the lobby meanwhile. Who follows a leader goes there.
  void JoinNextRoom(TypeGame type);
  /// What such a room has to be like, in the words of the room service. Without a level band, people of any level.
  static std::string Filter(TypeGame type, const std::vector<std::string>& scenes, std::optional<int> band);
  /// Out of this match into another of the same mode; if that is full or gone, into any.
  void MoveToRoom(const std::string& name);
  void CreateNewRoom(TypeGame typeGame);
  /// On that map; without a name the room gets one.
  bool CreateNewRoom(TypeGame typeGame, const std::string& scene, const std::string& name = {});
  /// What all rooms have in common in which a match is played, whichever way they are made.
  static RoomSettings MatchRoom(TypeGame typeGame, const std::string& scene);
  /// Alone on that map, without the service; until the offline mode is switched off.
  void PlayOffline(const std::string& scene, TypeGame type = TypeGame::Offline);
  /// The room keeps places for the companions. Says whether the request was sent.
  bool JoinRoomName(const std::string& name, const std::vector<std::string>& companions = {});
  /// Also gives up coming back. The match then leads to the menu if asked to.
  void LeaveRoom(bool exitToMenu);
  /// By the player's own choice, to the lobby.
  void StopComingBack();
  /// His link is too slow to go on. He is treated as one whose link is gone for good.
  void LeaveSlowMatch();
  /// The others wait for him in vain.
  void LeaveIdleMatch();
  /// Whether others find the room in the lobby.
  void SetVisibleRoom(bool isVisible);
  static const std::vector<RoomEntry>& actualList();
  static std::optional<RoomEntry> GetRoomInfoByName(std::string_view name);

  // --- Properties of the room, which all its members share; without a room nothing is written ---
  /// Sent at once. A value of none removes the key.
  static void SetCustomProperties(TypeCustomProperties key, Value value);
  /// 0, false or empty where the key is missing or holds another type.
  template <typename T>
  static T GetCustomProperties(TypeCustomProperties key) {
    return Room::Get<T>(ToText(key));
  }
  static bool ContainsKey(TypeCustomProperties key);
  /// From this game's copy alone, until somebody writes it again.
  static void RemoveKeyCustomProperties(TypeCustomProperties key);

  // --- Into the match ---
  /// The next move into a match loads its scene even if that is open already.
  bool isForceLoadScene = false;
  /// Moves from the room into its match.
  void LoadScene();
  void ConnectToScene();
  void NotConnectedToNet();
  void InitLevel();

  // --- The player's character ---
  void InstantiatePlayer();
  Routine CreateAllPlayer();
  void ReconnectPlayer();
  void PutBack(PlayerBehavior& player);
  void PutDown(PlayerBehavior& player);
  static void FallOn(PlayerBehavior& player);
  /// Forgets how the player stood when the connection was lost.
  void ClearAllInfoFromRoom();

  void Wake() override;
  void Update() override;
  void OnPause(bool isPaused) override;

 private:
  // Notices of the room service
  void OnLobbyJoined();
  void OnDisconnected();
  void OnConnectionLost(const std::string& cause);
  void OnRoomJoined();
  void OnCreateFailed(RoomRefusal code, const std::string& text);
  void OnJoinFailed(RoomRefusal code, const std::string& text);
  void OnSearchFailed(RoomRefusal code, const std::string& text);
  void OnMasterChanged(NetPlayer& master);
  void OnPlayerLeft(NetPlayer& player);
  void OnOfflineModeChanged();

  Routine TryConnectToNet();
  void GiveUpMatch();
  void SaveInfoBeforeDisconnect();
  Routine TryReconnectToRoom();
  void MakeRoomAnew();
  void GiveUpComingBack(const char* reason);
  void LeaveByChoice(std::string text);
  void LeaveLostMatch(std::string text);
  Routine SettleUnfinishedMatch();
  static Routine SayInLobby(std::string text);
  static bool IsBattleRoyale();
  /// Out of it, before or after a round, or dead for good: he has nothing to be led back to.
  bool IsOnlyWatching() const;
  static void HideIndicator();
  static void SayRoomIsFull();
  void CreateWantedRoom();
  Routine CreateWantedRoomLater();
  Routine JoinLater(std::string name);
  Routine SearchLater(TypeGame type);
  Routine MoveToGameScene();
  Routine WaitLoadSectors();
  static void FindScores(bool isShown);
  void InviteFriends();
  Routine CatchUpWithRound();
  Routine DamageNewMachine();

  static thread_local bool _isReconnect;
  static thread_local double _awaitsOthersUntil;  // by the shared clock
  static thread_local TypeGame _chooseTypeGame;

  bool _canConnectToNet = false;
  std::string _wantedScene;       // by the last search; empty: any
  bool _isFoundBySearch = false;  // the room that is being joined
  bool _isMoving = false;         // from one match into another
  bool _isLooking = false;        // for another way, as the player reads
  double _netTimeBeforeDisconnet = 0;
  int countConnectToRoom = 0;  // refused joins since the connection was lost
  RoutineHandle _connecting;
  RoutineHandle _reconnectToRoom;
  RoutineHandle moveToScene, _joiningNext;
  RoutineHandle _createAllPlayer, _catchUpWithRound, _beginning;

  /// How the player stood when the connection was lost.
  struct Standing {
    std::string room;
    NetProperties roomProperties;
    bool wasRoomListed = false;
    int players = 0;     // in it
    std::string userId;  // a service that was started anew gives another one
    Vector3 position;
    Quaternion rotation;
    Team team = Team::None;
    int health = 0, points = 0, deaths = 0;
    bool isDead = false;
    bool isDown = false;  // and waits for help
    int resurrectionHealth = 0, resurrections = 0, killer = 0;
    int vehicle = 0;  // the number of its view
    int vehicleHealth = 0;
    bool isInAir = false,   // or has not
        isInPlane = false;  // jumped yet
  };
  Standing _before;
};
