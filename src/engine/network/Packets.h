#pragma once

#include <enet/enet.h>

#include <algorithm>
#include <string_view>

#include "engine/network/Messages.h"

/// How both sides of a link put messages on the network. States have a channel of their own, on which none waits for
/// another and what got lost is not sent again: the next one says more. All else arrives, in its order.
namespace packets {

enum Channel : uint8_t { Events, States, ChannelCount };

inline Channel ChannelOf(std::string_view message) { return IsState(message) ? States : Events; }

inline ENetPacket* Make(std::string_view message) {
  const auto flag = IsState(message) ? ENET_PACKET_FLAG_UNSEQUENCED : ENET_PACKET_FLAG_RELIABLE;
  return enet_packet_create(message.data(), message.size(), flag);
}

/// For how many milliseconds nothing has come from there; negative once the machine's clock has been set back.
inline int32_t SilenceOf(const ENetPeer& peer) { return static_cast<int32_t>(enet_time_get() - peer.lastReceiveTime); }

/// For when something came from there. Each repetition waits twice as long as the one before, and once the other side
/// is heard again after a gap, the next one must not take as long as the gap.
inline void RepeatSoon(ENetPeer& peer) {
  constexpr uint32_t usualPause = 400, longestPause = 1000;  // after a rest of the game, what waited seems to have
  if (enet_list_empty(&peer.sentReliableCommands)) return;   // taken seconds
  const uint32_t most = std::clamp(peer.roundTripTime + 4 * peer.roundTripTimeVariance, usualPause, longestPause);
  auto* first = reinterpret_cast<ENetOutgoingCommand*>(enet_list_front(&peer.sentReliableCommands));
  if (first->roundTripTimeout <= most) return;
  for (auto* node = enet_list_begin(&peer.sentReliableCommands); node != enet_list_end(&peer.sentReliableCommands);
       node = node->next) {
    auto& command = *reinterpret_cast<ENetOutgoingCommand*>(node);
    command.roundTripTimeout = std::min(command.roundTripTimeout, most);
  }
  peer.nextTimeout = first->sentTime + first->roundTripTimeout;
}

}  // namespace packets
