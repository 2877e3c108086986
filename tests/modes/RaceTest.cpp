/*
 * The rules of a race are tested mostly in one game, the first, which hears reports of
 * checkpoints, laps and finishes and must believe only those that can be true. AddShortRace lays
 * the track, and TestRace starts a race that is already 100 seconds old. Pass, Lap and IsBack set
 * the clock before they report, so a test chooses both when a thing happened and when it was
 * heard. The last tests drive through the controller's own calls and check places and pay.
 */
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/physics/Collider.h"
#include "foundation/storage/settings.h"
#include "match/deathmatch/LocalRound.h"
#include "match/rounds/DefaultGameMode.h"
#include "modes/race/RaceController.h"
#include "modes/race/RaceGameMode.h"
#include "modes/race/RacePoint.h"
#include "progression/rewards/RewardGenerator.h"
#include "support/TestMatch.h"

/// Forward for 90 m and back beside it, in two laps of three checkpoints.
class ShortRace : public RaceController {
 public:
  using RaceController::StartGame;
  // currentTimer is the moment of the start, not a duration. At network time 130 a race that has
  // run for 100 seconds began at 30.
  void HasRunFor(float seconds) { currentTimer = static_cast<float>(Network::Time() - seconds); }
};

DESCRIBE(ShortRace, RaceController) {}

namespace {

template <typename Point>
Point& PointAt(Vector3 place) {
  SceneObject& point = SceneObject::Create("point");
  point.SetPosition(place);
  return point.Add<Point>();
}

void AddShortRace() {
  SceneObject& holder = SceneObject::Create("race");
  // Off until track, checkpoints and finish are in place, so that the controller never wakes to
  // half a race.
  holder.SetActive(false);
  ShortRace& race = holder.Add<ShortRace>();
  for (int i = 0; i < 3; ++i) race.startPositions.push_back(SceneObject::Create("slot"));
  for (const Vector3 place : {Vector3{0, 0, 45}, {10, 0, 90}, {20, 0, 45}})
    race.checkPoints.push_back(PointAt<RaceCheckPoint>(place));
  race.finish = PointAt<RaceFinish>({0, 0, 0});
  race.circleCount = 2;
  // Each line has its middle, its two ends and the number of checkpoints behind it. That number is
  // 0 up to z = 40 and 1 from z = 50, since the first checkpoint is at 45. On the way back it is
  // 2, and 3 from z = 40 down.
  for (int i = 1; i <= 9; ++i) race.raceTrackPath.push_back({{0, i * 10.0f}, {-5, i * 10.0f}, {5, i * 10.0f}, i > 4});
  for (int i = 9; i >= 0; --i)
    race.raceTrackPath.push_back({{20, i * 10.0f}, {15, i * 10.0f}, {25, i * 10.0f}, i > 4 ? 2 : 3});
  holder.SetActive(true);
}

struct TestRace : TestMatch {
  TestRace() : TestMatch(3, TypeGame::race) {
    In(0, [&] {
      AddShortRace();
      ShortRace& race = static_cast<ShortRace&>(*RaceController::instance);
      for (int i = 0; i < 3; ++i) {
        Player(i).props->nickname = Join("Racer ", i);
        Player(i).props->playerId = ToText(i);
        // Each racer gets his slot before the start; slots run from 0 to 2.
        race.SaveSpawnIndexPlayer(i, Player(i));
      }
      race.HasRunFor(0);
      race.StartGame();
      // With the race 100 seconds old, the times that the tests report lie in the past.
      race.HasRunFor(100);
    });
  }

  /// As the racer tells it at once, or later.
  void Pass(int racer, int point, float time, float delay = 0) {
    // The clock stands at the time of the event plus the delay. With time 16 and delay 84 it is
    // heard at 100; a negative delay tells of something yet to come.
    static_cast<ShortRace&>(*RaceController::instance).HasRunFor(time + delay);
    RaceController::instance->PlayerSetCheckPoint(Player(racer), point, time);
  }
  /// After some time in which nobody saw him.
  void IsBack(int racer, float since, float now) {
    PlayerRace& his = *RaceController::instance->playersRace[racer];
    // He counts as outdated until he reports how far he is, and absence keeps where he was last
    // seen and from when to when he was away.
    his.isOutdated = true;
    his.absence = {Player(racer).object.Position(), since, now};
    static_cast<ShortRace&>(*RaceController::instance).HasRunFor(now);
  }
  /// The whole of it.
  void Lap(int racer, int number, float time, float delay = 0) {
    // The checkpoints come 3, 2 and 1 seconds before the line: a lap at 20 has them at 17, 18 and
    // 19. Laps need them in this order.
    for (int point = 1; point <= 3; ++point) Pass(racer, point, time - 4 + point, delay);
    static_cast<ShortRace&>(*RaceController::instance).HasRunFor(time + delay);
    RaceController::instance->PlayerSetCircle(Player(racer), number, time);
  }
};

std::string Results() {
  std::string text;
  for (const RaceResult& racer : RaceController::instance->raceResult) text += Join(racer.name, " ", racer.time, "; ");
  return text;
}

}  // namespace

TEST(Race, WhoIsALapAheadLeadsWhereverTheOtherIs) {
  TestRace match;
  match.In(0, [&] {
    RaceController& race = *RaceController::instance;
    for (const int racer : {1, 2}) match.Player(racer).object.SetPosition({1, 0, 24});
    match.Lap(1, 1, 20);
    // Both stand on the same spot, so the difference is the lap alone. The figure is what is left
    // to drive, less for the leader, and a lap outweighs any way along the track.
    EXPECT_EQ(race.GetPlayerDistance(match.Player(2)) - race.GetPlayerDistance(match.Player(1)), 100'000);
    // Just beyond the last line of the path, where the search has to go on from the first line
    // again.
    match.Player(2).object.SetPosition({20, 0, -2});
    for (const int point : {1, 2, 3}) match.Pass(2, point, 20 + 10.0f * point);
    race.GetPlayerDistance(match.Player(2));
    EXPECT_EQ(race.playersRace[2]->prevLineIndex, 0) << "the first line follows the last one";
    match.Player(0).object.SetPosition({0, 0, 2});
    match.Player(2).object.SetPosition({20, 0, 12});
    EXPECT_EQ(race.GetPlacePlayer(match.Player(1)), 1);
    EXPECT_EQ(race.GetPlacePlayer(match.Player(2)), 2);
    // The first racer has only left the start, while the third is about to end the same lap.
    EXPECT_EQ(race.GetRacePlace(), "3/3");
  });
}

TEST(Race, ListsThoseWhoStillDriveAsTheyLie) {
  TestRace match;
  match.In(0, [&] {
    RaceController& race = *RaceController::instance;
    for (const int lap : {1, 2}) match.Lap(1, lap, 9 + lap * 11.0f);
    race.AddEndRaceResult(match.Player(1), "Racer 1", 31);
    // Both are in their first lap without a checkpoint, so only the way driven tells them apart:
    // 44 m is ahead of 24 m.
    for (const auto& [racer, place] : {std::pair(0, 24), {2, 44}})
      match.Player(racer).object.SetPosition({1, 0, place * 1.0f});
    race.gameIsEnded = true;
    std::string names;
    for (const PlayerInfoPanelParams& row : RaceGameMode().GetPlayersList()) names += row.name + "; ";
    EXPECT_EQ(names, "Racer 1; Racer 2; Racer 0; ");
  });
}

TEST(Race, EndsWithAListThatCheatsDoNotGetInto) {
  TestRace match;
  match.In(0, [&] {
    RaceController& race = *RaceController::instance;
    const auto laps = [&](int racer) { return race.GetPlayerCircleNumber(match.Player(racer)); };
    race.PlayerSetCircle(match.Player(1), 1, 20);
    // The first checkpoint is number 1, so each of these is out of turn or does not exist. The
    // largest int shows that adding one to it does no harm.
    for (const int point : {-1, 0, 2, 4, INT32_MAX}) race.PlayerSetCheckPoint(match.Player(1), point, 20);
    race.AddEndRaceResult(match.Player(1), "Racer 1", 20);
    for (const int slot : {-1, 3, INT32_MAX}) race.SaveSpawnIndexPlayer(slot, match.Player(1));
    EXPECT_EQ(laps(1), 0) << "a lap has checkpoints";
    for (const float time : {0.1f, 0.2f, 0.3f}) match.Lap(1, 1, time);
    EXPECT_EQ(laps(1), 0) << "and takes its time";
    // The clock stands at 100 and the lap claims to have ended at 2000, which is still to come.
    match.Lap(1, 1, 2000, -1900);
    EXPECT_EQ(laps(1), 0) << "which has passed";
    // The lap itself would be fine, but it is told 84 seconds late by a racer who was here all
    // along.
    match.Lap(1, 1, 16, 84);
    EXPECT_EQ(laps(1), 0) << "just now";

    for (const int racer : {1, 2}) {
      match.Lap(racer, 1, 20);
      match.Lap(racer, 2, 31);
    }
    // Sent by the third racer under the name of the first, so it is dropped; his own entry below
    // is the one that counts.
    race.AddEndRaceResult(match.Player(2), "Racer 0", 31);
    race.AddEndRaceResult(match.Player(2), "Racer 2", 31.509f);
    race.AddEndRaceResult(match.Player(1), "Racer 1", 30.2f);
    // A second finish cannot better the first, so 31.5 stays.
    race.AddEndRaceResult(match.Player(2), "Racer 2", 1);
    // Sorted by time and not by arrival: the third racer's finish was told first. A time of 0
    // means still driving and goes last.
    EXPECT_EQ(Results(), "Racer 1 30.2; Racer 2 31.5; Racer 0 0; ");
    EXPECT_EQ(race.GetPlacePlayer(match.Player(2)), 2);
    EXPECT_EQ(race.finish->CheckpointPassTime().back().circleIndex, 2);
  });
}

TEST(Race, TellsRacersOfOneNameApart) {
  TestRace match;
  match.In(0, [&] {
    RaceController& race = *RaceController::instance;
    for (int i = 0; i < 3; ++i) {
      match.Player(i).props->nickname = "Ann";
      // The result list has its own copy of the names, so both are changed.
      race.raceResult[i].name = "Ann";
    }
    match.Lap(1, 1, 20);
    match.Lap(1, 2, 31);
    match.Lap(2, 1, 25);
    std::string passings;
    for (const RaceCheckpointPlayer& passing : race.finish->CheckpointPassTime())
      passings += Join(passing.playerId, ": ", passing.time, "; ");
    // Passings are kept in the order in which they were heard, each under the racer's id, hence 25
    // after 31.
    EXPECT_EQ(passings, "1: 20; 1: 31; 2: 25; ");
    race.AddEndRaceResult(match.Player(1), "Ann", 31);
    std::string ids;
    for (const RaceResult& racer : race.raceResult) ids += racer.idPlayer;
    EXPECT_EQ(ids, "102") << "the others still drive";
  });
}

TEST(Race, WhoWasAwayForMoreThanALapStillFinishes) {
  TestRace match;
  match.In(0, [&] {
    RaceController& race = *RaceController::instance;
    PlayerBehavior& racer = match.Player(1);
    match.Pass(1, 1, 10);
    match.IsBack(1, 11, 100);
    race.PlayerSetCheckPoint(racer, 2, 40);
    race.PlayerSetCheckPoint(racer, 3, 41);
    // The first lap was never reported. Since he was away, his word for the second one is taken,
    // with the checkpoints that lead up to it.
    race.PlayerSetCircle(racer, 2, 42);
    race.AddEndRaceResult(racer, "Racer 1", 42);
    EXPECT_EQ(Results(), "Racer 1 42; Racer 0 0; Racer 2 0; ");
  });
}

TEST(Race, ABrokenLinkDrivesNobodyToTheFinish) {
  TestRace match;
  match.In(0, [&] {
    match.Lap(1, 1, 20);
    match.Player(1).object.SetPosition({0, 0, 2});
    const auto finishes = [&](float time, float since, float now) {
      match.IsBack(1, since, now);
      RaceController::instance->AddEndRaceResult(match.Player(1), "Racer 1", time);
      // A finish that is refused leaves timeEnded at 0, so the same racer can try again. The one
      // that succeeds has to be the last.
      return RaceController::instance->playersRace[1]->timeEnded != 0;
    };
    EXPECT_FALSE(finishes(30, 50, 60)) << "he was there, and nobody saw it";
    // He was seen near the start of his last lap, and one second is too short for the way that
    // remains. Five seconds are enough.
    EXPECT_FALSE(finishes(51, 50, 60)) << "it is further than that";
    EXPECT_TRUE(finishes(55, 50, 60));
  });
}

TEST(Race, WhatHappenedDuringAShortAbsenceComesWithHim) {
  TestRace match;
  match.In(0, [&] {
    match.Lap(1, 1, 20);
    // Heard at 60 though it happened at 35, from racers who were not away, so it does not count.
    for (const int racer : {1, 2}) match.Lap(racer, racer == 1 ? 2 : 1, 35, 25);
    EXPECT_EQ(RaceController::instance->GetPlayerCircleNumber(match.Player(1)), 1) << "he was here all the time";
    match.IsBack(1, 25, 55);
    RaceController::instance->playersRace[1]->isOutdated = false;
    // The same report counts now, as 35 lies between 25 and 55, when he was away. The absence
    // alone is enough, even with isOutdated taken back.
    match.Lap(1, 2, 35, 25);
    EXPECT_EQ(RaceController::instance->GetPlayerCircleNumber(match.Player(1)), 2);
  });
}

TEST(Race, WhoComesBackSaysHowFarHeIs) {
  TestRace match;
  match.In(0, [&] {
    RaceController& race = *RaceController::instance;
    PlayerBehavior& racer = match.Player(1);
    match.Lap(1, 1, 20);
    // Gives laps and checkpoints as they stand after the report, so a refused one shows the old
    // values.
    const auto told = [&](int laps, int point, float time) {
      race.LearnProgress(racer, laps, point, time);
      return Join(race.GetPlayerCircleNumber(racer), " ", race.GetPlayerCheckPointNumber(racer));
    };
    static_cast<ShortRace&>(race).HasRunFor(100);
    EXPECT_EQ(told(1, 2, 50), "1 0") << "he was never away";
    match.IsBack(1, 21, 100);
    // A lap has only three checkpoints and the race only two laps, so this and the next report are
    // refused. Neither uses up his chance to report.
    EXPECT_EQ(told(1, 4, 50), "1 0");
    EXPECT_EQ(told(9, 0, 21), "1 0");
    EXPECT_EQ(told(1, 2, 50), "1 2");
    match.Pass(1, 3, 60);
    // The report that was believed ended his being outdated, so a later one changes nothing until
    // the mark is set again.
    EXPECT_EQ(told(0, 0, 0), "1 3") << "one goes on from there";
    race.playersRace[1]->isOutdated = true;
    EXPECT_EQ(told(0, 0, 0), "0 0") << "his game has begun anew";
  });
}

TEST(Race, WritesTimes) {
  TestRace match;
  match.In(0, [] {
    RaceController& race = *RaceController::instance;
    race.gameIsEnded = true;
    // 83.45 seconds are written as one minute and 23.45, and a time of 0, which stands for no
    // finish, as dashes.
    race.raceResult = {{"", "", 9.5f}, {"", "", 12.05f}, {"", "", 83.45f}, {"", "", 0}};
    std::string times;
    for (const PlayerInfoPanelParams& row : RaceGameMode().GetPlayersList()) times += row.state2 + " ";
    EXPECT_EQ(times, "09.50 12.5 01:23.45 --- ");
  });
}

TEST(Race, TellsAPlaceOnlyOnceAllCanHaveBeenHeard) {
  TestRace match;
  std::vector<int> places;
  match.In(0, [&] {
    MountContent();
    DefaultGameMode::OnRoundEndResultParams.Add(SceneObject::Create("results"),
                                                [&](const auto& result) { places.push_back(result.place); });
  });
  match.SetOnline(0, false);
  match.Seconds(4);
  // He drives the whole race by himself while cut off. The others may have finished before him
  // without his knowing, so no place is told yet.
  match.In(0, [] {
    RaceController& race = *RaceController::instance;
    for (int lap = 0; lap < race.circleCount; ++lap) {
      for (const Ref<RaceCheckPoint>& point : race.checkPoints) race.CheckPointPassed(*point);
      race.CirclePassed();
    }
  });
  match.Seconds(5);
  EXPECT_EQ(places, std::vector<int>());
  match.SetOnline(0, true);
  while (match.Ask(0, Network::IsCutOff)) match.Step();
  match.In(0, [&] {  // who was before him all the time
    // The laps end at 20 and 31, long before his own, which he drove after more than 100 seconds.
    // So he comes second.
    for (const int lap : {1, 2}) match.Lap(1, lap, 9 + lap * 11.0f);
    RaceController::instance->AddEndRaceResult(match.Player(1), match.Player(1).nick(), 31);
  });
  match.Seconds(1);
  EXPECT_EQ(places, std::vector{2});
}

TEST(Race, PaysWhoIsLostForTheLapsBehindHim) {
  TestRace match;
  match.In(0, [] {
    MountContent();
    RaceController& race = *RaceController::instance;
    // Tries to pay and returns what it brought, so a refusal shows as 0.
    const auto lose = [] {
      const int before = settings::CashCount();
      LocalRound::PayForLost(Network::Time());
      return settings::CashCount() - before;
    };
    for (const Ref<RaceCheckPoint>& point : race.checkPoints) race.CheckPointPassed(*point);
    race.CirclePassed();
    const float asTheLast = RewardGenerator().GetRewardCash(TypeGame::race, 3, 3, 0, 0).rewardAmount;
    // One lap of two is behind him, so he gets half of what the last of three would earn. The
    // tolerance of 1 allows for rounding to whole coins.
    EXPECT_NEAR(lose(), asTheLast / 2, 1);
    EXPECT_EQ(lose(), 0) << "he is paid already";
    race.enableMove = true;
    EXPECT_EQ(lose(), 0) << "or by his finish";
  });
}
