#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/core/Resources.h"

/// The bones of a kind of figure, in the order that its clips count them. A lid or a label may be the only "bone" of
/// its own skeleton.
class Skeleton : public Asset {
 public:
  struct Bone {
    std::string path;     // of names from the animator's object down; empty for that object itself
    int32_t parent = -1;  // always an earlier bone
  };

  std::vector<Bone> bones;
  /// Left and right; each hangs below a lower and an upper arm. -1 for figures without.
  std::array<int32_t, 2> hands{-1, -1};

  void Loaded() override;
};

/// How a bone stands, against how it stands at rest.
struct BonePose {
  Vector3 shift;
  Quaternion turn;
};
