#pragma once

#include <array>
#include <map>

#include "support/Sequences.h"

/// Those who play one match. Their games may be closed or put aside, and their links broken.
struct Players {
  static constexpr std::array names{"Ada", "Bob", "Cleo", "Dan"};

  Tour& tour;
  TourStart start;
  std::vector<Player> all = {};  // who have come, ever
  struct Absence {
    double end = 0;        // by the tour's clock
    bool isAside = false;  // his device, on which he does nothing meanwhile
  };
  std::map<std::string, Absence> absences = {};

  bool IsThere(const std::string& name) const;
  bool IsAside(const std::string& name) const;
  /// Comes, or comes back.
  Player Call(const std::string& name);
  /// Those whose time away is over, or all.
  void BringBack(bool areAll = false);
  /// Whether a room still waits for somebody whose game ended without a word.
  bool IsGoneOneAwaited() const;
  /// Until who has died lives again, what was thrown has gone off, and the next round runs.
  void Rest();

  /// From wherever they are, by the lobby: friends with the first of them, and each of the others alone.
  void Meet(TypeGame mode, const std::vector<std::vector<std::string>>& parties);

  Differences faults = {};  // that showed on the way
};

/// What one of them does. It says whether it came about: his screen, or his state, may not let him.
struct Doing {
  std::string name;
  std::function<bool(Players&, Player)> live;
  int weight = 1;  // how often it is drawn
};
const std::vector<Doing>& Deeds();
/// What one can do besides in a battle royale.
const std::vector<Doing>& DeedsInRoyale();

/// From the plane of a battle royale onto one meadow.
void LandTogether(Players& players);
