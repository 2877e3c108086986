/*
 * Sends a player about an arena with random walking and turning and checks the camera in each
 * frame. Wander sets the stick and the drag, steps one frame, then tests that nothing solid lies
 * between head and camera. A second check runs inside the step, once the cameras have moved, and
 * compares the aim with the crosshair. Most of this goes through global instances, so the level is
 * opened and joined before they are used.
 */
#include "combatants/movement/ThirdPersonController.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/TPSCamera.h"
#include "controls/sticks/CameraZone.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/Scenes.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/WidgetRoot.h"
#include "foundation/GameLayers.h"
#include "foundation/storage/settings.h"
#include "hud/windows/WalkWindow.h"
#include "match/teams/PlayerSpawnPointsManager.h"
#include "net/connection/NetworkSession.h"
#include "support/TestMatch.h"
#include "weapons/aiming/AimsController.h"

namespace {

/// Walks about and looks around, as somebody does who seeks the faults of a camera.
class Wanderer {
 public:
  // Members are set in the order of their declaration, player before camera, so Join() has opened
  // the level by the time TPSCamera::instance is read.
  Wanderer() : player(Join()), camera(*TPSCamera::instance) {
    // With the zones switched off, they cannot add turns of their own to the drag that Wander
    // feeds in.
    for (const Ref<CameraZone>& zone : Scenes::FindAll<CameraZone>()) zone->SetEnabled(false);
    camera.OnStartRotation();
    // The handler keeps a pointer to this object, so the Wanderer has to live as long as frames
    // are stepped.
    BaseCamera::AfterLateUpdate.Add(player, [this] { ExpectAimUnderCrosshair(); });
  }

  void Wander(Vector3 from, float seconds, int framesPerSecond) {
    player.object.SetPosition(from);
    camera.SetCamera(BaseCamera::CameraType::Top);
    Steps(10);
    const float time = 1.0f / framesPerSecond;
    // Both count game time in seconds; change is when the next stick position and drag are due,
    // 0.3 to 1.2 seconds after the last.
    for (float passed = 0, change = 0; passed < seconds; passed += time) {
      if (passed >= change) {
        change += _random.Range(0.3f, 1.2f);
        WalkWindow::instance->joystickWalk->position = {_random.Range(-1.0f, 1.0f), _random.Range(-1.0f, 1.0f)};
        _drag = {_random.Range(-600.0f, 600.0f), _random.Range(-200.0f, 200.0f)};
      }
      // The drag is meant per second, so the view turns equally fast at any frame rate: 600
      // becomes 20 a frame at 30 frames per second and about 4.2 at 144.
      CameraSettings::instance->SetMouseDelta(_drag * time);
      Steps(1, time);
      ExpectFreeSight();
    }
  }

 private:
  static PlayerBehavior& Join() {
    settings::SetOfflineMode(true);
    OpenLevel("pvp1_island");
    PlayerBehavior& me = JoinMatch();
    NetworkSession::OnCreateMyPlayer();
    // Only the first point is left, so there is a single place to spawn at.
    me.SpawnPointsManager()->SpawnPoints = {SpawnPointChief::instance->GetAllActualSpawnPoints(me).front()};
    me.FirstSpawn(0);
    Steps(90);
    return me;
  }

  void ExpectFreeSight() {
    // The ray stops at the camera, so walls behind it do not count. The tiny sphere finds a camera
    // that sits inside a collider. Triggers may be in the way in both cases, as they hide nothing.
    const Vector3 head = player.object.Position() + Vector3::Up * 1.5f, eye = camera.object.Position();
    for (const RayHit& hit : Physics::CastRayThrough(head, eye - head, Distance(eye, head), GameLayers::CameraMask))
      EXPECT_TRUE(hit.collider->IsTrigger()) << hit.object->name << " hides the head";
    for (const Ref<Collider>& around : Physics::OverlapSphere(eye, 0.01f, GameLayers::CameraMask))
      EXPECT_TRUE(around->IsTrigger()) << "inside " << around->object.name;
  }

  /// When the trigger is read, in a frame that has moved the view: a shot at who runs along would else land behind him.
  void ExpectAimUnderCrosshair() {
    // The crosshair is a widget, so its place is first turned into a point on the screen and from
    // there into a ray of the world's camera. The aim may be off that ray by less than 0.1
    // degrees, however far away it is.
    const Vector3 crosshair = WidgetRoot::CurrentCamera()->WorldToScreen(AimsController::instance->object.Position());
    const Ray view = CameraSettings::instance->WorldCamera->ScreenRay({crosshair.x, crosshair.y});
    const Vector3 aim = GameController::instance->aimHit;
    EXPECT_LT(Angle(view.direction, aim - view.origin), 0.1f) << Distance(view.origin, aim) << " m away";
  }

  PlayerBehavior& player;
  TPSCamera& camera;
  // The fixed seed repeats the same walks on each run. It is not reset between calls of Wander, so
  // each of the twelve walks below goes its own way.
  Random _random{7};
  Vector2 _drag;
};

}  // namespace

GAME_TEST(CameraInArena, NeverLosesTheHead) {
  Wanderer wanderer;
  for (const int framesPerSecond : {30, 60, 144})
    for (const Vector3 place : {Vector3{-11.6f, 0.2f, 11.4f}, {0, 0.1f, 0}, {-4, 0.1f, 10}, {-11, 0.1f, 6}})
      wanderer.Wander(place, 2, framesPerSecond);
}
