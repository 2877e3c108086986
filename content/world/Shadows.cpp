#include "content/world/Shadows.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "engine/picture/Material.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "world/scenery/ZAVShadow.h"

/// The shadows that lie under people and vehicles in the plainest picture.
namespace {

/// Half its width and length, how soft it is, and how far the vehicle's rays begin above it. A vehicle brings its own
/// width and length.
void LayDown(Material& material, const Vector4& size) {
  material.shader = "GroundShadow";
  material.vectors["_Size"] = size;
}

}  // namespace

ASSET(Material, "Materials/ZAVShadowPerson") { LayDown(asset, {0.1f, 0.1f, 0.4f, 0}); }
ASSET(Material, "Materials/ZAVShadowCar") { LayDown(asset, {0, 0, 0.7f, 7}); }
ASSET(Material, "Materials/ZAVShadowMoto") { LayDown(asset, {0, 0, 0.4f, 4}); }
ASSET(Material, "Materials/ZAVShadowTitan") { LayDown(asset, {0, 0, 1.4f, 12}); }

void AddRoundShadow(SceneObject& person, const SceneObject& body) {
  MeshRenderer& disc = Add(person, {{}, {1.5f, 1.5f, 1}, Palette::Ink, "Square", "ZAVShadowPerson", {90, 0, 0}});
  disc.castsShadow = false;
  disc.object.Add<ZAVShadow>().ownerRenderer = body.Find<SkinnedRenderer>();
}
