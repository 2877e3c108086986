#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "foundation/TypeGame.h"

class PlayerBehavior;

/// The match that is being played; there is none outside of match scenes.
class GameController : public Component {
 public:
  static thread_local Ref<GameController> instance;

  TypeGame curTypeGame = TypeGame::none;
  std::vector<Ref<PlayerBehavior>> listPlayers;

  void Wake() override { instance = this; }
};
