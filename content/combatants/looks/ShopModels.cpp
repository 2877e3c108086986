#include <algorithm>
#include <set>

#include "content/catalogue/Wearables.h"
#include "content/combatants/looks/Tailor.h"
#include "engine/picture/Material.h"
#include "engine/picture/renderers/MeshRenderer.h"

/// Wearables and skins without bones, for the shop's pictures and for what lies on the ground.

namespace {

Vector3 JointAtRest(int bone) {
  return bone < 0 ? Vector3::Zero : JointAtRest(human::parts[bone].parent) + human::parts[bone].place;
}

/// As on a figure that stands still, moved down to the ground.
void Stiffen(Mesh& mesh) {
  for (std::size_t i = 0; i < mesh.vertices.size(); ++i) mesh.vertices[i] += JointAtRest(mesh.bones[i]);
  mesh.bones.clear();
  const float lowest = std::ranges::min(mesh.vertices, {}, &Vector3::y).y;
  for (Vector3& vertex : mesh.vertices) vertex.y -= lowest;
  mesh.RecalculateBounds();
}

template <typename Row>
void AddShopModel(ContentBuilder& content, const Row& row) {
  const std::string meshPath = "ShopGuns/Meshes/" + row.offer.Model();
  content.AddAsset<Mesh>(meshPath, [&row](Mesh& mesh) {
    Tailor tailor(mesh);
    Sew(tailor, row);
    Stiffen(mesh);
  });
  content.AddTemplate("ShopGuns/" + row.offer.Model(), [meshPath](SceneObject& root) {
    MeshRenderer& model = root.Add<MeshRenderer>();
    model.mesh = Resources::Load<Mesh>(meshPath);
    model.materials = {Resources::Load<Material>("Materials/Character")};
  });
}

}  // namespace

CONTENT_GROUP() {
  std::set<std::string> made;  // twins share one
  for (const WearableRow& row : WearableRows())
    if (made.insert(row.offer.Model()).second) AddShopModel(content, row);
  for (const SkinRow& row : SkinRows()) AddShopModel(content, row);
}
