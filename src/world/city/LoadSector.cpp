/*
 * Builds the parts of a sector one after another when the own character enters its trigger, after
 * clearing away the other listed sectors. Each LoadSector enters itself with the sectorManager in
 * Start, so the manager has to be awake by then.
 */
#include "world/city/LoadSector.h"

#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "world/objects/Triggers.h"

DESCRIBE(LoadSector, Component) { FIELD(nameSector); }
DESCRIBE(sectorManager, Component) {}

thread_local Ref<sectorManager> sectorManager::thisScript;

void LoadSector::Start() {
  if (nameSector.empty()) nameSector = object.name;
  sectorManager::thisScript->addSectorToList(*this);
}

void LoadSector::OnTriggerEnter(Collider& other) {
  if (!IsOwnCharacter(other)) return;
  sectorManager::thisScript->removeAllSectorBesidesCurrent(*this);
  createSector();
}

void LoadSector::createSector() {
  // The flag is set as it is asked, so entering again while the parts are coming or there starts
  // nothing.
  if (!std::exchange(sectorIsCreate, true)) _creating = StartRoutine(createPartSector());
}

Routine LoadSector::createPartSector() {
  for (const Ref<SceneObject>& part : Resources::LoadAll<SceneObject>("Resources/" + nameSector)) {
    listObjectsSector.push_back(Copy(*part));
    co_await Seconds(0.03);
  }
}

void LoadSector::removeSector() {
  sectorIsCreate = false;
  // Stopped before the list is emptied, or the routine would go on adding parts to a sector that
  // was removed.
  _creating.Stop();
  for (const Ref<SceneObject>& part : std::exchange(listObjectsSector, {})) Destroy(part);
}

bool sectorManager::IsListed(LoadSector& sector) const { return std::ranges::count(listSectors, Ref(sector)) > 0; }

void sectorManager::addSectorToList(LoadSector& curSector) {
  if (!IsListed(curSector)) listSectors.push_back(curSector);
}

void sectorManager::removeAllSectorBesidesCurrent(const LoadSector& curSector) {
  // A listed sector may be gone by now, and is passed over.
  for (const Ref<LoadSector>& sector : listSectors)
    if (sector && sector.Get() != &curSector) sector->removeSector();
}

void sectorManager::removeSector(LoadSector& curSector) {
  if (IsListed(curSector)) curSector.removeSector();
}
