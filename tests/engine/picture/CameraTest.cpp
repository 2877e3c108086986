/*
 * Checks how a camera maps between the world and the screen, and which camera answers when there
 * are several. Screen points carry pixels in x and y and the distance along the view in z. What
 * one conversion gives is compared with its reverse, with the matrices and with the ray.
 */
#include "engine/core/SceneObject.h"
#include "engine/device/Screen.h"
#include "engine/picture/Camera.h"
#include "support/GameTest.h"

GAME_TEST(Camera, MirrorsWhatIsBehindIt) {
  Camera& camera = SceneObject::Create("camera").Add<Camera>();
  camera.object.SetPose({3, 4, 5}, Quaternion::Euler(20, 130, 5));
  const Vector3 ahead = camera.object.Rotation() * Vector3{2, 1, 10};

  const Vector3 before = camera.WorldToScreen(camera.object.Position() + ahead);
  const Vector3 behind = camera.WorldToScreen(camera.object.Position() - ahead);
  EXPECT_NEAR(before.x, behind.x, 0.01f);
  EXPECT_NEAR(before.y, behind.y, 0.01f);
  EXPECT_FLOAT_EQ(before.z, 10);
  EXPECT_FLOAT_EQ(behind.z, -10);
  // To the right of the camera and at the camera itself the depth is 0, so a plain division by it
  // would give no finite number.
  EXPECT_TRUE(camera.WorldToScreen(camera.object.Position() + camera.object.Right()).IsFinite());
  EXPECT_TRUE(camera.WorldToScreen(camera.object.Position()).IsFinite());
}

GAME_TEST(Camera, ConvertsBothWaysAndAgreesWithWhatIsDrawn) {
  for (const bool isOrthographic : {false, true}) {
    Camera& camera = SceneObject::Create("camera").Add<Camera>();
    camera.isOrthographic = isOrthographic;
    camera.object.SetPose({-1, 2, 3}, Quaternion::Euler(-10, 45, 0));
    const Vector3 point = camera.ScreenToWorld({900, 200, 7});

    const Vector3 back = camera.WorldToScreen(point);
    EXPECT_NEAR(back.x, 900, 0.01f);
    EXPECT_NEAR(back.y, 200, 0.01f);
    EXPECT_NEAR(back.z, 7, 0.001f);
    const Vector4 clip = (camera.ProjectionMatrix() * camera.ViewMatrix()).Transform({point.x, point.y, point.z, 1});
    // Clip x runs from -1 to 1 after the division by w, so half of x + 1 is the share of the
    // screen's width.
    EXPECT_NEAR((clip.x / clip.w + 1) / 2 * Screen::Width(), 900, 0.01f);
    const Ray ray = camera.ScreenRay({900, 200});
    EXPECT_EQ(ray.At(Dot(point - ray.origin, ray.direction)), point);
    EXPECT_NEAR(Dot(ray.origin - camera.object.Position(), camera.object.Forward()), camera.nearDistance, 1e-5f);
  }
}

GAME_TEST(Camera, TheFirstEnabledOneAnswers) {
  Camera& world = SceneObject::Create("world").Add<Camera>();
  Camera& interface = SceneObject::Create("interface").Add<Camera>();
  // The mask has one bit for each layer: 1 holds layer 0 and 1 << 8 holds layer 8, the numbers
  // that Drawing takes.
  world.layers = 1;
  interface.layers = 1 << 8;
  EXPECT_FALSE(Camera::Main());
  interface.isMain = world.isMain = true;
  EXPECT_EQ(Camera::Main(), Ref(world));
  EXPECT_EQ(Camera::Drawing(8), Ref(interface));
  world.object.SetActive(false);
  EXPECT_EQ(Camera::Main(), Ref(interface));
  EXPECT_FALSE(Camera::Drawing(0));
}
