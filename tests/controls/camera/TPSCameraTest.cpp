#include "controls/camera/ItemMapClampingCamera.h"
#include "controls/camera/MapSettingsController.h"
#include "controls/camera/TPSCamera.h"
#include "engine/device/Screen.h"
#include "foundation/storage/ZAVStorage.h"
#include "support/TestView.h"

namespace {

float Pitch(const TestView& view) { return BaseCamera::FixAngle(view.rig.pivot->EulerAngles().x); }

}  // namespace

GAME_TEST(TPSCamera, ADragTurnsTheSameWayAtEveryFrameRate) {
  Screen::SetSize(1920, 1080);
  for (const int framesPerSecond : {30, 60, 144}) {
    TestView view;
    view.Drag({160, 0}, framesPerSecond);
    EXPECT_NEAR(view.rig.pivot->EulerAngles().y, 30, 0.1f) << framesPerSecond;
    view.Drag({0, 80}, framesPerSecond);
    EXPECT_NEAR(Pitch(view), -15, 0.1f) << "up on the screen looks up";
    view.Drag({0, -1000}, framesPerSecond);
    EXPECT_NEAR(Pitch(view), 70, 0.1f);
    view.Drag({0, 80}, framesPerSecond);
    EXPECT_NEAR(Pitch(view), 55, 0.1f) << "what was dragged beyond the limit is forgotten";
  }
}

GAME_TEST(TPSCamera, NewLimitsTakeTheViewBackSoftly) {
  Screen::SetSize(1920, 1080);
  TestView view;
  view.Drag({0, 200});
  ASSERT_NEAR(Pitch(view), -37.5f, 0.1f);
  view.camera.SetCamera(BaseCamera::CameraType::LieDown, view.target, true);
  view.camera.OnStartRotation();
  Steps(1);
  EXPECT_NEAR(Pitch(view), -36, 0.5f);
  Steps(60);
  EXPECT_NEAR(Pitch(view), -10, 0.1f);
}

GAME_TEST(TPSCamera, StaysOnTheNearSideOfAWall) {
  TestView view;
  Steps(60);
  EXPECT_NEAR(view.Distance(), 3, 0.01f);
  EXPECT_NEAR(view.camera.curShoulderLength, 0.5f, 0.01f);

  BoxCollider& wall = AddTestBox({0, 0, -1.5f}, {20, 20, 1});
  Steps(1);
  EXPECT_GT(view.eye.Position().z, -1) << "at once";
  EXPECT_FLOAT_EQ(view.camera.mainCamera->nearDistance, 0.01f);
  wall.object.tag = "MyVehicle";
  Steps(1);
  EXPECT_LT(view.Distance(), 1.3f) << "softly back";
  Steps(300);
  EXPECT_NEAR(view.Distance(), 3, 0.01f) << "the own vehicle hides nothing";
}

GAME_TEST(TPSCamera, GoesNoFartherAsideThanThereIsRoom) {
  TestView view;
  AddTestBox({0.8f, 0, 0}, {1, 20, 20});
  Steps(1);
  EXPECT_LT(view.eye.Position().x, 0.3f);
  EXPECT_GT(view.Distance(), 1.2f) << "a wall beside the way shortens it only a little";
}

GAME_TEST(TPSCamera, KeepsItsPlaceBehindARunnerInUnevenFrames) {
  TestView view;
  Steps(60);
  const Vector3 offset = view.eye.Position() - view.target.Position();
  for (int i = 0; i < 60; ++i) {
    const float time = i % 3 ? 1 / 90.0f : 1 / 25.0f;
    view.target.Move({0, 0, 5 * time});
    Steps(1, time);
    EXPECT_LT(Distance(view.eye.Position() - view.target.Position(), offset), 0.001f);
  }
}

GAME_TEST(TPSCamera, PassesPillarsWithoutAJump) {
  for (const int framesPerSecond : {30, 60, 144}) {
    TestView view;
    for (int i = 0; i < 5; ++i) AddTestBox({i * 3 + 3.0f, 1, -1}, {0.5f, 6, 0.5f});
    const float time = 1.0f / framesPerSecond;
    Steps(1, time);
    Vector3 before = view.eye.Position() - view.target.Position();
    for (float x = 0; x < 18; x += 5 * time) {
      view.target.SetPosition({x, 0, 0});
      Steps(1, time);
      const Vector3 now = view.eye.Position() - view.target.Position();
      EXPECT_LT(Distance(now, before), 20 * time) << "at " << x << " with " << framesPerSecond;
      before = now;
    }
  }
}

GAME_TEST(TPSCamera, GlidesToANewTargetThatMoves) {
  TestView view;
  Steps(10);
  SceneObject& plane = SceneObject::Create("plane");
  plane.SetPosition({3, 0, 0});
  view.camera.SetCamera(BaseCamera::CameraType::Top, plane, true);
  for (int i = 0; i < 120; ++i) {
    plane.Move({0, 0, 0.5f});
    const float before = view.camera.pivotRelCenter.x;
    Steps(1);
    EXPECT_LT(view.camera.pivotRelCenter.x - before, 0.4f);
    EXPECT_LT(plane.Position().z - view.camera.pivotRelCenter.z, 0.5f) << "keeps up from the first frame on";
  }
  EXPECT_EQ(view.camera.pivotRelCenter.x, 3);
}

GAME_TEST(TPSCamera, AimsThroughTheMiddleOfTheView) {
  TestView view;
  Steps(1);
  EXPECT_NEAR(Distance(view.eye.Position(), view.camera.cameraHitPoint), 100, 0.01f) << "at nothing";
  BoxCollider& box = AddTestBox({0, 0, 10.5f}, {20, 20, 1});
  box.object.tag = "Wood";
  Steps(1);
  EXPECT_NEAR(view.camera.cameraHitPoint.z, 10, 0.01f);
  EXPECT_EQ(view.camera.cameraHitTag, "Wood");
  view.camera.startCameraHitPoint = {50, 1.6f, 0};
  Steps(2);
  EXPECT_NEAR(view.rig.pivot->EulerAngles().y, 90, 1) << "turns to a point that others set";
}

GAME_TEST(TPSCamera, StaysBelowTheCeilingsOfTheMap) {
  MapSettingsController& map = SceneObject::Create("map").Add<MapSettingsController>();
  for (const float height : {1.0f, 0.5f}) {
    ItemMapClampingCamera& volume = SceneObject::Create("volume", &map.object).Add<ItemMapClampingCamera>();
    volume.object.SetPosition({0, height, 0});
    volume.widthX = volume.widthZ = 10;
    map.items.push_back(volume);
  }
  EXPECT_EQ(map.GetHeight({5, 30, -5}), 1) << "the first one counts, and its border belongs to it";
  EXPECT_EQ(map.GetHeight({5.1f, 0, 0}), 100);
  TestView view;
  Steps(1);
  EXPECT_FLOAT_EQ(view.eye.Position().y, 1);
}

GAME_TEST(BaseCamera, SpreadsTheKickOfAShot) {
  TestView view;
  Steps(1);
  view.camera.AddAngleForCamera({-1, 0, 0});
  Steps(1);
  EXPECT_NEAR(Pitch(view), -0.2f, 0.001f);
  Steps(16);
  EXPECT_GT(Pitch(view), -0.99f);
  Steps(1);
  EXPECT_NEAR(Pitch(view), -1, 0.001f);
  EXPECT_EQ(view.camera.AngleForCamera(), Vector3::Zero);
}

GAME_TEST(BaseCamera, ReadsItsSensitivities) {
  TestView view;
  EXPECT_FLOAT_EQ(view.camera.Sensivity(), 12);
  ZAVStorage::Set<float>("keySensivity", 20);
  ZAVStorage::Set<float>("keyAimSensitivity", 10);
  CameraModeControl::instance->ResetSensitivityForAllCameras();
  EXPECT_FLOAT_EQ(view.camera.sensitivityX, 20);
  EXPECT_FLOAT_EQ(view.camera.aimSensitivity, 10);
}

GAME_TEST(CameraSettings, BuildsOneChainForTheWholeScene) {
  TestView view;
  const Ref<SceneObject> pivot = view.rig.pivot;
  SceneObject& second = SceneObject::Create("second character");
  second.SetPosition({5, 0, 0});
  view.rig.InstantiatePivots(second);
  EXPECT_EQ(view.rig.pivot, pivot);

  std::string chain;
  for (const SceneObject* node = &view.eye; node; node = node->Parent()) chain += node->name + " ";
  EXPECT_EQ(chain,
            "camera TPS_Camera_PivotShake TPS_Camera_PivotZoom TPS_Camera_PivotRecoil TPS_Camera_AutoAimPivot "
            "TPS_Camera_dinamicPivot TPS_Camera_Pivot ");
}
