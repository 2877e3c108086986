/*
 * Leads the friends' devices through their screens, one by one or as a company. Call brings a
 * player and makes him a friend of the others, on which the rest builds. PlayTogether and Meet
 * first bring everybody home and settle; then the one forms a party if need be and lets its leader
 * choose, while the other dissolves the parties and lets each friend choose. Gather checks that
 * the common match has begun. A friend who finds no way home, or a match that ends at once,
 * throws.
 */
#include "tours/companions/Company.h"

#include "backend/ZAVServer.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/network/Room.h"
#include "progression/levels/LevelManager.h"
#include "social/friends/FriendsController.h"
#include "social/party/ConnectPartyController.h"
#include "support/TourParties.h"

namespace {
constexpr double usualFrame = 0.2;  // seconds, which makes minutes cheap
}

// --- One of them ---

bool IsInLobby() { return Scenes::Active() == "Lobby" && OnScreen("Start/Play").In("main menu").Point(); }

bool MayLead(const Player& who) {
  return who.Ask([] {
    const std::array notices{"Friends/FollowsLeader", "Friends/LeaderSearches", "Friends/LeaderPlays"};
    return IsInLobby() && std::ranges::none_of(notices, [](OnScreen notice) { return notice.IsShown(); });
  });
}

void Choose(Tour& tour, Player who, TypeGame mode) {
  tour.frameSeconds = 1 / 15.0;  // the cards are drawn by a finger
  try {
    who.ChooseMode(mode);
  } catch (const std::exception&) {
    // A failure counts while he may still lead. Otherwise he follows somebody by now or is out of
    // the lobby, and the choice was no longer his.
    if (MayLead(who)) throw;
  }
  tour.frameSeconds = usualFrame;
}

/// His leader may take him along meanwhile.
bool TapAmongFriends(Player who, const char* tab, const std::string& chosen, const OnScreen& button) {
  constexpr double patience = 3;  // the window may ask the backend first
  if (!who.Ask(IsInLobby)) return false;
  // The chain stops at the first thing that is not offered. An empty chosen skips the friend's
  // row, as leaving the party needs none.
  const bool isOffered = who.TapIfOffered("Friends/Friends", patience) &&
                         who.TapIfOffered(OnScreen(tab).In("tabs"), patience) &&
                         (chosen.empty() || who.TapIfOffered(chosen, patience)) && who.TapIfOffered(button, patience);
  // Pressed in either case, since the window may be open even if the last button was missing.
  who.Press("Escape");
  return isOffered;
}

bool TapWayOut(Player who) {
  for (const char* way : {"Lobby/Cancel", "Hud/Leave", "Hud/ToLobby", "Lobby/Ok"})
    if (who.TapIfOffered(way)) return true;
  who.Press("Escape");  // opens the pause, or closes a window
  return false;
}

// --- All of them ---

Company::Company(Tour& wanted) : tour(wanted) {
  tour.frameSeconds = usualFrame;
  for (const char* name : {"Ada", "Bob"}) Call(name);
}

Player Company::Call(const std::string& name) {
  const std::vector<Player> players = tour.Players();
  if (const auto found = std::ranges::find(players, name, &Player::Name); found != players.end()) return *found;
  auto who = std::ranges::find(friends, name, &Player::Name);
  const auto opensAllModes = [](const std::string&) { LevelManager::SetCurrentLevel(1000); };
  // Newcomers go to the end, so friends keeps the order of arrival, and its front is Ada, whom the
  // constructor calls first.
  if (who == friends.end()) who = friends.insert(who, tour.Veteran({.name = name, .stored = opensAllModes}));
  else who->Restart();
  for (Player one : tour.Players()) one.RestoreLink();  // without one no game starts, and nobody becomes a friend
  who->GoToLobby();
  _ids[name] = who->Ask([] { return ZAVServer::idPlayer; });
  for (const Player& one : tour.Players())  // whoever asks one that has asked him is his friend
    one.Read([&] {
      // Needs the newcomer's id in _ids already. When Cleo comes to Ada and Bob, these two ask her
      // and she asks them. A restart repeats it.
      for (const auto& [other, id] : _ids)
        if (other == name || one.Name() == name) FriendsController::instance->InviteFriend(id);
    });
  return *who;
}

// The other must have come through Call before, else _ids.at throws.
bool Company::IsMate(const Player& who, const std::string& other) const {
  return who.Ask(
      [&] { return std::ranges::count(ConnectPartyController::Instance().listGroupPlayerId, _ids.at(other)) > 0; });
}

void Company::PlayTogether(TypeGame mode) {
  ComeHome();
  if (friends.front().Ask(PartySize) < std::ssize(friends)) FormParty();
  // Found by what the screens show, since a party left from earlier moments may have another
  // leader than the first friend.
  const auto leader = std::ranges::find_if(friends, MayLead);
  if (leader == friends.end()) throw std::runtime_error("nobody leads the party");
  Choose(tour, *leader, mode);
  Gather();
}

void Company::Meet(TypeGame mode) {
  ComeHome();
  LeaveParties();
  for (const Player& who : friends) Choose(tour, who, mode);
  Gather();
}

void Company::ComeHome() {
  constexpr double patience = 60;
  for (Player& who : friends) {
    // Everybody in friends is known, so Call adds nobody here, and the reference of this loop
    // stays valid.
    Call(who.Name());
    who.RestoreLink();
    for (const double end = tour.Time() + patience; !who.Ask(IsInLobby); tour.Wait(1)) {
      if (tour.Time() > end) throw std::runtime_error(who.Name() + " finds no way into the lobby");
      TapWayOut(who);
    }
  }
  Settle();
}

void Company::LeaveParties() {
  for (const Player& who : friends) TapAmongFriends(who, "Friends/Friends", "", "leave the party");
  invitations.clear();
  Settle();
}

void Company::FormParty() {
  LeaveParties();
  Player host = friends.front();
  host.Tap("Friends/Friends");
  for (Player& guest : friends) {
    if (guest.Name() == host.Name()) continue;
    InviteToParty(host, guest);
    guest.Tap("join");
  }
  host.WaitUntil("all are in the party", [&] { return PartySize() == std::ssize(friends); });
  host.Press("Escape");
}

/// In the same match, which goes on.
void Company::Gather() {
  const auto play = [&] { return PlaysRound() && Room::PlayerCount() >= std::ssize(friends); };
  for (Player& who : friends) who.WaitUntil("all play together", play, 60);
  tour.Pass(10);
  // A second look after ten seconds tells a match that goes on from one that ends at once.
  for (const Player& who : friends)
    if (!who.Ask(play)) throw std::runtime_error("their match ends as it begins");
}
