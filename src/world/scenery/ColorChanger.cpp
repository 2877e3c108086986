/*
 * Tints a mesh by giving all its vertices one colour. A ColorChangerArray hands its colour to its
 * changers, and each repaints only if that differs from its own.
 */
#include "world/scenery/ColorChanger.h"

#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/MeshRenderer.h"

DESCRIBE(ColorChanger, Component) { FIELD(MeshColor); }

DESCRIBE(ColorChangerArray, Component) {
  FIELD(MeshColor);
  FIELD(ColorChangers);
}

// Paints directly, since SetColor would find MeshColor unchanged and do nothing.
void ColorChanger::Start() { UpdateColor(); }

void ColorChanger::SetColor(const Color& iColor) {
  if (iColor == MeshColor) return;
  MeshColor = iColor;
  UpdateColor();
}

/// The colours alone: others may have changed the rest of the mesh.
void ColorChanger::UpdateColor() {
  const Ref<MeshRenderer> shown = object.Find<MeshRenderer>();
  if (!shown || shown->isStatic) return;
  // An object with a collider but no mesh to show gets the collider's.
  if (const auto solid = object.Find<MeshCollider>(); solid && !shown->mesh) shown->mesh = solid->GetMesh();
  if (!shown->mesh) return;
  Mesh& mesh = shown->OwnMesh();
  mesh.colors.assign(mesh.vertices.size(), MeshColor);
  mesh.Changed();
}

void ColorChangerArray::Start() {
  if (ColorChangers.empty()) ColorChangers = object.FindAllBelow<ColorChanger>();
  _color = MeshColor;
  for (const Ref<ColorChanger>& changer : ColorChangers) changer->SetColor(_color);
}

void ColorChangerArray::SetColor(const Color& iColor) {
  // Compares with the colour last handed out, so a changer tinted by itself keeps its tint until
  // the group gets a different one.
  if (iColor == _color) return;
  _color = iColor;
  for (const Ref<ColorChanger>& changer : ColorChangers) changer->SetColor(iColor);
}
