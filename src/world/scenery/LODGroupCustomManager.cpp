/*
 * Rebuilds the levels of the DetailGroup on the same object, which must have one, from the
 * renderers below it. Both ways of building replace the earlier levels and set isChanged.
 */
#include "world/scenery/LODGroupCustomManager.h"

#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/DetailGroup.h"
#include "engine/picture/renderers/MeshRenderer.h"

DESCRIBE(LODGroupCustomManager, Component) {
  OPERATION(CreateLODs);
  OPERATION(CreateAllInOneLODS);
  OPERATION(RecalculateBounds);
}

namespace {

DetailGroup::Level LevelOfDetail(const SceneObject& model, int index, const std::string& partOfName) {
  // The value falls with the index: 1/2 for level 0, 1/3 for level 1, 1/4 for level 2.
  DetailGroup::Level level{1.0f / static_cast<float>(index + 2)};
  for (const Ref<MeshRenderer>& renderer : model.FindAllBelow<MeshRenderer>(Among::All))
    if (LowerCase(renderer->object.name).find(partOfName) != std::string::npos) level.renderers.push_back(renderer);
  // partOfName has to be in lower case, since only the object's name is converted before the
  // search.
  return level;
}

}  // namespace

void LODGroupCustomManager::CreateLODs(int lodsNeeded) {
  std::vector<DetailGroup::Level>& levels = object.Find<DetailGroup>()->levels;
  levels.clear();
  for (int i = 0; i < lodsNeeded; ++i) levels.push_back(LevelOfDetail(object, i, Join("lod", i)));
  isChanged = true;
}

void LODGroupCustomManager::CreateAllInOneLODS() {
  object.Find<DetailGroup>()->levels = {LevelOfDetail(object, 0, "")};
  isChanged = true;
}

void LODGroupCustomManager::RecalculateBounds() { object.Find<DetailGroup>()->RecalculateBounds(); }
