#include "inventory/chests/ChestLedger.h"

#include "engine/crypto/Crypto.h"
#include "engine/network/NetPlayer.h"
#include "engine/network/Network.h"

bool ChestLedger::IsTicket(std::string_view text) {
  constexpr std::size_t longest = 40;
  return text.size() <= longest && text.find_first_not_of("0123456789abcdef_") == std::string_view::npos;
}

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
