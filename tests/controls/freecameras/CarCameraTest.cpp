/*
 * Checks two cameras that follow a target by themselves: CarCamera, which reacts to the car's
 * speed and to walls, and SmoothRotateMove, which the mouse turns around its target.
 */
#include "controls/freecameras/CarCamera.h"
#include "controls/freecameras/OrbitCameras.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/Camera.h"
#include "support/GameTest.h"

GAME_TEST(CarCamera, WidensAndClosesInWithSpeedAndStopsAtWalls) {
  RigidBody& car = SceneObject::Create("car").Add<RigidBody>();
  // Without gravity the car keeps exactly the velocity that the test gives it.
  car.usesGravity = false;
  car.SetVelocity({0, 0, 70});
  Camera& camera = SceneObject::Create("camera").Add<Camera>();
  CarCamera& chase = camera.object.Add<CarCamera>();
  chase.target = car.object;
  Steps(10, 0.02f);
  EXPECT_FLOAT_EQ(camera.fieldOfView, 72);
  EXPECT_LT(Distance(camera.object.Position(), car.object.Position() + Vector3{0, 1, -6.5f}), 0.01f);

  car.SetVelocity(Vector3::Zero);
  // No layer is ignored any more, so the wall counts. Its face is 3 behind the car, and the camera
  // has to come in from 6.5.
  chase.ignoreLayers = Layers::None;
  SceneObject& wall = SceneObject::Create("wall");
  wall.SetPosition(car.object.Position() + Vector3{0, 1, -3.5f});
  wall.Add<BoxCollider>();
  Steps(1, 0.02f);
  EXPECT_NEAR(camera.object.Position().z, car.object.Position().z - 3, 0.01f);
}

GAME_TEST(SmoothRotateMove, KeepsItsDistanceAndItsLimitsOfPitch) {
  SmoothRotateMove& orbit = SceneObject::Create("camera").Add<SmoothRotateMove>();
  orbit.target = SceneObject::Create("target");
  for (int i = 0; i < 120; ++i) {
    // The movement goes on long after the pitch has reached 80, so the limit has to hold against
    // it. The target stays at the origin, so the length of the position is the distance.
    Input::FeedMouseMovement({5, -50});
    Steps(1);
  }
  EXPECT_NEAR(orbit.object.EulerAngles().x, 80, 0.1f);
  EXPECT_NEAR(orbit.object.Position().Length(), 10, 0.01f);
}
