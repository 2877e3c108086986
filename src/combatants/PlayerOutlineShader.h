#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// What a player is to the one who plays here.
NAMED_ENUM(TypePlayer, none = 0, team = 1, party = 2, enemy = 3, killer = 4, enemyInRAVLO = 5, spectator = 6,
           immortal = 7, enemyDead = 8);

/// The outline of a character, which tells what he is to the one who plays here.
class PlayerOutlineShader : public Component {
 public:
  TypePlayer currentTypePlayer = TypePlayer::none;
  Event<> onChangeColor;

  void SetColors(TypePlayer typePlayer);
};
