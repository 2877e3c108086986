/*
 * Each frame hands the width of the wall to its material and decides whether the wall is drawn.
 * Without a match it is drawn; with one, only while the player's distance, taken without its sign,
 * is below the limit.
 */
#include "modes/zone/SphereMaterialController.h"

#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Material.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/zone/KillSphere.h"

DESCRIBE(SphereMaterialController, Component) { FIELD(_distanseToDisableUnsafeMesh); }

void SphereMaterialController::Update() {
  MeshRenderer& wall = *object.Find<MeshRenderer>();
  wall.OwnMaterial().floats["_Scale"] = object.LocalScale().x;
  const Ref<BrawlfieldsController> match = BrawlfieldsController::instance;
  wall.SetEnabled(!match ||
                  std::abs(match->killSphere->currentDistancePlayerToUnsafeZone) < _distanseToDisableUnsafeMesh);
}
