/*
 * Holds the renderer and collider that show a borrowed mesh, and gives the mesh back.
 * ZAVResourceManager sets refCountIncreased when it lends; ClearMesh reads it, so the two must
 * agree.
 */
#include "backend/loading/TextureChanger.h"

#include "backend/loading/ZAVResourceManager.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "foundation/start/Device.h"
#include "match/GameController.h"

DESCRIBE(TextureChanger, Component) {
  FIELD(meshNameFromDB);
  FIELD(alwaysLoaded);
  FIELD(disableForWeakDevices);
  FIELD(cachedMeshRenderer);
  FIELD(meshCollider);
}

void TextureChanger::GetCompForTextChan() {
  if (!cachedMeshRenderer) cachedMeshRenderer = object.Find<MeshRenderer>();
  if (!meshCollider) meshCollider = object.Find<MeshCollider>();
}

void TextureChanger::ClearMesh() {
  // Only a counted user gives its mesh back, and the flag is cleared afterwards, so a ClearMesh
  // before OnDestroy does not lower the count twice.
  if (refCountIncreased && ZAVResourceManager::instance) ZAVResourceManager::instance->UnloadMesh(meshNameFromDB);
  refCountIncreased = false;
  if (cachedMeshRenderer) cachedMeshRenderer->mesh = nullptr;
  if (meshCollider) meshCollider->SetMesh(nullptr);
}

void TextureChanger::Wake() {
  if (disableForWeakDevices && Device::isWeakDevice()) object.SetActive(false);
}

void TextureChanger::Start() {
  GetCompForTextChan();
  if (!cachedMeshRenderer) return;
  cachedMeshRenderer->castsShadow = false;
  // In these modes a collider without a mesh takes the one the renderer has at this moment; a
  // collider that already has one keeps it.
  if (meshCollider && !meshCollider->GetMesh() &&
      GameController::IsPlaying(TypeGame::deathmath | TypeGame::race | TypeGame::MechdropV2))
    meshCollider->SetMesh(cachedMeshRenderer->mesh);
}
