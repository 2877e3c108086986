/*
 * Checks the third-person camera: how drags become angles, how walls and ceilings hold it in, how
 * it follows a target and where it aims. A test moves the target, adds boxes or feeds a drag, lets
 * Steps run, and then reads the pivot's angles or the eye's position. Angles that depend on pixels
 * need a known screen, so those tests set 1920 by 1080 first; there 160 pixels turn the view by 30
 * degrees. The last tests cover the kick of a shot, the stored sensitivities and the chain of
 * pivots above the eye.
 */
#include "controls/camera/ItemMapClampingCamera.h"
#include "controls/camera/MapSettingsController.h"
#include "controls/camera/TPSCamera.h"
#include "engine/device/Screen.h"
#include "foundation/storage/ZAVStorage.h"
#include "support/TestView.h"

namespace {

// Gives the pitch as a signed angle, so that looking up by 15 degrees reads as -15 and not as 345.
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
    // From -15, a drag of 1000 pixels would add 187.5 degrees and end at 172.5, so the limit of 70
    // has to stop it.
    view.Drag({0, -1000}, framesPerSecond);
    EXPECT_NEAR(Pitch(view), 70, 0.1f);
    // 80 pixels are 15 degrees, and 70 - 15 = 55. If the surplus of the last drag were kept, the
    // view would still stand at 70.
    view.Drag({0, 80}, framesPerSecond);
    EXPECT_NEAR(Pitch(view), 55, 0.1f) << "what was dragged beyond the limit is forgotten";
  }
}

GAME_TEST(TPSCamera, OneLongFrameChangesNothingAboutADrag) {
  constexpr float usual = 1 / 60.0f, pixelsPerSecond = 600;
  Screen::SetSize(1920, 1080);
  for (const float longest : {usual, 0.05f, 0.15f, 0.3f})
    for (const int itsFrame : {0, 6, 11}) {
      TestView view;
      view.camera.OnStartRotation();
      float pixels = 0;
      for (int frame = 0; frame < 12; ++frame) {
        const float time = frame == itsFrame ? longest : usual;
        // The finger keeps its speed, so a long frame brings more pixels: with 0.3 s it is 11 * 10
        // + 180 = 290 pixels, or 54.4 degrees.
        pixels += pixelsPerSecond * time;
        view.rig.SetMouseDelta({pixelsPerSecond * time, 0});
        Steps(1, time);
      }
      view.camera.OnEndRotation();
      view.camera.ResetMouseDelta();
      // Idle steps give any outstanding part of the turn time to arrive before the total is
      // compared.
      Steps(60);
      EXPECT_NEAR(view.rig.pivot->EulerAngles().y, pixels * 30 / 160, 0.1f) << longest << " s, frame " << itsFrame;
    }
}

GAME_TEST(TPSCamera, NewLimitsTakeTheViewBack) {
  Screen::SetSize(1920, 1080);
  TestView view;
  view.Drag({0, 200});
  ASSERT_NEAR(Pitch(view), -37.5f, 0.1f);
  // The view already stands at -37.5, which Top allowed and LieDown does not; a single step has to
  // bring it back without any drag.
  view.camera.SetCamera(BaseCamera::CameraType::LieDown, view.target, true);
  view.camera.OnStartRotation();
  Steps(1);
  EXPECT_NEAR(Pitch(view), -11, 0.1f) << "to a tenth beyond the limit";
}

GAME_TEST(TPSCamera, StaysOnTheNearSideOfAWall) {
  TestView view;
  Steps(60);
  EXPECT_NEAR(view.Distance(), 2, 0.01f);
  EXPECT_NEAR(view.camera.curShoulderLength, 0.4f, 0.01f);

  // The box is 1 thick around z = -1.5, so its near face is at -1, in front of the place 2 behind
  // the target where the camera rests.
  BoxCollider& wall = AddTestBox({0, 0, -1.5f}, {20, 20, 1});
  Steps(1);
  EXPECT_GT(view.eye.Position().z, -1) << "at once";
  EXPECT_FLOAT_EQ(view.camera.mainCamera->nearDistance, 0.01f);
  Steps(240);
  EXPECT_NEAR(view.camera.curShoulderLength, 0.24f, 0.01f) << "the shoulder draws in";
  // The tag alone makes the camera ignore the box, which stays where it is. The way back takes
  // many steps, whereas the way in took one.
  wall.object.tag = "MyVehicle";
  Steps(1);
  EXPECT_LT(view.Distance(), 1.1f) << "softly back";
  Steps(300);
  EXPECT_NEAR(view.Distance(), 2, 0.01f) << "the own vehicle hides nothing";
}

GAME_TEST(TPSCamera, ComesCloserBesideAWall) {
  TestView view;
  Steps(1);
  // The near face is at x = 1.2, beside the camera and not behind it, so a ray straight back would
  // miss it.
  AddTestBox({1.7f, 0, 0}, {1, 20, 20});
  Steps(1);
  EXPECT_NEAR(view.Distance(), 1.1f - 0.1f, 0.02f) << "where the ray to the corner meets it, less the near plane";
}

GAME_TEST(TPSCamera, KeepsOutOfWhatTheRaysToTheCornersMiss) {
  // The first is a wide wall close to the resting distance of 2, the second a narrow post at x =
  // 0.4, the length of the resting shoulder.
  for (const Bounds& obstacle : {Bounds{{0, 0, -2.3f}, {10, 10, 0.5f}}, Bounds{{0.4f, 0, -1.9f}, {0.2f, 10, 0.2f}}}) {
    TestView view;
    const BoxCollider& box = AddTestBox(obstacle.center, obstacle.Size());
    Steps(60);
    EXPECT_GT(view.eye.Position().z, obstacle.Max().z);
    // Switched off so that it does not stand in the way of the next round's view.
    box.object.SetActive(false);
  }
}

GAME_TEST(TPSCamera, KeepsItsPlaceBehindARunnerInUnevenFrames) {
  TestView view;
  Steps(60);
  const Vector3 offset = view.eye.Position() - view.target.Position();
  for (int i = 0; i < 60; ++i) {
    // Every third frame is long. At a speed of 5 the runner covers 0.2 in it and 0.056 in the
    // others, so a camera that lagged behind him would show a changing offset.
    const float time = i % 3 ? 1 / 90.0f : 1 / 25.0f;
    view.target.Move({0, 0, 5 * time});
    Steps(1, time);
    EXPECT_LT(Distance(view.eye.Position() - view.target.Position(), offset), 0.001f);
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
    // The way across to x = 3 is spread over many frames, while along z the camera has to keep
    // within less than one frame's movement of 0.5.
    EXPECT_LT(view.camera.pivotRelCenter.x - before, 0.4f);
    EXPECT_LT(plane.Position().z - view.camera.pivotRelCenter.z, 0.5f) << "keeps up from the first frame on";
  }
  EXPECT_EQ(view.camera.pivotRelCenter.x, 3);
  // The plane has flown 120 * 0.5 = 60 along z by now. Over such a distance the camera jumps to
  // its target within one step.
  view.camera.SetCamera(BaseCamera::CameraType::Top, view.target, true);
  Steps(1);
  EXPECT_NEAR(view.camera.pivotRelCenter.z, view.target.Position().z, 0.01f) << "through no walls on a long way";
}

GAME_TEST(TPSCamera, AimsThroughTheMiddleOfTheView) {
  TestView view;
  Steps(1);
  EXPECT_NEAR(Distance(view.eye.Position(), view.camera.cameraHitPoint), 100, 0.01f) << "at nothing";
  // The near face of this box lies at z = 10, which is where the aim has to end.
  BoxCollider& box = AddTestBox({0, 0, 10.5f}, {20, 20, 1});
  box.object.tag = "Wood";
  Steps(1);
  EXPECT_NEAR(view.camera.cameraHitPoint.z, 10, 0.01f);
  EXPECT_EQ(view.camera.cameraHitTag, "Wood");
  // The point lies straight along +x, hence the yaw of 90.
  view.camera.startCameraHitPoint = {50, 1.6f, 0};
  Steps(2);
  EXPECT_NEAR(view.rig.pivot->EulerAngles().y, 90, 1) << "turns to a point that others set";
}

GAME_TEST(TPSCamera, StaysBelowTheCeilingsOfTheMap) {
  MapSettingsController& map = SceneObject::Create("map").Add<MapSettingsController>();
  // Both volumes cover the same square from -5 to 5, so the order in map.items decides, and the
  // lower ceiling of 0.5 is not used.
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
  // At 45 degrees and a distance of 2 the eye is 2 * cos 45 = 1.414 behind the pivot. The ceiling
  // may change its height but not this distance.
  view.camera.SetPivotRotation({45, 0, 0});
  Steps(120);
  EXPECT_NEAR(view.rig.pivotShake->Position().z - view.eye.Position().z, std::sqrt(2.0f), 0.01f) << "only lowered";
}

GAME_TEST(BaseCamera, SpreadsTheKickOfAShot) {
  TestView view;
  Steps(1);
  view.camera.AddAngleForCamera({-1, 0, 0});
  Steps(1);
  EXPECT_NEAR(Pitch(view), -0.2f, 0.001f);
  // The first step brought a fifth of the kick. After 17 steps a little is still outstanding, and
  // the eighteenth delivers the whole rest, which leaves exactly zero.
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
  // Carries the stored values into a camera that has already been built with 12.
  CameraModeControl::instance->ResetSensitivityForAllCameras();
  EXPECT_FLOAT_EQ(view.camera.sensitivityX, 20);
  EXPECT_FLOAT_EQ(view.camera.aimSensitivity, 10);
}

GAME_TEST(CameraSettings, BuildsOneChainForTheWholeScene) {
  TestView view;
  const Ref<SceneObject> pivot = view.rig.pivot;
  SceneObject& second = SceneObject::Create("second character");
  second.SetPosition({5, 0, 0});
  // A second character must get the existing chain and not one of its own.
  view.rig.InstantiatePivots(second);
  EXPECT_EQ(view.rig.pivot, pivot);

  std::string chain;
  // Walks from the eye up to the root. Each name brings its own space, hence the one at the end of
  // the expected text.
  for (const SceneObject* node = &view.eye; node; node = node->Parent()) chain += node->name + " ";
  EXPECT_EQ(chain,
            "camera TPS_Camera_PivotShake TPS_Camera_PivotZoom TPS_Camera_PivotRecoil TPS_Camera_AutoAimPivot "
            "TPS_Camera_dinamicPivot TPS_Camera_Pivot ");
}
