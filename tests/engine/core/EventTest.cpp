/*
 * Checks that an Event calls its handlers in order and copes with changes made while it is being
 * raised, and that a Mailbox carries work from other threads into the game's step. Listener notes
 * each value it hears and then runs onHear, through which a test meddles with the event in
 * mid-raise.
 */
#include <thread>

#include "engine/core/Destroy.h"
#include "engine/core/Event.h"
#include "engine/core/Mailbox.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "support/GameTest.h"

namespace {

using Heard = std::vector<int>;

/// A plain game object, without a description.
class Listener : public Object {
 public:
  Heard heard;
  std::function<void(int)> onHear;

  void Hear(int value) {
    heard.push_back(value);
    if (onHear) onHear(value);
  }
};

GAME_TEST(Events, CallInOrderAndTakeBackTheLast) {
  Event<int> event;
  Heard order;
  Listener a, b;
  a.onHear = [&](int) { order.push_back(1); };
  b.onHear = [&](int) { order.push_back(2); };
  event.Add(&a, &Listener::Hear);
  event.Add(&b, &Listener::Hear);
  event.Add(&a, &Listener::Hear);
  event(0);
  EXPECT_EQ(order, (Heard{1, 2, 1}));
  order.clear();
  event.Remove(&a, &Listener::Hear);
  event(0);
  EXPECT_EQ(order, (Heard{1, 2}));
  // The first call takes away the remaining a, the second finds none and changes nothing, so the
  // raise adds just b's 2.
  event.Remove(&a, &Listener::Hear);
  event.Remove(&a, &Listener::Hear);
  event(0);
  EXPECT_EQ(order, (Heard{1, 2, 2}));
}

GAME_TEST(Events, ARaiseWalksThoseWhoStoodThere) {
  Failures::Announce("Listener.event handler failed: no luck");
  Event<int> event;
  Listener removesItself, adds, fails, late, last;
  auto dies = std::make_unique<Listener>();
  removesItself.onHear = [&](int) { event.Remove(&removesItself, &Listener::Hear); };
  adds.onHear = [&](int) { event.Add(&late, &Listener::Hear); };
  fails.onHear = [&](int) {
    dies.reset();
    throw std::runtime_error("no luck");
  };
  // The order matters: dies must stand behind fails, which deletes it before its turn comes.
  for (Listener* l : {&removesItself, &adds, &fails, dies.get(), &last}) event.Add(l, &Listener::Hear);
  event(1);
  EXPECT_EQ(last.heard, Heard{1});
  EXPECT_TRUE(late.heard.empty());
  adds.onHear = nullptr;
  fails.onHear = nullptr;
  event(2);
  EXPECT_EQ(removesItself.heard, Heard{1});
  EXPECT_EQ(late.heard, Heard{2});
  // Five joined, late came in during the first raise, removesItself and dies left: 5 + 1 - 2 = 4.
  EXPECT_EQ(event.Count(), 4);
}

GAME_TEST(Events, CountWhatIsSubscribed) {
  Event<int> event;
  Listener stays;
  {
    Event<int> other;
    Listener leaves;
    event.Add(&leaves, &Listener::Hear);
    event.Add(&stays, &Listener::Hear);
    other.Add(&stays, &Listener::Hear);
    event(1);
    EXPECT_EQ(SubscriptionCount(), 3);
  }
  // Leaves ended as a listener and other as an event; both ways give up their subscriptions, so 3
  // becomes 1.
  EXPECT_EQ(SubscriptionCount(), 1);
  event(1);
  event.Remove(&stays, &Listener::Hear);
  EXPECT_EQ(SubscriptionCount(), 0);
}

GAME_TEST(Events, OneThatRaisesItselfWithoutEndFails) {
  Failures::Announce("call each other without end");
  Event<int> event;
  Listener listener;
  listener.onHear = [&](int value) { event(value + 1); };
  event.Add(&listener, &Listener::Hear);
  event(0);
  // However many raises are nested, breaking them off counts as one failure.
  EXPECT_EQ(Failures::Count(), 1);
}

GAME_TEST(Mailbox, RunsPostsInOrderAlsoThoseMadeMeanwhile) {
  Failures::Announce("lost letter");
  Heard heard;
  const auto mailbox = Mailbox::Mine();
  std::thread([&] {
    mailbox->Post([&] {
      heard.push_back(1);
      // Joining here puts 3 in the queue behind 2 while the mailbox is being emptied; it must
      // still run in this same step.
      std::thread([&] { mailbox->Post([&] { heard.push_back(3); }); }).join();
    });
    mailbox->Post([] { throw std::runtime_error("lost letter"); });
    mailbox->Post([&] { heard.push_back(2); });
  }).join();
  EXPECT_TRUE(heard.empty());
  Steps(1);
  EXPECT_EQ(heard, (Heard{1, 2, 3}));
}

}  // namespace
