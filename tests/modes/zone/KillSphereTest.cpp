/*
 * Checks the shrinking circles of the zone: where they lie, when they move and what is accepted
 * from the room. The master draws them with GetSphereSettings and writes them to a room property,
 * and the others read them with TakeStages, so that call comes after a few steps. Stages count
 * down, with 4 as the largest of five circles and 0 as the last.
 */
#include "modes/zone/KillSphere.h"
#include "net/connection/NetworkSession.h"
#include "support/TestRooms.h"

namespace {

/// Of 300 m, 120, 50, 20 and 5.
KillSphere& AddZone() {
  SceneObject& object = SceneObject::Create("zone");
  KillSphere& zone = object.Add<KillSphere>();
  // The field is called diameter, but the circles treat it as a radius.
  for (const int radius : {300, 120, 50, 20, 5})
    zone.sphereInfoList.push_back({.diameter = radius, .waitTime = 60, .startMoveTime = 40, .miniMapZoom = 1});
  zone.listPoints = {{40, 0, -30}, {-60, 0, 10}};
  zone._radiusBorderSphere = 200;
  zone._sphereObject = SceneObject::Create("wall", &object);
  return zone;
}

}  // namespace

GAME_TEST(KillSphere, EachCircleHoldsTheNextOne) {
  TestRooms rooms(2);
  rooms.Gather();
  rooms.In(0, [] { AddZone().GetSphereSettings(); });
  rooms.Step(2);
  rooms.In(1, [] {
    KillSphere& zone = AddZone();
    ASSERT_TRUE(zone.TakeStages());
    for (int stage = 4; stage > 0; --stage) {
      // The farthest point of the next circle, seen from the centre of the present one. For 300
      // and 120 the centres may be at most 180 apart.
      const float reach = Distance(zone.GetUnSafeSphereCenter(stage), zone.GetSafeSphereCenter(stage)) +
                          zone.GetSafeSphereRadius(stage);
      EXPECT_LE(reach, zone.GetUnSafeSphereRadius(stage) + 0.1f) << stage;
    }
    // These have radii of 50 and 120 and must stay within the border of 200, so their centres lie
    // at most 150 and 80 from the middle. The first circle, of 300, is larger than the land and is
    // left out.
    for (int stage : {2, 3})
      EXPECT_LE(zone.GetUnSafeSphereCenter(stage).Length() + zone.GetUnSafeSphereRadius(stage), 200.1f) << stage;
  });
}

/// The third circle has only a few centimetres of play there.
GAME_TEST(KillSphere, StaysOnTheLandWhereTheLastPlaceIsAtItsEdge) {
  TestRooms rooms(1);
  rooms.Gather();
  rooms.In(0, [] {
    KillSphere& zone = AddZone();
    zone.sphereInfoList.pop_back();
    for (int i = 0; const int radius : {100, 60, 20, 20}) zone.sphereInfoList[i++].diameter = radius;
    // This is about 42.03 from the middle. The circle of 60 may lie at most 62.1 - 60 = 2.1 out,
    // and a circle of 20 inside it at most 40 farther, so 42.1 is the limit.
    zone.listPoints = {{41.9f, 0, 3.3f}};
    zone._radiusBorderSphere = 62.1f;
    zone.GetSphereSettings();
    EXPECT_LT(zone.GetUnSafeSphereCenter(2).Length() + 60, 62.2f);
  });
}

GAME_TEST(KillSphere, TheClockSaysWhereItIs) {
  TestRooms rooms(1);
  rooms.Gather();
  rooms.In(0, [] {
    KillSphere& zone = AddZone();
    zone.GetSphereSettings();
    using enum LogicSphere;
    struct Case {
      double seconds;
      int stage;
      LogicSphere state;
      float left;
    };
    // Ten seconds pass before the first stage, then each one waits 60 and moves for 40. At 95 the
    // first is moving since 70 and ends at 110, so 15 are left. At 405 the fourth is moving and
    // ends at 410.
    for (const auto& [seconds, stage, state, left] : {Case{0, 4, PreStart, 10},
                                                      {30, 4, Pause, 40},
                                                      {95, 4, Start, 15},
                                                      {115, 3, Pause, 55},
                                                      {405, 1, Start, 5},
                                                      {4000, 0, Finish, 0}}) {
      zone.ConvertSecondsToState(seconds);
      EXPECT_EQ(zone.CurrentStage(), stage) << seconds;
      EXPECT_EQ(zone.ReturnCurrentLogicStage(), state) << seconds;
      EXPECT_NEAR(zone.currentTimer, left, 0.01f) << seconds;
    }
    EXPECT_EQ(zone.GetTimeUntillWaitTimeStage(3), 110);
  });
}

GAME_TEST(KillSphere, TheMasterOnlySaysWhereTheCirclesLie) {
  TestRooms rooms(2);
  rooms.Gather();
  const auto forge = [&](Vector3 place) {
    rooms.In(0, [&] {
      SpheresSettings forged;
      // The five circles share one place, and size and damage are far from what the zone is set up
      // with.
      for (int stage = 0; stage < 5; ++stage)
        forged.pointSpheres.push_back({.position = place, .diameter = 1, .damagePlayer = 100'000, .miniMapZoom = 1});
      NetworkSession::SetCustomProperties(TypeCustomProperties::RavloSphereSettings, forged.ToText());
    });
    rooms.Step(2);
  };
  forge({50'000, 0, 0});
  rooms.In(1, [] { EXPECT_FALSE(AddZone().TakeStages()) << "off the land"; });
  // This is one of the zone's own last places, so the stages are taken. Radius and waiting time
  // still come from the reader's own list: 300 and 60, not what was written.
  forge({40, 0, -30});
  rooms.In(1, [] {
    KillSphere& zone = *Scenes::Find<KillSphere>();
    ASSERT_TRUE(zone.TakeStages());
    EXPECT_EQ(zone.GetUnSafeSphereCenter(4), Vector3(40, 0, -30));
    EXPECT_EQ(zone.GetUnSafeSphereRadius(4), 300);
    EXPECT_EQ(zone.GetWaitTimeBeforeStage(4), 60);
  });
}

GAME_TEST(KillSphere, TheMasterReplacesStagesThatMakeNoSense) {
  TestRooms rooms(2);
  rooms.Gather();
  const auto write = [](const std::string& text) {
    NetworkSession::SetCustomProperties(TypeCustomProperties::RavloSphereSettings, text);
  };
  rooms.In(1, [] { AddZone(); });
  // Some of these cannot be read as an object, others can but hold no usable stages. Neither kind
  // may be taken.
  for (const char* text : {"", "{", "[]", R"({"startTime": 1, "pointSpheres": []})",
                           R"({"startTime": 1, "pointSpheres": [1, 2, 3, 4, 5]})"}) {
    rooms.In(1, [&] {
      write(text);
      EXPECT_FALSE(Scenes::Find<KillSphere>()->TakeStages()) << text;
    });
    rooms.Step(2);
  }
  // The last of these texts is still in the room when the master's zone starts. It has to write
  // new stages over it, which the other game then accepts.
  rooms.In(0, [] { AddZone().GetSphereSettings(); });
  rooms.Step(2);
  rooms.In(1, [] { EXPECT_TRUE(Scenes::Find<KillSphere>()->TakeStages()); });
}
