#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "match/teams/SpawnPointChief.h"

/// A way over the map, by two points that are on it.
struct PathOfPlane {
  Vector3 canGetOutPlanePositions;  // from here on one may jump,
  Vector3 dropAllPlanePositions;    // and here everybody has to
};

/// The plane from which the players of a battle royale jump. Each game flies its own along the same way.
// STAND-IN: it does not fly
class PlaneController : public Component {
 public:
  static thread_local Ref<PlaneController> instance;

  float planeSpeed = 2;
  float cameraAngel = 45;  // how far the view looks down on the plane
  std::vector<PathOfPlane> pathesOfPlane;

  float planeAltitude = 0;           // where it starts
  SpawnPoint pointForRespawnPlayer;  // the same

  /// Made at the first call; none where the game has no plane.
  Ref<SceneObject> plane();
  /// The master chooses it for all.
  void GenerateRandomPath();
  void MovePlane();
  /// The local player jumps.
  void GetOutFromPlane();

  void Wake() override { instance = this; }
};
