#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

/// A part of a level that is made of a folder of templates when the player walks into its trigger.
class LoadSector : public Component {
 public:
  std::string nameSector;  // the folder below "Resources/"; empty: the name of its object

  void createSector();
  void removeSector();

  void Start() override;
  void OnTriggerEnter(Collider& other) override;

 private:
  Routine createPartSector();

  bool sectorIsCreate = false;
  std::vector<Ref<SceneObject>> listObjectsSector;
  RoutineHandle _creating;
};

/// Of all LoadSectors it keeps the one that was entered last.
class sectorManager : public Component {
 public:
  static thread_local Ref<sectorManager> thisScript;

  void addSectorToList(LoadSector& curSector);
  void removeAllSectorBesidesCurrent(const LoadSector& curSector);
  /// It stays listed.
  void removeSector(LoadSector& curSector);

  void Wake() override { thisScript = this; }

 private:
  bool IsListed(LoadSector& sector) const;

  std::vector<Ref<LoadSector>> listSectors;
};
