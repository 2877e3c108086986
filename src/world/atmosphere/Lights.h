#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"

class Light;

/// Tells all materials of the sun, in every frame.
class PassLightsToShaders : public Component {
 public:
  Ref<Light> dirLight;  // else the scene's first; without any, these:
  Color defaultLightColor;
  float defaultLightIntensity = 1;
  Vector3 defaultLightDirection{0.5f, 0.5f, 0.5f};
  bool probesAsShadows = true;

  void Start() override;
  void Update() override;
};

/// Lets the range of a light waver.
class LightFlickering : public Component {
 public:
  float frequency = 1;
  float amplitude = 0.2f;  // the share of the range that may go
  Ref<Light> thisLight;    // else that of its object

  void Start() override;
  void Update() override;

 private:
  float savedRange = 0;
};

/// Makes all lights brighter or darker than they were.
class LightAnigilator : public Component {
 public:
  float multipler = 1;

  void CachLights();
  void Apply();
  void ClearCach() { lights.clear(); }

 private:
  struct LightCach {
    Ref<Light> light;
    float cachedIntensity;
  };
  std::vector<LightCach> lights;
};
