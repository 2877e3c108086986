/*
 * Keeps the enabled lights of each thread in a list and looks the sun up in it at each call, so
 * that the next directional light takes over once the first is disabled.
 */
#include "engine/picture/Light.h"

DESCRIBE(Light, Component) {
  FIELD(type);
  FIELD(color);
  FIELD(intensity);
  FIELD(range);
}

namespace {
thread_local std::vector<Ref<Light>> enabledLights;
}

void Light::OnEnable() { enabledLights.push_back(this); }
void Light::OnDisable() { std::erase(enabledLights, Ref<Light>(this)); }

const std::vector<Ref<Light>>& Light::All() { return enabledLights; }

Ref<Light> Light::Sun() {
  const auto found = std::ranges::find(enabledLights, Type::Directional, [](const auto& light) { return light->type; });
  return found != enabledLights.end() ? *found : nullptr;
}

Vector3 Light::SunDirection() {
  const Ref<Light> sun = Sun();
  return sun ? sun->object.Forward() : Vector3{0.45f, -0.75f, 0.5f}.Normalized();
}

Color Light::SunLight() {
  const Ref<Light> sun = Sun();
  const float intensity = sun ? sun->intensity : defaultIntensity;
  // The intensity scales red, green and blue; the 1 leaves alpha as it was.
  return (sun ? sun->color : defaultColor) * Color{intensity, intensity, intensity, 1};
}
