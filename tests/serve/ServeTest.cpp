#include <gtest/gtest.h>

#include <chrono>
#include <csignal>
#include <cstdio>
#include <thread>

#include "engine/network/EnetLink.h"

namespace {

void WaitWhile(const Link& link, Link::State state) {
  while (link.GetState() == state) std::this_thread::sleep_for(std::chrono::milliseconds(2));
}

TEST(Serve, RunsTheServicesUntilItIsEnded) {
  FILE* program = popen("exec " SERVE " 127.0.0.1:0 & echo $!; wait", "r");
  char line[200] = "";
  const int process = ReadInt(std::fgets(line, sizeof line, program)).value();
  const std::string says = std::fgets(line, sizeof line, program);
  const std::optional<int> port = ReadInt(says.substr(says.rfind(':') + 1));
  ASSERT_TRUE(port) << says;
  EnetLink link({"127.0.0.1", static_cast<uint16_t>(*port)});
  WaitWhile(link, Link::State::Opening);
  EXPECT_EQ(link.GetState(), Link::State::Open);
  kill(process, SIGTERM);
  EXPECT_EQ(pclose(program), 0);
  WaitWhile(link, Link::State::Open);
}

}  // namespace
