// Builds one gallery stand in which a parent object carries a helper and the boxes under it carry
// the matching part. A lone mesh and a particle system follow, the latter handed to two components
// at once.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/picture/Emitters.h"
#include "content/scenes/gallery/Stand.h"
#include "world/atmosphere/WeatherParticles.h"
#include "world/scenery/ColorChanger.h"
#include "world/scenery/RenderHelpers.h"

ASSET(Mesh, "Gallery/Lantern") { asset.AddBox({{}, Vector3::One / 4}); }

GALLERY_STAND(45, "Tints") {
  SceneObject& group = AddPlace(stand, "painted alike");
  group.Add<ColorChangerArray>().MeshColor = Palette::Cyan;
  // The centre rises by half of what the height gains, so all three boxes stand on the floor:
  // heights 1.2, 1.8 and 2.4 have their centres at 0.6, 0.9 and 1.2.
  for (int i = 0; i < 3; ++i)
    Add(group, {{i * 1.4f - 1.4f, 0.6f + i * 0.3f, 1}, {1, 1.2f + i * 0.6f, 1}}).object.Add<ColorChanger>();

  SceneObject& merged = AddPlace(stand, "drawn together");
  merged.Add<StaticBatchingEnabler>();
  for (int i = 0; i < 4; ++i)
    Add(merged, {{i * 0.8f - 1.2f, 0.3f, -1}, {0.6f, 0.6f, 0.6f}, Palette::Orange}).object.Add<StaticHelper>();

  MeshRenderer& lantern = Add(stand, {{1.8f, 3, -0.5f}, Vector3::One, Palette::Pink});
  lantern.mesh = Resources::Load<Mesh>("Gallery/Lantern");
  lantern.object.Add<MeshBoundsExtender>();

  Particles& sparks = AddRising(stand, "never at rest", "Glow");
  sparks.object.SetLocalPosition({0, 3, 1});
  sparks.color = Palette::Yellow;
  stand.Add<PartickleMagick>().listParticle = {sparks};
  stand.Add<ParticleLinks>().particles = {sparks};
}
