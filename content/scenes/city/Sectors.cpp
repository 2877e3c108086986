/*
 * Turns the blocks of a Sector into stored meshes, and into the level objects that show them.
 * AddSectorMeshes writes the meshes, and AddSector later refers to them by name alone, so both
 * must be given the same sector with its blocks in the same order. Coarse meshes and solid parts
 * are placed directly under the sector's root. Fine meshes hang under loaders, one for each of
 * three types, and the frail things come with the last of these.
 */
#include "content/scenes/city/Sectors.h"

#include "backend/loading/TextureChanger.h"
#include "content/Builder.h"
#include "content/scenes/city/Meshes.h"
#include "content/world/Props.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "foundation/GameLayers.h"
#include "world/objects/Obstacles.h"

namespace {

std::string CoarsePath(const Sector& sector, const std::string& material) {
  return Join("Sectors/", sector.name, "/", material);
}
// The index of the block is part of the name, so reordering the blocks changes which mesh a name
// means. The prefix "MeshDB/" is added where the mesh is written, and is not part of what a
// TextureChanger is given.
std::string FineName(const Sector& sector, TypeOfSector type, std::size_t block) {
  return Join(sector.name, "/", type, block);
}

/// On a layer that neither shots nor looks end on; what they meet is its solid part.
void AddFrailThing(SceneObject& parent, const Masonry::FrailThing& thing) {
  constexpr float lead = 0.7f;  // it is gone before a fast vehicle has reached it
  SceneObject& object = AddPlace(parent, "frail", thing.place, thing.turn);
  object.SetLayer(GameLayers::Streetlight);
  MeshRenderer& renderer = object.Add<MeshRenderer>();
  renderer.mesh = Resources::Load<Mesh>(thing.model->name);
  renderer.materials = {Resources::Load<Material>("Materials/Plain")};

  // A child of its own, because the solid part needs another layer than the object it belongs to.
  SceneObject& solid = AddPlace(object, "solid");
  solid.SetLayer(GameLayers::Default);
  solid.tag = Surface::Ground;
  // Starts from the first solid instead of an empty box, which would draw the origin in. The model
  // must therefore have at least one.
  Bounds whole = thing.model->solids.front();
  for (const Bounds& part : thing.model->solids) {
    AddBox(solid, part.center, part.Size());
    whole.Include(part);
  }
  // The trigger is wider by the lead on all four sides but no higher: a post of 0.3 by 0.3 gets
  // one of 1.7 by 1.7.
  AddBox(object, whole.center, whole.Size() + Vector3{lead, 0, lead} * 2).SetTrigger(true);

  DestroyableObstacle& obstacle = object.Add<DestroyableObstacle>();
  obstacle.smallParticleName = "Dents";
  obstacle.largeParticleName = "Scraps";
  obstacle.hitSpeed = 1;
  obstacle.destroySpeed = 3;
}

void AddStreamed(SceneObject& parent, const Sector& sector, TypeOfSector type, int margin) {
  const std::string name = Join(sector.name, " ", type);
  PreloadSector& loader = SceneObject::Create(name, &parent).Add<PreloadSector>();
  loader.typeOfSector = type;
  loader.centerPoint = sector.middle;
  loader.radiusSector = RoundedUp(sector.radius);
  loader.radiusForLoad = margin;
  // The gap of 15 keeps a player who lingers at the border from loading and unloading the sector
  // in turns.
  loader.radiusForUnload = margin + 15;
  SectorCreate& content = SceneObject::Create(name, &loader.object).Add<SectorCreate>();
  for (std::size_t i = 0; i < sector.blocks.size(); ++i) {
    // A mesh was written just for the types that a block has. Skipped blocks still count in i, so
    // the names of the others stay right.
    if (!sector.blocks[i].fine.contains(type)) continue;
    TextureChanger& block = AddBoxRenderer(content.object, "Plain").object.Add<TextureChanger>();
    block.meshNameFromDB = FineName(sector, type, i);
    content.arrTextureChanger.push_back(block);
  }
  // Frail things belong to one type alone, or they would be there three times.
  if (type != TypeOfSector::LowPriority) return;
  for (const Masonry& block : sector.blocks)
    for (const Masonry::FrailThing& thing : block.frail) AddFrailThing(content.object, thing);
}

}  // namespace

std::map<std::string, Boxes> Sector::Coarse() const {
  std::map<std::string, Boxes> all;
  for (const Masonry& block : blocks)
    for (const auto& [material, list] : block.coarse) all[material].Append(list);
  return all;
}

void AddSectorMeshes(ContentBuilder& content, const Sector& sector) {
  for (const auto& [material, list] : sector.Coarse()) AddBoxMesh(content, CoarsePath(sector, material), list);
  for (std::size_t i = 0; i < sector.blocks.size(); ++i)
    for (const auto& [type, list] : sector.blocks[i].fine)
      AddBoxMesh(content, "MeshDB/" + FineName(sector, type, i), list);
}

void AddSector(SceneObject& level, const Sector& sector) {
  SceneObject& root = SceneObject::Create(sector.name, &level);
  for (const auto& [material, boxes] : sector.Coarse()) AddStaticBoxes(root, material, CoarsePath(sector, material));
  for (const Masonry& block : sector.blocks) AddSolidParts(root, block);
  // The first block decides for the whole sector, so there must be one. Without fine parts in it
  // no loader is made, and no frail things are added either.
  if (sector.blocks.front().fine.empty()) return;
  AddStreamed(root, sector, TypeOfSector::Ground, 50);
  AddStreamed(root, sector, TypeOfSector::LargeObjects, 70);
  AddStreamed(root, sector, TypeOfSector::LowPriority, 35);
}
