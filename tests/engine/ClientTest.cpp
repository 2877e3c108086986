/*
 * Checks that several Clients can live side by side in one process without sharing state, and that
 * one can be ended at any moment. Work enters a client through Run, and time passes in it through
 * Step.
 */
#include <gtest/gtest.h>

#include "engine/Client.h"
#include "engine/core/Clock.h"
#include "engine/core/Event.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"

namespace {

class Counter : public Component {
 public:
  // thread_local gives each thread its own count and ring, so the test can tell whether two
  // clients are kept apart.
  static thread_local int count;
  static thread_local Event<> ring;
  void Wake() override { ring.Add(this, &Counter::Ring); }
  void Ring() { ++count; }
  void OnDestroy() override { ++count; }
  Routine Wait() {
    for (;;) co_await NextFrame();
  }
};
DESCRIBE(Counter, Component) {}
thread_local int Counter::count = 0;
thread_local Event<> Counter::ring;

TEST(Client, TwoKnowNothingOfEachOther) {
  Client first, second;
  int firstNumber = 0, secondNumber = 0;
  first.Run([] {
    SceneObject::Create("counter").Add<Counter>();
    Clock::SetTimeScale(0);
  });
  for (Client* client : {&first, &second}) {
    client->Run([] {
      Random::Shared().Seed(7);
      // Rung in both clients, but the listener exists only in the first, so the counts must be 1
      // and 0.
      Counter::ring();
    });
    client->Step(1 / 60.0f, 60);
  }
  first.Run([&] {
    EXPECT_EQ(Counter::count, 1);
    EXPECT_EQ(Clock::GameTime(), 0);
    // Both clients were seeded with 7, so equal first draws show that neither took a number from
    // the other's sequence.
    firstNumber = Random::Shared().Range(0, 1'000'000);
  });
  second.Run([&] {
    EXPECT_EQ(Counter::count, 0);
    EXPECT_NEAR(Clock::GameTime(), 1, 1e-3);
    secondNumber = Random::Shared().Range(0, 1'000'000);
  });
  EXPECT_EQ(firstNumber, secondNumber);
  EXPECT_THROW(second.Run([] { throw std::runtime_error("to the caller"); }), std::runtime_error);
}

TEST(Client, CanDieWithoutNotice) {
  Client client;
  client.Run([] {
    SceneObject& object = SceneObject::Create("counter");
    Counter& counter = object.Add<Counter>();
    // The routine never ends, so the client is killed while it is still suspended.
    counter.StartRoutine(counter.Wait());
    Scenes::Load("Nowhere");
  });
  client.Step();
  client.Kill();
  EXPECT_THROW(client.Step(), std::logic_error);
}

}  // namespace
