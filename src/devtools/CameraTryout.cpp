/*
 * Switches between ways of moving a camera, one for each button. Those that change the view go
 * through ShowInstead, which ends the previous try and leaves one camera enabled; then they set
 * the target, where there is one to set, and only after that switch the mover on. They count on a
 * TPSCamera, and most of them on a local player, being there. Crosshair and Jetpack leave the
 * cameras alone.
 */
#include "devtools/CameraTryout.h"

#include "combatants/movement/JetpackBehavior.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraForCar.h"
#include "controls/camera/TPSCamera.h"
#include "controls/freecameras/CarCamera.h"
#include "controls/freecameras/OrbitCameras.h"
#include "controls/freecameras/SmoothFollow2.h"
#include "controls/freecameras/ThirdPersonCameraCS.h"
#include "controls/freecameras/TouchCameras.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "hud/Showing.h"
#include "weapons/aiming/AimHUD.h"
#include "weapons/aiming/OpticalAIMShower.h"

// clang-format off
DESCRIBE(CameraTryout, Component) {
  FIELD(spare).Required(); FIELD(trailing).Required(); FIELD(orbiting).Required();
  FIELD(dragged).Required(); FIELD(flying).Required();
  FIELD(chasing).Required(); FIELD(towed).Required(); FIELD(racing).Required();
  OPERATION(Chase); OPERATION(Tow); OPERATION(Race);
  OPERATION(Own); OPERATION(Follow); OPERATION(Trail); OPERATION(Orbit); OPERATION(Drag); OPERATION(Fly);
  OPERATION(Scope); OPERATION(Crosshair); OPERATION(Jetpack);
}
// clang-format on

void CameraTryout::ShowInstead(Camera& camera) {
  // The follower sits on the player's own object, so only the component may go. The scope has an
  // object to itself, which goes as a whole.
  if (_following) Destroy(*_following);
  if (_scope) Destroy(_scope->object);
  // They all move the spare camera, and two at once would pull it to different places.
  for (const Ref<Component>& mover : std::initializer_list<Ref<Component>>{trailing, chasing, towed, racing})
    mover->SetEnabled(false);
  // Every try starts from the same field of view, whatever the last one left.
  spare->fieldOfView = 60;
  orbiting->object.SetActive(false);
  dragged->object.SetActive(false);
  // Just the given camera stays on. Passing one that is not among these three would leave them all
  // off.
  for (const Ref<Camera>& other : {spare, flying->object.Find<Camera>(), TPSCamera::instance->mainCamera})
    other->SetEnabled(other.Get() == &camera);
}

void CameraTryout::Own() { ShowInstead(*TPSCamera::instance->mainCamera); }

void CameraTryout::Follow() {
  ShowInstead(*spare);
  _following = PlayerBehavior::MyPlayer()->object.Add<ThirdPersonCameraCS>();
}

void CameraTryout::Trail() {
  ShowInstead(*spare);
  trailing->target = PlayerBehavior::MyPlayer()->TargetHit;
  trailing->SetEnabled(true);
}

void CameraTryout::Orbit() {
  ShowInstead(*spare);
  orbiting->target = PlayerBehavior::MyPlayer()->chestTransform;
  orbiting->object.SetActive(true);
}

void CameraTryout::Drag() {
  ShowInstead(*spare);
  dragged->target = PlayerBehavior::MyPlayer()->object;
  // Three up and six back along the axes of the world, whichever way the player faces.
  spare->object.SetPosition(dragged->target->Position() + Vector3{0, 3, -6});
  dragged->object.SetActive(true);
}

void CameraTryout::Fly() {
  ShowInstead(*flying->object.Find<Camera>());
  // Within 1 of its start it sets out for the player; from anywhere else, also halfway, it goes
  // back.
  if (Distance(flying->object.Position(), flying->pointStart->Position()) < 1) flying->FlyToPlayer();
  else flying->FlyToStart();
}

void CameraTryout::Chase() {
  ShowInstead(*spare);
  chasing->target = PlayerBehavior::MyPlayer()->object;
  chasing->playerController = PlayerBehavior::MyPlayer()->tController;
  chasing->SetEnabled(true);
}

void CameraTryout::Tow() {
  ShowInstead(*spare);
  towed->SetEnabled(true);
}

void CameraTryout::Race() {
  ShowInstead(*spare);
  racing->SetEnabled(true);
}

void CameraTryout::Scope() {
  // Ends the previous try too, so that a second press does not leave two scopes behind.
  Own();
  _scope = SceneObject::Create("scope", &PlayerBehavior::MyPlayer()->object).Add<OpticalAimer>();
  Later(_scope, 0.1f, [scope = _scope] { scope->ShowSniperAimer(); });
}

void CameraTryout::Crosshair() {
  AimHUD& crosshair = *AimHUD::instance;
  // The shot and the hit that follow are sent whether this has just shown the crosshair or hidden
  // it.
  crosshair.ToggleAimHUD(!crosshair.allAims->IsActiveSelf());
  crosshair.Shot(3);
  crosshair.ShowAimHit(50, 50);
}

void CameraTryout::Jetpack() { JetpackBehavior::ActivateNewBalloon(); }
