/*
 * Simulates several games in one room and checks how players are divided between two teams, how a
 * round is won and which spawn points are taken. A test builds a TestRounds with the number of
 * games that start in the room and, where more come later, how many may still Enter. In runs code
 * as one of those games, Ask also brings back a value, and Seconds lets time pass so that timers
 * and messages take effect. Checks read the state through a chosen game, because what counts is
 * that the games agree with each other.
 */
#include "engine/core/Failures.h"
#include "match/deathmatch/TDMManager.h"
#include "match/deathmatch/TeamExtensions.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoomTimer.h"
#include "match/teams/PlayerSpawnPointsManager.h"
#include "match/teams/TeamController.h"
#include "support/TestRounds.h"

namespace {

// Gives one digit per player in the order asked, as the given game knows them. With 0, 1 and 2 in
// One, Two and One the result is "121". A list such as {0, 1, 2, 3, 6, 4} therefore puts player 4
// in the last digit.
std::string TeamsSeenBy(TestRounds& match, int game, std::initializer_list<int> players) {
  return match.Ask(game, [&] {
    std::string teams;
    for (const int player : players) teams += ToText(static_cast<int>(TestRounds::Player(player).localTeam()));
    return teams;
  });
}

/// What its members say of themselves.
std::string PartyOf(const std::vector<int>& games) {
  // The separator is chosen before the append, so it stands between entries and not in front of
  // the first: {0, 1} gives "p0**$p1". An entry has the same form as a playerId, as the "p1" set
  // by the stranger below shows.
  std::string ids;
  for (const int game : games) ids += Join(ids.empty() ? "" : "**$", "p", game);
  return ids;
}

// Players who come one after another alternate, so five of them give "12121". When game 0 leaves,
// the same string without its first digit must remain: the others are not dealt out again,
// although "2121" begins with Two.
TEST(Teams, NewcomersJoinTheSmallerOneAndKeepItWhenTheMasterLeaves) {
  TestRounds match(4, {.type = TypeGame::TDM, .roundTime = 100}, 1);
  match.delay = 0.1;
  match.Enter(4);
  match.Seconds(2);
  for (int game = 0; game < 5; ++game) EXPECT_EQ(TeamsSeenBy(match, game, {0, 1, 2, 3, 4}), "12121");
  match.In(0, Network::LeaveRoom);
  match.Seconds(2);
  for (int game = 1; game < 5; ++game) EXPECT_EQ(TeamsSeenBy(match, game, {1, 2, 3, 4}), "2121");
}

// Players 1 and 2 are swapped first, so "1122" differs from the "1212" of a fresh deal. Game 4
// then enters while the other four are offline and has nobody to ask. Once they are back, both
// game 0 and the newcomer must still see "1122", which fails if the newcomer deals the teams anew.
TEST(Teams, StayAsTheyAreUnderOneWhoComesWhileAllOthersAreCutOff) {
  TestRounds match(4, {.type = TypeGame::TDM, .roundTime = 100}, 1);
  match.In(0, [] {
    for (const auto& [player, team] : {std::pair(1, Team::One), {2, Team::Two}})
      TDMManager::instance->teamController->ChangeTeamFromMaster(TestRounds::Player(player).ownerId(), team);
  });
  match.Seconds(2);
  for (int game = 0; game < 4; ++game) match.SetOnline(game, false);
  match.Seconds(6);
  match.Enter(4);
  match.Seconds(3);
  for (int game = 0; game < 4; ++game) match.SetOnline(game, true);
  match.Seconds(5);
  for (const int game : {0, 4}) EXPECT_EQ(TeamsSeenBy(match, game, {0, 1, 2, 3}), "1122") << game;
}

// The second argument of Enter is the player as whom a game comes in, so games 5 and 7 both return
// as player 4. The first time the sides stand at two each and he gets One back. The second time
// player 6 has filled that place, One has three against two, and he must go to Two.
TEST(Teams, WhoeverComesBackHasHisSideUnlessItIsTheLargerOne) {
  TestRounds match(5, {.type = TypeGame::TDM, .roundTime = 100}, 3);
  const auto leave = [&](int game) {
    match.In(game, Network::LeaveRoom);
    match.Seconds(1);
  };
  const auto enter = [&](int game, int player) {
    match.Enter(game, player);
    match.Seconds(1);
  };
  leave(4);
  enter(5, 4);
  EXPECT_EQ(TeamsSeenBy(match, 0, {0, 1, 2, 3, 4}), "12121");
  leave(5);
  enter(6, 6);  // takes his place
  enter(7, 4);
  EXPECT_EQ(TeamsSeenBy(match, 0, {0, 1, 2, 3, 6, 4}), "121212");
}

// Both cases divide five players three against two with the party undivided: {0, 1, 2} gives
// "11122" and {2, 3, 4} gives "22111". In the second case the two strangers have to make way.
TEST(Teams, APartyStaysInOneAlsoInTheNextRound) {
  for (const auto& [party, teams] : {std::pair(std::vector{0, 1, 2}, "11122"), {{2, 3, 4}, "22111"}}) {
    TestRounds match(5, {.type = TypeGame::TDM, .roundTime = 5});
    for (const int member : party) match.In(member, [&] { NetPlayer::Me().Set("keyPartyIds", PartyOf(party)); });
    // This outlasts the round of 5 seconds, so the teams are read after a later round has been
    // made up.
    match.Seconds(15);
    EXPECT_EQ(TeamsSeenBy(match, 4, {0, 1, 2, 3, 4}), teams);
  }
}

// Follows one pair through changes of company: alone they are split, with an opponent they are
// together, and alone again they are split once more. A stranger who claims to belong to them must
// not change this.
TEST(Teams, APartyFightsItselfUntilOthersCanBeItsOpponents) {
  constexpr int stranger = 2;
  TestRounds match(2, {.type = TypeGame::TDM, .roundTime = 5}, 1);
  for (int member = 0; member < 2; ++member)
    match.In(member, [] { NetPlayer::Me().Set("keyPartyIds", PartyOf({0, 1})); });
  match.Seconds(10);
  EXPECT_EQ(TeamsSeenBy(match, 1, {0, 1}), "12");
  match.Enter(stranger);
  // The stranger names a party that does not contain its own id p2. It must still count as an
  // outsider, which gives "112".
  match.In(stranger, [] { NetPlayer::Me().Set("keyPartyIds", PartyOf({0, 1})); });  // a changed game
  match.Seconds(10);
  for (const int game : {0, stranger}) EXPECT_EQ(TeamsSeenBy(match, game, {0, 1, stranger}), "112");
  // Now it also carries the id of member 1, so two players answer to "p1". The real pair must stay
  // together all the same.
  match.In(stranger, [] { NetPlayer::Me().Set("playerId", "p1"); });
  match.Seconds(10);
  EXPECT_EQ(TeamsSeenBy(match, 0, {0, 1}), "11");
  match.In(stranger, Network::LeaveRoom);
  match.Seconds(20);
  EXPECT_EQ(TeamsSeenBy(match, 1, {0, 1}), "12");
  // Mastership passes on without anyone leaving. The check follows after only 3 seconds, so a new
  // master that started counting their time alone from zero would be caught if it joined them
  // again.
  match.In(0, [] { Room::SetMaster(*Room::NextAfter(*Room::Master())); });
  match.Seconds(3);
  EXPECT_EQ(TeamsSeenBy(match, 1, {0, 1}), "12") << "the next master knows how long they have been alone";
}

// Keeping the party of four whole would leave player 0 alone against it. It is split instead, and
// "11212" makes three against two, with members 1 and 3 beside player 0.
TEST(Teams, NobodyFightsAWholePartyAlone) {
  TestRounds match(5, {.type = TypeGame::TDM, .roundTime = 5});
  for (const int member : {1, 2, 3, 4})
    match.In(member, [] { NetPlayer::Me().Set("keyPartyIds", PartyOf({1, 2, 3, 4})); });
  match.Seconds(15);
  EXPECT_EQ(TeamsSeenBy(match, 4, {0, 1, 2, 3, 4}), "11212");
}

// The leader is in the room first and names two friends who are still outside. The round must hold
// back until they have come, and then 1 and 2, who came alone, stand together in Two against the
// three of the party. The same is expected of both game types.
TEST(Teams, WhoeverCameAloneEvensThemOutWhenAPartyGathers) {
  constexpr int leader = 0;
  for (const TypeGame type : {TypeGame::TDM, TypeGame::Zombie}) {
    TestRounds match(1, {.type = type, .roundTime = 100}, 4);
    const auto bring = [&](int game) {
      match.In(game, [] { NetPlayer::Me().Set("keyPartyIds", PartyOf({leader, 3, 4})); });
    };
    bring(leader);
    for (const int alone : {1, 2}) match.Enter(alone);
    match.Seconds(5);
    EXPECT_FALSE(match.Ask(1, RoomTimer::IsRoundRunning)) << "her friends are on their way";
    for (const int mate : {3, 4}) {
      // The list is set before entering, so the mate already belongs to the party when it appears
      // in the room.
      bring(mate);
      match.Enter(mate);
    }
    match.Seconds(5);
    for (const int game : {leader, 1, 4}) {
      EXPECT_TRUE(match.Ask(game, RoomTimer::IsRoundRunning));
      EXPECT_EQ(TeamsSeenBy(match, game, {0, 1, 2, 3, 4}), "12211");
    }
  }
}

// Waiting for absent party members has a limit, and it must not start over with each new name.
// Otherwise one player could hold up the whole room.
TEST(Teams, NobodyWaitsLongForThoseWhoNeverCome) {
  constexpr double patience = 20;
  // Polls every half second and returns the time waited until the round runs. A result of 60 means
  // that it did not begin at all, which fails the limits below.
  const auto begins = [](TestRounds& match, int game) {
    for (double time = 0; time < 60; time += 0.5, match.Seconds(0.5))
      if (match.Ask(game, RoomTimer::IsRoundRunning)) return time;
    return 60.0;
  };
  TestRounds match(1, {.type = TypeGame::TDM, .roundTime = 10}, 3);
  match.In(0, [] { NetPlayer::Me().Set("keyPartyIds", PartyOf({0, 9})); });
  // Player 0 uses up his patience for the absent p9 while he is alone, so the round must begin
  // soon after player 1 arrives and not another 20 seconds later.
  match.Seconds(patience);
  match.Enter(1);
  EXPECT_LT(begins(match, 1), 5) << "he has waited for his friend before";

  // A changed game says for ever that friends follow it.
  match.Enter(2);
  match.Enter(3);
  match.In(3, [] { RoomTimer::instance->SetEnabled(false); });
  for (int round = 0; round < 3; ++round) {
    match.Seconds(15);
    // Each pass names somebody new, p10, p11 and p12, so a wait that is remembered per name would
    // begin again every time.
    match.In(3, [&] { NetPlayer::Me().Set("keyPartyIds", PartyOf({3, 10 + round})); });
    for (const int game : {0, 1, 2}) match.In(game, [] { GameController::instance->CurrentGameMode().RestartRound(); });
    EXPECT_LT(begins(match, 1), 5) << round;
  }
}

// Players 0 and 1 are already playing when the party of four comes in one by one. Keeping it whole
// would make five against one. Instead 2 and 3 go to One, 4 and 5 to Two, and it ends three
// against three.
TEST(Teams, APartyThatComesIntoARoundLeavesItFair) {
  TestRounds match(2, {.type = TypeGame::TDM, .roundTime = 100}, 4);
  for (const int member : {2, 3, 4, 5}) {
    match.In(member, [] { NetPlayer::Me().Set("keyPartyIds", PartyOf({2, 3, 4, 5})); });
    match.Enter(member);
    match.Seconds(1);
  }
  EXPECT_EQ(TeamsSeenBy(match, 0, {0, 1, 2, 3, 4, 5}), "121122");
}

// With teams "121", the departure of player 1 leaves 0 and 2 both in One. They must be given
// opposite sides or otherwise get a round going, since a second ended round is what is expected of
// each.
TEST(Teams, WhoeverIsLeftOnOneSideBetweenTwoRoundsPlaysOn) {
  TestRounds match(3, {.type = TypeGame::TDM, .roundTime = 5});
  // Two seconds more than the round lasts, so player 1 leaves after it has ended and before the
  // others restart.
  match.Seconds(7);
  match.In(1, Network::LeaveRoom);
  for (const int game : {0, 2}) match.In(game, [] { GameController::instance->CurrentGameMode().RestartRound(); });
  match.Seconds(12);
  for (const int game : {0, 2}) EXPECT_EQ(match.EndedRounds(game), 2);
}

// Only games 0, 1 and 2 restart, so 3, 4 and 5 are still at the results of the last round. Players
// in that state may be moved to even out the sides, but those already playing may not.
TEST(Teams, WhoStillReadsMakesUpForThoseWhoWentHome) {
  TestRounds match(6, {.type = TypeGame::TDM, .roundTime = 100});
  match.In(0, [] { RoomTimer::instance->EndTimerImmidetly(); });
  match.Seconds(5);
  for (const int game : {0, 1, 2}) match.In(game, [] { GameController::instance->CurrentGameMode().RestartRound(); });
  match.Seconds(3);
  // The rest depends on this deal: 3 and 5 are both in Two, so their leaving makes it three
  // against one, and 4 has to change from One to Two.
  ASSERT_EQ(TeamsSeenBy(match, 0, {0, 1, 2, 3, 4, 5}), "121212");
  for (const int game : {3, 5}) match.In(game, Network::LeaveRoom);
  match.Seconds(3);
  for (const int game : {0, 4}) EXPECT_EQ(TeamsSeenBy(match, game, {0, 1, 2, 4}), "1212");
  // Now 0 and 2 remain, both in One and both playing. Neither is moved, even though the other side
  // is empty.
  match.In(4, Network::LeaveRoom);
  match.In(1, Network::LeaveRoom);
  match.Seconds(3);
  EXPECT_EQ(TeamsSeenBy(match, 0, {0, 2}), "11") << "who plays stays where he is";
}

// Players 3 and 4 join the room but do not Enter, so they are members of it without taking part
// yet. Their places beside player 2 must be counted. One then holds 0, 2, 3 and 4, which is the
// limit of four set here, and so 5 and 6 both go to Two.
TEST(Teams, WhoseMatesAreStillLoadingKeepsTheirPlaces) {
  TestRounds match(2, {.type = TypeGame::TDM, .roundTime = 100}, 5);
  match.In(0, [] { TDMManager::instance->teamController->SetMaxCountInEachTeam(4, 4); });
  for (const int member : {2, 3, 4}) {
    match.In(member, [] {
      NetPlayer::Me().Set("keyPartyIds", PartyOf({2, 3, 4}));
      Network::Connect("test");
    });
    match.Seconds(0.3);
    // Player 2 joins only with Enter below, after its mates are in the room.
    if (member != 2) match.In(member, [] { Network::JoinRoom("room"); });
  }
  for (const int game : {2, 5, 6}) match.Enter(game);
  match.Seconds(1);
  EXPECT_EQ(TeamsSeenBy(match, 0, {0, 1, 2, 5, 6}), "12122") << "those who come alone even it out";
}

// The master must refuse a request that names somebody else and one whose team is no valid value.
// Both are sent past the normal method, straight through the view. Teams therefore stay "121"
// until player 2 asks properly for itself and gets "122".
TEST(Teams, APlayerMayAskForHisOwnTeamOnly) {
  TestRounds match(3, {.type = TypeGame::TDM, .roundTime = 100});
  match.In(2, [] {
    NetView& view = *TDMManager::instance->object.Find<NetView>();
    view.Call("SendMasterMyTeam", To::Master, TestRounds::Player(0).ownerId(), Team::Two);
    // The next call passes the plain number 7 where a Team belongs, so no method fits it. The
    // expected failure is announced before the call that causes it.
    Failures::Announce("nothing on the object takes this remote call");
    view.Call("SendMasterMyTeam", To::Master, TestRounds::Player(2).ownerId(), 7);
  });
  match.Seconds(1.5);
  EXPECT_EQ(TeamsSeenBy(match, 1, {0, 1, 2}), "121");
  match.In(2,
           [] { TDMManager::instance->teamController->SendMasterMyTeam(TestRounds::Player(2).ownerId(), Team::Two); });
  match.Seconds(1.5);
  for (const int game : {0, 1}) EXPECT_EQ(TeamsSeenBy(match, game, {0, 1, 2}), "122");
  EXPECT_EQ(match.Ask(2, TDMManager::MyTeam), Team::Two);
}

// Score takes the killer first. Player 1 scores once for Two, and player 0 scores twice or once
// for One, which gives a win by two to one or a draw at one each. The victim 3 leaves before the
// end, and the kills made on him must still count.
TEST(Teams, KillsDecideTheRoundAlsoThoseOfOneWhoHasLeft) {
  for (const auto& [killsOfOne, one, two] :
       {std::tuple(2, TDMResult::Winner, TDMResult::Loser), {1, TDMResult::Draw, TDMResult::Draw}}) {
    TestRounds match(4, {.type = TypeGame::TDM, .roundTime = 12});
    match.Seconds(4);  // nobody dies twice in a moment
    match.Score(1, 0);
    for (int kill = 0; kill < killsOfOne; ++kill) match.Score(0, 3);
    match.Seconds(0.5);
    match.In(3, Network::LeaveRoom);
    match.Seconds(10);
    for (const int game : {0, 2}) EXPECT_EQ(match.Result(game).matchResult, one);
    EXPECT_EQ(match.Result(1).matchResult, two);
    // In the draw, 0 and 1 have one kill each, but 0 has also died once, so it comes second.
    EXPECT_EQ(match.Result(0).place, one == TDMResult::Winner ? 1 : 2);
    EXPECT_EQ(TeamsSeenBy(match, 1, {0, 1, 2}), "121") << "made anew";
  }
}

// Player 0 is left without an opponent. With no kill in the round it is a draw, and winnerOfTies
// does not change that. With one kill he wins, although the kill was made by the one who left.
TEST(Teams, WhoeverIsLeftAloneWinsOnlyWhatWasFought) {
  for (const auto& [kills, winnerOfTies, result] : {std::tuple(0, Team::None, TDMResult::Draw),
                                                    {0, Team::Two, TDMResult::Draw},
                                                    {1, Team::None, TDMResult::Winner}}) {
    TestRounds match(2, {.type = TypeGame::TDM, .roundTime = 12});
    match.In(0, [&] { TDMManager::instance->winnerOfTies = winnerOfTies; });
    match.Seconds(4);  // nobody dies before
    for (int kill = 0; kill < kills; ++kill) match.Score(1, 0);
    match.Seconds(0.5);
    match.In(1, Network::LeaveRoom);
    match.Seconds(10);
    EXPECT_EQ(match.Result(0).matchResult, result) << kills;
  }
}

// The results are those of a comparison for sorting: 1 puts the first argument behind the second,
// -1 before it. Player 0 with 10 deaths ranks behind player 1 with 9, in whichever order they are
// passed.
TEST(Teams, FewerDeathsBreakATie) {
  TestRounds match(2, {});
  match.In(0, [] {
    TestRounds::Player(0).DeathCount = 10;
    TestRounds::Player(1).DeathCount = 9;
    EXPECT_EQ(TeamExtensions::SortPlayersByResult(TestRounds::Player(0), TestRounds::Player(1)), 1);
    EXPECT_EQ(TeamExtensions::SortPlayersByPoints(TestRounds::Player(1), TestRounds::Player(0)), -1);
  });
}

// --- Spawn points ---

PlayerSpawnPointsManager& SpawnsOf(int game) { return *TestRounds::Player(game).SpawnPointsManager(); }

// Game 1 reserves index 4 first, and the short step gives game 0 a later timestamp. Game 0 must
// then drop the point and draw three others, while game 1 keeps it.
TEST(SpawnPoints, OfTwoWhoReserveTheSameTheLaterGivesWay) {
  TestRounds match(2, {});
  for (const int game : {1, 0}) {
    match.In(game, [&] { SpawnsOf(game).SpawnPoints = {{.indexList = 4, .timestamp = Network::Time()}}; });
    match.Step(1, 0.02);
  }
  match.Seconds(0.4);
  match.In(0, [] {
    EXPECT_TRUE(SpawnsOf(1).ExportToNet().starts_with("0_4_"));
    EXPECT_EQ(SpawnsOf(0).SpawnPoints.size(), 3);
    for (const SpawnPoint& point : SpawnsOf(0).SpawnPoints) EXPECT_NE(point.indexList, 4);

    const std::string known = SpawnsOf(1).ExportToNet();
    // Too few fields, letters for numbers, one broken entry after a good one and four entries
    // where three are reserved: each text is refused as a whole, and the known points stay.
    for (const char* damaged : {"0_1", "a_b_c", "0_1_2|0", "0_0_1|0_1_1|0_2_1|0_3_1"})
      SpawnsOf(1).InitExportNet(damaged);
    EXPECT_EQ(SpawnsOf(1).ExportToNet(), known);
    // This text has the right form but an index that fits no point. It is accepted, and the
    // position falls back to zero.
    SpawnsOf(1).InitExportNet("-1_99_5");
    EXPECT_EQ(SpawnsOf(1).SpawnPoints.at(0).position, Vector3::Zero);
  });
}

// Equal timestamps need another rule, or both would keep the point or both give it up. Game 0
// keeps it although game 1 wrote first, so the order of writing does not decide.
TEST(SpawnPoints, OfTwoWhoReserveTheSameInOneMomentOneGivesWay) {
  TestRounds match(2, {});
  const double now = match.Ask(0, Network::Time);
  for (const int game : {1, 0})
    match.In(game, [&] { SpawnsOf(game).SpawnPoints = {{.indexList = 4, .timestamp = now}}; });
  match.Seconds(0.4);
  EXPECT_TRUE(match.Ask(0, [] { return SpawnsOf(0).ExportToNet(); }).starts_with("0_4_"));
  EXPECT_EQ(match.Ask(1, [] { return SpawnsOf(1).SpawnPoints.size(); }), 3);
}

// Checks the ranking by distance to the other player, who stands at the first point. Free points
// win over crowded ones, yet an occupied point is used when there is no other, and without any
// points the player stays where he is.
TEST(SpawnPoints, TheLeastCrowdedIsTakenAndAnOccupiedOneAtLast) {
  TestRounds match(2, {});
  match.In(0, [] {
    const Vector3 other = TestRounds::Player(1).object.Position();
    const auto choose = [](std::vector<SpawnPoint> points) {
      SpawnPointChief::instance->deathMatchSpawnPoints = {{}, {points}};
      // Points reserved by the previous call would otherwise still be there and could hide the new
      // list.
      SpawnsOf(0).SpawnPoints.clear();
      return SpawnsOf(0).GetSpawnPoint().position;
    };
    const Vector3 near = other + Vector3::Right * 2, far = other + Vector3::Right * 20;
    EXPECT_LT(Distance(choose({{other}, {near}, {far}}), far), 1);
    EXPECT_LT(Distance(choose({{other}, {near}}), near), 1);
    EXPECT_LT(Distance(choose({{other}}), other), 1);
    // If only three of the six points were drawn and compared, far would be missing half the time.
    // Eight repetitions make such a mistake very unlikely to slip through.
    for (int i = 0; i < 8; ++i)
      EXPECT_LT(Distance(choose({{near}, {near}, {near}, {near}, {near}, {far}}), far), 1) << "also if not drawn";
    EXPECT_EQ(choose({}), TestRounds::Player(0).object.Position());
    // Both points now lie within 12 units of the other player, at 2 and 8. The farther one must
    // still win, not just any of them.
    SpawnsOf(0)._maxRadius = 12;
    const Vector3 aside = other + Vector3::Right * 8;
    for (int i = 0; i < 8; ++i) EXPECT_LT(Distance(choose({{near}, {aside}}), aside), 1);
  });
}

// Two friends start together on the side of One. As nobody else comes, they are later split, and
// the one moved to Two must also change his place from z -100 to 100.
TEST(SpawnPoints, WhoeverIsPutIntoTheOtherTeamWhileHeWaitsGoesToItsSide) {
  constexpr float sideOfOne = -100, sideOfTwo = 100;
  const auto addSides = [&] {
    const auto side = [](float z) { return SpawnCollection{{.listPoints = {{.position = {0, 0.1f, z}}}}}; };
    SpawnPointChief::instance->SetListRulePoint(side(sideOfOne), side(sideOfTwo));
  };
  TestRounds match(1, {.type = TypeGame::TDM, .roundTime = 100, .level = addSides}, 1);
  for (const int friends : {0, 1}) match.In(friends, [] { NetPlayer::Me().Set("keyPartyIds", PartyOf({0, 1})); });
  match.Enter(1);
  const auto expectAt = [&](int game, float side) {
    EXPECT_NEAR(match.Ask(game, [&] { return PlayerBehavior::MyPlayer()->object.Position().z; }), side, 2) << game;
  };
  match.Seconds(4);
  for (const int game : {0, 1}) expectAt(game, sideOfOne);
  // Moved away from the spawn point along x, so that an unwanted respawn of player 0 would show in
  // the last check.
  match.Put(0, {30, 0.1f, sideOfOne});
  match.Seconds(12);
  EXPECT_EQ(TeamsSeenBy(match, 0, {0, 1}), "12");
  expectAt(1, sideOfTwo);
  EXPECT_NEAR(match.Ask(0, [] { return PlayerBehavior::MyPlayer()->object.Position().x; }), 30, 1) << "he stays";
}

// There is a single point, and both games reserve it without time passing in between. The
// positions must still differ by more than 1 unit.
TEST(SpawnPoints, TwoWhoDrawTheSameInOneMomentComeDownSideBySide) {
  TestRounds match(2, {});
  const auto draw = [&](int game) {
    return match.Ask(game, [&] {
      SpawnPointChief::instance->deathMatchSpawnPoints = {{{{{20, 0, 20}}}}};
      SpawnsOf(game).ReservedSpawnPoints();
      return SpawnsOf(game).GetSpawnPoint().position;
    });
  };
  EXPECT_GT(Distance(draw(0), draw(1)), 1);
}

}  // namespace
