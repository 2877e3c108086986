#pragma once

#include <optional>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "match/teams/SpawnPointChief.h"

class AudioClip;

/// A way over the map, by two points that are on it.
struct PathOfPlane {
  Vector3 canGetOutPlanePositions;  // from here on one may jump,
  Vector3 dropAllPlanePositions;    // and here everybody has to
};

/// The plane from which the players of a battle royale jump. Each game flies its own along the same way, by the shared
/// clock.
class PlaneController : public Component {
 public:
  static thread_local Ref<PlaneController> instance;

  float planeSpeed = 2;
  float cameraAngel = 45;  // how far the view looks down on the plane
  std::vector<PathOfPlane> pathesOfPlane;
  Ref<AudioClip> audioClipActiveteButton;  // one may jump

  float planeAltitude = 0;           // where it starts
  SpawnPoint pointForRespawnPlayer;  // the same

  /// Made at the first call.
  Ref<SceneObject> plane();
  /// The master chooses it for all.
  void GenerateRandomPath();
  void MovePlane();
  /// The local player jumps.
  void GetOutFromPlane();

  void Wake() override { instance = this; }
  void Start() override;

 private:
  const PathOfPlane* PathInRoom() const;
  Routine AwaitPath();
  void GeneratePlanePath(const PathOfPlane& path);
  Routine StartMovingPlane();
  void OfferJump() const;

  Ref<SceneObject> _plane;
  Vector3 startPlanePos, endPlanePos;
  float _wayToJump = 0, _wayToDrop = 0;  // metres from the start
  RoutineHandle _getRandomPath, _startMovingPlane;
};
