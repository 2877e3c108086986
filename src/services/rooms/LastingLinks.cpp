/*
 * Keeps one lasting link for each game while the ways that carry it break and are replaced. What
 * arrives on a way is matched to its link and handed to the rooms; what the rooms say goes out
 * through Send, which also keeps a copy for each game in a room. When a way closes, the game's
 * entry can stay without one until a ticket brings a new way, which then gets what was not
 * confirmed. Advance must run regularly, since it ends games that stay away too long or leave too
 * much unconfirmed.
 */
#include "services/rooms/LastingLinks.h"

#include <algorithm>

#include "engine/crypto/Crypto.h"

// The rooms hold callbacks into this object. They are declared as the last member, so the maps
// that those callbacks use exist before them and outlive them.
LastingLinks::LastingLinks(Post post, std::function<void(int)> hangUp)
    : _post(std::move(post)),
      _hangUp(std::move(hangUp)),
      _rooms([this](std::span<const int> links, std::string_view message) { Send(links, message); },
             [this](int link) { HangUp(link); }) {}

bool LastingLinks::Knows(int way) const {
  const auto link = _links.find(way);
  return link != _links.end() && _rooms.Knows(link->second);
}

void LastingLinks::Advance(double time) {
  constexpr double pause = 0.5;
  _rooms.Advance(time);
  if (time < _nextCheck) return;
  _nextCheck = time + pause;
  GiveUpTheLost();
  GiveUpTheDeaf();
}

// --- Messages ---

void LastingLinks::Received(int way, std::string_view message, uint32_t address) {
  try {
    Take(way, message, address);
  } catch (const std::exception& e) {  // it is no game, and what it says here has no price
    _drops.Add(Time(), "a link from ", RoomServer::AddressText(address), " is given up: ", e.what());
    _hangUp(way);
  }
}

void LastingLinks::Take(int way, std::string_view message, uint32_t address) {
  MessageReader reader(message);
  const auto kind = reader.Number<MessageKind>();
  // Comes before the lookup, because a game that returns does so on a way that has no link yet.
  if (kind == MessageKind::Ticket) return Return(way, reader.ReadTicket(), address);
  if (!_links.contains(way)) {
    if (kind != MessageKind::Hello) throw std::runtime_error("the game has not introduced itself");
    _links[way] = ++_lastLink;
    _games[_lastLink] = {.way = way, .address = address};
  }
  const int link = _links.at(way);
  Game& game = _games.at(link);
  game.heardAt = Time();
  game.shown.clear();
  if (kind == MessageKind::Ping) message = game.backlog.TakeConfirmation(message);
  if (Backlog::Counts(message)) game.backlog.Hear();
  // Without a secret he no longer counts as being in a room: nothing more is kept for him, and if
  // his way closes, his link ends at once. It is done before the rooms hear of it, so that their
  // answers are not kept either.
  if (kind == MessageKind::LeaveRoom) {
    game.secret.clear();
    game.backlog = {};
  }
  _rooms.Received(link, message, address);
  if (!_rooms.Knows(link)) HangUp(link);  // he is not welcome
}

void LastingLinks::Send(std::span<const int> links, std::string_view message) {
  const auto kind = static_cast<MessageKind>(message[0]);
  // Must precede the loop: it empties the backlog, which would otherwise lose this very message if
  // it counts.
  if (kind == MessageKind::Joined) EnterRoom(links.front());
  const bool counts = Backlog::Counts(message);
  Backlog::Message kept;  // once for all
  _ways.clear();
  for (const int link : links) {
    Game& game = _games.at(link);
    // A game without a way is skipped here but still gets the message into its backlog below, to
    // be sent when it returns.
    if (game.way != noWay) _ways.push_back(game.way);
    if (!counts || !game.IsInRoom()) continue;
    if (!kept) kept = std::make_shared<const std::string>(message);
    game.backlog.Add(kept);
  }
  if (_ways.empty()) return;
  if (kind == MessageKind::Pong) _post(_ways, _games.at(links.front()).backlog.Confirming(message));
  else _post(_ways, message);
}

void LastingLinks::EnterRoom(int link) {
  Game& game = _games.at(link);
  game.backlog = {};
  game.enteredAt = Time();
  game.absence = Game().absence;  // all of it
  GiveTicket(link, game);
}

/// Another one each time, so that a stolen one is soon worth nothing.
void LastingLinks::GiveTicket(int link, Game& game) {
  game.secret = ToHex(RandomBytes(16));
  MessageWriter message(MessageKind::Ticket);
  message.Add(Ticket{link, game.secret, game.backlog.Heard()});
  _post(std::span(&game.way, 1), message.Bytes());
}

// --- Ways that end, and others that go on ---

void LastingLinks::Closed(int way, bool mayReturn) {
  const auto known = _links.find(way);
  if (known == _links.end()) return;
  const int link = known->second;
  _links.erase(known);
  Game& game = _games.at(link);
  game.way = noWay;
  if (mayReturn && game.IsInRoom() && game.LongestAbsence() > 0) return _rooms.SetAway(link, true);
  // The rooms go first, while the entry still exists: Send looks up each link with at(), which
  // throws for one that is gone.
  _rooms.Closed(link);
  _games.erase(link);
}

/// Nobody fills rooms with places of those who only come to break their links.
double LastingLinks::Game::LongestAbsence() const {
  constexpr double forEachSecondHere = 10;
  // The smallest of three limits holds. Whoever entered at 100 and was last heard at 103 may be
  // away for 30 seconds at most; if he was not heard after the moment he entered, it is 0 and he
  // cannot return.
  return std::min({budgets::secondsAwayAtOnce, absence.Left(heardAt), forEachSecondHere * (heardAt - enteredAt)});
}

bool LastingLinks::Game::MayReturnWith(const Ticket& ticket) const {
  // The check for an empty secret matters because `shown` is mostly empty, and an empty ticket
  // would match it.
  return IsInRoom() && LongestAbsence() > 0 && !ticket.secret.empty() &&
         (ticket.secret == secret || ticket.secret == shown) && backlog.Covers(ticket.heard);
}

/// A false ticket costs nobody anything but who shows it.
void LastingLinks::Return(int way, const Ticket& ticket, uint32_t address) {
  const auto found = _games.find(ticket.link);
  if (_links.contains(way) || found == _games.end() || !found->second.MayReturnWith(ticket)) {
    MessageWriter refused(MessageKind::Refused);
    refused.Add(Refusal{MessageKind::Ticket, RoomRefusal::NotFound, "the ticket is not valid any more"});
    _post(std::span(&way, 1), refused.Bytes());
    return _hangUp(way);
  }
  auto& [link, game] = *found;
  _rooms.ChargeReturn(link, game.backlog.Weight());
  if (game.way != noWay) {  // it has not been noticed yet that it is dead
    _links.erase(game.way);
    _hangUp(game.way);
  }
  // Uses the old heardAt, so it has to come before that is set anew. If he was away for longer
  // than is left, he still returns, but with nothing left for the next time.
  if (!game.absence.TrySpend(Time() - game.heardAt, Time())) game.absence.SpendAll(Time());
  _links[way] = link;
  game.way = way;
  game.address = address;
  game.heardAt = Time();
  // GiveTicket replaces the secret. Should the way break before the new ticket arrives, this one
  // still works, until the first other message from him clears it.
  game.shown = ticket.secret;
  game.backlog.Confirm(ticket.heard);
  GiveTicket(link, game);
  for (const Backlog::Message& message : game.backlog.Unconfirmed()) _post(std::span(&way, 1), *message);
  // Comes last, so that whatever the rooms say because of it follows the older messages and is not
  // sent twice by the loop above.
  _rooms.SetAway(link, false);
}

void LastingLinks::HangUp(int link) {
  // Takes the entry out before anything else happens, so a second call for the same link finds
  // nothing and does no harm.
  const auto game = _games.extract(link);
  if (game.empty() || game.mapped().way == noWay) return;
  _links.erase(game.mapped().way);
  _hangUp(game.mapped().way);
}

void LastingLinks::GiveUpTheLost() {
  // Collected first, because erasing from the map while walking through it would invalidate the
  // iterator.
  std::vector<int> lost;
  for (const auto& [link, game] : _games)
    if (game.way == noWay && Time() > game.heardAt + game.LongestAbsence()) lost.push_back(link);
  for (const int link : lost) {
    _drops.Add(Time(), _rooms.NameOf(link), " has lost his connection, and does not come back");
    _rooms.Closed(link);
    _games.erase(link);
  }
}

/// Who confirms nothing would have all kept that he is told. Of an address, those go for whom most is kept.
void LastingLinks::GiveUpTheDeaf() {
  std::map<uint32_t, std::size_t> keptForAddress;
  std::vector<std::pair<std::size_t, int>> links;
  for (const auto& [link, game] : _games) {
    links.emplace_back(game.backlog.Weight(), link);
    keptForAddress[game.address] += game.backlog.Weight();
  }
  // The heaviest come first, so that few have to go. Were the limit of an address 100 and its
  // links kept 60, 50 and 30, the first would go, and the remaining 80 would let the others stay.
  std::ranges::sort(links, std::greater());
  std::vector<int> deaf;
  for (const auto& [kept, link] : links) {
    std::size_t& all = keptForAddress[_games.at(link).address];
    if (kept <= budgets::keptForLink && all <= budgets::keptOfAddress) continue;
    all -= kept;
    deaf.push_back(link);
  }
  for (const int link : deaf) _rooms.Dismiss(link, "the game does not confirm what it is told");
}

void LastingLinks::SayGoodbye() {
  std::vector<int> ways;
  for (const auto& [way, link] : _links) ways.push_back(way);
  if (ways.empty()) return;
  MessageWriter goodbye(MessageKind::Refused);
  goodbye.Add(Refusal{MessageKind::Hello, RoomRefusal::Closed, "the room service has ended"});
  _post(ways, goodbye.Bytes());
}
