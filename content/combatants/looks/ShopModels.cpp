/*
 * Builds still models out of the boxes that a Tailor sews, one mesh and one template for each. A
 * mesh starts with vertices measured from the joint of their bone; for the lobby's cards the arms
 * are then raised, and at last Stiffen adds the joints and drops the bones. That order matters, as
 * both steps look up the bone of each vertex. The templates load their mesh by its path and share
 * one material.
 */
#include <algorithm>
#include <set>

#include "content/catalogue/Wearables.h"
#include "content/combatants/looks/Tailor.h"
#include "engine/picture/Material.h"
#include "engine/picture/renderers/MeshRenderer.h"

/// Wearables and skins without bones, for the shop's pictures and for what lies on the ground.

namespace {

// Adds up the places of the bone and all its parents; a negative index ends the chain with zero.
Vector3 JointAtRest(int bone) {
  return bone < 0 ? Vector3::Zero : JointAtRest(human::parts[bone].parent) + human::parts[bone].place;
}

/// Both arms ahead, as who aims or is a zombie holds them.
void StretchArms(Mesh& mesh) {
  for (std::size_t i = 0; i < mesh.vertices.size(); ++i) {
    const int bone = mesh.bones[i];
    const bool isRight = bone >= human::RightUpperArm && bone <= human::RightHand;
    if (!isRight && (bone < human::LeftUpperArm || bone > human::LeftHand)) continue;
    // Both arms turn as a whole around the shoulder, so lower arm and hand follow the upper arm
    // without bending.
    const Vector3 shoulder = JointAtRest(isRight ? human::RightUpperArm : human::LeftUpperArm);
    const Quaternion turn = Quaternion::Euler(0, isRight ? -22 : 22, 0) * Quaternion::Euler(-82, 0, 0);
    const Vector3 joint = JointAtRest(bone);
    // The joint is added to turn the vertex in the space of the figure, and taken off again
    // because Stiffen will add it later.
    mesh.vertices[i] = shoulder + turn * (joint + mesh.vertices[i] - shoulder) - joint;
    mesh.normals[i] = turn * mesh.normals[i];
  }
}

/// As on a figure that stands still, moved down to the ground.
void Stiffen(Mesh& mesh) {
  // Has to come before the bones are cleared. The mesh needs at least one vertex, or there is no
  // lowest one to find below.
  for (std::size_t i = 0; i < mesh.vertices.size(); ++i) mesh.vertices[i] += JointAtRest(mesh.bones[i]);
  mesh.bones.clear();
  const float lowest = std::ranges::min(mesh.vertices, {}, &Vector3::y).y;
  for (Vector3& vertex : mesh.vertices) vertex.y -= lowest;
  mesh.RecalculateBounds();
}

template <typename Row>
void AddShopModel(ContentBuilder& content, const Row& row) {
  const std::string meshPath = "ShopGuns/Meshes/" + row.offer.Model();
  // The row is held by reference, so it must be an element of the catalogue's table and not a
  // passing copy.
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

/// For the cards of the lobby: somebody in action.
void AddActor(ContentBuilder& content, const std::string& name, const char* weapon,
              std::function<void(Tailor&)> dress) {
  const std::string meshPath = Join("Cards/Meshes/", name);
  content.AddAsset<Mesh>(meshPath, [dress = std::move(dress)](Mesh& mesh) {
    Tailor tailor(mesh);
    dress(tailor);
    StretchArms(mesh);
    Stiffen(mesh);
  });
  content.AddTemplate("Cards/" + name, [=](SceneObject& root) {
    MeshRenderer& model = root.Add<MeshRenderer>();
    model.mesh = Resources::Load<Mesh>(meshPath);
    model.materials = {Resources::Load<Material>("Materials/Character")};
    // The weapon is a child of the root and not of a hand, so its place is set by hand to suit the
    // stretched arms.
    if (weapon) Copy(*Resources::Load<SceneObject>(weapon), {.parent = &root}).SetLocalPosition({0.06f, 1.33f, 0.5f});
  });
}

}  // namespace

CONTENT_GROUP() {
  for (const SkinRow& row : SkinRows())
    AddActor(content, row.offer.id, "ShopGuns/Weapon_Rifle01", [&row](Tailor& tailor) { Sew(tailor, row); });
  AddActor(content, "Zombie", nullptr, &SewZombie);
}

CONTENT_GROUP() {
  std::set<std::string> made;  // twins share one
  for (const WearableRow& row : WearableRows())
    if (made.insert(row.offer.Model()).second) AddShopModel(content, row);
  for (const SkinRow& row : SkinRows()) AddShopModel(content, row);
}
