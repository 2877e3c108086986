/*
 * Switches off renderers or objects in the order of their lists. Each component remembers how far
 * it has come, so the next press goes on from there.
 */
#include "devtools/drawing/RendererSwitches.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/MeshRenderer.h"

DESCRIBE(AlternatelyTurnOffMeshRenderers, Component) {
  FIELD(listMeshes);
  OPERATION(DisableTenRenderers);
  OPERATION(DisableOneHundreadRenderers);
  OPERATION(DisableOneThousRenderers);
  OPERATION(EnableAllRenderers);
}

DESCRIBE(ArrayHideObjectOnButton, Component) {
  FIELD(arrayHideObject);
  OPERATION(OnClick);
}

void AlternatelyTurnOffMeshRenderers::Disable(int count) {
  // The end is capped by the list: with 25 meshes and 20 already off, ten more stops at 25.
  const int end = std::min(_countDisabled + count, static_cast<int>(listMeshes.size()));
  for (; _countDisabled < end; ++_countDisabled) listMeshes[_countDisabled]->SetEnabled(false);
}

void AlternatelyTurnOffMeshRenderers::EnableAllRenderers() {
  for (const Ref<MeshRenderer>& mesh : listMeshes) mesh->SetEnabled(true);
  _countDisabled = 0;
}

void ArrayHideObjectOnButton::OnClick() {
  // Of three objects, two presses hide two and a third does nothing.
  if (index + 1 < std::ssize(arrayHideObject)) arrayHideObject[index++]->SetActive(false);
}
