#pragma once

#include <map>
#include <string>

#include "engine/maths/Vector.h"

/// In words, or a place that copies reach a little later.
struct Answer {
  std::string words;
  Vector3 place = {};
  bool isHeard = true;  // else that player or vehicle is too far away for this game to hear details

  bool AgreesWith(const Answer& other) const;
  std::string ToString() const;
};

/// By the topic and whom it is about: {"life", "Bob"}.
using Fact = std::pair<std::string, std::string>;

/// What a game tells of its match: the one whose thread asks.
std::map<Fact, Answer> TellOfMatch();
