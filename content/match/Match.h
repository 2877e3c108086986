#pragma once

#include <initializer_list>

#include "match/teams/SpawnPointChief.h"

/// What a level needs to be played in: the match, its managers and the places where players appear.
/// Alone, without a room, it is a deathmatch. The views 1 and 2 of the scene are taken.
///
///   SpawnPointChief& spawns = AddMatch();
///   spawns.blueTeamSpawnPoints = {SpawnsAt({{-4, 0, 30}, {0, 0, 30}, {4, 0, 30}})};
///   spawns.redTeamSpawnPoints = Opposite(spawns.blueTeamSpawnPoints);
SpawnPointChief& AddMatch();

/// There, looking at `view`.
SpawnPoint SpawnAt(Vector3 place, Vector3 view = {});
/// On the ground at these places, looking at `view`. A player reserves one point in each of three groups.
SpawnPointGroup SpawnsAt(std::initializer_list<Vector3> places, Vector3 view = {});
/// Turned by half a turn around the middle of the level.
SpawnCollection Opposite(SpawnCollection spawns);
