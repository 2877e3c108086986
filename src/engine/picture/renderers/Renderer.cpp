/*
 * Keeps the renderer's entry in Visibility in step with being enabled, left out or destroyed, and
 * gives it materials of its own. A merged renderer whose material is replaced is switched off and
 * on, so that it is grouped anew.
 */
#include "engine/picture/renderers/Renderer.h"

#include "engine/picture/Visibility.h"

DESCRIBE(Renderer, Component) {
  FIELD(materials);
  FIELD(castsShadow);
  FIELD(receivesShadow);
}

Renderer::Renderer() = default;
Renderer::~Renderer() { Visibility::Forget(*this); }

void Renderer::OnEnable() { Visibility::Switch(*this, !_isLeftOut); }
void Renderer::OnDisable() { Visibility::Switch(*this, false); }

void Renderer::LeaveOut(bool isLeftOut) {
  if (std::exchange(_isLeftOut, isLeftOut) != isLeftOut) Visibility::Switch(*this, !isLeftOut && IsActive());
}

Material& Renderer::OwnMaterial(int slot) {
  Ref<Material>& shown = materials.at(slot);
  if (std::ranges::find(_own, shown) == _own.end()) {
    _own.push_back(shown = Resources::Copy(*shown));
    LeaveNeighbours();
  }
  return *shown;
}

void Renderer::JoinMaterial(const Ref<Material>& material, int slot) {
  if (slot >= std::ssize(materials)) materials.resize(slot + 1);
  materials[slot] = material;
  _own.push_back(material);
  LeaveNeighbours();
}

void Renderer::LeaveNeighbours() {
  if (!IsMerged()) return;
  // Both calls are virtual, so a derived class that does its grouping there undoes and redoes it.
  OnDisable();
  OnEnable();
}
