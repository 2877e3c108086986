/*
 * Fills one manager with the streaks of a match. A chain gets an object of its own below the
 * manager, which carries the chain and one component for each of its steps, and the manager keeps
 * a list of the chains. AddChain sets what the chains have in common, and the caller then changes
 * the returned chain where it differs. Streaks that belong to no chain sit on the manager's own
 * object.
 */
#include "content/match/Match.h"
#include "content/modes/Mode.h"
#include "engine/core/SceneObject.h"
#include "hud/scores/KillStreak.h"

namespace {

// A row that names no type is of the type KillStreak.
struct StreakRow {
  const char* id;
  int kills;
  int score;
  KillStreakType type = KillStreakType::KillStreak;
};

// One object can carry several of these: that of "Series" gets three, in the order of its rows.
KillStreak& AddStreak(SceneObject& object, const StreakRow& row) {
  KillStreak& streak = object.Add<KillStreak>();
  streak.id = row.id;
  streak.needeKills = row.kills;
  streak.score = row.score;
  streak.killStreakType = row.type;
  return streak;
}

KillStreakChain& AddChain(KillStreaksManager& manager, const char* name, std::initializer_list<StreakRow> rows) {
  SceneObject& object = SceneObject::Create(name, &manager.object);
  KillStreakChain& chain = object.Add<KillStreakChain>();
  chain.name = name;
  // Each mode that has streaks of some kind. A chain that needs fewer modes replaces this list
  // afterwards.
  chain.allowedGameTypes = TypesOfModes([](const Mode& mode) { return mode.streaks != Streaks::None; });
  for (const StreakRow& row : rows) chain.killStreaks.push_back(AddStreak(object, row));
  manager.killStreakChains.push_back(chain);
  return chain;
}

}  // namespace

/// What the player's kills score, and the medals that they bring.
MATCH_PIECE(20) {
  using enum KillStreakType;
  KillStreaksManager& all = SceneObject::Create("kill streaks").Add<KillStreaksManager>();
  AddChain(all, "Kills", {{"Kill", 1, 100, Non}});
  AddChain(all, "Headshots", {{"Headshot", 1, 25}}).neededHeadshot = true;
  AddChain(all, "Melee", {{"Brawler", 1, 25}}).weaponTypeSpecific = WeaponTypeSpecific::Melee;
  AddChain(all, "Revenge", {{"Revenge", 1, 25}}).revengeMy = true;
  AddChain(all, "Series", {{"Spree", 3, 50, Medal}, {"Rampage", 5, 100, Medal}, {"Unstoppable", 10, 250, Medal}})
      .looped = true;
  // The first kill opens the window for the others.
  AddChain(all, "Quick", {{"First", 1, 0, Non}, {"DoubleKill", 2, 50}, {"TripleKill", 3, 100}, {"MegaKill", 4, 200}})
      .delay = 4;

  KillStreakChain& avenger = AddChain(all, "Avenger", {{"Avenger", 1, 25}});
  // Replaces the list that AddChain has just set, so it has to come after that call.
  avenger.allowedGameTypes = TypesOfModes([](const Mode& mode) { return mode.streaks == Streaks::InTeams; });
  avenger.revengeTeammate = true;

  KillStreakChain& assists = AddChain(all, "Assists", {{"Assist", 1, 40}});
  assists.myKill = false;
  assists.minDamagePercent = 30;
  assists.maxDamagePercent = 1000;

  // The first row spells out its type, for the compiler can't deduce the list's from braces alone.
  // FlagKillStreakTrigger in Rules.cpp names "Capture" by its id, so the two strings must stay the
  // same.
  for (const StreakRow& row : {StreakRow{"Medic_Human", 100, 10},
                               {"Medic_Zombie", 200, 10},
                               {"Capture", 0, 50},
                               {"SkyBlock", 0, 150},
                               {"Gate", 0, 150},
                               {"Delivery", 0, 200}})
    all.unitaryKillStreaks.push_back(AddStreak(all.object, row));
}
