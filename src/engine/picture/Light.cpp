#include "engine/picture/Light.h"

DESCRIBE(Light, Component) {
  field("type", &Light::type);
  field("color", &Light::color);
  field("intensity", &Light::intensity);
  field("range", &Light::range);
}

namespace {
thread_local std::vector<Ref<Light>> enabled;
}

void Light::OnEnable() { enabled.push_back(this); }
void Light::OnDisable() { std::erase(enabled, Ref<Light>(this)); }

const std::vector<Ref<Light>>& Light::All() { return enabled; }

Ref<Light> Light::Sun() {
  const auto found = std::ranges::find(enabled, Type::Directional, [](const auto& light) { return light->type; });
  return found != enabled.end() ? *found : nullptr;
}

Vector3 Light::SunDirection() {
  const Ref<Light> sun = Sun();
  return sun ? sun->object.Forward() : Vector3{0.45f, -0.75f, 0.5f}.Normalized();
}

Color Light::SunLight() {
  const Ref<Light> sun = Sun();
  const float intensity = sun ? sun->intensity : defaultIntensity;
  return (sun ? sun->color : defaultColor) * Color{intensity, intensity, intensity, 1};
}
