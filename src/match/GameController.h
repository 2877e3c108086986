#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "foundation/TypeGame.h"

class PlayerBehavior;

/// The match that is being played; there is none outside of match scenes.
class GameController : public Component {
 public:
  static thread_local Ref<GameController> instance;
  static thread_local Event<TypeGame> onSetGameMode;
  static thread_local Event<PlayerBehavior&> OnAddPlayer;
  static thread_local Event<PlayerBehavior&> OnRemovePlayer;

  TypeGame curTypeGame = TypeGame::none;  // authored for offline play; online the room says it
  Ref<SceneObject> myPlayer;              // the character of the player here
  Ref<PlayerBehavior> playerScript;       // the same
  std::vector<Ref<PlayerBehavior>> listPlayers;

  void SetGameMode();

  /// Twice makes no difference.
  void addPlayerToList(PlayerBehavior& newPlayer);
  void removePlayerFromList(PlayerBehavior& player);
  /// With his character.
  void removePlayerWithID(int idPlayer);

  /// On foot, or in a vehicle.
  void SwitchInterface([[maybe_unused]] bool isInCar) {}
  void hideAllPanels() {}
  void showWindowGame() {}

  /// To the menu, once the room is left.
  void exitAfterDisconect();

  void Wake() override;

 private:
  Routine SendMyProperties();
};
