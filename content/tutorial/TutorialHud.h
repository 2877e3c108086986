#pragma once

#include "engine/core/SceneObject.h"

/// The HUD of a match, with the coach's dialog and the button that skips it all. Movable controls bear their keys of
/// content/controls/Layout.cpp as tags, and what is pressed of them the same with " button". Besides there are "View",
/// "Weapon", "Grenade slot", "Medicine button", "Map" and "Scores".
void AddTutorialHud();
