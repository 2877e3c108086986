#pragma once

#include <cstdint>

/// What the next step of somebody is who follows the leader of his party.
enum class NextStep : uint8_t {
  Stay,  // where he is
  Wait,  // in the lobby, until his leader has a match, or he himself is ready for it
  ToLobby,
  ToLeader,  // into his match
  Choose     // whether he wants to: "Join" is offered
};

/// All that decides it. It is read anew in each frame; nobody commands a follower.
struct Whereabouts {
  enum class Place : uint8_t { OnTheWay, Lobby, Search, Match };
  enum class LeadersMatch : uint8_t { None, Sought, Open };

  bool isFollower = false;  // in a party that somebody else leads
  Place place = Place::OnTheWay;

  // In the lobby
  LeadersMatch leadersMatch = LeadersMatch::None;  // by the news; one that takes him no more is none
  bool hasTried = false;                           // he has left it by his own choice, or did not get in
  bool isBusy = false;                             // without a link, or he reads what his last match has brought

  // In a match
  bool hasFollowedHere = false;  // his leader was here, and not only others
  bool isLeaderHere = false;
  bool playsRound = false;
  bool isLeaderExpected = false;  // his link may be broken
  bool readsResults = false;
  double secondsWithoutLeader = 0;

  /// In a match that his leader has left, without a round that would hold him there.
  bool IsLeftBehind() const;
  /// In a match of his own choice, or in a round that he plays to its end: his leader need not wait for him.
  bool StaysAway() const;
  NextStep Next() const;
};
