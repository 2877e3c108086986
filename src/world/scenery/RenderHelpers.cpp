/*
 * Small helpers that adjust how renderers are culled, combined and marked as static; each works
 * alone.
 */
#include "world/scenery/RenderHelpers.h"

#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/MeshRenderer.h"

DESCRIBE(OriolVisibility, Component) { FIELD(oriol).Required(); }
DESCRIBE(MeshBoundsExtender, Component) {}
DESCRIBE(StaticBatchingEnabler, Component) {}
DESCRIBE(StaticHelper, Component) {
  FIELD(isStatic);
  FIELD(isPrepareForLightBake);
}

void MeshBoundsExtender::Start() {
  const Ref<MeshRenderer> shown = object.Find<MeshRenderer>();
  if (!shown || !shown->mesh) return;
  const float height = std::abs(object.Position().y);
  // At height 12 the box is centred at 6 with half a height of 6, so it spans 0 to 12 in the
  // mesh's own space.
  shown->mesh->bounds = {{0, height / 2, 0}, Vector3{1, height, 1} / 2};
}

void StaticBatchingEnabler::Combine(SceneObject& root) {
  for (const Ref<MeshRenderer>& renderer : root.FindAllBelow<MeshRenderer>()) {
    // Disabled renderers are passed over, as the switching below would turn them on.
    if (renderer->isStatic || !renderer->IsEnabled()) continue;
    renderer->SetEnabled(false);  // it joins its neighbours as it comes on
    renderer->isStatic = true;
    renderer->SetEnabled(true);
  }
}

void StaticHelper::ChangeStaticForLightBake() {
  const Ref<MeshRenderer> shown = object.Find<MeshRenderer>();
  if (!shown) return;
  // Taking the mark off happens only while it is set, so a second call does not overwrite the
  // remembered true with false.
  if (isPrepareForLightBake) shown->isStatic = isStatic;
  else if (object.IsTemplate() && shown->isStatic) isStatic = std::exchange(shown->isStatic, false);
}
