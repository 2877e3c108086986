/*
 * Turns lists of blocks into models and dresses scene objects with them. SetBlocks fills a BoxMesh
 * asset, ShowModel draws the mesh of that name, and AddSolidModel reads the same boxes again as
 * colliders, so shape and solidity cannot drift apart.
 */
#include "content/world/FittingParts.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/world/Props.h"
#include "engine/picture/renderers/DetailGroup.h"
#include "world/objects/TeamLineRenderer.h"

void SetBlocks(BoxMesh& model, std::initializer_list<Block> blocks) {
  for (const Block& block : blocks) {
    // Bounds take half sizes: a block 2.6 high is stored as 1.3. Boxes and paints share an index,
    // so push to both together.
    model.boxes.push_back({block.position, block.size / 2});
    model.paints.push_back(block.color);
  }
}

MeshRenderer& ShowModel(SceneObject& object, const std::string& name) {
  MeshRenderer& renderer = object.Add<MeshRenderer>();
  renderer.mesh = Resources::Load<Mesh>("Fittings/" + name);
  renderer.materials = {Resources::Load<Material>("Materials/Plain")};
  return renderer;
}

SceneObject& AddSolidModel(SceneObject& parent, const char* name) {
  SceneObject& object = AddPlace(parent, name, {});
  ShowModel(object, name);
  for (const Bounds& box : Resources::Load<BoxMesh>(Join("Fittings/", name))->boxes)
    AddBox(object, box.center, box.Size());
  return object;
}

void HideFromAfar(Renderer& renderer) { renderer.object.Add<DetailGroup>().levels = {{0.025f, {renderer}}}; }

SceneObject& AddZone(SceneObject& parent, const char* name, Vector3 size) {
  SceneObject& zone = AddPlace(parent, name, {});
  zone.SetLayer(GameLayers::DontUseAim);
  // Raised by half its height, so that the zone stands on the ground.
  AddBox(zone, {0, size.y / 2, 0}, size).SetTrigger(true);
  return zone;
}

void AddWire(SceneObject& holder, std::vector<Ref<SceneObject>> ends) {
  AddLine(holder, 0.05f, Palette::Ink);
  holder.Add<TeamLineRenderer>().pointsList = std::move(ends);
}
