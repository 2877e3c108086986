/*
 * Works out a follower's next step from a snapshot of plain fields; nothing is kept between calls,
 * so equal fields give equal answers.
 */
#include "social/party/Whereabouts.h"

bool Whereabouts::IsLeftBehind() const {
  return isFollower && place == Place::Match && hasFollowedHere && !isLeaderHere && !playsRound;
}

bool Whereabouts::StaysAway() const { return isFollower && place == Place::Match && !isLeaderHere && !IsLeftBehind(); }

NextStep Whereabouts::Next() const {
  constexpr double patience = 20, shortPatience = 5;
  if (!isFollower) return NextStep::Stay;
  switch (place) {
    case Place::OnTheWay:
      break;
    case Place::Search:
      return NextStep::ToLobby;  // his leader looks for a match
    case Place::Match:
      if (!IsLeftBehind()) break;
      // With the leader expected back or results being read, 12 seconds alone still mean Stay;
      // otherwise 12 exceeds 5 and he goes to the lobby. Exactly 5 or 20 is not yet enough.
      return secondsWithoutLeader > (isLeaderExpected || readsResults ? patience : shortPatience) ? NextStep::ToLobby
                                                                                                  : NextStep::Stay;
    case Place::Lobby:
      if (leadersMatch == LeadersMatch::None) break;
      if (leadersMatch == LeadersMatch::Sought) return NextStep::Wait;
      if (hasTried) return NextStep::Choose;
      return isBusy ? NextStep::Wait : NextStep::ToLeader;
  }
  return NextStep::Stay;
}
