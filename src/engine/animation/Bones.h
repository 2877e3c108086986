#pragma once

#include <vector>

#include "engine/animation/Skeleton.h"

/// The scene objects that are the bones of one figure, each with its pose at rest. Copies take them over.
struct Bones {
  struct Bone {
    Ref<SceneObject> object;
    Vector3 position;
    Quaternion rotation;
  };
  std::vector<Bone> all;  // in the skeleton's order; behind them those of skeletons used before

  /// Below the figure's object. A bone that is missing is logged and left out.
  void Find(SceneObject& figure, const Skeleton& skeleton);
  void Write(const std::vector<BonePose>& pose) const;

  const Bone& operator[](std::size_t i) const { return all[i]; }
};
