/*
 * Turns the stored places of a level into marker objects and back. Saving empties the list first,
 * so it needs the markers to be standing: without them no place is left.
 */
#include "vehicles/garage/PrivateCarRespawnPoint.h"

#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Physics.h"

DESCRIBE_RECORD(PositionCar) {
  FIELD(pos);
  FIELD(rot);
}

DESCRIBE(PrivateCarRespawnPoint, Component) {
  FIELD(listCarRespawn);
  FIELD(emptyObject);
}

thread_local Ref<PrivateCarRespawnPoint> PrivateCarRespawnPoint::instance;

namespace {

void CollectMarkers(SceneObject& root, std::vector<Ref<SceneObject>>& markers) {
  if (root.tag == "Respawn") markers.push_back(root);
  for (const Ref<SceneObject>& child : root.Children()) CollectMarkers(*child, markers);
}

std::vector<Ref<SceneObject>> MarkersBelow(SceneObject& root) {
  std::vector<Ref<SceneObject>> markers;
  CollectMarkers(root, markers);
  return markers;
}

}  // namespace

void PrivateCarRespawnPoint::SavePoint() {
  listCarRespawn.clear();
  for (const Ref<SceneObject>& marker : MarkersBelow(object))
    if (marker->IsActiveSelf() && marker->Position() != Vector3::Zero)
      listCarRespawn.push_back({marker->Position(), marker->Rotation()});
}

void PrivateCarRespawnPoint::DeletePoint() {
  // The markers are gathered before the first one goes, so the tree does not change while it is
  // walked.
  for (const Ref<SceneObject>& marker : MarkersBelow(object)) DestroyNow(marker);
}

void PrivateCarRespawnPoint::ShowPoint() {
  for (const PositionCar& point : listCarRespawn) {
    SceneObject& marker = Copy(*emptyObject, {.parent = &object});
    // A copy of a switched-off original would be off too, and SavePoint would pass over it.
    marker.SetActive(true);
    marker.SetPose(point.pos, point.rot);
  }
}

void PrivateCarRespawnPoint::PutAllPoint() {
  // A place at height 57 over ground at 12 goes to 14; where the ray meets nothing, it stays.
  // Markers already shown do not move with it.
  for (PositionCar& point : listCarRespawn)
    if (const RayHit ground = Physics::CastRay(point.pos, -Vector3::Up, 10'000))
      point.pos = ground.point + Vector3::Up * 2;
}
