#pragma once

#include <map>
#include <string>
#include <vector>

#include "world/city/PreloadSector.h"

/// A scene that is added for good when the view comes near its circle.
struct PreloadSceneSettings {
  std::string sceneName;
  Vector2 centerPoint;  // x and z
  float radius = 0;
  bool loaded = false;
};

/// Loads the parts of a large level around the view. The match begins when the first ones are there.
class ManagerPreloadingSectors : public Component {
 public:
  /// None outside of match scenes.
  static thread_local Ref<ManagerPreloadingSectors> thisScript;

  std::vector<PreloadSceneSettings> scenesList;

  std::map<TypeOfSector, std::vector<Ref<PreloadSector>>> dictionaryPreloadSectors;  // they enter themselves
  Vector2 posPlayerV2;  // x and z of a point before the camera

  // --- The first loading ---
  bool isFirstLoading = true;
  std::vector<Ref<SectorCreate>> listFirstLoadingSectors;  // those that it still waits for

  /// Begins it.
  void StartCheck();
  /// Goes on to its last steps if nothing is missing.
  void proveritStatusLoading();
  void SectorEndLoading(SectorCreate& curSect);

  /// Ends when the ground there is shown, or after seven seconds.
  Routine LoadGroundNearPoint(Vector2 spawnPos) { return LoadNear(spawnPos, {TypeOfSector::Ground}); }

  void Wake() override { thisScript = this; }
  void Start() override;
  void Update() override;

 private:
  void Evaluate(TypeOfSector type, std::size_t count);
  Routine CheckNearestScenes();
  Routine LoadNear(Vector2 place, std::vector<TypeOfSector> types);
  Routine WaitPolShishki();
  void OnCompleteFirstLoading();

  std::map<TypeOfSector, std::size_t> _cursors;
  float timeDelayFirstLoading = 1;
  bool sceneLoaded = false;
  bool waitIsRunning = false;
};
