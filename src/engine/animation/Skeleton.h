#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/core/content/Resources.h"

/// The bones of a kind of figure, in the order that its clips count them. A lid or a label may be the only "bone" of
/// its own skeleton.
class Skeleton : public Asset {
 public:
  struct Bone {
    std::string path;     // of names from the animator's object down; empty for that object itself
    int32_t parent = -1;  // always an earlier bone
  };

  struct Foot {
    int32_t bone = 0;   // hangs below a lower and an upper leg
    int32_t place = 0;  // a bone without a parent that stands where the clips put the foot
  };

  std::vector<Bone> bones;
  /// Left and right; each hangs below a lower and an upper arm. -1 for figures without.
  std::array<int32_t, 2> hands{-1, -1};
  std::vector<Foot> feet;

  void Loaded() override;
};

/// How a bone stands, against how it stands at rest.
struct BonePose {
  Vector3 shift;
  Quaternion turn;
};
