/*
 * Checks who gets which place and pay when the sides of a battle royale fall, leave or kill each
 * other. RoyaleOf starts one game per letter, joins equal letters into parties and begins the
 * round in each. The place reported by the round's end is then kept in `places`, and the tests
 * kill or remove players and compare it. Cash and points are asked of the games themselves. Time
 * has to pass between blows and checks, as deaths and results travel through the room.
 */
#include "engine/network/Room.h"
#include "engine/widgets/Label.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/GameRoundStatistic.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/royale/PlayersAliveControll.h"
#include "modes/zone/KillSphere.h"
#include "social/party/ConnectPartyController.h"
#include "support/TestMatch.h"

namespace {

/// A battle royale that has begun, without land and plane. Each letter is the party of a player.
class RoyaleOf : public TestMatch {
 public:
  // The vector gets its full size here and must keep it, since the handlers added in Begin hold
  // references to its elements.
  explicit RoyaleOf(const std::string& parties)
      : TestMatch(static_cast<int>(parties.size()), TypeGame::Brawlfields), places(parties.size()) {
    SpawnAll();
    In(0, [] { Room::Set("IsPartyRoom", true); });
    std::map<char, std::vector<int>> members;
    for (int game = 0; game < std::ssize(parties); ++game) members[parties[game]].push_back(game);
    // A letter that occurs once stays a single player, without a party.
    for (const auto& [party, games] : members)
      if (games.size() > 1) FormParty(*this, games, party);
    // The round begins after the parties have been formed, as the sides are counted at its start.
    for (int game = 0; game < std::ssize(parties); ++game) In(game, [this, game] { Begin(places[game]); });
    Seconds(6);
  }

  void Kill(int game) {
    In(game, [] { PlayerBehavior::MyPlayer()->DieBy(); });
  }

  std::vector<int> places;  // 0 until it stands

 private:
  static void Begin(int& place) {
    SceneObject& royale = SceneObject::Create("royale");
    // Inactive until label and kill sphere are in place, so the controllers do not start without
    // them.
    royale.SetActive(false);
    PlayersAliveControll& players = royale.Add<PlayersAliveControll>();
    players.countOfPlayers = royale.Add<Label>();
    royale.Add<BrawlfieldsController>().killSphere = royale.Add<KillSphere>();
    royale.SetActive(true);
    BrawlfieldsController::OnRoundEndResultParams.Add(royale, [&place](const auto& result) { place = result.place; });
    // Comes last: the components are active by now and the result already has its listener.
    players.SetNumberOfPlayersStarted();
  }
};

std::string PlayersLeft() { return PlayersAliveControll::instance->countOfPlayers->text; }

TEST(SidesOfARoyale, OfTwoPartiesThatFallShortlyAfterOneAnotherOneHasWon) {
  RoyaleOf match("aabb");
  match.Kill(0);
  match.Kill(1);
  match.Seconds(1);
  // Two are left in the eyes of a fallen player as well as a living one.
  for (const int game : {0, 3}) EXPECT_EQ(match.Ask(game, PlayersLeft), "2");
  // The second party falls too before the result is settled. It outlived the first, so it keeps
  // the win though nobody is alive.
  match.Kill(2);
  match.Kill(3);
  match.Seconds(12);
  EXPECT_EQ(match.places, (std::vector{2, 2, 1, 1}));
}

TEST(SidesOfARoyale, AllSeeWhoHasKilledHoweverFarAway) {
  RoyaleOf match("abcd");
  const int killer = match.Ask(1, [] { return PlayerBehavior::MyPlayer()->viewId(); });
  const auto copy = [=] { return GameController::instance->FindPlayerViewId(killer); };
  // The fourth game no longer follows the killer's copy, as with a player who is far away. The
  // kill must still be credited to that copy.
  match.In(3, [&] { copy()->UnsubscribeOnPlayer(); });
  match.In(0, [=] { PlayerBehavior::MyPlayer()->DieBy(killer); });
  match.Seconds(1);
  for (const int game : {1, 2, 3})
    EXPECT_EQ(match.Ask(game, [&] { return GameController::instance->CurrentGameMode().PointsOf(*copy()); }), 1)
        << game;
}

TEST(SidesOfARoyale, OfTheLastTwoWhoKillEachOtherOneHasWon) {
  // The pair names the two who die last. In "aabb" these are 1 and 3, so each party has already
  // lost one and falls with its last member.
  for (const auto& [parties, last] : {std::pair("ab", std::pair(0, 1)), {"abc", {1, 2}}, {"aabb", {1, 3}}}) {
    RoyaleOf match(parties);
    // With this delay, each of the two dies before news of the other's death has arrived, so the
    // games must still agree on one winner.
    match.delay = 0.1;
    for (int game = 0; game < std::ssize(match.places); ++game)
      if (game != last.first && game != last.second) match.Kill(game);
    match.Seconds(1);
    match.Kill(last.first);
    match.Kill(last.second);
    match.Seconds(12);
    std::vector<int> places{match.places[last.first], match.places[last.second]};
    // Either may win, so the places are compared without regard to who has which.
    std::ranges::sort(places);
    EXPECT_EQ(places, (std::vector{1, 2})) << parties;
  }
}

/// He need not watch his mates for minutes, nor wait until he dies. If he has done nothing, the time counts.
TEST(SidesOfARoyale, WhoFallsBeforeHisMatesAndLeavesIsPaidForThePlaceTheyHaveByThen) {
  // The rows are: dead and has fought, still waiting for help and has fought, dead without a
  // fight. The last one gets the place, but no pay.
  for (const auto& [isDead, hasFought] : {std::pair(true, true), {false, true}, {true, false}}) {
    RoyaleOf match("aabc");
    match.Kill(0);
    match.Kill(3);
    match.Seconds(1);
    match.In(0, [&] {
      GameRoundStatistic::Instance().DamagePerRound = hasFought ? 50 : 0;
      if (isDead) PlayerBehavior::MyPlayer()->SetCurrentResurrectionHP(0);  // nobody has helped him up
    });
    match.Seconds(6);
    const int cash = match.Ask(0, settings::CashCount);
    // His mate still lives, so his side has no place yet.
    EXPECT_EQ(match.places[0], 0);
    // The second tap must not pay again. The place is 2, because "c" has fallen and just "b"
    // stands against his party.
    for (int taps = 0; taps < 2; ++taps) match.In(0, [] { GameController::OnExitToMenu(); });
    EXPECT_EQ(match.places[0], 2);
    const int paid = match.Ask(0, settings::CashCount);
    EXPECT_EQ(paid > cash, hasFought);
    // Now his side is out for good, which would be a second occasion to pay him.
    match.Kill(1);
    match.Seconds(6);
    EXPECT_EQ(match.Ask(0, settings::CashCount), paid) << "nobody is paid twice";
  }
}

/// Whatever ends it then: one blow may be the first and the last, and the zone takes those who are hurt.
TEST(SidesOfARoyale, WhoWasHitHasFought) {
  constexpr int zone = PlayerBehavior::KilledByZone;
  struct Life {
    float hitByAnother;
    std::optional<int> end;  // who takes the rest; 0: himself
    bool hasFought;
  };
  // `hit` is the damage done by the second player, and an empty `end` means that this blow already
  // kills. A hit of 10 counts as a fight even if the zone or he himself does the rest. Without a
  // hit neither does.
  for (const auto& [hit, end, hasFought] :
       {Life{1000, {}, true}, {10, zone, true}, {10, 0, true}, {0, zone, false}, {0, 0, false}}) {
    RoyaleOf match("abc");
    match.In(1, [&] {
      if (hit > 0)
        match.Player(0).GetDamage(hit, DamageType::Special, PlayerBehavior::MyPlayer()->viewId(), {}, std::nullopt, 1,
                                  "");
    });
    // The hit is dealt in the other game and needs this time to reach the victim before the final
    // blow.
    match.Seconds(1);
    match.In(0, [&] {
      PlayerBehavior& me = *PlayerBehavior::MyPlayer();
      if (end) me.GetDamage(1000, DamageType::Special, *end == 0 ? me.viewId() : *end, 1);
      EXPECT_TRUE(me.isDead());
      EXPECT_EQ(BrawlfieldsController::instance->PartTaken(), hasFought) << hit << ", " << end.value_or(1);
    });
  }
}

TEST(SidesOfARoyale, NobodyIsPaidForAWinIfTheOthersLeftBeforeAFight) {
  for (const bool haveFought : {false, true}) {
    RoyaleOf match("abc");
    if (haveFought)
      match.In(0, [] {
        // He hurts the copies of the others, which is enough for a fight though nobody dies.
        for (const Ref<PlayerBehavior>& player : GameController::Players())
          if (!player->isMine())
            player->GetDamage(10, DamageType::Special, PlayerBehavior::MyPlayer()->viewId(), {}, std::nullopt, 1, "");
      });
    match.Seconds(1);
    const int cash = match.Ask(0, settings::CashCount);
    for (const int game : {1, 2}) match.In(game, Network::LeaveRoom);
    match.Seconds(10);
    // The round counts as settled in both cases. Without a fight it is closed with no place and no
    // cash.
    EXPECT_TRUE(match.Ask(0, [] { return BrawlfieldsController::instance->IsPaid(); }));
    EXPECT_EQ(match.places[0], haveFought ? 1 : 0);
    EXPECT_EQ(match.Ask(0, settings::CashCount) > cash, haveFought);
  }
}

/// The backend ends a party whose member quits, before the room server has given him up.
TEST(SidesOfARoyale, StayAsTheyWereAtTheStart) {
  RoyaleOf match("aabb");
  // He leaves the party but not the room, and both he and an opponent must still count two sides.
  match.In(0, [] { ConnectPartyController::Instance().LeaveParty(); });
  for (const int game : {0, 2})
    EXPECT_EQ(match.Ask(game, [] { return PlayersAliveControll::instance->CountPlayerOrTeam(); }), 2);
}

TEST(SidesOfARoyale, ArePartiesAndSinglePlayers) {
  RoyaleOf match("aabc");
  match.Kill(2);
  match.Seconds(6);
  // "b" is the first of three sides to fall, so it is third. The others are still playing and have
  // no place.
  EXPECT_EQ(match.places, (std::vector{0, 0, 3, 0}));
}

}  // namespace
