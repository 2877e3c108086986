#pragma once

#include <map>

#include "foundation/TypeGame.h"
#include "support/Sequences.h"

/// Two friends or more, with a device each. Their games may be closed, and their links broken.
class Company {
 public:
  static constexpr std::array names{"Ada", "Bob", "Cleo", "Dan"};
  struct Invitation {
    std::string host;
    bool stands = true;  // until he takes it back
  };

  explicit Company(Tour& tour);

  Tour& tour;
  std::vector<Player> friends;                    // those who have come, ever
  std::map<std::string, Invitation> invitations;  // that are still to be answered, by their guests
  std::map<std::string, std::string> leftRooms;   // the match that each has left by himself
  Differences faults;                             // what nobody may find

  // --- What they do (Company.cpp) ---
  /// Starts his game, should it be closed. Whoever comes for the first time is a friend of all others.
  Player Call(const std::string& name);
  bool Knows(const std::string& name) const { return _ids.contains(name); }
  /// As his game knows it.
  bool IsMate(const Player& who, const std::string& other) const;
  /// From wherever they are: back into the lobby, into one party, and with its leader into a match.
  void PlayTogether(TypeGame mode);
  /// The same without a party: each chooses it for himself.
  void Meet(TypeGame mode);

  // --- What must hold (Faults.cpp) ---
  /// After a while all agree who goes with whom, and nobody waits.
  void Settle();

 private:
  void ComeHome();
  void LeaveParties();
  void FormParty();
  void Gather();

  struct Account;
  Account Tell(const Player& who) const;
  std::map<std::string, std::string> PartiesOnBackend() const;
  Differences FindFaults() const;

  std::map<std::string, std::string> _ids;  // on the backend, by their names
};

/// In the game whose thread asks, with nothing open.
bool IsInLobby();
/// In a match that has begun.
bool PlaysRound();
/// There, unless he follows somebody.
bool MayLead(const Player& who);
/// From the lobby; it is no fault if he comes into somebody's party meanwhile.
void Choose(Tour& tour, Player who, TypeGame mode);
/// What that tab of the friends' window offers, once that friend is chosen. Says whether it did.
bool TapAmongFriends(Player who, const char* tab, const std::string& chosen, const OnScreen& button);
/// Towards the lobby, by what his screen offers now. Says whether that leaves a search or a match.
bool TapWayOut(Player who);
