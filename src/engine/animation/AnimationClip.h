#pragma once

#include <string>
#include <vector>

#include "engine/animation/Skeleton.h"

/// A movement, as pictures of the bones in even steps of time.
class AnimationClip : public Asset {
 public:
  struct Track {
    int32_t bone = 0;
    std::vector<Quaternion> turns;  // one for each picture, or none
    std::vector<Vector3> shifts;    // likewise
  };
  /// Calls an operation of the components on the animator's object.
  struct Call {
    float time = 0;
    std::string operation;
  };

  Ref<Skeleton> skeleton;
  float length = 1;
  bool isLooping = false;
  std::vector<Track> tracks;
  std::vector<Call> calls;

  /// Adds its part of the pose at a moment from 0 to 1: the parts of all clips make 1 together, and then the turns want
  /// to be normalised. Bones without a track are left out.
  void AddTo(std::vector<BonePose>& pose, float moment, float part) const;
  /// The operations due between two moments, which may lie several rounds apart.
  void AddCalls(std::vector<std::string>& due, float from, float to) const;

  void Loaded() override;
};
