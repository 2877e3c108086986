#include "support/GameTest.h"

#include "backend/bundles/BuiltContent.h"
#include "engine/maths/Maths.h"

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

void Pass(float seconds, float frame) { Steps(Rounded(seconds / frame), frame); }

void MountContent() { BuiltContent::MountAll(); }
