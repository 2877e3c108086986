/*
 * Checks how a zombie grows stronger, by mates close to it and by kills. Both show as timers in
 * the CooldownManager, which the fixture has to create along with the buff manager before the
 * mates enter.
 */
#include "buffs/PlayerBuffManager.h"
#include "foundation/runtime/CooldownManager.h"
#include "match/deathmatch/TDMManager.h"
#include "match/teams/TeamController.h"
#include "modes/zombies/ZombieForm.h"
#include "support/TestRounds.h"

namespace {

constexpr int mates = 5;

/// A pack of six, in the game of its first.
struct ZombiePack : TestRounds {
  ZombiePack() : TestRounds(1, {.type = TypeGame::Zombie, .roundTime = 100}, mates) {
    In(0, [] {
      // One side has ten places and the other none, so the six end up together.
      TeamController::OfMatch()->SetMaxCountInEachTeam(10, 0);
      SceneObject::Create("timers").Add<CooldownManager>();
      Player(0).buffManager = SceneObject::Create("buffs").Add<PlayerBuffManager>();
      PlayerBuffManager& buffs = *Player(0).buffManager;
      buffs.pBehavior = Player(0);
    });
    for (int mate = 1; mate <= mates; ++mate) Enter(mate);
    Seconds(3);  // until all have appeared
    // They stand 1.5 units apart, the farthest mate 7.5 from the first player.
    for (int player = 0; player <= mates; ++player) Put(player, {player * 1.5f, 0.1f, 0});
  }

  int Boosts() {
    return Ask(0, [] {
      // The timers are named by number, from "0ZombieBuff" on, so the count ends at the first
      // number that is missing.
      int count = 0;
      while (CooldownManager::instance->CheckContainsTimer(Join(count, "ZombieBuff"))) ++count;
      return count;
    });
  }
};

TEST(Zombies, AreStrongerForEachWhoIsNearUpToALimit) {
  ZombiePack pack;
  pack.Seconds(1.5);
  EXPECT_EQ(pack.Boosts(), 4);
  // The two who remain stand at 6 and 7.5 units and both count. So all five were in reach before,
  // and the 4 above was the limit.
  for (const int mate : {1, 2, 3}) pack.Put(mate, {50, 0.1f, 0});
  pack.Seconds(1.5);
  EXPECT_EQ(pack.Boosts(), 2);
}

TEST(Zombies, GetThreeBoostsForKillsAndAnotherWhenOneIsOver) {
  ZombiePack pack;
  pack.In(0, [] {
    ZombieForm& form = *ZombieForm::instance;
    for (int kill = 0; kill < 4; ++kill) form.UseBonuse();
    EXPECT_EQ(form.CountBonuse(), 3);
    // Ending the timers frees the places: the fourth kill was lost on a full set, but the next one
    // counts again.
    CooldownManager::instance->NullifyAllTimers();
    EXPECT_EQ(form.CountBonuse(), 0);
    form.UseBonuse();
    EXPECT_EQ(form.CountBonuse(), 1);
  });
}

}  // namespace
