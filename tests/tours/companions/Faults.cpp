/*
 * Checks that the friends' games, their leaders and the backend agree on who goes with whom, and
 * that nobody is stuck. Tell reads one game, PartiesOnBackend asks the backend through the first
 * player's game, and FindFaults compares the two and then each follower with his leader. Settle
 * repeats this until nothing is found or its patience ends, so a passing disagreement is no fault.
 */
#include "backend/ZAVServer.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/http/Http.h"
#include "engine/http/HttpForm.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/text/JsonMember.h"
#include "match/rounds/RoomTimer.h"
#include "modes/royale/BrawlfieldsController.h"
#include "social/party/ConnectPartyController.h"
#include "tours/companions/Company.h"

/// All that one can tell of himself.
struct Company::Account {
  std::vector<std::string> party;  // the leader first; empty for who is alone
  std::string scene, room;
  bool isInMatch = false;
  bool playsRound = false;
  bool isAlone = false;  // in his room

  bool IsInLobby() const { return scene == "Lobby"; }
};

bool PlaysRound() {
  if (!PlayerBehavior::MyPlayer()) return false;
  if (BrawlfieldsController::instance) return bool(BrawlfieldsController::StartOfMatch());
  // In a mode without a round timer, having a player of his own is enough.
  return !RoomTimer::instance || RoomTimer::IsRoundRunning();
}

namespace {

std::string Plus(const std::vector<std::string>& names) {
  std::string text;
  for (const std::string& name : names) text += (text.empty() ? "" : "+") + name;
  return text.empty() ? "nobody" : text;
}

/// Says whether he can then go on.
bool CloseWindows(Player who) {
  constexpr int mostWindows = 4;
  // Four presses at the most, with a look before each and a last one after the fourth.
  for (int closed = 0; !who.Ask(IsInLobby); ++closed) {
    if (closed == mostWindows) return false;
    who.Press("Escape");
  }
  return true;
}

}  // namespace

Company::Account Company::Tell(const Player& who) const {
  Account account;
  who.Read([&] {
    // The outer loop keeps the order of the game's own list, on which the place of the leader
    // depends. Ids that belong to none of the friends are left out.
    for (const std::string& id : ConnectPartyController::Instance().listGroupPlayerId)
      for (const auto& [name, known] : _ids)
        if (id == known) account.party.push_back(name);
    if (account.party.size() < 2) account.party.clear();
    account.scene = Scenes::Active();
    if (!Network::IsOffline()) account.room = Room::Name();
    account.isInMatch = bool(PlayerBehavior::MyPlayer());
    account.playsRound = PlaysRound();
    account.isAlone = Room::PlayerCount() < 2;
  });
  return account;
}

/// Their numbers, as friends see them.
std::map<std::string, std::string> Company::PartiesOnBackend() const {
  std::shared_ptr<HttpRequest> request;
  // Needs at least one running game, which FindFaults makes sure of beforehand.
  tour.Players().front().Read([&] {
    std::string ids;
    for (const auto& [name, id] : _ids) ids += id + ",";
    const HttpForm form = HttpForm().Add("action", "get_players_info").Add("id", ZAVServer::idPlayer).Add("ids", ids);
    request = ZAVServer::Post(form);
  });
  while (!request->isDone) tour.Wait(tour.frameSeconds);
  const std::optional<Json> reply = ReadJson(request->body);
  if (!reply) throw std::runtime_error("the backend does not answer");
  std::map<std::string, std::string> parties;
  for (const Json& player : reply->at("players"))
    for (const auto& [name, id] : _ids)
      if (id == MemberAsText(player, "id")) parties[name] = MemberAsText(player, "group_id");
  return parties;
}

Differences Company::FindFaults() const {
  Differences found;
  const std::vector<Player> players = tour.Players();
  if (players.empty()) return found;
  std::map<std::string, Account> accounts;
  for (const Player& who : players) accounts[who.Name()] = Tell(who);
  std::map<std::string, std::string> numbers = PartiesOnBackend();
  // A lone search may go on for want of strangers, but not two at once: if Ada and Bob, both
  // without a party, stay in "Connected", each is told as waiting.
  const bool areSeveralSearching =
      std::ranges::count_if(accounts, [](const auto& entry) { return entry.second.scene == "Connected"; }) > 1;

  for (const Player& who : players) {
    const Account& mine = accounts[who.Name()];
    const auto tell = [&](const char* fault, auto... details) {
      found.insert(Join(fault, ": ", who.Name(), " ", details...));
    };

    std::vector<std::string> party = mine.party, mates;
    // Friends whose games are closed count here too. One whom the backend has left out gets an
    // empty number, which matches nobody.
    for (const auto& [name, number] : numbers)
      if (!number.empty() && number == numbers[who.Name()]) mates.push_back(name);
    if (mates.size() < 2) mates.clear();
    // The mates come in the order of their names, so the copy is sorted to match; mine.party keeps
    // its order, for the leader is its front.
    std::ranges::sort(party);
    if (party != mates) tell("the backend knows another party", Plus(party), ", not ", Plus(mates));

    const bool seeksStrangers = mine.scene == "Connected" && party.empty() && !areSeveralSearching;
    const bool leads = party.empty() || mine.party.front() == who.Name();
    if (!mine.isInMatch && !mine.IsInLobby() && !seeksStrangers) tell("somebody waits", "in ", mine.scene);
    if (mine.isInMatch && !mine.playsRound && !mine.isAlone) tell("somebody waits for a round", "in ", mine.scene);
    // The windows are closed first, as MayLead wants a lobby with nothing open. This presses
    // Escape on his device, so the search for faults does change the screens.
    if (mine.IsInLobby() && !CloseWindows(who)) tell("somebody cannot touch Play");
    else if (mine.IsInLobby() && leads && !MayLead(who)) tell("somebody who leads may not begin a match");
    if (leads) continue;

    // Accounts exist for running games alone. Without this check the lookup below would make up an
    // empty account for the leader.
    if (!accounts.contains(mine.party.front())) {
      tell("somebody follows one who is gone");
      continue;
    }
    const Account& leader = accounts[mine.party.front()];
    const auto left = leftRooms.find(who.Name());
    // The excuse holds for the very match that he has left: once his leader is in another room, he
    // has to follow again.
    const bool hasLeft = mine.IsInLobby() && left != leftRooms.end() && left->second == leader.room;
    if (leader.party != mine.party) tell("somebody knows another party than his leader", Plus(mine.party));
    if (leader.isInMatch && mine.room != leader.room && !hasLeft && !mine.playsRound)
      tell("somebody is not with his leader", "in ", mine.scene, ", not in ", leader.scene);
  }
  return found;
}

void Company::Settle() {
  constexpr double pauseOfPolls = 22, patience = 200;
  for (Player who : tour.Players()) who.RestoreLink();
  tour.Pass(pauseOfPolls);
  Differences found = FindFaults();
  // Looks again after each pause of five seconds, for up to 200 seconds. Each look replaces the
  // former findings, so what enters faults is what the last one still found.
  for (const double end = tour.Time() + patience; !found.empty() && tour.Time() < end; found = FindFaults()) {
    for (Player who : tour.Players()) who.TapIfOffered("Hud/PlayOn");  // once he has read his results
    tour.Wait(5);
  }
  faults.merge(found);
}
