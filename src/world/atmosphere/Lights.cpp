/*
 * Three helpers for lights: one tells the materials of the sun in every update, one varies a
 * light's range with smooth noise, and one scales cached intensities. CachLights has to come
 * before Apply, which starts from the cached values, so that repeated calls do not multiply up.
 */
#include "world/atmosphere/Lights.h"

#include "engine/core/content/Describe.h"
#include "engine/picture/Light.h"
#include "engine/picture/Material.h"

DESCRIBE(PassLightsToShaders, Component) {
  FIELD(dirLight);
  FIELD(defaultLightColor);
  FIELD(defaultLightIntensity);
  FIELD(defaultLightDirection);
  FIELD(probesAsShadows);
}

DESCRIBE(LightFlickering, Component) {
  FIELD(frequency);
  FIELD(amplitude);
  FIELD(thisLight);
}

DESCRIBE(LightAnigilator, Component) {
  FIELD(multipler);
  OPERATION(CachLights);
  OPERATION(Apply);
  OPERATION(ClearCach);
}

namespace {

/// From 0 to 1, with a new chance value at every whole number.
float SmoothNoise(double time) {
  // The step alone seeds the generator, so the same step gives the same value in every call and
  // neighbouring spans meet there.
  const auto at = [](int step) { return Random(static_cast<uint64_t>(step) * 7919 + 1).Value(); };
  const int step = Floored(time);
  const auto share = static_cast<float>(time - step);
  // The curve levels out at both ends, which hides the joints: a share of 0.25 becomes about 0.16,
  // while 0.5 stays 0.5.
  return Lerp(at(step), at(step + 1), share * share * (3 - 2 * share));
}

}  // namespace

void PassLightsToShaders::Start() {
  if (!dirLight) dirLight = Light::Sun();
}

void PassLightsToShaders::Update() {
  const Color color = dirLight ? dirLight->color : defaultLightColor;
  const float intensity = dirLight ? dirLight->intensity : defaultLightIntensity;
  const Vector3 toLight = dirLight ? -dirLight->object.Forward() : defaultLightDirection.Normalized();
  Material& all = Material::ForAll();
  all.vectors["_DirectionalLightPos"] = {toLight.x, toLight.y, toLight.z, 0};
  all.vectors["_DirectionalLightCol"] = {color.r * intensity, color.g * intensity, color.b * intensity,
                                         color.a * intensity};
  all.floats["_ProbesAsShadows"] = probesAsShadows ? 1 : 0;
}

void LightFlickering::Start() {
  if (!thisLight) thisLight = object.Find<Light>();
  savedRange = thisLight->range;
}

void LightFlickering::Update() {
  // Only ever downwards from the saved range: 10 with an amplitude of 0.2 and noise of 0.5 gives
  // 9.
  thisLight->range = savedRange * (1 - SmoothNoise(Clock::GameTime() * frequency) * amplitude);
}

// Appends to what is cached already, so ClearCach comes first when the intensities are to be taken
// anew.
void LightAnigilator::CachLights() {
  for (const Ref<Light>& light : Scenes::FindAll<Light>()) lights.push_back({light, light->intensity});
}

void LightAnigilator::Apply() {
  for (const LightCach& cached : lights)
    if (cached.light) cached.light->intensity = multipler * cached.cachedIntensity;
}
