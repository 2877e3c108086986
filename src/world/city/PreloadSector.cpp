/*
 * Switches the content of a sector on and off by distance, with a gap between the two limits so
 * that it does not flicker at the border. CheckSectorLoadRadius shows the SectorCreate and has
 * MeshManager fetch its meshes; going far enough away calls Wait after a delay, which clears them.
 * During the first loading MeshManager also enters the sector in the manager's list and reports
 * when it is through.
 */
#include "world/city/PreloadSector.h"

#include "backend/loading/TextureChanger.h"
#include "backend/loading/ZAVResourceManager.h"
#include "engine/core/content/Describe.h"
#include "foundation/start/Device.h"
#include "foundation/storage/settings.h"
#include "world/city/ManagerPreloadingSectors.h"
#include "world/scenery/RenderHelpers.h"

DESCRIBE(SectorCreate, Component) {
  FIELD(lod);
  FIELD(listObj);
  FIELD(arrTextureChanger);
  FIELD(arrTextureChangerDisabledForWeak);
}

DESCRIBE(PreloadSector, Component) {
  FIELD(typeOfSector);
  FIELD(centerPoint);
  FIELD(radiusSector);
  FIELD(radiusForLoad);
  FIELD(radiusForUnload);
  FIELD(unloadTime);
  FIELD(disableForWeakDevices);
  OPERATION(Wait);
}

// --- What a sector shows ---

void SectorCreate::Start() {
  if (!lod) return;
  if (!Device::isWeakDevice()) return Init();
  ClearMeshes();
  object.SetActive(false);
}

void SectorCreate::Init() {
  // A lod sector loads at once; the others stay hidden until PreloadSector finds the view near.
  if (lod) LoadRes();
  else object.SetActive(false);
}

Routine SectorCreate::MeshManager() {
  if (resourcesLoaded) co_return;
  const Ref<ManagerPreloadingSectors> manager = ManagerPreloadingSectors::thisScript;
  const bool isFirst = !lod && manager && manager->isFirstLoading;
  if (isFirst && std::ranges::count(manager->listFirstLoadingSectors, Ref(this)) == 0)
    manager->listFirstLoadingSectors.push_back(this);

  if (lod) {
    MergeObjects();
  } else {
    for (const Ref<TextureChanger>& block : BlocksForThisDevice()) {
      if (!ZAVResourceManager::instance || block->refCountIncreased) continue;
      const RoutineHandle loading = StartRoutine(ZAVResourceManager::instance->MeshLoader(block));
      // In the first loading no block is waited for: the sector reports one frame after their
      // loading was started.
      if (!isFirst) co_await loading;
    }
  }

  if (isFirst) {
    co_await NextFrame();
    // Has to leave the list before it reports, since the manager then looks whether the list is
    // empty.
    std::erase(manager->listFirstLoadingSectors, Ref(this));
    manager->SectorEndLoading(*this);
  }
  resourcesLoaded = true;
}

std::vector<Ref<TextureChanger>> SectorCreate::BlocksForThisDevice() const {
  std::vector<Ref<TextureChanger>> blocks = arrTextureChanger;
  if (!Device::isWeakDevice())
    blocks.insert(blocks.end(), arrTextureChangerDisabledForWeak.begin(), arrTextureChangerDisabledForWeak.end());
  // The callers use each block without asking, so empty places are taken out here.
  std::erase(blocks, nullptr);
  return blocks;
}

void SectorCreate::MergeObjects() {
  for (const Ref<SceneObject>& part : listObj) StaticBatchingEnabler::Combine(*part);
}

void SectorCreate::ClearMeshes() {
  // Otherwise MeshManager would return at once at the next LoadRes.
  resourcesLoaded = false;
  for (const Ref<TextureChanger>& block : BlocksForThisDevice()) block->ClearMesh();
}

// --- When it is shown ---

void PreloadSector::Start() {
  ManagerPreloadingSectors::thisScript->dictionaryPreloadSectors[typeOfSector].push_back(this);
  scriptSector = object.FindBelow<SectorCreate>(Among::All);
  if (!scriptSector) return SetEnabled(false);
  scriptSector->Init();

  settings::lodSectorRadiusKoef = Device::indexWeakDevice() == 2 ? 0.7f : 0.99f;
  // Only the margins shrink, not radiusSector: at 0.7 the default 10 and 20 become 7 and 14.
  for (int* margin : {&radiusForLoad, &radiusForUnload})
    *margin = Rounded(static_cast<float>(*margin) * settings::lodSectorRadiusKoef);
}

bool PreloadSector::CheckSectorLoadRadius(Vector2 posPlayer) {
  if (disableForWeakDevices && Device::isWeakDevice()) return false;
  const float distance = (posPlayer - centerPoint).Length();
  // With radius 100 and margins of 10 and 20 it loads below 110 and is given up beyond 120.
  // Between them nothing changes, and a Wait already pending is cancelled only below 110.
  if (distance < static_cast<float>(radiusSector + radiusForLoad)) {
    CancelCalls("Wait");
    if (!std::exchange(active, true)) {
      scriptSector->object.SetActive(true);
      scriptSector->LoadRes();
    }
    return true;
  }
  if (active && distance > static_cast<float>(radiusSector + radiusForUnload) && !IsCallWaiting("Wait"))
    CallLater("Wait", unloadTime);
  return false;
}

// CheckSectorLoadRadius calls this by its name as text, so both have to be renamed together.
void PreloadSector::Wait() {
  if (!scriptSector->object.IsActiveSelf()) return;
  scriptSector->ClearMeshes();
  active = false;
  scriptSector->object.SetActive(false);
}

PreloadSector& PreloadSector::Copy(const PreloadSector& inSector) {
  // The type stays its own, because the manager has listed the sector under the type it had in
  // Start.
  centerPoint = inSector.centerPoint;
  radiusSector = inSector.radiusSector;
  radiusForLoad = inSector.radiusForLoad;
  radiusForUnload = inSector.radiusForUnload;
  unloadTime = inSector.unloadTime;
  curStatus = inSector.curStatus;
  return *this;
}
