#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Color.h"
#include "engine/text/Enums.h"

class PlayerBehavior;

/// What a player is to the one who plays here. Each has a colour for the edge of his figure and one for where a wall
/// hides him; the names are parts of their keys.
NAMED_ENUM(TypePlayer, none = 0, team = 1, party = 2, enemy = 3, killer = 4, enemyInRAVLO = 5, spectator = 6,
           immortal = 7, enemyDead = 8);

/// The colours around another player's character and his weapon. The own character has none.
// STAND-IN: a first form, which colours the body alone
class PlayerOutlineShader : public Component {
 public:
  TypePlayer currentTypePlayer = TypePlayer::none;
  Event<> onChangeColor;

  void Start() override;
  /// At once, or blended over a second.
  void SetColors(TypePlayer typePlayer, bool isForced);

  static Color GetRimColor(TypePlayer typePlayer);
  static Color GetWallColor(TypePlayer typePlayer);
};
