/*
 * Whole matches of the zombie mode are played in simulated games to check who begins as a zombie,
 * whose turn is next, and what happens when players idle, leave or lose their link. AddInfection
 * sets up the level in each game; after a short wait a round runs until its time is up or no human
 * is left. A player joins the next round only when RestartRound is called in his game, which
 * PlayOn does; the rest watch. Sides then tells who is what.
 */
#include <algorithm>

#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/storage/settings.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoomTimer.h"
#include "match/teams/TeamController.h"
#include "modes/zombies/ZombieController.h"
#include "modes/zombies/ZombieSettings.h"
#include "net/connection/NetworkSession.h"
#include "support/TestRounds.h"

namespace {

/// Whoever dies is a zombie from then on. The first player is master. Half of them begin as zombies, or one of so many.
struct TestInfection : TestRounds {
  // The absent players have their games ready but come in only by Enter. With playersForZombie at
  // 1 everybody would be a zombie, but no more than half are, rounded up: three of six, two of
  // three.
  explicit TestInfection(int players, int absent = 0, int playersForZombie = 1)
      : TestRounds(players,
                   {.type = TypeGame::Zombie, .roundTime = 30, .level = [=] { AddInfection(playersForZombie); }},
                   absent) {
    // Longer than the two seconds before the start, so the first round is running when a test
    // begins.
    Seconds(6);
  }

  static void AddInfection(int playersForZombie, int timeForStartRound = 2) {
    // Both settings are written before the level is switched on, so that the controller starts
    // with them.
    ZombieSettings::Instance()->timeForStartRound = timeForStartRound;
    ZombieSettings::Instance()->playersForZombie = playersForZombie;
    SceneObject& level = SceneObject::Create("infection");
    level.SetActive(false);
    level.Add<NetView>().number = 20;
    level.Add<ZombieController>();
    level.SetActive(true);
  }

  // Games that are not listed do not tap and so remain watchers. The twelve seconds cover the wait
  // before the start, after which sides are dealt.
  void PlayOn(std::initializer_list<int> games) {
    for (const int game : games) In(game, [] { GameController::instance->CurrentGameMode().RestartRound(); });
    Seconds(12);
  }
  /// Such as "ZHZ", in his own game; "-" is on no side.
  std::string Sides(std::initializer_list<int> games) {
    std::string sides;
    for (const int game : games)
      sides += Ask(game, [] {
        // Side One is the zombies and side Two the humans; the tests below that compare teams
        // directly rely on this too.
        const Team team = PlayerBehavior::MyPlayer()->localTeam();
        return team == Team::One ? 'Z' : team == Team::Two ? 'H' : '-';
      });
    return sides;
  }
};

TEST(Infection, IsForgottenInTheNextRoundAlsoByOneWhoOnlyWatched) {
  TestInfection match(6);
  ASSERT_EQ(match.Sides({0, 1, 2, 3, 4, 5}), "ZZZHHH");
  match.Seconds(30);
  match.PlayOn({0, 3, 5});
  // Two of three have to be zombies, and the turn goes to 3 and 5, who were human in the first
  // round.
  ASSERT_EQ(match.Sides({0, 3, 5}), "HZZ");
  match.In(0, [] {
    PlayerBehavior::MyPlayer()->SetIsImmortal(false);
    PlayerBehavior::MyPlayer()->DieBy();
  });
  match.Seconds(5);
  // The death of the only human ends the round early, well before its 30 seconds are over.
  ASSERT_EQ(match.EndedRounds(5), 2);

  match.In(0, Network::LeaveRoom);  // a watcher is master now
  match.PlayOn({1, 3, 5});
  // The second player was a zombie in the first round and then watched; the last one was a zombie
  // in the second round and is human now.
  EXPECT_EQ(match.Sides({1, 3, 5}), "ZZH");
  EXPECT_TRUE(match.Ask(5, RoomTimer::IsRoundRunning));
}

TEST(Infection, BeginsWithAnotherZombieEachRound) {
  TestInfection match(4, 0, 4);
  std::string zombies;
  for (int round = 0; round < 5; ++round) {
    // The place of the 'Z' is the number of the player. Without any zombie find gives npos, which
    // turns into '/' here and fails the comparison.
    zombies += static_cast<char>('0' + match.Sides({0, 1, 2, 3}).find('Z'));
    match.Seconds(30);
    for (const int game : {0, 1, 2}) match.In(game, [] { GameController::instance->CurrentGameMode().RestartRound(); });
    match.Seconds(1);
    match.PlayOn({3});
  }
  // One of four each round, and the fifth round starts over with the first.
  EXPECT_EQ(zombies, "01230");
}

/// Whoever taps "Play on" first is the same one each time, alone or with his whole party.
TEST(Infection, BeginsWithAnotherZombieWhoeverTapsFirst) {
  struct Case {
    std::string_view parties;  // a letter for each player; "-" is alone
    std::vector<int> order;    // in which they tap, after 1, 3 and 8 seconds; the others once the round runs
    std::string_view zombies;  // of each round
  };
  // The turn goes to those who were zombies least recently, and among equals to who tapped first:
  // with {2, 0, 1} player 0 begins, then 2, then 1, who has not been one yet, then 0 again. A
  // party is not split. In "ff--" the single players take turns, while "ffgg" has only parties, so
  // two are zombies though one of four would do.
  for (const auto& [parties, order, expected] : {
           Case{"--", {0, 1}, "0 1 0 1 "},
           {"--", {1, 0}, "0 1 0 1 "},
           {"---", {0, 1, 2}, "0 1 2 0 "},
           {"---", {2, 0, 1}, "0 2 1 0 "},
           {"---", {0, 1}, "0 1 0 1 "},
           {"----", {3, 1, 0, 2}, "0 3 1 2 "},
           {"ff--", {0, 1, 2, 3}, "2 3 2 3 "},
           {"ffgg", {0, 1, 2, 3}, "01 23 01 23 "},
           {"--------", {0, 1, 2, 3, 4, 5, 6, 7}, "01 23 45 67 "},
       }) {
    const int players = static_cast<int>(parties.size());
    // Nobody is in the room yet, because each player needs his party set before he enters.
    TestRounds match(
        0, {.type = TypeGame::Zombie, .roundTime = 30, .level = [] { TestInfection::AddInfection(4, 10); }}, players);
    for (int game = 0; game < players; ++game) {
      // For "ffgg" both of the last two get "p2**$p3". A player marked "-" keeps an empty list.
      std::string party;
      for (int mate = 0; mate < players; ++mate)
        if (parties[game] != '-' && parties[mate] == parties[game])
          party += Join(party.empty() ? "" : "**$", "p", mate);
      match.In(game, [&] { NetPlayer::Me().Set("keyPartyIds", party); });
      match.Enter(game);
    }
    match.Seconds(22);
    std::string zombies;
    for (int round = 0; round < 4; ++round) {
      for (int game = 0; game < players; ++game)
        if (match.Ask(game, [] {
              // Only those who really take part count, so that a player who tapped too late is not
              // listed with a side left over.
              return PlayerBehavior::MyPlayer()->props->startPVP &&
                     PlayerBehavior::MyPlayer()->localTeam() == Team::One;
            }))
          zombies += Join(game);
      zombies += ' ';
      for (int game = 0; game < players; ++game)
        if (round > 0 && std::ranges::count(order, game) == 0)
          match.In(game, [] { GameController::instance->CurrentGameMode().RestartRound(); });
      while (match.EndedRounds(0) <= round) match.Seconds(1);
      double waited = 0;
      for (std::size_t i = 0; i < order.size(); ++i) {
        constexpr double moments[] = {1, 3, 8};
        const double moment = moments[std::min<std::size_t>(i, 2)];
        // The moments count from the end of the round, so only the difference is waited: 1, 2 and
        // 5 seconds. From the fourth player on it is 0, and they tap together with the third.
        match.Seconds(moment - waited);
        waited = moment;
        match.In(order[i], [] { GameController::instance->CurrentGameMode().RestartRound(); });
      }
      match.Seconds(18);
    }
    EXPECT_EQ(zombies, expected) << parties << " " << order.front();
  }
}

TEST(Infection, KnowsWhoseTurnItIsThoughMastersLeaveAndLinksBreak) {
  TestInfection match(3, 1, 4);
  match.Seconds(5);
  match.Enter(3);
  match.Seconds(25);
  match.In(0, Network::LeaveRoom);
  std::string zombies;
  // In each round another player loses his link a second after all have tapped, one briefly and
  // two for ten seconds. The waits add up to the same length for all three.
  for (const auto& [away, seconds] : {std::pair(1, 1), {2, 10}, {3, 10}}) {
    for (const int game : {1, 2, 3}) match.In(game, [] { GameController::instance->CurrentGameMode().RestartRound(); });
    match.Seconds(1);
    match.SetOnline(away, false);
    match.Seconds(seconds);
    match.SetOnline(away, true);
    match.Seconds(14 - seconds);
    const std::string sides = match.Sides({1, 2, 3});
    EXPECT_EQ(std::ranges::count(sides, 'Z'), 1) << sides;
    zombies += Join(sides.find('Z') + 1);
    match.Seconds(28);
  }
  // The order may differ, but each of the three must have had his turn exactly once.
  std::ranges::sort(zombies);
  EXPECT_EQ(zombies, "123");
}

TEST(Infection, IsLeftByAZombieWhoStandsStill) {
  TestRounds match(3, {.type = TypeGame::Zombie, .roundTime = 200, .level = [] { TestInfection::AddInfection(4); }});
  // Only the zombie gets a session, the part that makes an idle player leave. The two humans stand
  // still as well and must not disturb the count.
  match.In(0, [] { SceneObject::Create("session").Add<NetworkSession>(); });
  match.Seconds(35);
  EXPECT_EQ(match.Ask(1, Room::PlayerCount), 3);
  match.SetOnline(0, false);
  match.Seconds(8);
  match.SetOnline(0, true);
  // He has stood still for 73 seconds by now, yet is kept, since his time starts anew when the
  // link returns. 45 seconds after the return he is gone.
  match.Seconds(30);
  EXPECT_EQ(match.Ask(1, Room::PlayerCount), 3) << "he has just come back";
  match.Seconds(15);
  EXPECT_EQ(match.Ask(1, Room::PlayerCount), 2);
}

TEST(Infection, LetsAZombieLieInWaitWhileAnotherHunts) {
  TestRounds match(4, {.type = TypeGame::Zombie, .roundTime = 200, .level = [] { TestInfection::AddInfection(2); }});
  for (const int zombie : {0, 1}) match.In(zombie, [] { SceneObject::Create("session").Add<NetworkSession>(); });
  for (int second = 0; second < 60; second += 2) {
    // Moves two metres every two seconds. The second zombie does not stir for the whole minute and
    // is still not sent away.
    match.Put(0, {second * 1.0f, 0.1f, 50});
    match.Seconds(2);
  }
  EXPECT_EQ(match.Ask(3, Room::PlayerCount), 4);
  match.Seconds(25);
  match.In(0, [] {
    PlayerBehavior::MyPlayer()->SetIsImmortal(false);
    PlayerBehavior::MyPlayer()->DieBy();
  });
  // Now neither has moved for 45 seconds and one is gone. The time of the killed one started again
  // at his death, so he follows later.
  match.Seconds(20);
  EXPECT_EQ(match.Ask(3, Room::PlayerCount), 3) << "both sleep, and one was killed";
  match.Seconds(40);
  EXPECT_EQ(match.Ask(3, Room::PlayerCount), 2);
}

TEST(Infection, BeginsWithFewZombies) {
  TestInfection match(8, 0, 4);
  // Eight players make two zombies, and the four who are left make one.
  EXPECT_EQ(std::ranges::count(match.Sides({0, 1, 2, 3, 4, 5, 6, 7}), 'Z'), 2);
  match.Seconds(30);
  for (const int game : {4, 5, 6, 7}) match.In(game, Network::LeaveRoom);
  match.PlayOn({0, 1, 2, 3});
  EXPECT_EQ(std::ranges::count(match.Sides({0, 1, 2, 3}), 'Z'), 1);
}

TEST(Infection, MakesNoMoreZombiesWhenFriendsComeOneAfterTheOther) {
  // Each digit is the team of a player, 1 for zombie and 2 for human, so each case has just one
  // zombie, however many friends come in.
  for (const auto& [players, sides] : {std::pair("f--ff", "21222"), {"-fff", "2122"}, {"f-f", "212"}}) {
    const std::string_view all = players;
    std::string party;
    for (std::size_t i = 0; i < all.size(); ++i)
      if (all[i] == 'f') party += Join(party.empty() ? "" : "**$", "p", i);
    // A wait of 60 seconds keeps the round from starting while the players come in one by one.
    TestRounds match(0, {.type = TypeGame::Zombie, .level = [] { TestInfection::AddInfection(4, 60); }},
                     static_cast<int>(all.size()));
    for (int game = 0; game < std::ssize(all); ++game) {
      if (all[game] == 'f') match.In(game, [&] { NetPlayer::Me().Set("keyPartyIds", party); });
      match.Enter(game);
      match.Seconds(1);
    }
    const auto draws = [] { return TeamController::OfMatch()->incrementTeams; };
    // If the count of draws still grew with nobody coming in, sides would be dealt over and over.
    const int before = match.Ask(0, draws);
    match.Seconds(3);
    EXPECT_EQ(match.Ask(0, draws), before) << players;
    match.In(0, [&] {
      for (std::size_t i = 0; i < all.size(); ++i)
        EXPECT_EQ(static_cast<int>(TestRounds::Player(static_cast<int>(i)).localTeam()), sides[i] - '0') << players;
    });
  }
}

TEST(Infection, GoesOnWhileTheMasterReadsHisResults) {
  TestInfection match(3);
  match.Seconds(30);
  // The master, game 0, is left out on purpose: he stays at his results, and the others must get
  // their round without him.
  match.PlayOn({1, 2});
  EXPECT_TRUE(match.Ask(1, RoomTimer::IsRoundRunning));
}

TEST(Infection, PaysWhoHasHeldOutAlsoWhileTheMasterOnlyWatches) {
  TestInfection match(4);
  match.Seconds(30);
  match.PlayOn({0, 2, 3});
  match.In(0, Network::LeaveRoom);
  // Read after the first round has paid, so any gain comes from the end of the second.
  const int cash = match.Ask(2, settings::CashCount);
  match.Seconds(30);
  EXPECT_EQ(match.EndedRounds(2), 2);
  EXPECT_EQ(match.Result(2).matchResult, TDMResult::Winner);
  EXPECT_GT(match.Ask(2, settings::CashCount), cash);
}

TEST(Infection, IsHeldOutByOneWhoseLinkBreaksAtItsVeryEnd) {
  for (const auto& [seconds, result] : {std::pair(5, TDMResult::Winner), {15, TDMResult::Loser}}) {
    TestInfection match(2);
    // Waits until just that many seconds are left. A link that breaks 5 seconds before the end
    // still counts as holding out, one that breaks 15 seconds before does not, and the other
    // player gets the opposite result.
    match.Seconds(match.Ask(1, [] { return RoomTimer::instance->GetTime(); }) - seconds);
    match.SetOnline(1, false);
    match.Seconds(seconds + 3);
    match.SetOnline(1, true);
    match.Seconds(5);
    EXPECT_EQ(match.Result(1).matchResult, result) << seconds;
    EXPECT_NE(match.Result(0).matchResult, result) << seconds;
  }
}

TEST(Infection, BeginsAgainWithOneWhoCameInTheLastMomentOfARound) {
  TestInfection match(2, 1);
  match.In(1, Network::LeaveRoom);
  // The end is put off by 0.3 seconds so that it falls just as the newcomer enters.
  match.In(0, [] { CoroutineRunner::Invoke(0.3f, [] { RoomTimer::instance->EndTimerImmidetly(); }); });
  match.Enter(2);
  match.Seconds(6);
  match.PlayOn({0});
  // The newcomer has not tapped anything, yet the round has to run in his game too.
  EXPECT_TRUE(match.Ask(2, RoomTimer::IsRoundRunning));
}

TEST(Infection, KnowsWhoComesBackAsSoonAsHisIdIsThere) {
  TestInfection match(4, 1);
  match.Seconds(10);
  match.In(3, Network::LeaveRoom);
  match.Enter(4, 3);
  match.In(4, [] { NetPlayer::Me().Set("playerId", ""); });
  match.Seconds(3);
  match.In(4, [] { NetPlayer::Me().Set("playerId", "p3"); });
  match.Seconds(2);
  int changes = 0;
  // The ear is added two seconds after the id, so it hears only changes that come once his side
  // should be settled.
  match.In(4,
           [&] { PlayerBehavior::OnTeamChange.Add(SceneObject::Create("ear"), [&](PlayerBehavior&) { ++changes; }); });
  match.Seconds(2);
  EXPECT_EQ(match.Sides({0, 1, 2, 4}), "ZZHH");
  EXPECT_EQ(changes, 0);
}

}  // namespace
