#include "support/GameTest.h"

#include <filesystem>

#include "engine/core/Pack.h"
#include "engine/core/Resources.h"

void RunGameTest(void (*body)()) {
  Client client;
  client.Run([&] {
    body();
    Frame::Quit();
    for (const std::string& failure : Failures::Unexpected()) ADD_FAILURE() << failure;
  });
}

void Steps(int count, float seconds) {
  for (int i = 0; i < count; ++i) Frame::Step(seconds);
}

void MountContent() {
  static const auto pack =  // read once for all tests
      Pack::FromFile(std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content" / "game.pack");
  Resources::Mount(pack);
}
