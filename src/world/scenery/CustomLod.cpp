/*
 * Switches its renderers only on a change; the first call always goes through, as no state is
 * remembered yet.
 */
#include "world/scenery/CustomLod.h"

#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Renderer.h"

DESCRIBE(CustomLod, Component) { FIELD(rens); }

void CustomLod::SetActive(bool isActive) {
  if (isActive == m_active) return;
  m_active = isActive;
  for (const Ref<Renderer>& renderer : rens)
    if (renderer) renderer->SetEnabled(isActive);
}
