/*
 * Checks when triggers tell of entering, staying and leaving, and who hears of it. Each test
 * places zones and bodies, changes something between steps and compares the witness's list, so
 * missing, doubled and misordered messages all show. Two helper components act from inside the
 * engine's own calls: one switches a trigger on from a routine, the other throws from its handler.
 */
#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Playground.h"

using Words = std::vector<std::string>;

namespace {

/// Switches a trigger on and waits, as explosions do.
class Blast : public Component {
 public:
  Ref<Collider> trigger;
  float wait = 0.01f;
  // Stays -1 until the routine's wait is over, which the test uses to see that it ended.
  int heardBeforeEnd = -1;

  Routine Explode() {
    trigger->SetEnabled(true);
    if (wait > 0) co_await Seconds(wait);
    else co_await NextFrame();
    // Taken at the end of the wait, so it tells whether the message came in time, not merely at
    // some point.
    heardBeforeEnd = object.Find<ContactWitness>()->Count("enter body");
  }
  void LateUpdate() override {
    // Starts the routine late in the frame. Clearing the flag afterwards keeps it to one start.
    if (explodesLate) StartRoutine(Explode());
    explodesLate = false;
  }
  bool explodesLate = false;
};
DESCRIBE(Blast, Component) {}

class Grumpy : public Component {
 public:
  void OnTriggerEnter(Collider&) override { throw std::runtime_error("not today"); }
};
DESCRIBE(Grumpy, Component) {}

Blast& MakeBlast() {
  Collider& trigger = PlaceTrigger("blast", {}, {4, 4, 4});
  // Off before any step runs, so that switching it on later is what causes the message.
  trigger.SetEnabled(false);
  trigger.object.Add<ContactWitness>();
  Blast& blast = trigger.object.Add<Blast>();
  blast.trigger = trigger;
  return blast;
}

}  // namespace

GAME_TEST(Trigger, TellsWhomItIsSwitchedOnAroundBeforeAShortWaitEnds) {
  AddKinematicBody(PlaceBox("body", {}, {1, 1, 1}).object);
  // Frames of about 0.007 s are shorter than a physics step of 0.02 s. The wait of 0.01 s is over
  // before a whole physics step has gone by, and the message still has to be there.
  Steps(3, 1 / 144.0f);
  for (const bool isLate : {false, true})
    for (const float timeScale : {1.0f, 0.0f}) {
      Blast& blast = MakeBlast();
      Clock::SetTimeScale(timeScale);
      // With time standing still the blast waits for a frame instead of seconds.
      if (timeScale == 0) blast.wait = 0;
      if (isLate) blast.explodesLate = true;
      else blast.StartRoutine(blast.Explode());
      for (int i = 0; i < 5 && blast.heardBeforeEnd < 0; ++i) Steps(1, 1 / 144.0f);
      EXPECT_EQ(blast.heardBeforeEnd, 1);
      // Later frames must not tell of the same body again.
      Steps(5);
      EXPECT_EQ(blast.object.Find<ContactWitness>()->Count("enter body"), 1);
      DestroyNow(Ref(blast.object));
    }
}

GAME_TEST(Trigger, ForgetsWhenSwitchedOffAndTellsAnewWhenOn) {
  SceneObject& player = PlaceObject("player", {});
  AddKinematicBody(player);
  BoxCollider& probe = PlaceTrigger("probe", {}, {1, 1, 1}, &player);
  ContactWitness& witness = probe.object.Add<ContactWitness>();
  // The wall begins at z 0.25 and the probe reaches to 0.5, so they overlap without any movement.
  PlaceBox("wall", {0, 0, 1}, {4, 4, 1.5f});
  Steps(1);
  EXPECT_EQ(witness.heard, Words{"enter wall"});

  probe.SetEnabled(false);
  // Off and on between two steps still counts as a new start: a second enter, with no exit in
  // between.
  probe.SetEnabled(true);
  Steps(1);
  EXPECT_EQ(witness.heard, (Words{"enter wall", "enter wall"}));

  player.SetPosition({0, 50, 0});
  Steps(1);
  EXPECT_EQ(witness.heard, (Words{"enter wall", "enter wall", "exit wall"}));
  player.SetPosition({0, 0, 0});
  Steps(1);
  probe.SetEnabled(false);
  Steps(1);
  EXPECT_EQ(witness.Count("exit wall"), 1) << "switching off is no leave";
}

GAME_TEST(Trigger, BeginsAndEndsWithEveryKindOfChange) {
  SceneObject& player = PlaceObject("player", {});
  AddKinematicBody(player);
  BoxCollider& body = PlaceBox("body", {}, {1, 1, 1}, &player);
  BoxCollider& zone = PlaceBox("zone", {3, 0, 0}, {1, 1, 1});
  ContactWitness& witness = zone.object.Add<ContactWitness>();
  Steps(1);
  // Makes one change, runs one step and expects exactly one message. The list is cleared first, so
  // anything heard earlier does not count.
  const auto changes = [&](const char* what, const std::function<void()>& change) {
    witness.heard.clear();
    change();
    Steps(1);
    EXPECT_EQ(witness.heard, Words{what});
  };
  // Spans x 0 to 6 instead of 2.5 to 3.5 and so reaches the body, which ends at 0.5. While the
  // zone is solid, the overlap is no trigger message.
  zone.SetSize({6, 1, 1});
  changes("enter body", [&] { zone.SetTrigger(true); });
  changes("exit body", [&] { zone.SetTrigger(false); });
  changes("enter body", [&] { zone.SetTrigger(true); });
  changes("exit body", [&] { zone.SetSize({1, 1, 1}); });
  changes("enter body", [&] { zone.object.SetLocalScale({6, 1, 1}); });
  // The centre is scaled as well: 0.5 * 6 shifts the zone by 3, to span 3 to 9, away from the
  // body.
  changes("exit body", [&] { zone.SetCenter({0.5f, 0, 0}); });
  changes("enter body", [&] { zone.SetCenter({}); });
  changes("exit body", [&] { Physics::Ignore(zone, body); });
  zone.SetEnabled(false);
  Steps(1);
  zone.SetEnabled(true);
  Steps(1);
  // The one entry is the exit from the last change, as the list was not cleared since.
  EXPECT_EQ(witness.heard.size(), 1u) << "ignored through switching off and on";
  changes("enter body", [&] { Physics::Ignore(zone, body, false); });
}

GAME_TEST(Trigger, MeetsTriggersThatTheirTransformMovesButNotTwoThatRest) {
  BoxCollider& enemy = PlaceTrigger("enemy", {0, 0, 5}, {1, 1, 1});
  PlaceTrigger("zone", {}, {3, 3, 3}).object.Add<ContactWitness>();
  ContactWitness& crate = PlaceBox("crate", {}, {1, 1, 1}).object.Add<ContactWitness>();
  Steps(2);
  enemy.object.SetPosition({1, 0, 0});
  Steps(2);
  ContactWitness& blast = PlaceTrigger("blast", {}, {3, 3, 3}).object.Add<ContactWitness>();
  Steps(2);
  // The blast also covers the zone and the crate but hears of neither. No object here has a body,
  // and only the enemy was moved after steps had run.
  EXPECT_EQ(blast.heard, Words{"enter enemy"});
  EXPECT_EQ(crate.heard, Words{"enter enemy"});
}

GAME_TEST(Trigger, IsToldForEachColliderOnTheRootAlsoToDisabledComponents) {
  SceneObject& character = PlaceObject("character", {0, 0, 9});
  AddKinematicBody(character);
  for (const char* part : {"head", "chest", "legs"}) PlaceBox(part, {0, 0, 9}, {1, 1, 1}, &character);
  PlaceTrigger("sensor", {0, 0, 9}, {1, 1, 1}, &character);  // of the same body: meets none of them
  ContactWitness& root = character.Add<ContactWitness>();
  // The messages expected below must arrive although the component is off.
  root.SetEnabled(false);
  ContactWitness& zone = PlaceTrigger("zone", {}, {2, 2, 2}).object.Add<ContactWitness>();
  Steps(1);
  character.SetPosition({});
  Steps(4);
  // Four times the same zone, once for each of the character's colliders, the sensor included.
  EXPECT_EQ(root.heard, (Words{"enter zone", "enter zone", "enter zone", "enter zone"}));
  EXPECT_EQ(zone.heard, (Words{"enter head", "enter chest", "enter legs", "enter sensor"}));
  const int stays = zone.stays;
  Steps(50, Clock::PhysicsStep);
  EXPECT_EQ(zone.stays - stays, 4 * 50) << "once for each pair and physics step";
}

GAME_TEST(Trigger, TellsWhoListensOnlyLaterWhatHappensFromThenOn) {
  SceneObject& character = PlaceObject("character", {});
  AddKinematicBody(character);
  PlaceBox("chest", {}, {1, 1, 1}, &character);
  // Only "far" starts with an f and goes to x 5; the other two lie around the character.
  for (const char* zone : {"own", "near", "far"}) PlaceTrigger(zone, {zone[0] == 'f' ? 5.0f : 0, 0, 0}, {2, 2, 2});
  Steps(2);
  character.SetPosition({0.1f, 0, 0});
  ContactWitness& onBody = character.Add<ContactWitness>();
  Steps(1, Clock::PhysicsStep);
  EXPECT_EQ(onBody.heard, Words{}) << "it was within before";
  // One physics step within two zones, "own" and "near".
  EXPECT_EQ(onBody.stays, 2);

  character.SetPosition({5, 0, 0});
  ContactWitness& onZone = Scenes::FindObject("far")->Add<ContactWitness>();
  Steps(1);
  EXPECT_EQ(onBody.heard, (Words{"exit own", "exit near", "enter far"}));
  EXPECT_EQ(onZone.heard, Words{"enter chest"});

  // Nobody on the character listens while it enters "own" and "near" again. The next witness
  // therefore hears only the exits.
  DestroyNow(onBody);
  character.SetPosition({});
  Steps(1);
  EXPECT_EQ(onZone.heard, (Words{"enter chest", "exit chest"}));
  ContactWitness& again = character.Add<ContactWitness>();
  character.SetPosition({50, 0, 0});
  Steps(1);
  EXPECT_EQ(again.heard, (Words{"exit own", "exit near"}));
}

GAME_TEST(Trigger, OfAChargeMeetsTheVehicleThatItIsStuckTo) {
  SceneObject& vehicle = PlaceBox("vehicle", {}, {2, 2, 2}).object;
  vehicle.Add<RigidBody>().usesGravity = false;
  SceneObject& charge = PlaceObject("charge", {0, 1, 0}, &vehicle);
  // A body of its own makes the charge a stranger to the vehicle, though it is its child.
  // Colliders of one and the same body would not meet.
  AddKinematicBody(charge);
  SphereCollider& blast = charge.Add<SphereCollider>();
  blast.SetTrigger(true);
  blast.SetRadius(3);
  ContactWitness& witness = charge.Add<ContactWitness>();
  Steps(2);
  EXPECT_EQ(witness.heard, Words{"enter vehicle"});
}

GAME_TEST(Trigger, FailureInOneHandlerStopsNoOther) {
  SceneObject& zone = PlaceTrigger("zone", {}, {2, 2, 2}).object;
  zone.Add<Grumpy>();
  ContactWitness& witness = zone.Add<ContactWitness>();
  AddKinematicBody(PlaceBox("body", {}, {1, 1, 1}).object);
  // Has to come before the step in which the handler throws, and carries the same text as the
  // exception.
  Failures::Announce("not today");
  Steps(1);
  EXPECT_EQ(witness.heard, Words{"enter body"});
}
