/*
 * Guards the form of the messages: the number of message kinds and the sizes of empty message
 * parts are compared with numbers written down beside the protocol version, so a changed size
 * fails the test until both are renewed.
 */
#include <gtest/gtest.h>

#include "engine/core/content/Describe.h"
#include "support/Peer.h"

namespace {

/// How many bytes an empty one takes.
template <typename Part>
std::size_t SizeOf(Part (MessageReader::*read)()) {
  // Part follows from what the given read function returns, so the same type is written and read
  // back, and a writer and reader that disagree are found out here.
  const std::string written = peer::Said({}, Part());
  MessageReader reader(written);
  (reader.*read)();
  EXPECT_EQ(reader.Left(), 0) << "bytes of a " << ReadableName(typeid(Part)) << " are written, but not read";
  return written.size();
}

}  // namespace

TEST(Messages, HaveAnotherFormOnlyInAnotherVersionOfTheProtocol) {
  using Read = MessageReader;
  const std::vector<std::size_t> form{
      static_cast<std::size_t>(MessageKind::Count),
      SizeOf(&Read::ReadGreeting),
      SizeOf(&Read::ReadWelcome),
      SizeOf(&Read::ReadEntrant),
      SizeOf(&Read::ReadRoomJoined),
      SizeOf(&Read::ReadRefusal),
      SizeOf(&Read::ReadTicket),
      SizeOf(&Read::ReadRoomSettings),
      SizeOf(&Read::ReadRoomSearch),
      SizeOf(&Read::ReadRoomEntry),
      SizeOf(&Read::ReadObjectCreation),
      SizeOf(&Read::ReadCallRoute),
      SizeOf(&Read::ReadStateRoute),
  };
  EXPECT_EQ(std::pair(int{protocolVersion}, form),
            std::pair(12, std::vector<std::size_t>{27, 18, 24, 8, 19, 9, 12, 19, 12, 16, 40, 15, 9}))
      << "Games of the same version would misread each other: raise protocolVersion, then write down both here";
}
