/*
 * Reports kills to the events manager and checks which medals and stored counters come of them.
 * Medals sets up the rules for the series, and its Kill sends one kill through NewOnlineKill and
 * collects what the reward manager has queued. Series depend on time and on earlier kills, so the
 * order of calls within a test matters. Counters reach ZAVStorage when SaveAndReset is called.
 */
#include "foundation/storage/ZAVStorage.h"
#include "match/rounds/PVPManager.h"
#include "missions/events/AllEvents.h"
#include "missions/events/GameplayEventsManager.h"
#include "progression/rewards/GameplayRewardManager.h"
#include "support/TestMatch.h"

namespace {

struct Medals {
  Medals() {
    const auto series = [](auto& test, const char* name, RewardMessages look, int kills) {
      test.name = name;
      test.rewardType = GameplayRewardType::GameplayEventMessage;
      test.rewardMessagesSettings = look;
      test.neededKills = kills;
      test.neededTime = 4;
    };
    series(kills.DoubleKill, "double", RewardMessages::MultiKill, 2);
    series(kills.TripleKill, "triple", RewardMessages::Mincer, 3);
    series(kills.BoomKill, "boom", RewardMessages::BoomKill, 2);
    kills.BoomKill.weaponType = WeaponType::Bomb;
    Steps(1);
  }

  /// The medals that it earns.
  std::string Kill(WeaponType weapon = WeaponType::LongRange) {
    KillInfo kill;
    kill.weaponType = weapon;
    // The list is emptied while it is read, so the next call returns only medals earned by its own
    // kill.
    events.NewOnlineKill(kill, 2);
    std::string names;
    for (const auto& earned : std::exchange(rewards.listKillStreakEvent, {})) names += earned.nameStreak;
    return names;
  }

  SceneObject& object = SceneObject::Create("medals");
  GameplayRewardManager& rewards = object.Add<GameplayRewardManager>();
  GameplayEventsManager& events = object.Add<GameplayEventsManager>();
  AllKillEvents& kills = object.Add<AllKillEvents>();
};

}  // namespace

// The third kill earns the triple alone, not another double, and the fourth earns nothing because
// no rule asks for four.
GAME_TEST(Medals, ASeriesCountsWithinItsTimeAndItsLife) {
  Medals me;
  for (const char* expected : {"", "double", "triple", ""}) EXPECT_EQ(me.Kill(), expected);
  // Fifty steps of 0.1 make 5 seconds, more than the 4 allowed, so the next kill begins a new
  // series.
  Steps(50, 0.1f);
  EXPECT_EQ(me.Kill(), "") << "the others are too long ago";
  EXPECT_EQ(me.Kill(), "double");
  PVPManager::SaveCounters();
  EXPECT_EQ(me.Kill(), "triple") << "the game was put aside for a moment";

  // Ends the series, so the bomb kills start from one. The second meets both the double and the
  // boom rule, and only the boom is given.
  me.events.Reset();
  EXPECT_EQ(me.Kill(WeaponType::Bomb), "");
  EXPECT_EQ(me.Kill(WeaponType::Bomb), "boom") << "which silences the double kill";
}

GAME_TEST(Medals, VictimsAndWrecksAreCountedOnce) {
  OpenMatch();
  JoinMatch();
  Medals me;
  me.events.NewOfflineKill(EnemyState::Chasing, BehaviorModel::Passive, EnemyType::Thugs, {});
  // Differs from the kill before only in the state: the chasing one counts as a bandit, the
  // passive one as a citizen. With the soldier below, that makes two bandits.
  me.events.NewOfflineKill(EnemyState::Passive, BehaviorModel::Passive, EnemyType::Thugs, {});
  me.events.NewOfflineKill(EnemyState::Chasing, BehaviorModel::Aggressive, EnemyType::Zombie, {});
  me.events.NewOfflineKill(EnemyState::Chasing, BehaviorModel::Aggressive, EnemyType::Army, {});
  me.events.NewOnlineVehicleDestroy(WeaponType::Boat);
  me.events.SaveAndReset();
  // The first call has already stored and cleared the counts, so this one must add nothing.
  me.events.SaveAndReset();
  for (const auto& [key, count] : {std::pair("KilldOfflineBandits", 2),
                                   {"KilldOfflineCitizens", 1},
                                   {"KilldOfflineZombies", 1},
                                   {"DestroyedOnlineBoats", 1}})
    EXPECT_EQ(ZAVStorage::Get<int>(key), count) << key;
}
