#include "inventory/chests/ChestLedger.h"

#include "engine/crypto/Crypto.h"
#include "engine/network/NetPlayer.h"
#include "engine/network/Network.h"

std::string ChestLedger::Begin(HandOver handOver) {
  // Who could guess a ticket could use it up, and the items that go with it would vanish.
  const std::string ticket = Join(NetPlayer::Me().Number(), "_", ++_count, "_", ToHex(RandomBytes(6)));
  open.emplace(ticket, std::move(handOver));
  return ticket;
}

void ChestLedger::Confirm(const std::string& ticket, std::string takenItem) {
  receipts[ticket] = {std::move(takenItem), Network::Time()};
  open.erase(ticket);
}
