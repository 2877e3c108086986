#include "content/scenes/city/Sectors.h"

#include "backend/loading/TextureChanger.h"
#include "content/Builder.h"
#include "content/scenes/city/Meshes.h"
#include "engine/maths/Maths.h"
#include "engine/picture/renderers/MeshRenderer.h"

namespace {

std::string CoarsePath(const Sector& sector, const std::string& material) {
  return Join("Sectors/", sector.name, "/", material);
}
std::string FineName(const Sector& sector, TypeOfSector type, std::size_t block) {
  return Join(sector.name, "/", type, block);
}

void AddStreamed(SceneObject& parent, const Sector& sector, TypeOfSector type, int margin) {
  const std::string name = Join(sector.name, " ", type);
  PreloadSector& loader = SceneObject::Create(name, &parent).Add<PreloadSector>();
  loader.typeOfSector = type;
  loader.centerPoint = sector.middle;
  loader.radiusSector = RoundedUp(sector.radius);
  loader.radiusForLoad = margin;
  loader.radiusForUnload = margin + 15;
  SectorCreate& content = SceneObject::Create(name, &loader.object).Add<SectorCreate>();
  for (std::size_t i = 0; i < sector.blocks.size(); ++i) {
    if (!sector.blocks[i].fine.contains(type)) continue;
    TextureChanger& block = AddBoxRenderer(content.object, "Plain").object.Add<TextureChanger>();
    block.meshNameFromDB = FineName(sector, type, i);
    content.arrTextureChanger.push_back(block);
  }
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
  for (const auto& [material, boxes] : sector.Coarse())
    AddBoxRenderer(root, material).mesh = Resources::Load<Mesh>(CoarsePath(sector, material));
  for (const Masonry& block : sector.blocks) AddSolidParts(root, block);
  if (sector.blocks.front().fine.empty()) return;
  AddStreamed(root, sector, TypeOfSector::Ground, 50);
  AddStreamed(root, sector, TypeOfSector::LargeObjects, 70);
  AddStreamed(root, sector, TypeOfSector::LowPriority, 35);
}
