#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/content/Class.h"
#include "engine/maths/Vector.h"
#include "engine/network/NetPlayer.h"
#include "engine/physics/Layers.h"
#include "foundation/Team.h"
#include "foundation/TypeGame.h"

class AudioClip;
class ControllsModifire;
class DefaultGameMode;
class EntityBehavior;
class Humanoid;
class KillList;
class Material;
class NetView;
class NetworkPingController;
class PlayerBehavior;
class Renderer;
class showResaultStars;
class Texture;
class TPSCamera;
class TankArrowsController;
class WeaponManager;
struct SpawnPoint;

/// The size of a map.
NAMED_ENUM(mapType, Global = 0, Large = 1, Medium = 2, Small = 3);
/// Who reads a line of the chat.
NAMED_ENUM(IdChatType, general = 0, myTeam = 1);

/// The match that is being played; there is none outside of match scenes. Everybody finds the rules, the players and
/// the vehicles here. Each topic below has a source file of its own.
class GameController : public Component {
 public:
  /// A line of a score list.
  struct PlayerInfo {
    int id = 0;  // the player's number in the room
    std::string name;
    int points = 0;
    NetTeam team = NetTeam::none;
    std::string idPlayer;

    /// -1 where `a` comes first: by points, then the one who plays here, then by name.
    static int SortForTDM(const PlayerInfo& a, const PlayerInfo& b);
    static int SortForFree(const PlayerBehavior& a, const PlayerBehavior& b);
  };

  static thread_local Ref<GameController> instance;
  static thread_local Event<TypeGame> onSetGameMode;
  static thread_local Event<PlayerBehavior&> OnAddPlayer;
  static thread_local Event<PlayerBehavior&> OnRemovePlayer;
  static thread_local Event<> OnKillPlayer;  // the one who plays here
  static thread_local Event<> changeLevel;
  static thread_local Event<> OnExitToMenu;

  // --- What is played (GameController.cpp) ---
  TypeGame curTypeGame = TypeGame::none;  // authored for offline play; online the room says it
  mapType currentMapType = mapType::Global;
  std::vector<TypeGame> typeGameWithFlag;
  float BB_TimeScale = 1.4f;  // car football runs faster,
  Vector3 BB_Gravity{0, -9.81f, 0};
  float timeGame = 0;
  int offlineKolKill = 0, offlineKolDied = 0;
  int64_t gameStartUnixTime = 0;
  int _startTimer = 0;     // the server's time when the player came into the online sandbox
  Ref<KillList> killList;  // in a battle royale

  /// Whether it is one of these.
  static bool IsPlaying(TypeGame types);
  static bool isDeathmatchGameType();
  bool IsFlagGameType() const;
  /// Takes over what the room says.
  void SetGameMode();
  /// Throws where the room names a game type that has no rules.
  DefaultGameMode& CurrentGameMode() const;
  void SetCurrentGameMode(std::shared_ptr<DefaultGameMode> rules) { _currentGameMode = std::move(rules); }
  bool CanDeadInGame() const { return true; }

  void Wake() override;
  void Start() override;
  void OnDestroy() override;

  // --- Players (GameControllerPlayers.cpp) ---
  Ref<PlayerBehavior> playerScript;         // the one who plays here,
  Ref<SceneObject> myPlayer;                // his object,
  Ref<WeaponManager> weaponManagerScripts;  // and his weapons
  std::vector<Ref<PlayerBehavior>> listPlayers;
  std::map<int, Ref<PlayerBehavior>> actualPlayers;   // of the others, by their views: those near him
  std::map<int, Ref<PlayerBehavior>> ignoredPlayers;  // and those far away

  /// Those of `listPlayers` that are still there, as a copy. Nobody outside of a match.
  static std::vector<Ref<PlayerBehavior>> Players();
  /// Twice makes no difference.
  void addPlayerToList(PlayerBehavior& newPlayer);
  void removePlayerFromList(PlayerBehavior& player);
  /// With his character.
  void removePlayerWithID(int idPlayer);
  /// Those whose character is gone.
  void removeAllPlayersFromListBezObj();
  /// By the cups won in this session. Answers the place of the one who plays here, from 1 on, or -1.
  int sortListPlayers();
  /// By his number in the room.
  Ref<PlayerBehavior> FindPlayer(int ownerId) const;
  Ref<PlayerBehavior> NetPlayerToPlayerBehavior(const NetPlayer& player) const { return FindPlayer(player.Number()); }
  Ref<NetPlayer> OwnerIdToNetPlayer(int ownerId) const;
  Ref<PlayerBehavior> FindPlayerViewId(int viewId) const;
  Ref<NetView> GetPlayeNetViewWithID(int viewId) const;
  /// Whom display and camera follow: the one who plays here, unless he watches another.
  Ref<PlayerBehavior> TargetedPlayer() const { return _targetedPlayer ? _targetedPlayer : playerScript; }
  void SetTargetedPlayer(const Ref<PlayerBehavior>& player) { _targetedPlayer = player; }
  void KillPlayer() { OnKillPlayer(); }

  // --- What cameras, weapons and ladders tell each other about the local player ---
  Ref<SceneObject> cameraGame;
  Ref<TPSCamera> tpsCamera;
  Vector3 aimHit;
  LayerMask collisionGround = Layers::None;
  bool useLestncu = false;  // is on a ladder
  Ref<ControllsModifire> curScriptLestnica;
  bool useZipLine = false;

  // --- Vehicles (GameControllerVehicles.cpp) ---
  std::vector<Ref<EntityBehavior>> arrAllCar;  // each enters itself, here and by its view
  std::map<int, Ref<EntityBehavior>> viewIdToCar;
  Ref<EntityBehavior> carScript;  // with the local player in it
  Ref<SceneObject> spisokCars;    // the parent of all
  int dirRotateCar = 0;
  /// Made at the first call, and switched off.
  TankArrowsController& tankArrowsController();

  /// He dies, unless it is stopped in time.
  void StartTimerDeadPlayerInTrasnport(float seconds);
  /// Also lifts him to the surface.
  void StopTimerDeadPlayerInTrasnport();
  void StopTimerWhenOutOfTheWater();
  void DeadPlayerInTrasnport();
  void ResetAllCar();
  /// The vehicles of this player.
  void ResetSettingsLevel();

  // --- What all players are told (GameControllerCalls.cpp) ---
  bool isKastilBeginChecker = true;

  /// "name: text"; the others show the true name in its place.
  void addMessageToListOnline(const std::string& msg, int chatIndex, Team team, IdChatType idChat);
  void addMessageToList(const std::string& msg, int chatIndex, Team team, IdChatType idChat, const CallInfo& info = {});
  void addMessageWinnerOnline(const std::string& winnerName);
  void addMessageWinner(const std::string& winnerName, const CallInfo& info = {});
  void KastilStartTimer();
  void RpcKastilStartTimer();
  /// Fire, gas and the like, out of the pool of that name. The parameters are the thrower's view and the weapon's id.
  void SetZone(const std::string& zoneName, Vector3 position, const ValueList& additionalParameters);
  void SetZoneRPC(const std::string& zoneName, Vector3 position, int ownerID, const ValueList& additionalParameters,
                  const CallInfo& info = {});

  // --- Windows (GameControllerInterface.cpp) ---
  bool onPause = false;
  Ref<SceneObject> blockPanel;

  void SwitchInterface(bool isInCar);
  void ChangeParentForSlotSelector(bool inCar);
  void switchInterfaceBoad(bool inBoad);
  void CheckInterfaceHelicopter(bool inHelic);
  void hideAllPanels();
  /// Online the match goes on behind the window.
  void pause();
  void resume();
  void showWindowPause();
  /// In the place of the loading screen or the pause window.
  void showWindowGame();
  void RefreshInterfaceAfterPause();
  void showLoadingMenu();

  // --- Looks (GameControllerLooks.cpp) ---
  std::string defaultShaderForPlayer = "Character";
  int resaultKolStars = 0;  // still to be shown
  Ref<showResaultStars> starsAnimScript;
  Ref<AudioClip> soundResaultStars;

  /// One new material for all of the body, not for its weapon.
  static void SetMaterialAndTextureForEnemy(SceneObject& enemyObj, const Ref<Texture>& texture,
                                            const Ref<Humanoid>& enemy);
  void SetMaterialAndTextureForPlayer(Humanoid& player, const Ref<Texture>& texture);
  void setMaterialForRenderer(Renderer& renderer, const Ref<Texture>& texture);
  /// Two a second.
  void animResultStars();

  // --- Leaving (GameControllerLeaving.cpp); however often it is asked for, it happens once ---
  int _timeForLeaveToLobby = 60;  // seconds in the background

  void exitToMenu();
  /// Gives up coming back.
  void stopRecconect();
  /// To the menu, once the room is left.
  void exitAfterDisconect();
  void ChangeLevel() { changeLevel(); }
  /// Through the loading scene.
  void replay();
  /// Offline: the player begins again.
  void RestartLevel();
  /// The same, where he stands.
  void RestartLevel(const SpawnPoint&);
  void loadSceneLoading();

  void OnPause(bool isPaused) override;

 private:
  void FindParts();
  void SetPace();
  Routine SendMyProperties();
  Routine CountDownTimedProducts();
  static void RefreshScoreLists();
  void OnMasterClientSwitched(NetPlayer& master);
  Routine ClearWrecks();
  Material& MakeMaterial(const Ref<Texture>& texture) const;

  // GameControllerReports.cpp
  void ReportEntering() const;
  void ReportTimeSpent() const;
  void ReportLeaving() const;

  std::shared_ptr<DefaultGameMode> _currentGameMode;
  Ref<PlayerBehavior> _targetedPlayer;
  Ref<TankArrowsController> _tankArrowsController;
  int _timeLastClosingDevice = 0;
  bool _isLeaving = false;
  bool _hasLeft = false;
  std::shared_ptr<NetworkPingController> _networkPingController;
};
