#pragma once

#include "engine/core/Component.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"

class Light;
class Texture;

class CubicRenderPipeline_Settings : public Asset {
 public:
  // The light of a scene without a sun:
  Color defaultLightColor;
  float defaultLightIntensity = 1;
  Vector3 defaultLightDirection{0.5f, 0.5f, 0.5f};  // towards it
  bool probesAsShadows = true;

  // What the player's body takes of the light around it:
  float aoCapsuleRadius = 1.2f;
  float aoCapsuleIntensity = 1;
  float aoHeightShrinking = 0.1f;  // the share of the body that is left out at each end
};

/// Tells all materials of the scene's lights, of the time, and of where the player stands.
class CubicRenderPipeline : public Component {
 public:
  Ref<Light> dirLight;  // else the scene's first
  Ref<Light> secondDirLight;
  Ref<CubicRenderPipeline_Settings> settings;
  Ref<Texture> ggx_lut, skin_lut;

  // As last told.
  Vector4 dirLightcolColor, dirLightcolDirection;

  void Wake() override;
  void OnEnable() override { TellLights(); }
  void Start() override { TellLights(); }
  void Update() override;

 private:
  void TellLights();
  void TellTime();
  void TellPlayer() const;

  double currentTime = 0;  // when the clock of the materials began
};
