#pragma once

#include <string>

#include "foundation/TypeGame.h"

/// Begins where the player wants to be: in a scene, in the match of a room, or with neither at the start of the game.
/// Throws WrongOption.
void OpenFirstScene(const std::string& wantedScene, const std::string& room, TypeGame mode);
