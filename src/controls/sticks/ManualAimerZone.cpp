/*
 * Casts a ray from the camera through the pressing finger, remembers the vehicle or point it meets
 * and turns the player's horizontal move direction towards it. Meeting anything else clears the
 * choice, while meeting nothing keeps it.
 */
#include "controls/sticks/ManualAimerZone.h"

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/touch/Finger.h"
#include "foundation/ZAVExtensions.h"

DESCRIBE(ManualAimerZone, Component) { OPERATION(OnPress); }

void ManualAimerZone::OnPress(bool isDown) {
  const Ref<Camera> camera = ZAVExtensions::mainCamera();
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!isDown || !camera || !player) return;
  const RayHit hit = Physics::CastRay(camera->ScreenRay(Finger::Current().position));
  if (!hit) return;

  SceneObject& met = hit.collider->object;
  const bool isPoint = met.tag == "collidePoint";
  if (!isPoint && met.tag != "Car" && met.tag != "Helicopter") {
    touchedObject = nullptr;
  } else if (&met.Root() != &player->object) {
    // A point stands for its parent, but the direction below still leads to the point itself.
    touchedObject = isPoint ? met.Parent() : &met;
    const Vector3 way = (met.Position() - player->object.Position()).Normalized();
    Vector3& direction = player->tController->moveDirection;
    // Only x and z are replaced, so the vertical movement the controller had goes on.
    direction = {way.x, direction.y, way.z};
  }
}
