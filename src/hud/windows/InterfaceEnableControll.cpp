/*
 * Compares the name of the current game type with a list at each enabling; without a
 * GameController the object stays on.
 */
#include "hud/windows/InterfaceEnableControll.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "match/GameController.h"

DESCRIBE(InterfaceEnableControll, Component) { FIELD(badGameTypes); }

void InterfaceEnableControll::OnEnable() {
  if (GameController::instance && std::ranges::count(badGameTypes, ToText(GameController::instance->curTypeGame)) > 0)
    object.SetActive(false);
}
