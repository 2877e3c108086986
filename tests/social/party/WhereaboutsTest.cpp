/*
 * Checks, without a scene or a network, how Whereabouts turns plain facts about a follower and his
 * leader into the next step: stay, wait, go to the leader, go to the lobby or let him choose. Two
 * starting points are used, one in the lobby and one in a match, and Next() is asked again after
 * changing a copy of them.
 */
#include <gtest/gtest.h>

#include "engine/text/Text.h"
#include "social/party/Whereabouts.h"

TEST(Whereabouts, DecideWhereAFollowerBelongs) {
  using Match = Whereabouts::LeadersMatch;
  using Place = Whereabouts::Place;
  using enum NextStep;

  const Whereabouts lobby{.isFollower = true, .place = Place::Lobby, .leadersMatch = Match::Open};
  // Works on a copy, so the expectations do not depend on their order.
  const auto inLobby = [&](auto change) {
    Whereabouts now = lobby;
    change(now);
    return now.Next();
  };
  EXPECT_EQ(lobby.Next(), ToLeader) << "also after a crash, or if a broken link has cost him the match";
  EXPECT_EQ(inLobby([](auto& now) { now.isFollower = false; }), Stay);
  EXPECT_EQ(inLobby([](auto& now) { now.leadersMatch = Match::None; }), Stay);
  EXPECT_EQ(inLobby([](auto& now) { now.leadersMatch = Match::Sought; }), Wait);
  EXPECT_EQ(inLobby([](auto& now) { now.isBusy = true; }), Wait) << "he reads what his new level brings";
  EXPECT_EQ(inLobby([](auto& now) { now.hasTried = true; }), Choose);
  // Having tried outranks being busy, which alone would give Wait.
  EXPECT_EQ(inLobby([](auto& now) { now.hasTried = now.isBusy = true; }), Choose) << "his link breaks in the lobby";
  EXPECT_EQ(inLobby([](auto& now) { now.place = Place::OnTheWay; }), Stay);
  EXPECT_EQ(inLobby([](auto& now) { now.place = Place::Search; }), ToLobby) << "he searched before he had a leader";

  const Whereabouts match{
      .isFollower = true, .place = Place::Match, .hasFollowedHere = true, .secondsWithoutLeader = 10};
  const auto inMatch = [&](auto change) {
    Whereabouts now = match;
    change(now);
    return now.Next();
  };
  EXPECT_EQ(match.Next(), ToLobby) << "his leader has left it";
  EXPECT_EQ(inMatch([](auto& now) { now.secondsWithoutLeader = 4; }), Stay);
  EXPECT_EQ(inMatch([](auto& now) { now.isLeaderHere = true; }), Stay);
  EXPECT_EQ(inMatch([](auto& now) { now.hasFollowedHere = false; }), Stay) << "with another friend, or in training";
  EXPECT_EQ(inMatch([](auto& now) { now.playsRound = true; }), Stay) << "he is paid for it first";
  EXPECT_FALSE(match.StaysAway());
  // Each of these two values alone makes him stay away from his leader.
  for (const auto& [reason, value] :
       {std::pair(&Whereabouts::hasFollowedHere, false), {&Whereabouts::playsRound, true}}) {
    Whereabouts now = match;
    now.*reason = value;
    EXPECT_TRUE(now.StaysAway());
  }
  // These two only put the return off: after 10 seconds he still stays, after 21 he goes.
  for (const auto reason : {&Whereabouts::readsResults, &Whereabouts::isLeaderExpected}) {
    EXPECT_EQ(inMatch([&](auto& now) { now.*reason = true; }), Stay);
    EXPECT_EQ(inMatch([&](auto& now) { now.*reason = true, now.secondsWithoutLeader = 21; }), ToLobby);
  }
}
