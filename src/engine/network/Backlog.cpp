/*
 * Keeps messages in order until the other side's count of heard ones covers them. That count
 * travels as the last four bytes of a ping: Confirming appends it, and TakeConfirmation strips it
 * and lets Confirm drop what has arrived.
 */
#include "engine/network/Backlog.h"

#include "engine/network/Messages.h"

static constexpr std::size_t priceOfKept = 100;  // about what a message takes in memory beside its bytes

bool Backlog::Counts(std::string_view message) {
  if (message.empty()) return false;
  const auto kind = static_cast<MessageKind>(message[0]);
  return kind != MessageKind::State && kind != MessageKind::Ping && kind != MessageKind::Pong &&
         kind != MessageKind::Ticket;
}

void Backlog::Add(Message message) {
  _weight += priceOfKept + message->size();
  _unconfirmed.push_back(std::move(message));
}

std::string Backlog::Confirming(std::string_view ping) const {
  ByteWriter whole;
  whole.Raw(ping);
  whole.Number(_heard);
  return whole.Take();
}

std::string_view Backlog::TakeConfirmation(std::string_view ping) {
  if (ping.size() < sizeof _heard) return ping;  // whoever reads it finds it damaged
  ByteReader reader(ping);
  const std::string_view rest = reader.Raw(ping.size() - sizeof _heard);
  Confirm(reader.Number<uint32_t>());
  return rest;
}

void Backlog::Confirm(uint32_t count) {
  // With 5 confirmed and 3 waiting, counts from 5 to 8 are taken; a late 4 changes nothing.
  if (!Covers(count)) return;
  for (; _confirmed < count; ++_confirmed) {
    _weight -= priceOfKept + _unconfirmed.front()->size();
    _unconfirmed.pop_front();
  }
}
