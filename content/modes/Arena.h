#pragma once

#include <optional>
#include <string>
#include <vector>

#include "content/Contribution.h"
#include "content/inventory/ArenaChests.h"
#include "content/match/Rules.h"
#include "content/texts/Texts.h"
#include "engine/maths/Shapes.h"
#include "engine/maths/Vector.h"
#include "foundation/TypeGame.h"

/// What a level's map shows, in x and z.
struct MappedGround {
  Rect ground;
  int pixels = 384;
  const char* without = nullptr;  // the object whose look changes, or that would be cut off
};

struct ArenaView {
  Vector3 eye{34, 22, -38}, target;
};

/// All that a level in which matches are played says of itself, but for its scene.
struct Arena {
  std::string scene;
  std::string name;  // in the paths of its settings and rules; else that of its scene
  Words title;
  TypeGame modes{};  // that are played here, beside those that name this arena
  MappedGround map;
  ArenaView view;                   // on its picture
  bool isForTraining = true;        // on the lobby's list of maps to try alone
  std::optional<ArenaSites> sites;  // for modes with `arenaRules`
  ArenaChests chests;               // for modes with `hasArenaChests`
};

/// It stands beside the scene, and nothing elsewhere knows the arena:
///
///   SCENE("Canyon") { … AddMatch(); … AddMatchHud(); }
///
///   ARENA("Canyon") {
///     arena.title = {"Canyon", "Каньон"};
///     arena.modes = TypeGame::normal | TypeGame::deathmath;
///     arena.map = {{-60, -60, 120, 120}};
///     arena.sites = {{.hill = {{0, 0, 0}}, …}};
///   }
///
/// What is forgotten, the bake names.
#define ARENA(scene) CONTRIBUTE(ArenaContribution, scene, Arena& arena)
using ArenaContribution = Contribution<std::string_view, Arena>;

/// By the names of their scenes.
const std::vector<Arena>& Arenas();
const Arena& FindArena(std::string_view scene);
/// Those that players find, in the order in which the modes name them.
const std::vector<Arena>& PlayedArenas();
