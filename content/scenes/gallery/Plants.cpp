#define CONTENT_PACK WORKSHOP_PACK
#include "content/picture/Build.h"
#include "content/scenes/gallery/Stand.h"

GALLERY_STAND(45, "Plants") {
  const auto add = [&](const char* mesh, const char* material, Vector3 place) {
    MeshRenderer& plant = AddPlace(stand, "plant", place).Add<MeshRenderer>();
    plant.mesh = Resources::Load<Mesh>(mesh);
    plant.materials = {Resources::Load<Material>(material)};
  };
  for (const float x : {-1.8f, 1.8f}) {
    add("Grass/Red/Shape", "Grass/Red", {x, 0, -0.6f});
    add("Far/Fern/View0", "Far/Fern/Look", {x, 0, 2});
  }
}
