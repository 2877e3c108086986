#include "inventory/chests/ChestLedger.h"

#include "engine/network/NetPlayer.h"
#include "engine/network/Network.h"

std::string ChestLedger::Begin(HandOver handOver) {
  const std::string ticket = Join(NetPlayer::Me().Number(), "_", ++_count);
  open.emplace(ticket, std::move(handOver));
  return ticket;
}

void ChestLedger::Confirm(const std::string& ticket, std::string takenItem) {
  receipts[ticket] = {std::move(takenItem), Network::Time()};
  open.erase(ticket);
}
