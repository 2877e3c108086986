/*
 * Brings masonry into a scene in two steps that meet only in the asset path. AddMeshes registers
 * one mesh for each material, and AddMasonry loads them by the same name, then adds colliders and
 * fittings. Both must therefore be given the same name and the same masonry, as made by Whole.
 */
#include "content/scenes/city/Meshes.h"

#include "content/Builder.h"
#include "content/picture/Build.h"
#include "content/world/Props.h"
#include "engine/core/content/Content.h"
#include "engine/physics/Collider.h"
#include "engine/picture/BoxMesh.h"

void AddBoxMesh(ContentBuilder& content, const std::string& path, Boxes list) {
  // The asset keeps its own list and copies from it, so the mesh can be filled more than once.
  content.AddAsset<BoxMesh>(path, [list = std::move(list)](BoxMesh& mesh) {
    mesh.boxes = list.boxes;
    mesh.paints = list.paints;
    mesh.hiddenFaces = list.hiddenFaces;
  });
}

MeshRenderer& AddBoxRenderer(SceneObject& parent, const std::string& material) {
  MeshRenderer& renderer = SceneObject::Create(material, &parent).Add<MeshRenderer>();
  renderer.materials = {Resources::Load<Material>("Materials/" + material)};
  return renderer;
}

void AddStaticBoxes(SceneObject& parent, const std::string& material, const std::string& path) {
  MeshRenderer& renderer = AddBoxRenderer(parent, material);
  renderer.mesh = Resources::Load<Mesh>(path);
  renderer.isStatic = true;
}

void AddSolidParts(SceneObject& root, const Masonry& block) {
  SceneObject& solids = SceneObject::Create("asphalt and walls", &root);
  solids.tag = Surface::Ground;
  for (const Bounds& solid : block.solids) AddBox(solids, solid.center, solid.Size());
  for (const Masonry::Fitting& fitting : block.fittings)
    fitting.add(AddPlace(root, "fitting", fitting.place, fitting.turn));
}

// --- Arenas ---

Masonry Whole(void (*build)(const Lot& middle)) {
  Masonry masonry;
  build({masonry, Vector3::Zero});
  // An arena does not load in parts, so fine boxes join the coarse ones, under one material. This
  // has to come before hiding: now they may bury coarse faces too.
  for (const auto& [type, list] : std::exchange(masonry.fine, {})) masonry.coarse["Grained"].Append(list);
  masonry.HideBuriedFaces();
  return masonry;
}

void AddMeshes(ContentBuilder& content, const std::string& name, const Masonry& masonry) {
  for (const auto& [material, list] : masonry.coarse) AddBoxMesh(content, Join("Arenas/", name, "/", material), list);
}

// Fine lists are not read here; what is left in them would not be seen.
void AddMasonry(SceneObject& level, const std::string& name, const Masonry& masonry) {
  for (const auto& [material, list] : masonry.coarse)
    AddStaticBoxes(level, material, Join("Arenas/", name, "/", material));
  AddSolidParts(level, masonry);
}
