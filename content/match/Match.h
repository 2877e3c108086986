#pragma once

#include <initializer_list>

#include "foundation/TypeGame.h"
#include "match/teams/SpawnPointChief.h"

class SettingsChest;

struct MatchSetUp {
  TypeGame offlineType = TypeGame::deathmath;
  Ref<SettingsChest> rehearsedLoot{};  // lies there from the start, as in a battle royale
  bool isLootEndless = false;
};

/// What a level needs to be played in: the match, its managers and the places where players appear.
/// The views 1, 2 and 14 of the scene are taken.
///
///   SpawnPointChief& spawns = AddMatch();
///   spawns.blueTeamSpawnPoints = {SpawnsAt({{-4, 0, 30}, {0, 0, 30}, {4, 0, 30}})};
///   spawns.redTeamSpawnPoints = Opposite(spawns.blueTeamSpawnPoints);
SpawnPointChief& AddMatch(const MatchSetUp& setUp = {});

/// There, looking at `view`.
SpawnPoint SpawnAt(Vector3 place, Vector3 view = {});
/// On the ground at these places, looking at `view`. A player reserves one point in each of three groups.
SpawnPointGroup SpawnsAt(std::initializer_list<Vector3> places, Vector3 view = {});
/// One place for both teams, and for those who play without.
void ShareSpawns(SpawnPointChief& spawns, const SpawnPointGroup& place);
/// Turned by half a turn around the middle of the level.
SpawnCollection Opposite(SpawnCollection spawns);
