/*
 * Plays whole rounds in several simulated games that share one room, and checks that they begin,
 * end, are judged and paid alike for all. A round runs on RoomTimer, its result goes as a Verdict
 * into the room's properties, and each game shows it until its player plays on. The tests disturb
 * this path by lost links, a change of master, late players and nonsense in the room, and then
 * compare what single games see. Time passes only through the match, so the seconds in a test have
 * to add up with the round time. The last part checks the common countdown before a start.
 */
#include "engine/Frame.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "match/deathmatch/LocalRound.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/VictoryPointSource.h"
#include "match/rounds/CheckTimerBaseController.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/GameRoundStatistic.h"
#include "match/rounds/PVPManager.h"
#include "match/rounds/RoomTimer.h"
#include "match/rounds/RoundBasedGameModeProvider.h"
#include "match/rounds/Verdict.h"
#include "net/connection/NetworkSession.h"
#include "progression/levels/LevelManager.h"
#include "progression/rewards/RewardGenerator.h"
#include "support/Gunner.h"
#include "support/TestCars.h"
#include "support/TestRounds.h"
#include "weapons/explosives/StickyCharges.h"

namespace {

// Has to run inside a game, as the timer is the one of that game. It gives 0 while a player waits
// alone or still looks at his results.
float TimeLeftHere() { return RoomTimer::instance->GetTime(); }
// Leaves the results for the next round, only for the game it runs in. A test that does not call
// it for a game keeps that one at its results.
void PlayOn() { GameController::instance->CurrentGameMode().RestartRound(); }

GAME_TEST(Rounds, EveryGameTypeButNoneHasRules) {
  // The types come from the enum itself, so a new one without a mode, or with the mode of another
  // type, fails here without a change to the test.
  for (const auto& [name, value] : MembersOf(TypeGame()).All()) {
    const auto type = static_cast<TypeGame>(value);
    if (type == TypeGame::none) EXPECT_THROW(RoundBasedGameModeProvider::GetGameModeInstance(type), std::logic_error);
    else EXPECT_EQ(RoundBasedGameModeProvider::GetGameModeInstance(type)->GameType(), type) << name;
  }
}

TEST(Rounds, AreCountedAlikeWhereTheMasterWasAwayAtTheEnd) {
  TestRounds match(3, {.roundTime = 20});
  // Stops one second before the end. The next three seconds then carry the round over its end
  // while the master is cut off.
  match.Seconds(match.Ask(1, TimeLeftHere) - 1);
  match.CutLink(0, false);
  match.Seconds(3);
  for (const int game : {1, 2}) match.In(game, PlayOn);
  match.Seconds(15);
  for (const int game : {1, 2}) {
    ASSERT_TRUE(match.Ask(game, RoomTimer::IsRoundRunning));
    // The index must be exactly 1: the end was counted although the master missed it, and the
    // second round, still running after about 15 of its 20 seconds, is not counted yet.
    EXPECT_EQ(match.Ask(game, [] { return Room::Get<int>("IndexRound"); }), 1);
  }
}

TEST(Rounds, AreJudgedOnceWhereTheMasterLeavesMeanwhile) {
  TestRounds match(3, {.type = TypeGame::TDM, .roundTime = 20});
  match.Seconds(5);
  match.Score(0, 1);
  // Lands 0.4 seconds behind the end, while the result is still on its way. The old and the new
  // master could both judge now, which would raise the index to 2.
  match.Seconds(match.Ask(1, TimeLeftHere) + 0.4);
  match.In(0, [] { Room::SetMaster(*Room::NextAfter(*Room::Master())); });
  match.Seconds(3);
  for (const int game : {0, 1, 2}) {
    EXPECT_EQ(match.Ask(game, [] { return Room::Get<int>("IndexRound"); }), 1);
    EXPECT_EQ(match.Result(game).matchResult, game == 1 ? TDMResult::Loser : TDMResult::Winner);
  }
}

TEST(Rounds, GoOnWhereTheLeadChangesAsTheyBegin) {
  // With a delay of 0.2 seconds the lead changes before, during or after the start, depending on
  // the moment. So several moments are tried, each in a fresh match.
  for (const double sinceTheyWait : {1.0, 1.2, 1.4}) {
    TestRounds match(3, {.roundTime = 12});
    match.delay = 0.2;
    match.Seconds(match.Ask(1, TimeLeftHere) + 4);
    for (const int game : {0, 1, 2}) match.In(game, PlayOn);
    match.Seconds(sinceTheyWait);
    match.In(0, [] { Room::SetMaster(*Room::NextAfter(*Room::Master())); });
    match.Seconds(9);
    // At most 1.4 + 9 = 10.4 of the 12 seconds have passed, so the second round must still run. A
    // count of 2 would mean that the change of master broke it off.
    for (const int game : {0, 1, 2}) EXPECT_EQ(match.EndedRounds(game), 1) << game << ", " << sinceTheyWait;
  }
}

TEST(Rounds, HaveTheSameResultForWhoIsAwayAsTheyAreDecided) {
  // Being constexpr, both can be used in the lambdas below that capture nothing.
  constexpr int killer = 0, victim = 1;
  TestRounds match(4, {.type = TypeGame::TDM, .roundTime = 20});
  match.Seconds(match.Ask(killer, TimeLeftHere) - 3);
  // Games 2 and 3 are away before the kill and come back after the end. They have not seen the
  // kill themselves, so their result and the 3 points can only come from what the others had
  // settled.
  for (const int game : {2, 3}) match.SetOnline(game, false);
  match.Seconds(1);
  match.Score(killer, victim);
  match.In(killer, [] { TestRounds::Player(killer).SetPoints(3); });
  match.Seconds(6);
  for (const int game : {2, 3}) match.SetOnline(game, true);
  match.Seconds(3);
  for (const int game : {0, 1, 2, 3}) {
    EXPECT_EQ(match.Result(game).matchResult, game % 2 == 0 ? TDMResult::Winner : TDMResult::Loser) << game;
    EXPECT_EQ(match.Ask(game, [&] { return TestRounds::Player(killer).Points(); }), 3) << "as the results show";
  }
}

TEST(Rounds, HaveTheirResultsForOneWhoIsAwayForTheNextTwoAsWell) {
  constexpr int lost = 2;
  TestRounds match(3, {.roundTime = 20});
  match.Seconds(2);
  // The scores give game 2 the third place. He goes away a second later, so they have reached the
  // others by then.
  for (const auto& [game, score] : {std::pair(0, 200), {1, 300}, {lost, 100}})
    match.In(game, [&] { PlayerBehavior::MyPlayer()->SetRoundScore(score); });
  match.Seconds(1);
  match.SetOnline(lost, false);
  // Each pass ends one round early, waits for its result and lets the two who are left begin the
  // next, so three results come together while he is away.
  for (int round = 0; round < 3; ++round) {
    match.In(0, [] { RoomTimer::instance->EndTimerImmidetly(); });
    match.Seconds(3);
    for (const int game : {0, 1}) match.In(game, PlayOn);
    match.Seconds(3);
  }
  ASSERT_EQ(match.EndedRounds(0), 3);
  const auto scoreInTheLast = [&] {
    // The front entry is the last round. The players are copied so that the list outlives the
    // lookup, and the found entry is used unchecked, so one who is away must still be listed.
    const std::vector<Verdict::Player> players = Verdict::Of(Room::Get<IntTable>("Verdict").front().second)->players;
    return std::ranges::find(players, Join("p", lost), &Verdict::Player::id)->score;
  };
  EXPECT_EQ(match.Ask(0, scoreInTheLast), 0) << "he has not played it";
  match.SetOnline(lost, true);
  match.Seconds(8);
  // His third place comes from the round he did play, with his 100 points, and not from the later
  // ones where he stands at 0.
  EXPECT_EQ(match.Result(lost).place, 3);
}

TEST(Rounds, GiveEachHisOwnPlaceAlsoWhereOneClaimsTheIdOfAnother) {
  TestRounds match(2, {.roundTime = 20}, 1);
  // Game 2 enters with the id of game 0. The scores 200, 100 and 300 must still give the places 2,
  // 3 and 1, so a result may not be looked up by the id alone.
  match.Enter(2, 0);
  for (const auto& [game, score] : {std::pair(0, 200), {1, 100}, {2, 300}})
    match.In(game, [&] { PlayerBehavior::MyPlayer()->SetRoundScore(score); });
  match.Seconds(20);
  for (const auto& [game, place] : {std::pair(0, 2), {1, 3}, {2, 1}}) EXPECT_EQ(match.Result(game).place, place);
}

TEST(Rounds, EndAfterSomeSecondsWhereTheMasterDoesNotJudge) {
  TestRounds match(2, {.type = TypeGame::TDM, .roundTime = 20});
  match.Seconds(4);
  match.Score(1, 0);
  match.In(0, [] { RoomTimer::instance->SetEnabled(false); });  // his game is another one
  // The round has less than 20 seconds left here, so its end and the wait for the silent master
  // both fall into this time.
  match.Seconds(20);
  EXPECT_EQ(match.Result(1).matchResult, TDMResult::Winner);
}

TEST(Rounds, PayNobodyMoreForPlayersOrTimeThatTheMastersGameHasInvented) {
  TestRounds match(2, {.roundTime = 20});
  match.Seconds(10);
  const int cash = match.Ask(1, settings::CashCount);
  match.In(0, [] {
    RoomTimer::instance->SetEnabled(false);
    // Makes a result that claims an end a million seconds ahead and 60 players, and writes it in
    // one change with the end of the round, so that no game sees the end without it.
    Verdict verdict = Verdict::Judge(Room::Get<double>("RoomTimerStartTimer"), Network::Time() + 1'000'000);
    verdict.wasPlayed = true;
    verdict.players.resize(60, {.name = "Nobody"});
    NetProperties changes{{"TimerStarted", false}};
    verdict.AddTo(changes);
    Room::Set(changes);
  });
  match.Seconds(2);
  match.In(1, [&] {
    // The first place among ten is the measure. Pay for 60 players or for the invented duration
    // would go beyond three times that sum, yet the player must get something for the real round.
    const int mostPay = RewardGenerator().GetRewardCash(TypeGame::deathmath, 10, 1, 0, 0).rewardAmount;
    EXPECT_GT(settings::CashCount(), cash);
    EXPECT_LE(settings::CashCount(), cash + 3 * mostPay) << "with all that a day's first match brings";
    // The end in the stored result must have been brought back to the present, or later readers
    // would still reckon with the invented time.
    EXPECT_LE(Verdict::Of(Room::Get<double>("RoomTimerStartTimer"))->end, Network::Time());
  });
}

TEST(Rounds, EndOnceForAllAlsoForOneWhoCameLate) {
  TestRounds match(2, {.roundTime = 20}, 1);
  match.delay = 0.15;
  match.Seconds(4);
  match.Enter(2);
  match.Seconds(3);
  const float left = match.Ask(0, TimeLeftHere);
  // Makes sure that the round is well under way and not near its end. Otherwise the late player
  // could have got a round of his own, and the comparison below would say nothing.
  ASSERT_TRUE(5 < left && left < 12) << left;
  EXPECT_NEAR(match.Ask(2, TimeLeftHere), left, 0.2);

  match.In(0, [] { TestRounds::Player(0).SetRoundScore(300); });
  match.In(2, [] { TestRounds::Player(2).SetRoundScore(100); });
  const int cash = match.Ask(0, settings::CashCount);
  match.Seconds(left + 4);
  // Scores of 300, none and 100 give the places 1, 3 and 2, so the late one is ranked like the
  // others. The height above 500 shows that the players have been taken off the ground for the
  // results.
  for (const auto& [game, place] : {std::pair(0, 1), {1, 3}, {2, 2}}) {
    EXPECT_EQ(match.EndedRounds(game), 1);
    EXPECT_EQ(match.Result(game).place, place);
    EXPECT_EQ(match.Result(game).matchResult, place == 1 ? TDMResult::Winner : TDMResult::Loser);
    EXPECT_EQ(match.Ask(game, [] { return Room::Get<int>("IndexRound"); }), 1);
    EXPECT_GT(match.Ask(game, [] { return PlayerBehavior::MyPlayer()->object.Position().y; }), 500);
  }
  EXPECT_GT(match.Ask(0, settings::CashCount), cash);

  // The players go on one after the other. Game 1 alone gets no running timer; only when game 2
  // follows does a round begin for these two, while the master stays at 0.
  match.In(1, PlayOn);
  match.Seconds(3);
  EXPECT_EQ(match.Ask(1, TimeLeftHere), 0) << "alone he waits";
  EXPECT_TRUE(match.Ask(1, RoomTimer::IsWaitingForOthers));
  EXPECT_FALSE(match.Ask(2, RoomTimer::IsWaitingForOthers)) << "he still looks at his results";
  match.In(2, PlayOn);
  match.Seconds(3);
  EXPECT_GT(match.Ask(1, TimeLeftHere), 15);
  EXPECT_NEAR(match.Ask(2, TimeLeftHere), match.Ask(1, TimeLeftHere), 0.2);
  EXPECT_EQ(match.Ask(0, TimeLeftHere), 0) << "the master still looks at his results";
  // 10 points are enough for the first place, because the 300 of the last round are gone and the
  // master takes no part.
  match.In(2, [] { TestRounds::Player(2).SetRoundScore(10); });
  match.Seconds(22);
  EXPECT_EQ(match.Result(2).place, 1) << "and is not ranked by them";
}

TEST(Rounds, ThatNobodyWonArePaidWhereADrawCounts) {
  for (const auto& [type, isPaid] : {std::pair(TypeGame::TDM, false), {TypeGame::Boostball, true}}) {
    TestRounds match(2, {.type = type, .roundTime = 20});
    const auto cashOf = [&](int game) { return match.Ask(game, settings::CashCount); };
    const int cash = cashOf(0), idleCash = cashOf(1);
    match.Seconds(2);
    // Pushing the ball shows that he has played, though nobody scored. With the same draw he is
    // paid in Boostball and not in TDM, while the one who did nothing goes without in both.
    match.In(0, [] { GameRoundStatistic::Instance().BallPushes = 3; });
    match.Seconds(20);
    EXPECT_EQ(match.Result(0).matchResult, TDMResult::Draw) << ToText(type);
    EXPECT_EQ(cashOf(0) > cash, isPaid) << ToText(type);
    EXPECT_EQ(cashOf(1), idleCash) << ToText(type) << ": he has stood still";
  }
}

TEST(Rounds, OfTheCityAloneSaveWhatWasScoredOnceWhenTheGameIsPutAsideOrEnds) {
  for (const auto& [type, saved] : {std::pair(TypeGame::normal, 4), {TypeGame::tanks, 0}}) {
    TestRounds match(1, {.type = type});
    match.In(0, [] {
      TestRounds::Player(0).SetPoints(3);
      // The first pause saves 3, the second finds nothing new, and the end adds only the fourth
      // kill: 3 + 0 + 1 = 4. Saving the whole count each time would give 3 + 3 + 4 = 10. In tanks
      // nothing is saved at all.
      for (int time = 0; time < 2; ++time) PVPManager::instance->OnPause(true);
      TestRounds::Player(0).SetPoints(4);
    });
    match.Seconds(0.1);
    match.In(0, [] { Destroy(PVPManager::instance->object); });
    match.Seconds(0.1);
    EXPECT_EQ(match.Ask(0, [] { return ZAVStorage::Get<int>(settings::keySandboxKills); }), saved) << ToText(type);
  }
}

TEST(Rounds, LeaveNoMineToTheNext) {
  const auto mine = [] { return bool(Scenes::Find<OnChargeMine>()); };
  TestRounds match(2, {.roundTime = 20});
  match.In(0, [] { Network::Create("Grenade/Weapon_Mine01", {40, 0.2f, 40}, Quaternion::Identity); });
  match.Seconds(1);
  EXPECT_TRUE(match.Ask(1, mine));
  // 1 + 21 seconds lead past the end of the 20-second round. The mine must be gone in both games,
  // not only in the one that laid it.
  match.Seconds(21);
  for (const int game : {0, 1}) EXPECT_FALSE(match.Ask(game, mine));
}

/// His game sets it off as it learns of the end, and the others play on by then.
TEST(Rounds, AreNotDisturbedByWhatWhoIsAwayHasLaidInTheLast) {
  constexpr int away = 2;
  constexpr Vector3 trap{40, 0.1f, 40};
  TestRounds match(3, {.roundTime = 20});
  // Every game needs the car in its own scene, three units from the trap, so that damage to it can
  // be seen there.
  for (const int game : {0, 1, away}) match.In(game, [&] { ParkCar("_car_van", trap + Vector3{3, 0, 0}); });
  match.In(away, [] { HandWeapon(*PlayerBehavior::MyPlayer(), "Weapon_Rifle01"); });
  match.Seconds(1);
  // Lays one charge of each kind in his own name. They take his current weapon, so he had to be
  // armed a second earlier.
  match.In(away, [&] {
    for (const char* id : {"Grenade/Weapon_Mine01", "Grenade/Weapon_Remote01"}) {
      OnChargeExplosion& charge = *Network::Create(id, trap, Quaternion::Identity).Find<OnChargeExplosion>();
      charge.InitCharge(trap, trap, 40, {}, Layers::None, PlayerBehavior::MyPlayer()->Weapon());
      charge.ThrowGrenade({}, false);
    }
  });
  match.Seconds(match.Ask(away, TimeLeftHere) - 1);
  // His game stands still one second before the end and goes on 4 + 8 + 1 = 13 seconds later, when
  // the others are long in the next round and right beside his charges.
  match.In(away, Frame::Pause);
  match.Seconds(4);
  for (const int game : {0, 1}) match.In(game, PlayOn);
  match.Seconds(8);
  // Game 0 stands at z = -1.5 and game 1 at z = -0.5 from the trap, close enough for an explosion
  // to show in their health.
  for (const int game : {0, 1}) match.Put(game, trap + Vector3{0, 0, game - 1.5f});
  match.Seconds(1);
  match.In(away, Frame::Resume);
  match.Seconds(4);
  EXPECT_EQ(match.EndedRounds(away), 1);
  for (const int game : {0, 1})
    match.In(game, [&] {
      EXPECT_FALSE(Scenes::Find<OnChargeExplosion>());
      EXPECT_EQ(PlayerBehavior::MyPlayer()->health(), 100) << game;
      EXPECT_EQ(CarOfView().health(), CarOfView().maxHealth()) << game;
    });
}

TEST(Rounds, EnoughVictoryPointsEndOneEarlyAndAreGoneInTheNext) {
  TestRounds match(2, {.roundTime = 100, .pointsToWin = 2});
  match.Score(1, 0);
  match.Seconds(3);
  // One kill of the two needed must not end the round. The second does, long before its 100
  // seconds are over.
  EXPECT_EQ(match.EndedRounds(0), 0);
  match.Score(1, 0);
  match.Seconds(3);
  for (const int game : {0, 1}) match.In(game, PlayOn);
  match.Seconds(5);
  for (const int game : {0, 1}) {
    EXPECT_EQ(match.EndedRounds(game), 1);
    EXPECT_EQ(match.Points(game, "p1"), 0);
    // More than 90 of 100 seconds are left, so the new round has its own full time and not the
    // rest of the one that ended early.
    EXPECT_GT(match.Ask(game, TimeLeftHere), 90);
  }
}

TEST(Rounds, CountNothingThatWasDoneBeforeThem) {
  TestRounds match(1, {.type = TypeGame::TDM, .roundTime = 20}, 1);
  const auto dieByOwnGrenade = [] {
    PlayerBehavior& me = *PlayerBehavior::MyPlayer();
    me.DieBy(me.viewId());
  };
  // He dies by himself while he is still alone and no round runs. This must neither count against
  // his team nor make him one who has played.
  match.In(0, dieByOwnGrenade);
  match.Seconds(1);
  match.Enter(1);
  const int cash = match.Ask(1, settings::CashCount);
  match.Seconds(3);
  ASSERT_TRUE(match.Ask(0, RoomTimer::IsRoundRunning));
  // 1.3 seconds behind the end the result stands, but the players have not left it yet. The kill
  // that follows may change neither this draw nor the points of the next round.
  match.Seconds(match.Ask(0, TimeLeftHere) + 1.3);
  match.Score(1, 0);  // his results have come, and he still stands there
  match.Seconds(2);
  for (const int game : {0, 1}) {
    EXPECT_EQ(match.Result(game).matchResult, TDMResult::Draw) << game;
    // The sum was read in game 1 but is compared for both, as the two players begin with the same
    // cash.
    EXPECT_EQ(match.Ask(game, settings::CashCount), cash) << game;
    match.In(game, PlayOn);
  }
  match.Seconds(5);
  ASSERT_TRUE(match.Ask(0, RoomTimer::IsRoundRunning));
  for (const int game : {0, 1})
    for (const char* team : {"One", "Two"}) EXPECT_EQ(match.Points(game, team), 0) << game << ", " << team;
}

TEST(Rounds, BeginWithoutTheLastPointsAlsoForOneWhoHeardOfItsEndTooLate) {
  TestRounds match(2, {.roundTime = 100});
  match.Seconds(10);
  match.Score(0, 1);
  match.Score(0, 1);
  match.Seconds(1);
  EXPECT_EQ(match.Points(0, "p0"), 2);
  match.In(0, [] {
    // The end and the next start are written directly one after the other, so a game may hear of
    // the end only when the new round already runs. It still has to drop the two old points.
    Room::Set("TimerStarted", false);
    Room::Set({{"TimerStarted", true}, {"RoomTimerStartTimer", Network::Time()}});
  });
  match.Seconds(10);
  for (const int game : {0, 1}) EXPECT_EQ(match.Points(game, "p0"), 0);
}

TEST(Rounds, GoOnWhateverNonsenseAPeerWritesIntoTheRoom) {
  TestRounds match(2, {.roundTime = 100, .pointsToWin = 5});
  match.Score(1, 0);
  // Mixes values of the wrong type, times that are absurdly far or in the past, broken JSON and
  // numbers that do not fit: 99999999999 is far above the greatest 32-bit value, 2147483647.
  const std::pair<const char*, Value> nonsense[] = {
      {"EndRoundTime", "soon"},
      {"EndRoundTime", 1e300},
      {"EndRoundTime", -5.0},
      {"EndRoundTime", {}},
      {"TimerStarted", 0},
      {"VictoryPointAwards", IntTable{{"p0", INT32_MAX}, {"p1", -1}}},
      {"VictoryPointAwards", 7},
      {"VictoryPointsCast_a", "{"},
      {"VictoryPointsCast_b", R"({"allPoints":[3]})"},
      {"VictoryPointsCast_c", R"({"allPoints":[{"idParticipant":"p0","points":99999999999}]})"},
      {"VictoryPointsCast_d", 1.5f}};
  for (const auto& [key, value] : nonsense) {
    const float left = match.Ask(0, TimeLeftHere);
    match.In(1, [&] { Room::Set(key, value); });
    match.Seconds(1);
    // After every entry the clock may have moved by just the one second that was played, and the
    // points must stay at 1 to 0. The eleven entries take eleven seconds, so the round does not
    // end by itself meanwhile.
    EXPECT_NEAR(match.Ask(0, TimeLeftHere), left - 1, 0.2) << key;
    EXPECT_EQ(match.Points(0, "p1"), 1) << key;
    EXPECT_EQ(match.Points(0, "p0"), 0) << key;
  }
}

TEST(Rounds, NoneLastsLongerThanThoseOfItsMode) {
  TestRounds match(2, {.roundTime = 100});
  const float left = match.Ask(1, TimeLeftHere);
  match.In(0, [] {
    RoomTimer::instance->SetEnabled(false);  // the master's game is another one
    Room::Set("EndRoundTime", Network::Time() + 3000);
  });
  match.Seconds(10);
  // The end was moved 3000 seconds ahead, but the other game keeps to the 100 seconds of its mode
  // and has only lost the ten that were played.
  EXPECT_NEAR(match.Ask(1, TimeLeftHere), left - 10, 1);
}

TEST(Rounds, EndEarlyOnlyByTheirRules) {
  TestRounds match(3, {.roundTime = 100, .pointsToWin = 5});
  const float left = match.Ask(0, TimeLeftHere);
  // Twenty times, half a second apart, a player who is not the master declares the end and gives
  // p1 far more than the 5 points needed. After these 10 seconds the round must go on with its
  // clock unmoved.
  for (int time = 0; time < 20; ++time) {
    match.In(2, [&] {
      Room::Set({{"EndRoundTime", Network::Time()}, {"TimerStarted", false}});
      TestRounds::Player(2).object.Find<VictoryPointSource>()->AddPoints("p1", 100);
    });
    match.Seconds(0.5);
  }
  for (const int game : {0, 1}) {
    EXPECT_EQ(match.EndedRounds(game), 0);
    EXPECT_NEAR(match.Ask(game, TimeLeftHere), left - 10, 1);
  }
  match.In(0, Network::LeaveRoom);
  match.Seconds(3);
  const float played = 100 - match.Ask(1, TimeLeftHere);
  // Five real kills do end it, also under the next master. The share that is earned grows with the
  // time played: 15 seconds would give 15 / 25 = 0.6.
  for (int kill = 0; kill < 5; ++kill) match.Score(2, 1);
  match.Seconds(4);
  for (const int game : {1, 2}) {
    EXPECT_EQ(match.EndedRounds(game), 1);
    EXPECT_NEAR(match.Ask(game, [] { return RoomTimer::instance->EarnedShare(); }), played / 25, 0.1f);
  }
}

TEST(Rounds, PayWhoIsLostForHisPartOfThemAndTheRestIfHeIsBack) {
  TestRounds match(2, {.roundTime = 100});
  const auto lose = [&] {
    // Takes the difference within one call, so that only the payment itself is measured.
    return match.Ask(1, [] {
      const int before = settings::CashCount();
      LocalRound::PayForLost(Network::Time());
      return settings::CashCount() - before;
    });
  };
  // Leaves 60 of the 100 seconds, so 40 have been played and the player can claim a share of 0.4.
  match.Seconds(match.Ask(1, TimeLeftHere) - 60);
  EXPECT_EQ(lose(), 0) << "he has done nothing";
  // One death is enough to count as having taken part; without it the same call has just paid
  // nothing.
  match.In(1, [] { GameRoundStatistic::Instance().DeathsPerRound = 1; });
  const auto asTheLast = [] { return RewardGenerator().GetRewardCash(TypeGame::deathmath, 2, 2, 0, 0).rewardAmount; };
  EXPECT_NEAR(lose(), 0.4 * match.Ask(1, asTheLast), 1);
  EXPECT_EQ(lose(), 0) << "he is paid already";

  match.In(1, [] { GameController::instance->CurrentGameMode().StartRound(); });  // he has joined it again
  match.Seconds(62);
  // 0.4 was paid when he was lost, so 0.6 is left for him, and both parts together make no more
  // than the whole that the other one gets.
  EXPECT_NEAR(match.Ask(1, [] { return RoomTimer::instance->EarnedShare(); }), 0.6, 0.01);
  EXPECT_NEAR(match.Ask(0, [] { return RoomTimer::instance->EarnedShare(); }), 1, 0.01);
}

TEST(Rounds, PayWhoLeavesBeforeTheirResultsForAllOfThem) {
  TestRounds match(2, {.roundTime = 20});
  match.In(1, [] {
    SceneObject::Create("session").Add<NetworkSession>().SetEnabled(false);
    Scenes::Register("LoadingMenu", [] {});
    GameRoundStatistic::Instance().DeathsPerRound = 1;
    LevelManager::SetCurrentLevel(1000);  // a new one brings money, too
  });
  // Stops 0.3 seconds behind the end, when the round is over but its result has not been paid yet.
  // Leaving now must bring the full pay of the last of two players.
  match.Seconds(match.Ask(1, TimeLeftHere) + 0.3);
  match.In(1, [] {
    const int before = settings::CashCount();
    GameController::instance->exitToMenu();
    EXPECT_NEAR(settings::CashCount() - before,
                RewardGenerator().GetRewardCash(TypeGame::deathmath, 2, 2, 0, 0).rewardAmount, 1);
  });
}

TEST(Rounds, HaveTheirKillsInTheProfileOnceAlsoOfWhoLeavesThem) {
  // The kills can be saved with the pay or on leaving. Both ways are tried, and the profile must
  // show 3, not 6, also after one more call.
  for (const bool isPaid : {false, true}) {
    TestRounds match(2, {});
    match.In(1, [&] {
      Scenes::Register("LoadingMenu", [] {});
      GameRoundStatistic::Instance().KillPerRound = 3;
      if (isPaid) LocalRound::PayOut(2, std::nullopt, {});
      GameController::instance->loadSceneLoading();
      EXPECT_EQ(ZAVStorage::Get<int>(settings::keyPVPKills), 3) << isPaid;
      LocalRound::SaveKills();  // he leaves the next one before it has begun
      EXPECT_EQ(ZAVStorage::Get<int>(settings::keyPVPKills), 3) << isPaid;
    });
  }
}

TEST(Rounds, WhoeverOnlyWatchesOneIsSentAwayAfterAMinute) {
  TestRounds match(3, {.roundTime = 100});
  match.In(2, [] {
    SceneObject::Create("session").Add<NetworkSession>().SetEnabled(false);
    Scenes::Register("LoadingMenu", [] {});
    TDMManager::SetStartPVP(false);
  });
  // Steps of a quarter of a second, 59 * 4 of them, make 59 seconds. He may still be there then,
  // and the next two seconds pass the minute.
  match.Step(59 * 4, 0.25);
  EXPECT_EQ(match.Ask(0, Room::PlayerCount), 3);
  match.Seconds(2);
  EXPECT_EQ(match.Ask(0, Room::PlayerCount), 2);
}

TEST(Rounds, WhoeverKeepsAnotherWaitingIsSentAwayToo) {
  TestRounds match(2, {.type = TypeGame::TDM, .roundTime = 5});
  match.In(1, [] {
    SceneObject::Create("session").Add<NetworkSession>().SetEnabled(false);
    Scenes::Register("LoadingMenu", [] {});
  });
  // The round of 5 seconds is over and its results are shown. The minute counts only from here, as
  // game 0 plays on and game 1 lets him wait.
  match.Seconds(9);
  match.In(0, PlayOn);
  match.Step(59 * 4, 0.25);
  EXPECT_EQ(match.Ask(0, Room::PlayerCount), 2);
  match.Seconds(3);
  EXPECT_EQ(match.Ask(0, Room::PlayerCount), 1);
}

TEST(Rounds, InWhichNobodyDidAnythingHaveNoWinnerAndPayNobody) {
  for (const TypeGame type : {TypeGame::deathmath, TypeGame::TDM, TypeGame::Zombie}) {
    TestRounds match(2, {.type = type, .roundTime = 5});
    const int cash = match.Ask(0, settings::CashCount);
    // Leaves four seconds after the end for the result to arrive. It must be a draw in each of
    // these modes, and the cash as it was.
    match.Seconds(9);
    for (const int game : {0, 1}) {
      EXPECT_EQ(match.EndedRounds(game), 1);
      EXPECT_EQ(match.Result(game).matchResult, TDMResult::Draw);
      EXPECT_EQ(match.Ask(game, settings::CashCount), cash);
    }
  }
}

TEST(Rounds, OnlyTheMasterCountsThem) {
  TestRounds match(2, {});
  match.In(0, [] { PVPManager::instance->SetCurrentRound(3); });
  // Game 1 is not the master and tells the others 9. Both must end with the master's 3, which also
  // shows that his own count has reached game 1.
  match.In(1, [] { PVPManager::instance->object.Find<NetView>()->Call("UpdateRondCount", To::Others, 9); });
  match.Seconds(0.5);
  for (const int game : {0, 1}) EXPECT_EQ(match.Ask(game, [] { return PVPManager::instance->CurrentRound(); }), 3);
}

TEST(Rounds, OnlyOneWhoLeadsAloneWinsTheSandbox) {
  TestRounds match(2, {.type = TypeGame::normal});
  match.In(0, [] {
    // An equal score, also 0 to 0, and a smaller one pay nothing; 5 to 4 pays 50. Ending the
    // sandbox also resets the other player's points, so every row sets both anew.
    for (const auto& [mine, his, won] : {std::tuple(5, 5, 0), {0, 0, 0}, {4, 5, 0}, {5, 4, 50}}) {
      TestRounds::Player(0).SetPoints(mine);
      TestRounds::Player(1).SetPoints(his);
      const int cash = settings::CashCount();
      PVPManager::instance->EndSandbox();
      EXPECT_EQ(settings::CashCount() - cash, won) << mine << " : " << his;
      EXPECT_EQ(TestRounds::Player(1).Points(), 0);
    }
  });
}

TEST(Rounds, LateNewsOfATeamRoundsEndMoveNobody) {
  TestRounds match(2, {.type = TypeGame::TDM, .roundTime = 100});
  const auto heightAfterEnd = [] {
    // The comma operator ends the round first and reads the height after that, so the result is
    // where the call has left the player.
    return PVPManager::instance->EndTDM(), PlayerBehavior::MyPlayer()->object.Position().y;
  };
  // The round has only just begun, so the player stays on the ground. Six seconds later the same
  // call lifts him to 1000, and both calls are counted as ends.
  EXPECT_LT(match.Ask(0, heightAfterEnd), 1);
  match.Seconds(6);
  EXPECT_EQ(match.Ask(0, heightAfterEnd), 1000);
  EXPECT_EQ(match.EndedRounds(0), 2);
}

// --- A common start ---

class CommonStart : public CheckTimerBaseController {
 public:
  // Stays 0 until the start, which lets the test tell a countdown that still runs from one that is
  // through.
  double startedAt = 0;
  void StartGame() override { startedAt = Network::Time(); }
};

class CommonTeamStart : public CheckTimerTeamBaseControll {
 public:
  double startedAt = 0;
  void StartGame() override { startedAt = Network::Time(); }
};

}  // namespace

// The descriptions stand outside the unnamed namespace, which is closed and opened again for them.
// Its types can still be named here, as this is the same source file.
DESCRIBE(CommonStart, CheckTimerBaseController) {}
DESCRIBE(CommonTeamStart, CheckTimerTeamBaseControll) {}

namespace {

// Follows one countdown from the arrival of the second player and needs the same times from both
// kinds of start. Game 0 waits first, 1 is the second, 3 comes during the final countdown, and 2
// gets in and has to leave again. A start needs an object with the component, on which Restart is
// called.
template <typename Start>
void ExpectCommonStart(TypeGame type) {
  TestRounds match(1, {.type = type, .roundTime = 100}, 3);
  const auto wait = [] { SceneObject::Create("start").Add<Start>().Restart(); };
  const auto startedAt = [] { return Scenes::Find<Start>()->startedAt; };
  match.In(0, wait);
  // Puts a senseless time and a text into the keys of the countdown before anybody else has come.
  // The later start at the normal time shows that they had no effect.
  match.In(0, [] { Room::Set({{"StartRaceTime", 1e30f}, {"FinalCountDown", "now"}}); });
  match.Seconds(3);
  // All times below count from here, three seconds after the first player began to wait, for his
  // time alone does not belong to the countdown.
  const double second = match.Ask(0, Network::Time);
  match.Enter(1);
  match.In(1, wait);
  match.Seconds(16.5);
  match.Enter(3);
  match.In(3, wait);  // during the final countdown
  match.Seconds(0.2);
  // Claims a final countdown that began three seconds ago. Game 2, which enters now, takes it as
  // over and leaves, but those who already wait must not start any earlier.
  match.In(0, [] { Room::Set("FinalCountDown", static_cast<float>(Network::Time() - 3)); });  // nobody cuts it short

  match.In(2, [] { SceneObject::Create("session").Add<NetworkSession>().SetEnabled(false); });
  match.Enter(2);
  match.Seconds(0.7);
  match.In(2, [] { Scenes::Register("LoadingMenu", [] {}); });
  match.In(2, wait);
  match.Seconds(0.5);
  EXPECT_FALSE(match.Ask(2, Room::IsJoined)) << "as he sees it, the match has begun";
  match.Seconds(1.2);
  // 16.5 + 0.2 + 0.7 + 0.5 + 1.2 = 19.1 seconds have passed since the second came, so nobody may
  // have started yet.
  EXPECT_EQ(match.Ask(0, startedAt), 0);
  match.In(2, [] { Network::Disconnect(); });
  match.Seconds(2);
  // The allowed range is 19.9 to 21.1 seconds. The last wait reaches just to its end, so a later
  // start would still read 0 and fail.
  EXPECT_NEAR(match.Ask(0, startedAt) - second, 20.5, 0.6);
  for (const int game : {1, 3}) EXPECT_NEAR(match.Ask(game, startedAt), match.Ask(0, startedAt), 0.1);
}

TEST(StartCountdown, AllStartTwentySecondsAfterTheSecondCame) { ExpectCommonStart<CommonStart>(TypeGame::race); }
TEST(StartCountdown, WhoIsLeftAloneWhileMatesAreAwaitedIsFoundAgain) {
  TestRounds match(2, {.type = TypeGame::race, .roundTime = 100});
  // The ids name p9, who is in none of the games, so the match waits for a mate who does not come.
  // Meanwhile strangers do not find the room; once p0 has left, p1 alone must be found again.
  match.In(0, [] { NetPlayer::Me().Set("keyPartyIds", "p0**$p9"); });
  for (const int game : {0, 1}) match.In(game, [] { SceneObject::Create("start").Add<CommonStart>().Restart(); });
  match.Seconds(17);
  EXPECT_FALSE(match.Ask(1, Room::IsListed));
  match.In(0, Network::LeaveRoom);
  match.Seconds(1);
  EXPECT_TRUE(match.Ask(1, Room::IsListed));
}

TEST(StartCountdown, NobodyFindsAMatchThatHasBegunAlsoUnderItsNextMaster) {
  TestRounds match(3, {.type = TypeGame::race, .roundTime = 100});
  for (const int game : {0, 1, 2}) match.In(game, [] { SceneObject::Create("start").Add<CommonStart>().Restart(); });
  // 22 seconds lead past the start at about 20. The next master has to keep the room hidden,
  // although he has not begun the match as its master.
  match.Seconds(22);
  match.In(0, Network::LeaveRoom);
  match.Seconds(1);
  EXPECT_FALSE(match.Ask(1, Room::IsListed));
}

TEST(StartCountdown, SoDoTeams) { ExpectCommonStart<CommonTeamStart>(TypeGame::TDM); }

}  // namespace
