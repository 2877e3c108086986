#include "backend/loading/TextureChanger.h"

#include "backend/loading/ZAVResourceManager.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/MeshRenderer.h"

DESCRIBE(TextureChanger, Component) {
  FIELD(meshNameFromDB);
  FIELD(alwaysLoaded);
  FIELD(cachedMeshRenderer);
  FIELD(meshCollider);
}

void TextureChanger::GetCompForTextChan() {
  if (!cachedMeshRenderer) cachedMeshRenderer = object.Find<MeshRenderer>();
  if (!meshCollider) meshCollider = object.Find<MeshCollider>();
}

void TextureChanger::ClearMesh() {
  if (refCountIncreased && ZAVResourceManager::instance) ZAVResourceManager::instance->UnloadMesh(meshNameFromDB);
  refCountIncreased = false;
}
