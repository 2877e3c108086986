/*
 * Start remembers the fade distance of each listed material that has one, and SwitchFadeDistance
 * changes between 300 and those values. Before Start nothing is remembered, so switching has no
 * effect; a change made earlier would be taken for the original.
 */
#include "world/scenery/TreesFadeDistanceChanger.h"

#include "engine/core/content/Describe.h"
#include "engine/picture/Material.h"

DESCRIBE(TreesFadeDistanceChanger, Component) { FIELD(listMaterials); }

thread_local Ref<TreesFadeDistanceChanger> TreesFadeDistanceChanger::instance;

namespace {
constexpr const char* fadeParameter = "_MaxDIstance";
}

void TreesFadeDistanceChanger::Start() {
  for (const Ref<Material>& material : listMaterials)
    if (material && material->floats.contains(fadeParameter))
      materialSettings.push_back({material, material->floats[fadeParameter]});
}

void TreesFadeDistanceChanger::SwitchFadeDistance(bool isFar) {
  for (const MaterialUnit& unit : materialSettings)
    if (unit.material) unit.material->floats[fadeParameter] = isFar ? 300 : unit.fadeDistance;
}
