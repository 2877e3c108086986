/*
 * Gathers what the MODE and ARENA blocks say into lists that are made once, at the first call, and
 * checks them on the way. Modes need the arenas, and the played arenas need the modes, so each
 * list asks for the one before it; the arenas must never ask back. A mistake ends in an exception
 * that names the mode or arena and what to fill in. The texts at the end take their titles from
 * the same lists.
 */
#include "content/modes/Mode.h"

#include <algorithm>
#include <stdexcept>

#include "content/modes/Arena.h"
#include "engine/core/Scenes.h"
#include "engine/text/Text.h"

namespace {

// The complaint is joined only on failure, but its parts are evaluated on each call, so they must
// be valid even when all is well.
void Demand(bool isThere, const auto&... complaint) {
  if (!isThere) throw std::runtime_error(Join(complaint...));
}

// Null if there is none. Otherwise it points into the list of Arenas, which stays as it is once
// made.
const Arena* Find(std::string_view scene) {
  const auto found = std::ranges::find(Arenas(), scene, &Arena::scene);
  return found == Arenas().end() ? nullptr : &*found;
}

// Goes from what holds for every mode to what only some need, and returns early in between. A mode
// with a button, such as TypeGame::normal, leaves before title, card and windows are asked for.
void Check(const Mode& mode) {
  const std::string of = Join("the mode ", mode.type);
  for (const std::string& scene : mode.arenas) {
    const Arena* arena = Find(scene);
    Demand(arena, of, " is played on \"", scene, "\", but there is no ARENA(\"", scene, "\")");
    // The line before has thrown if the arena is null, so their order matters.
    Demand(mode.arenaRules.empty() || arena->sites, of, " has rules about places of its arenas: give the arena \"",
           scene, "\" its `sites`");
  }
  const bool isClocked = Any(mode.type & GameTypes::Clocked);
  Demand(isClocked || mode.roundSeconds == 0, of,
         " has `roundSeconds`, but no clock: put it into FreeForAlls or TeamBattles of TypeGame.h");
  if (!mode.IsPlayed()) return;
  Demand(!isClocked || mode.roundSeconds > 0, of, " has rounds without a length: fill in `roundSeconds`");
  Demand(!mode.arenas.empty(), of, " has no arena: fill in `arenas`, or the `modes` of an arena");
  if (mode.wayIn != WayIn::Card) return;
  Demand(!mode.title.english.empty() && !mode.about.english.empty(), of,
         " has a card in the lobby, but no `title` or no `about` to stand there");
  Demand(!mode.card.arena.empty(), of, " has no picture in the lobby: fill in `card`, or choose another `wayIn`");
  Demand(Find(mode.card.arena), of, " shows \"", mode.card.arena, "\" on its card, but there is no ARENA(\"",
         mode.card.arena, "\")");
  Demand(mode.HasRounds(), of, " has no `windows` that show its players before and after a round");
}

// Called only for arenas of played modes; others may lack a title or a map.
void Check(const Arena& arena) {
  const std::string of = Join("the arena \"", arena.scene, "\"");
  Demand(Scenes::IsKnown(arena.scene), of, " has no SCENE(\"", arena.scene, "\")");
  Demand(!arena.title.english.empty(), of, " has no `title`");
  Demand(arena.map.ground.width > 0, of, " has no map: say in `map` which ground it shows");
}

std::vector<Mode> CollectModes() {
  std::vector<Mode> modes;
  for (const ModeContribution& row : ModeContribution::All()) {
    // Looks only at the mode before, which suffices while the rows come in the order of their
    // types.
    Demand(modes.empty() || modes.back().type != row.key, "the mode ", row.key, " stands there twice");
    Mode& mode = modes.emplace_back(Mode{.type = row.key});
    row.add(mode);
    // Adds the arenas that name the mode themselves, unless it lists them already. This comes
    // before Check, which would otherwise miss them.
    for (const Arena& arena : Arenas())
      if (Any(arena.modes & mode.type) && std::ranges::count(mode.arenas, arena.scene) == 0)
        mode.arenas.push_back(arena.scene);
    Check(mode);
  }
  // Stable, so modes of equal place stay in the order of their types. Those that set no place have
  // 100 and come after the others here, as 10, 30 or 60.
  std::ranges::stable_sort(modes, {}, &Mode::place);
  return modes;
}

std::vector<Arena> CollectArenas() {
  std::vector<Arena> arenas;
  for (const ArenaContribution& row : ArenaContribution::All()) {
    // The name is set before the block runs, which may then replace it.
    Arena& arena = arenas.emplace_back(Arena{.scene = std::string(row.key), .name = std::string(row.key)});
    row.add(arena);
  }
  return arenas;
}

// Keeps the first mention of a scene: pvp1_island is named by two modes, but stands here once.
std::vector<Arena> CollectPlayedArenas() {
  std::vector<Arena> arenas;
  for (const Mode& mode : PlayedModes())
    for (const std::string& scene : mode.arenas)
      if (std::ranges::count(arenas, scene, &Arena::scene) == 0) Check(arenas.emplace_back(FindArena(scene)));
  return arenas;
}

}  // namespace

const std::vector<Mode>& Modes() {
  // If collecting throws, the list stays unmade and the next call tries again. No MODE block may
  // call this, since the list is still being made then.
  static const std::vector<Mode> modes = CollectModes();
  return modes;
}

// Returns copies, in the order of Modes.
std::vector<Mode> PlayedModes() {
  std::vector<Mode> played;
  std::ranges::copy_if(Modes(), std::back_inserter(played), &Mode::IsPlayed);
  return played;
}

const std::vector<Arena>& Arenas() {
  static const std::vector<Arena> arenas = CollectArenas();
  return arenas;
}

// For callers that can't do without the arena: it throws where Find gives null.
const Arena& FindArena(std::string_view scene) {
  const Arena* arena = Find(scene);
  Demand(arena, "there is no ARENA(\"", scene, "\")");
  return *arena;
}

const std::vector<Arena>& PlayedArenas() {
  static const std::vector<Arena> arenas = CollectPlayedArenas();
  return arenas;
}

// Modes without a title, such as TypeGame::normal, are left out instead of getting an empty text.
TEXTS("Common") {
  for (const Mode& mode : Modes())
    if (!mode.title.english.empty()) text(ToText(mode.type), mode.title);
}
TEXTS("GameModes") {
  for (const Mode& mode : Modes())
    if (!mode.about.english.empty()) text(ToText(mode.type), mode.about);
}
TEXTS("PVP_map_info") {
  for (const Arena& arena : Arenas())
    if (!arena.title.english.empty()) text(arena.scene, arena.title);
}
