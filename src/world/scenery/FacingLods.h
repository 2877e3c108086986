#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Mesh;
class MeshRenderer;
class PlayerBehavior;

/// A far thing that is drawn as one of several flat views of it, by the direction from which the camera looks. Its
/// first child is what turns.
class FacingLod : public Component {
 public:
  std::vector<Ref<Mesh>> meshes;  // one for every 45 degrees
  Ref<MeshRenderer> meshFilter;   // shows the chosen one
  Ref<MeshRenderer> meshRender;   // tells whether it is seen

  static Ref<SceneObject> cam();
  void RotateIfNeeded();

  void Start() override;

 private:
  Ref<SceneObject> objToRotate;
  float rot = 0;  // of the camera, as this object sees it, at the last choice
};

/// Turns the facing LODs around the followed player.
class FacingLodsChief : public Component {
 public:
  /// None in levels without them.
  static thread_local Ref<FacingLodsChief> instance;

  std::vector<Ref<FacingLod>> arrayFacingLods;
  float syncDimension = 350;  // half the side of the square in which they are near
  bool allIsBad = false;      // turns none

  Ref<SceneObject> cam;
  std::vector<Ref<FacingLod>> actualFacingLods;

  static Ref<PlayerBehavior> TargetedPlayer();
  static bool CheckIsNear(Vector3 place, Vector3 player, float distance);

  void Wake() override;
  void Start() override;
  void Update() override;

 private:
  Routine ListNearOnes();
};

namespace RAVLOGraphic {

struct TreeBilboard {
  Ref<FacingLod> facingLod;
  float distance = 0;  // squared, to the camera, at the last calculation
};

/// The far trees of a battle royale's land.
class SwitchLodManager : public Component {
 public:
  static thread_local Ref<SwitchLodManager> instance;

  std::vector<TreeBilboard> trees;
  Ref<SceneObject> mainCamera;

  /// The nearest first.
  void CalculateAndSort();

  void Wake() override { instance = this; }
  void Start() override;
  void Update() override;

 private:
  int treeIndex = 0;
  int treesInFrame = 10;
};

}  // namespace RAVLOGraphic
