#define CONTENT_PACK WORKSHOP_PACK
#include "content/picture/Build.h"
#include "content/scenes/gallery/Stand.h"

GALLERY_STAND(45, "Grass and ferns") {
  const auto add = [&](const char* mesh, const char* material, Vector3 place) {
    MeshRenderer& plant = AddPlace(stand, "plant", place).Add<MeshRenderer>();
    plant.mesh = Resources::Load<Mesh>(mesh);
    plant.materials = {Resources::Load<Material>(material)};
  };
  for (const float x : {-2.4f, 0.0f, 2.4f}) {
    add("Grass/Red/Shape", "Grass/Red", {x, 0, -1});
    add("Far/Fern/View0", "Far/Fern/Look", {x, 0, 1.5f});
  }
}
