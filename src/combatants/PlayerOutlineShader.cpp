/*
 * Stores the new TypePlayer before raising onChangeColor, so listeners read the current one;
 * setting the same value raises it again.
 */
#include "combatants/PlayerOutlineShader.h"

#include "engine/core/Describe.h"

DESCRIBE(PlayerOutlineShader, Component) {}

void PlayerOutlineShader::SetColors(TypePlayer typePlayer) {
  currentTypePlayer = typePlayer;
  onChangeColor();
}
