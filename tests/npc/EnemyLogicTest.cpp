/*
 * Feeds reports to an enemy's logic and checks the commands it sends and the logic it ends up in.
 * Commands wait for a frame before they reach the listeners, so CommandEar steps once before it
 * hands over what it heard.
 */
#include "engine/core/SceneObject.h"
#include "npc/logic/EnemyLogicController.h"
#include "support/GameTest.h"

namespace {

using enum mobLogicEvent;
using Commands = std::vector<mobLogicEvent>;

struct CommandEar : Object, ILogicAssigner {
  void OnLogicEvent(mobLogicEvent name, const ValueList&) override { heard.push_back(name); }
  Commands Take() {
    Steps(1);
    return std::exchange(heard, {});
  }
  Commands heard;
};

ValueList PlacedFor(bool tutorial) { return {Vector3(), Quaternion(), tutorial}; }

}  // namespace

GAME_TEST(EnemyLogic, CommandsComeInOrderOnceAndOnlyToTheLiving) {
  Failures::Announce("Assigner already activated");
  EnemyLogicController mind;
  auto gone = std::make_unique<CommandEar>();
  CommandEar ear;
  // This listener is destroyed while commands still wait for him, and the delivery must pass him
  // over. The other is added twice but must hear each command once.
  mind.AddAssigner({gone.get(), gone.get()});
  for (int i = 0; i < 2; ++i) mind.AddAssigner({&ear, &ear});
  gone.reset();
  EXPECT_EQ(ear.Take(), (Commands{StopWalk, Disable})) << "sent before anybody listened";

  mind.OnAssignerEvent(mobAssignerEvent::Inited, PlacedFor(false));
  EXPECT_EQ(ear.Take(), (Commands{PlaceMob, Enable, StartIdle}));
  Steps(62);
  EXPECT_EQ(ear.Take(), (Commands{GoToNearestWalkPoint, StartWalk}));
  mind.OnAssignerEvent(mobAssignerEvent::ObstacleWall);
  EXPECT_EQ(ear.Take(), (Commands{StopWalk, StartIdle, GoToNearestWalkPoint, StartWalk}));
}

GAME_TEST(EnemyLogic, APauseThatWasLeftNeverEndsAndOnlyANewLifeEndsDeath) {
  EnemyLogicController mind;
  mind.OnAssignerEvent(mobAssignerEvent::Inited, PlacedFor(false));
  mind.OnAssignerEvent(mobAssignerEvent::Death);
  // Longer than the idle pause, which ended within 63 frames in the test above, so a pause still
  // running would have started the walk.
  Steps(90);
  for (const auto report : {mobAssignerEvent::GoToPool, mobAssignerEvent::Respawn}) mind.OnAssignerEvent(report);
  mind.ChangeLogic("Shoot");
  EXPECT_EQ(mind.cLogiName, "Death");
  mind.OnAssignerEvent(mobAssignerEvent::Inited, PlacedFor(true));
  EXPECT_EQ(mind.cLogiName, "TutorialWalk");
}
