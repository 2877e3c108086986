#include "support/GameTest.h"

#include "backend/bundles/BuiltContent.h"
#include "engine/http/Http.h"
#include "engine/http/Transfers.h"
#include "engine/maths/Maths.h"

void RunGameTest(void (*body)()) {
  Client client;
  client.Run([&] {
    body();
    Http::SetCarrier([](Transfer& transfer) { transfer.isFinished = true; });  // the one of the test is gone
    Frame::Quit();
    for (const std::string& failure : Failures::Unexpected()) ADD_FAILURE() << failure;
  });
}

void Steps(int count, float seconds) {
  for (int i = 0; i < count; ++i) Frame::Step(seconds);
}

void Pass(float seconds, float frame) { Steps(Rounded(seconds / frame), frame); }

void MountContent() { BuiltContent::MountAll(); }
