/*
 * Readies a model for the interface by hanging a copy under a fresh parent, centring and scaling
 * it by the box around its meshes, and putting the whole tree on one layer without shadows.
 */
#include "market/previews/Exhibits.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/maths/Shapes.h"
#include "engine/maths/Vector.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/Renderer.h"
#include "foundation/GameLayers.h"

void ShowInInterface(SceneObject& model, int layer) {
  model.SetLayer(layer);
  for (const Ref<Renderer>& renderer : model.FindAll<Renderer>())
    renderer->castsShadow = renderer->receivesShadow = false;
  for (const Ref<SceneObject>& child : model.Children()) ShowInInterface(*child, layer);
}

SceneObject& ExhibitModel(const SceneObject& model, SceneObject& parent) {
  constexpr float widthByHeight = 1.7f;  // of a stage
  std::optional<Bounds> box;
  for (const Ref<MeshRenderer>& part : model.FindAllBelow<MeshRenderer>()) {
    if (!part->mesh) continue;
    const Bounds bounds = part->mesh->bounds.Transformed(part->object.ToWorld());
    if (box) box->Include(bounds);
    else box = bounds;
  }

  SceneObject& exhibit = SceneObject::Create("exhibit", &parent);
  SceneObject& copy = Copy(model, {.parent = &exhibit});
  if (box) {
    const Vector3 size = box->Size();
    // The diagonal of the base is the widest the box gets while it turns. A box 3 wide, 4 deep and
    // 1 high has 5 against 1.7, so its scale is 0.2.
    const float scale = 1 / std::max(std::hypot(size.x, size.z), widthByHeight * size.y);
    copy.SetLocalScale(Vector3::One * scale);
    // The centre is scaled as well, because the offset applies to the copy after its scaling.
    copy.SetLocalPosition(box->center * -scale);
  }
  ShowInInterface(exhibit, GameLayers::Interface);
  return exhibit;
}
