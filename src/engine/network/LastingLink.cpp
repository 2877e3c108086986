/*
 * Keeps a game's exchange with the server going while the way beneath it is replaced. Receive()
 * drives this: it gives arrivals to the game, keeps those meant for the link, and once none is
 * left decides whether to look for another way. LookForWay() opens candidates, Take() shows the
 * ticket on an open one, and GoOn() sends again what the server has not heard. Recovery therefore
 * moves on only while Receive() is called.
 */
#include "engine/network/LastingLink.h"

#include <algorithm>

Link::State LastingLink::GetState() const {
  const State state = _way->GetState();
  if (!_ticket) return state;
  // With a ticket, even a closed way counts as Opening; Closed shows only once the ticket is gone.
  return state == State::Open && _isWhole && _lookingSince == 0 ? State::Open : State::Opening;
}

void LastingLink::Close() {
  _ticket.reset();
  StopLooking();
  _way->Close();
}

void LastingLink::End(std::string cause) {
  _cause = std::move(cause);
  Close();
}

// --- Messages ---

void LastingLink::Send(std::string_view message) {
  const auto kind = static_cast<MessageKind>(message.at(0));
  // Later pings leave the time of the first unanswered one, or they would put off IsSilent().
  if (kind == MessageKind::Ping && _askedAt == 0) _askedAt = Now();
  if (_ticket && Backlog::Counts(message)) _backlog.Add(std::make_shared<const std::string>(message));
  // Until GoOn() makes the link whole nothing leaves here: the backlog's messages go out there,
  // others are dropped.
  if (_isWhole) _way->Send(kind == MessageKind::Ping ? _backlog.Confirming(message) : message);
  NoticeRoom(kind);
}

void LastingLink::NoticeRoom(MessageKind said) {
  using enum MessageKind;
  if (said == CreateRoom || said == JoinRoom || said == SearchRoom) _asksForRoom = true;
  if (said != LeaveRoom) return;
  _asksForRoom = false;
  if (_ticket && GetState() != State::Open) return End("the room was left while the link was broken");
  _ticket.reset();
  _backlog = {};
}

std::optional<Link::Arrival> LastingLink::Receive() {
  const bool isClosed = _way->GetState() == State::Closed;  // asked first: what came before still counts
  while (std::optional<Arrival> arrival = _way->Receive()) {
    _askedAt = 0;
    if (IsForGame(arrival->message)) return arrival;
  }
  // After Take(), _lookingSince stays until the ticket is answered, so the limit in LookForWay()
  // covers that wait too.
  if (_ticket && (isClosed || IsSilent())) LookForWay();
  else if (_isWhole) StopLooking();
  return std::nullopt;
}

bool LastingLink::IsForGame(std::string& message) try {
  MessageReader reader(message);
  switch (reader.Number<MessageKind>()) {
    case MessageKind::Ticket:
      GoOn(reader.ReadTicket());
      return false;
    case MessageKind::Pong:
      message.resize(_backlog.TakeConfirmation(message).size());
      return true;
    case MessageKind::Refused: {
      const Refusal refusal = reader.ReadRefusal();
      if (refusal.request != MessageKind::Ticket) break;
      End(refusal.text);
      return false;
    }
    default:
      break;
  }
  if (_ticket && Backlog::Counts(message)) _backlog.Hear();
  return true;
} catch (const DamagedContent&) {
  return true;  // where it is read, it is told
}

// --- Another way ---

bool LastingLink::IsSilent() const {
  constexpr double patience = 2, patienceUnheard = 3;  // a router may have given him another port
  // A ping at second 100 with no arrival since makes the link silent just after 102.
  return (_askedAt > 0 && Now() > _askedAt + patience) || _way->Unheard() > patienceUnheard;
}

void LastingLink::LookForWay() {
  constexpr double longest = 25, pause = 1;
  constexpr std::size_t mostOthers = 3;
  const double now = Now();
  if (_lookingSince == 0) _lookingSince = now;
  if (now > _lookingSince + longest) return End("the connection to the room service broke off");
  // With ways opened at seconds 10, 11 and 12, the one at 13 pushes out the first.
  if (now >= _nextOther) {
    _nextOther = now + pause;
    if (_others.size() == mostOthers) _others.erase(_others.begin());
    _others.push_back(_open());
  }
  const auto open = std::ranges::find(_others, State::Open, [](const auto& other) { return other->GetState(); });
  if (open != _others.end()) Take(std::move(*open));
}

void LastingLink::StopLooking() {
  _lookingSince = 0;
  _others.clear();
}

void LastingLink::Take(std::unique_ptr<Link> way) {
  _way = std::move(way);
  _others.clear();
  _isWhole = false;
  _askedAt = Now();
  _ticket->heard = _backlog.Heard();
  MessageWriter message(MessageKind::Ticket);
  message.Add(*_ticket);
  _way->Send(message.Bytes());
  _way->Flush();
}

/// The first one in a room comes before all else there.
void LastingLink::GoOn(const Ticket& ticket) {
  if (!_asksForRoom) return;
  _ticket = ticket;
  // Whole already means the ticket of a newly entered room: nothing is to be sent again.
  if (std::exchange(_isWhole, true)) return void(_backlog = {});
  _backlog.Confirm(ticket.heard);
  // Goes past Send(), which would add each message to the backlog a second time.
  for (const Backlog::Message& message : _backlog.Unconfirmed()) _way->Send(*message);
}
