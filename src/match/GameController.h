#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Vector.h"
#include "engine/physics/Layers.h"
#include "foundation/TypeGame.h"

class ControllsModifire;
class DefaultGameMode;
class EntityBehavior;
class NetView;
class PlayerBehavior;
class TPSCamera;
class WeaponManager;

/// The match that is being played; there is none outside of match scenes. Everybody finds the players and vehicles
/// here.
// STAND-IN: only the lists of players and what cameras and ladders share; no modes, vehicles or interface
class GameController : public Component {
 public:
  static thread_local Ref<GameController> instance;
  static thread_local Event<TypeGame> onSetGameMode;
  static thread_local Event<PlayerBehavior&> OnAddPlayer;
  static thread_local Event<PlayerBehavior&> OnRemovePlayer;
  static thread_local Event<> OnKillPlayer;  // the one who plays here

  // --- What is played ---
  TypeGame curTypeGame = TypeGame::none;  // authored for offline play; online the room says it

  /// Whether it is one of these.
  static bool IsPlaying(TypeGame types);
  /// Takes over what the room says.
  void SetGameMode();
  DefaultGameMode& CurrentGameMode() const { return *_currentGameMode; }
  bool CanDeadInGame() const { return true; }

  // --- Players ---
  Ref<PlayerBehavior> playerScript;         // the one who plays here,
  Ref<SceneObject> myPlayer;                // his object,
  Ref<WeaponManager> weaponManagerScripts;  // and his weapons
  std::vector<Ref<PlayerBehavior>> listPlayers;
  std::map<int, Ref<PlayerBehavior>> actualPlayers;   // of the others, by their views: those near him
  std::map<int, Ref<PlayerBehavior>> ignoredPlayers;  // and those far away

  /// Twice makes no difference.
  void addPlayerToList(PlayerBehavior& newPlayer);
  void removePlayerFromList(PlayerBehavior& player);
  /// With his character.
  void removePlayerWithID(int idPlayer);
  Ref<PlayerBehavior> FindPlayerViewId(int viewId) const;
  Ref<NetView> GetPlayeNetViewWithID(int viewId) const;
  void KillPlayer() { OnKillPlayer(); }

  // --- Vehicles ---
  std::vector<Ref<EntityBehavior>> arrAllCar;
  Ref<EntityBehavior> carScript;  // with the local player in it
  int dirRotateCar = 0;

  /// He dies, unless it is stopped in time.
  void StartTimerDeadPlayerInTrasnport(float seconds);
  /// Also lifts him to the surface.
  void StopTimerDeadPlayerInTrasnport();
  void StopTimerWhenOutOfTheWater();
  void DeadPlayerInTrasnport();

  // --- What cameras, weapons and ladders tell each other about the local player ---
  Ref<SceneObject> cameraGame;
  Ref<TPSCamera> tpsCamera;
  Vector3 aimHit;
  LayerMask collisionGround = Layers::None;
  bool useLestncu = false;  // is on a ladder
  Ref<ControllsModifire> curScriptLestnica;
  bool useZipLine = false;

  // --- Interface ---
  /// On foot, or in a vehicle.
  void SwitchInterface([[maybe_unused]] bool isInCar) {}
  void hideAllPanels() {}
  /// In the place of the loading screen.
  void showWindowGame();

  // --- Leaving ---
  /// Gives up coming back.
  void stopRecconect();
  /// To the menu, once the room is left.
  void exitAfterDisconect();

  void Wake() override;

 private:
  Routine SendMyProperties();

  std::shared_ptr<DefaultGameMode> _currentGameMode;
};
