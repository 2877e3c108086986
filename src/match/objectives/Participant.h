#pragma once

#include <string>

#include "engine/text/Text.h"
#include "foundation/Team.h"

/// A team, as one who scores.
struct MatchTeam {
  Team team = Team::None;

  std::string GetIdParticipant() const { return ToText(team); }
};

/// Whoever scores victory points or holds a control point. A player, a MatchTeam or an id stands where one is asked
/// for.
struct Participant {
  Participant(std::string id) : id(std::move(id)) {}
  Participant(const char* id) : id(id) {}
  template <typename T>
    requires requires(const T& who) { who.GetIdParticipant(); }
  Participant(const T& who) : id(who.GetIdParticipant()) {}

  std::string id;  // the player's on the backend, or the name of the team
};
