#pragma once

#include "match/teams/SpawnPointChief.h"

/// What a level needs to be played in: the match, its managers and the places where players appear.
/// Alone, without a room, it is a deathmatch.
SpawnPointChief& AddMatch();

/// There, looking at `view`.
SpawnPoint SpawnAt(Vector3 place, Vector3 view = {});
