#include "content/picture/Build.h"

#include "engine/core/content/Resources.h"

MeshRenderer& Add(SceneObject& parent, const Block& block) {
  SceneObject& object = SceneObject::Create(block.shape, &parent);
  object.SetLocalPosition(block.position);
  object.SetLocalEulerAngles(block.turn);
  object.SetLocalScale(block.size);
  MeshRenderer& renderer = object.Add<MeshRenderer>();
  renderer.mesh = Resources::Load<Mesh>(Join("Shapes/", block.shape));
  renderer.materials = {Resources::Load<Material>(Join("Materials/", block.material))};
  renderer.tint = block.color;
  return renderer;
}

MeshRenderer& AddStatic(SceneObject& parent, const Block& block) {
  MeshRenderer& renderer = Add(parent, block);
  renderer.isStatic = true;
  return renderer;
}
