/*
 * Sends a datagram through a bare ENet socket to this machine and checks that LocalNetwork hands
 * over its bytes and the address of its sender.
 */
#include <enet/enet.h>

#include <chrono>
#include <thread>

#include "engine/network/LocalNetwork.h"
#include "support/GameTest.h"

GAME_TEST(LocalNetwork, HearsWhatReachesItsPort) {
  constexpr uint16_t port = 42054;
  const auto network = LocalNetwork::OpenOfMachine(port);
  ASSERT_TRUE(network);
  EXPECT_FALSE(LocalNetwork::OpenOfMachine(port)) << "it is taken";
  EXPECT_FALSE(network->Receive());

  const ENetSocket other = enet_socket_create(ENET_SOCKET_TYPE_DATAGRAM);
  ENetAddress address{.host = 0, .port = port};
  enet_address_set_host_ip(&address, "127.0.0.1");
  // The given length keeps the zero byte in the middle, at which a plain literal would end.
  std::string text("a\0b", 3);
  ENetBuffer buffer{};
  buffer.data = text.data();
  buffer.dataLength = text.size();
  ASSERT_EQ(enet_socket_send(other, &address, &buffer, 1), 3);
  enet_socket_destroy(other);

  std::optional<LocalNetwork::Message> message;
  // 200 tries of 10 ms wait for about 2 s, as Receive may come back with nothing.
  for (int i = 0; i < 200 && !message; ++i) {
    message = network->Receive();
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  ASSERT_TRUE(message);
  EXPECT_EQ(message->bytes, text);
  EXPECT_EQ(message->sender, "127.0.0.1");
}
