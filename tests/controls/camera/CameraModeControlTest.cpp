/*
 * Checks when CameraModeControl asks for the third-person view, how a scope switches that view off
 * and on again, and how the camera recovers from looking around or from a tilt. Each test builds a
 * TestView; the TPSCamera tests then let Steps run, because the camera needs frames to react.
 * Tests that need a playing character hand TestView the object from Join. Where
 * CameraModeControl::instance is used, it is fetched after the TestView has been built.
 */
#include "combatants/movement/ThirdPersonController.h"
#include "controls/buttons/ObserverButton.h"
#include "controls/camera/CameraModeControl.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/settings.h"
#include "support/TestMatch.h"
#include "support/TestView.h"

namespace {

using enum BaseCamera::CameraType;

// Sets offline mode before the match opens, then spawns the player and runs 90 steps, so that a
// test starts with a character already in play.
SceneObject& Join() {
  settings::SetOfflineMode(true);
  OpenMatch();
  PlayerBehavior& me = JoinMatch();
  me.FirstSpawn(0);
  Steps(90);
  return me.object;
}

}  // namespace

GAME_TEST(CameraModeControl, FirstPersonTakesTheStancesOnFoot) {
  TestView view;
  CameraModeControl& control = *CameraModeControl::instance;
  // Asked before mainCameraType changes, so the EXPECT_FALSE for Crouch below shows an effect of
  // FPSCamera and not a constant answer.
  EXPECT_TRUE(control.NeedActivateTPS(Crouch));
  control.mainCameraType = MainCameraType::FPSCamera;
  for (const auto type : {Top, Side, Crouch, LieDown, Swimming}) {
    view.camera.SetCamera(type, view.target);
    EXPECT_EQ(view.camera.GetCurrentCameraType(), type);
    EXPECT_FALSE(control.NeedActivateTPS(type));
  }
  for (const auto type : {Vehicle, Spectator, Parachute, Kill}) EXPECT_TRUE(control.NeedActivateTPS(type));
}

GAME_TEST(CameraModeControl, AScopeIsEnteredAndLeftOnce) {
  TestView view(Join());
  CameraModeControl& control = *CameraModeControl::instance;
  // Entered twice but left once: if entries were counted, the single exit below would leave the
  // camera off.
  control.OnEnterSniperMode();
  control.OnEnterSniperMode();
  EXPECT_FALSE(view.camera.IsEnabled());
  control.EnableTpsCamera(false, true);
  EXPECT_FALSE(view.camera.IsEnabled()) << "the scope goes on";
  control.OnExitSniperMode();
  EXPECT_TRUE(view.camera.IsEnabled());
  EXPECT_EQ(control.GetCurrentCamera(), Ref(view.camera));
}

GAME_TEST(CameraModeControl, ReportsAChoiceOnce) {
  // The stored 1 reaches OldCam during the life of a TestView once NormalSession is set, so the
  // first scope leaves 0 and the second leaves 1.
  Save::SaveInt(settings::keyCamActive, 1);
  {
    TestView view;
  }
  EXPECT_EQ(Load::LoadInt("OldCam"), 0) << "not outside of a normal session";
  Save::SaveBool("NormalSession", true);
  {
    TestView view;
  }
  EXPECT_EQ(Load::LoadInt("OldCam"), 1);
}

GAME_TEST(TPSCamera, LookingAroundEndsBehindTheCharacter) {
  TestView view(Join());
  Steps(2);
  const float yaw = view.rig.pivot->EulerAngles().y;
  view.camera.SetIsObserving(true);
  view.Drag({300, 50});
  // DeltaAngle takes the shorter way round, so a yaw that passes 360 does not distort the
  // comparison.
  EXPECT_GT(std::abs(DeltaAngle(view.rig.pivot->EulerAngles().y, yaw)), 60);
  view.camera.SetIsObserving(false);
  Steps(90);
  EXPECT_FALSE(view.camera.IsObserving());
  EXPECT_NEAR(DeltaAngle(view.rig.pivot->EulerAngles().y, yaw), 0, 1.5f);
}

GAME_TEST(TPSCamera, LookingAroundEndsWithTheButtonThatIsHeld) {
  TestView view(Join());
  GameController::instance->curTypeGame = TypeGame::Brawlfields;  // the others have no such button
  SceneObject& object = SceneObject::Create("free look");
  object.SetActive(false);
  ObserverButton& button = object.Add<ObserverButton>();
  button._inactiveBG = SceneObject::Create("at rest", &object);
  button._activeBG = SceneObject::Create("held", &object);
  object.SetActive(true);
  Steps(2);
  view.camera.SetIsObserving(true);
  Steps(1);
  ASSERT_TRUE(view.camera.IsObserving());
  // Hiding the button has to end the look by itself, since SetIsObserving(false) is not called
  // here.
  object.SetActive(false);
  Steps(90);
  EXPECT_FALSE(view.camera.IsObserving()) << "a pause or a window hides it";
}

GAME_TEST(TPSCamera, LevelsItselfWhileTheCharacterWalks) {
  TestView view(Join());
  view.Drag({0, -150});
  const float pitch = view.rig.pivot->EulerAngles().x;
  ASSERT_GT(pitch, 20);
  // The same 180 steps run twice, first standing and then walking, so the levelling can only come
  // from the walk.
  Steps(180);
  EXPECT_NEAR(view.rig.pivot->EulerAngles().x, pitch, 0.1f) << "not while he stands";
  const Ref<ThirdPersonController> motor = view.target.Find<ThirdPersonController>();
  motor->joyScript = SceneObject::Create("stick").Add<ParaboloidJoystickUI>();
  motor->joyScript->position = {0, 1};
  Steps(180);
  EXPECT_LT(view.rig.pivot->EulerAngles().x, pitch / 2);
}
