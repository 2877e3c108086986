#pragma once

#include <initializer_list>

#include "content/Contribution.h"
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

/// What the pieces of a match are added to.
struct MatchParts {
  const MatchSetUp& setUp;
  Ref<SceneObject> managers;  // there for the pieces from 50 on, with a view for their calls
};

/// What every match holds, from the content folder of its subsystem. Its number is its place in the scene: what stands
/// first wakes first.
///
///   MATCH_PIECE(100) { match.managers->Add<QuestManager>(); }
#define MATCH_PIECE(order) CONTRIBUTE(MatchPiece, order, [[maybe_unused]] MatchParts& match)
using MatchPiece = Contribution<int, MatchParts>;

/// There, looking at `view`.
SpawnPoint SpawnAt(Vector3 place, Vector3 view = {});
/// On the ground at these places, looking at `view`. A player reserves one point in each of three groups.
SpawnPointGroup SpawnsAt(std::initializer_list<Vector3> places, Vector3 view = {});
/// One place for both teams, and for those who play without.
void ShareSpawns(SpawnPointChief& spawns, const SpawnPointGroup& place);
/// Turned by half a turn around the middle of the level.
SpawnCollection Opposite(SpawnCollection spawns);
