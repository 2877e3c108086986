/*
 * Raises named events on a Siren and checks who is called, how often and in which order. Each
 * Hearer appends its letter to the shared string heard, followed by the first argument if there is
 * one, so "a7b7c7" means that a, b and c were each called with 7. Howl empties the string before
 * it raises OnHowl; a direct RiseEvent does not, so its calls would add to what is already there.
 */
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "foundation/runtime/EventCommander.h"
#include "support/GameTest.h"

namespace {

class Siren : public EventCommander {
 public:
  void Init() override {
    EventCommander::Init();
    InitEvents({"OnHowl", "OnStop"});
  }
};
DESCRIBE(Siren, EventCommander) {}

thread_local std::string heard;

class Hearer : public Object {
 public:
  explicit Hearer(char name) : name(name) {}
  char name;
  std::function<void()> onHear;

  void Hear(const Ref<Object>&, const ValueList& args) {
    heard += name;
    if (!args.empty()) heard += std::to_string(args[0].Or(0));
    if (onHear) onHear();
  }
  void Other(const Ref<Object>&, const ValueList&) { heard += '!'; }
};

Siren& NewSiren() { return SceneObject::Create("siren").Add<Siren>(); }

std::string Howl(Siren& siren, const ValueList& args = {}) {
  heard.clear();
  siren.RiseEvent(siren, "OnHowl", args);
  return heard;
}

GAME_TEST(NamedEvents, KeepOneEntryForEachPairInItsPlace) {
  Failures::Announce("OnUnknown");
  Siren& siren = NewSiren();
  Hearer a('a'), b('b'), c('c');
  for (Hearer* hearer : {&a, &b, &c}) siren.AddEventListener(*hearer, "OnHowl", &Hearer::Hear);
  // The same receiver, method and event a second time makes no second entry: a answers once in
  // "a7b7c7".
  siren.AddEventListener(a, "OnHowl", &Hearer::Hear);
  siren.AddEventListener(b, "OnStop", &Hearer::Hear, true);
  // Adding b again with true turns its entry weak without moving it to the end, so b still answers
  // between a and c, and then no more.
  siren.AddEventListener(b, "OnHowl", &Hearer::Hear, true);
  siren.AddEventListener(a, "OnUnknown", &Hearer::Hear);
  EXPECT_EQ(Howl(siren, {7}), "a7b7c7");
  EXPECT_EQ(Howl(siren), "ac") << "a weak listener is called once";
  siren.RiseEvent(siren, "OnStop");
  siren.RiseEvent(siren, "OnUnknown");
  EXPECT_EQ(heard, "ac") << "and leaves all names";

  // Naming OnHowl again must not drop its listeners, or the removal of a below would return false.
  siren.InitEvents({"OnHowl"});
  EXPECT_TRUE(siren.RemoveEventListener(a, "OnHowl", &Hearer::Hear));
  EXPECT_FALSE(siren.RemoveEventListener(a, "OnHowl"));
  EXPECT_THROW(siren.RemoveEventListener(a, "OnUnknown"), std::out_of_range);
  // The listeners go but the name stays known, so b can be added again without another InitEvents.
  siren.RemoveAllEventsListeners();
  siren.AddEventListener(b, "OnHowl", &Hearer::Hear);
  EXPECT_EQ(Howl(siren), "b");
}

GAME_TEST(NamedEvents, ServeEveryHealthyListenerWhateverTheOthersDo) {
  Failures::Announce("no luck");
  Siren& siren = NewSiren();
  Hearer removesItself('a'), fails('b'), adds('c'), late('d'), last('e');
  auto dead = std::make_unique<Hearer>('x');
  // The listeners change the list while it is being called. The first round gives "!abced": a
  // removes itself, b writes its letter and then throws, the destroyed x is passed over, and d,
  // added by c, is still reached at the end. In the second round c adds d again, which makes no
  // second entry.
  removesItself.onHear = [&] { siren.RemoveAllEventListeners(removesItself); };
  fails.onHear = [] { throw std::runtime_error("no luck"); };
  adds.onHear = [&] { siren.AddEventListener(late, "OnHowl", &Hearer::Hear); };
  siren.AddEventListener(fails, "OnHowl", &Hearer::Other);
  for (Hearer* hearer : {&removesItself, &fails, dead.get(), &adds, &last})
    siren.AddEventListener(*hearer, "OnHowl", &Hearer::Hear);
  dead.reset();
  EXPECT_EQ(Howl(siren), "!abced");
  EXPECT_EQ(Howl(siren), "!ced") << "the one that failed is gone, not the healthy one of the same receiver";
}

GAME_TEST(NamedEvents, TellWhenTheyWakeAndStart) {
  Failures::Announce("OnStart");
  Siren& siren = NewSiren();
  Hearer hearer('s');
  siren.AddEventListener(hearer, "OnStart", &Hearer::Hear);
  heard.clear();
  Steps(2);
  EXPECT_EQ(heard, "s");

  SceneObject& sleeping = SceneObject::CreateTemplate("sleeping");
  // A component of a template has not been woken, so it takes no listener: raising the event adds
  // nothing to heard, and the removal finds nothing.
  Siren& asleep = sleeping.Add<Siren>();
  asleep.AddEventListener(hearer, "OnStart", &Hearer::Hear);
  asleep.RiseEvent(asleep, "OnStart");
  EXPECT_FALSE(asleep.RemoveEventListener(hearer, "OnStart"));
  EXPECT_EQ(heard, "s");
}

GAME_TEST(EventCommander, WhoSubscribesAnewWhileHeIsCalledIsCalledOnce) {
  Siren& siren = NewSiren();
  Hearer a('a'), b('b');
  a.onHear = [&] {
    siren.RemoveEventListener(a, "OnHowl");
    // The limit of 100 letters keeps the test from running forever if the renewed entry were
    // called again in the same round.
    if (heard.size() < 100) siren.AddEventListener(a, "OnHowl", &Hearer::Hear);
  };
  siren.AddEventListener(a, "OnHowl", &Hearer::Hear);
  siren.AddEventListener(b, "OnHowl", &Hearer::Hear);
  EXPECT_EQ(Howl(siren), "ab");
}

}  // namespace
