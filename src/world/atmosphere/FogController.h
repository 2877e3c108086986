#pragma once

#include "engine/core/Component.h"

/// How far the fog begins and ends, as shares of the scene's own distances. The smaller ones hold low, the larger ones
/// high up.
struct FogSettings {
  float airStartDistanceParam = 1, airEndDistanceParam = 1;
  float groundStartDistanceParam = 1, groundEndDistanceParam = 1;
};

/// Moves the fog with the height of the local player: who flies sees farther.
class FogController : public Component {
 public:
  bool enableFog = true;
  float maxAltitude = 290, minAltitude = 80;
  float lerpParam = 1;  // the share of the way that is made up in a second
  FogSettings currentFogSettings;

  void Start() override;
  void Update() override;

 private:
  float sceneStartFogDistance = 0, sceneEndFogDistance = 0;
  float startDistanceParam = 0, endDistanceParam = 0;
};
