// The helpers that look at cameras and materials.

#include <cfloat>

#include "controls/camera/CameraSettings.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/Renderer.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/ZAVUtils.h"

// --- Drawing order ---

namespace {

// Goes by renderer and then by slot. Empty slots are left out, so a place in the result does not
// tell the slot. The renderers themselves must all be set.
std::vector<Ref<Material>> OwnMaterials(const std::vector<Ref<Renderer>>& renderers) {
  std::vector<Ref<Material>> own;
  for (const Ref<Renderer>& renderer : renderers)
    for (std::size_t slot = 0; slot < renderer->materials.size(); ++slot)
      if (renderer->materials[slot]) own.push_back(renderer->OwnMaterial(static_cast<int>(slot)));
  return own;
}

}  // namespace

std::vector<Ref<Material>> ZAVExtensions::CollectMaterials(const Ref<SceneObject>& object) {
  // No object gives an empty list, which makes SetRenderQueue on it do nothing.
  return object ? OwnMaterials(object->FindAllBelow<Renderer>()) : std::vector<Ref<Material>>();
}

// The other two overloads end here, after they have collected the materials. Each entry must be
// set.
void ZAVExtensions::SetRenderQueue(const std::vector<Ref<Material>>& materials, int queue) {
  for (const Ref<Material>& material : materials) material->order = queue;
}
void ZAVExtensions::SetRenderQueue(const std::vector<Ref<Renderer>>& renderers, int queue) {
  SetRenderQueue(OwnMaterials(renderers), queue);
}
void ZAVExtensions::SetRenderQueue(const Ref<SceneObject>& object, int queue) {
  SetRenderQueue(CollectMaterials(object), queue);
}

// --- Cameras ---

Ref<Camera> ZAVExtensions::mainCamera() {
  thread_local Ref<Camera> cachedMainCamera;
  // Looks again only when the kept reference is empty, so a change of the main camera goes
  // unnoticed while the first one lasts.
  if (!cachedMainCamera) cachedMainCamera = Camera::Main();
  return cachedMainCamera;
}

Vector3 ZAVExtensions::WorldToUI(Vector3 position, const Camera& world, const Camera& gui) {
  // The viewport is the space both cameras share, so it carries the point from one to the other.
  // The depth is then dropped for 0.
  const Vector3 point = gui.ViewportToWorld(world.WorldToViewport(position));
  return {point.x, point.y, 0};
}

Rect ZAVUtils::CalculateBoxColiderSceenBounds(const BoxCollider& box) {
  // Starts inside out, so that the first corner replaces both ends. Corners that span 10 to 110
  // across and 20 to 70 in height give {10, 20, 100, 50}. CameraSettings and its WorldCamera must
  // exist by now.
  Vector2 min{FLT_MAX, FLT_MAX}, max{-FLT_MAX, -FLT_MAX};
  for (const Vector3 corner : ZAVExtensions::GetColliderBoundPositions(box)) {
    const Vector3 point = CameraSettings::instance->WorldCamera->WorldToScreen(corner);
    min = {std::min(min.x, point.x), std::min(min.y, point.y)};
    max = {std::max(max.x, point.x), std::max(max.y, point.y)};
  }
  return {min.x, min.y, max.x - min.x, max.y - min.y};
}
