#include "content/Builder.h"
#include "engine/picture/Material.h"

/// The shadows that lie under people and vehicles in the plainest picture.
namespace {

/// Half its width and length and how soft it is, as shares of the ground that the vehicle's rays reach, and how far the
/// rays begin above it.
void LayDown(Material& material, const Vector4& size) {
  material.shader = "GroundShadow";
  material.vectors["_Size"] = size;
}

}  // namespace

ASSET(Material, "Materials/ZAVShadowPerson") { LayDown(asset, {0.1f, 0.1f, 0.4f, 0}); }
ASSET(Material, "Materials/ZAVShadowCar") { LayDown(asset, {0.15f, 0.15f, 0.17f, 7}); }
ASSET(Material, "Materials/ZAVShadowMoto") { LayDown(asset, {0.08f, 0.15f, 0.2f, 4}); }
ASSET(Material, "Materials/ZAVShadowTitan") { LayDown(asset, {0.1f, 0.1f, 0.25f, 12}); }
