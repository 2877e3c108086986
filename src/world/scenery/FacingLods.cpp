/*
 * Shows far things as flat views that turn with the camera. The chief's routine lists those near
 * the followed player and renews the list when he has gone far enough; its Update turns only the
 * listed ones. Each FacingLod gets the camera through the chief's instance, then chooses its mesh
 * by the angle. The tree manager below has its own list, which it sorts by distance when asked.
 */
#include "world/scenery/FacingLods.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "match/GameController.h"

DESCRIBE(FacingLod, Component) {
  FIELD(meshes);
  FIELD(meshFilter).Required();
  FIELD(meshRender).Required();
}

DESCRIBE(FacingLodsChief, Component) {
  FIELD(arrayFacingLods);
  FIELD(syncDimension);
  FIELD(allIsBad);
}

thread_local Ref<FacingLodsChief> FacingLodsChief::instance;

namespace {

// Empty while there is no camera stand or it has no camera; both callers ask once, in Start.
Ref<SceneObject> ObjectOfTheCamera() {
  const Ref<TPSCamera> stand = TPSCamera::instance;
  return stand && stand->mainCamera ? Ref<SceneObject>(stand->mainCamera->object) : nullptr;
}

}  // namespace

// --- One thing ---

Ref<SceneObject> FacingLod::cam() { return FacingLodsChief::instance ? FacingLodsChief::instance->cam : nullptr; }

void FacingLod::Start() {
  // Without a child there is nothing to turn, and RotateIfNeeded returns at once.
  if (object.ChildCount() > 0) objToRotate = object.Child(0);
}

void FacingLod::RotateIfNeeded() {
  const Ref<SceneObject> camera = cam();
  if (!objToRotate || !camera || !meshRender->IsVisible()) return;
  // Takes the camera's heading rather than looking at its place. Set in the world and read back
  // locally, the angle tells from which side of the thing the camera looks.
  objToRotate->SetEulerAngles({0, camera->EulerAngles().y, 0});
  const float newRot = objToRotate->LocalEulerAngles().y;
  if (newRot == std::exchange(rot, newRot)) return;
  // An angle of 100 gives 2.2 and so the mesh 2; with no mesh of that number the former one stays.
  const std::size_t view = Truncated(newRot / 45);
  if (view < meshes.size()) meshFilter->mesh = meshes[view];
}

// --- All of a level ---

Ref<PlayerBehavior> FacingLodsChief::TargetedPlayer() {
  return GameController::instance ? GameController::instance->TargetedPlayer() : nullptr;
}

bool FacingLodsChief::CheckIsNear(Vector3 place, Vector3 player, float distance) {
  // A square that ignores height: within 350, a thing 300 away along both axes is near, though it
  // is 424 off.
  return std::abs(place.x - player.x) < distance && std::abs(place.z - player.z) < distance;
}

void FacingLodsChief::Wake() {
  // Set before the camera is known: until Start has run, cam() returns none and nothing turns.
  instance = this;
  StartRoutine(ListNearOnes());
}

void FacingLodsChief::Start() { cam = ObjectOfTheCamera(); }

Routine FacingLodsChief::ListNearOnes() {
  constexpr float stale = 15;  // metres that he has gone since
  while (true) {
    while (!TargetedPlayer()) co_await NextFrame();
    // Kept as the centre of this list, against which isNear measures his way until the next one is
    // made.
    const Vector3 place = TargetedPlayer()->object.Position();
    actualFacingLods.clear();
    for (const Ref<FacingLod>& lod : arrayFacingLods)
      if (lod && CheckIsNear(lod->object.Position(), place, syncDimension)) actualFacingLods.push_back(lod);
    const auto isNear = [&](const Ref<PlayerBehavior>& player) {
      const Vector3 way = player->object.Position() - place;
      return std::hypot(way.x, way.z) < stale;
    };
    // Waits a frame before asking, so the endless loop always gives way to the game. While nobody
    // is followed it goes on waiting, and the old list stays in use.
    do co_await NextFrame();
    while (!TargetedPlayer() || isNear(TargetedPlayer()));
  }
}

void FacingLodsChief::Update() {
  if (allIsBad) return;
  for (const Ref<FacingLod>& lod : actualFacingLods)
    if (lod) lod->RotateIfNeeded();
}

// --- Far trees ---

namespace RAVLOGraphic {

DESCRIBE(SwitchLodManager, Component) {}

thread_local Ref<SwitchLodManager> SwitchLodManager::instance;

void SwitchLodManager::Start() { mainCamera = ObjectOfTheCamera(); }

void SwitchLodManager::CalculateAndSort() {
  if (!mainCamera) return;
  // Squares sort in the same order as the distances themselves and need no root.
  for (TreeBilboard& tree : trees)
    tree.distance = (tree.facingLod->object.Position() - mainCamera->Position()).SquaredLength();
  std::ranges::sort(trees, {}, &TreeBilboard::distance);
}

/// Passes by some trees in each frame; nothing is done to them yet.
void SwitchLodManager::Update() {
  for (int i = 0; i < treesInFrame; ++i) treeIndex = treeIndex < std::ssize(trees) ? treeIndex + 1 : 1;
}

}  // namespace RAVLOGraphic
