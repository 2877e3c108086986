#pragma once

#include <vector>

#include "engine/core/Component.h"

/// A piece of track, which lies along the line between two wheels.
class TankTrack : public Component {
 public:
  Ref<SceneObject> frontWheel, rearWheel;

  void Start() override;
  void Update() override;

 private:
  Ref<SceneObject> tmp;  // lies there at once; the piece follows
};

/// Turns the road wheels of both sides as one wheel turns, each about its own z.
class TrackWheelsRotator : public Component {
 public:
  Ref<SceneObject> sourceWheel;
  std::vector<Ref<SceneObject>> outputWheelsR, outputWheelsL;

  void Update() override;
};
