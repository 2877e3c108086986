#pragma once

#include <string>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/network/NetPlayer.h"

class DocStantion;

/// The names of all creatures. "Creatures/" + name is what one looks like, "Critterra/" + name one that runs free.
const std::vector<std::string>& CreatureNames();

/// The dock of that team, with room for as many creatures as win a round. Its front faces back.
DocStantion& AddDock(SceneObject& parent, NetTeam team, Vector3 place, float turn = 0);
