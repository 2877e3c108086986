/*
 * Writes values that all materials share: the lights, a clock and the player's body as a capsule.
 * The lights are told on enabling and at the start alone, so a later change of a light shows once
 * the component is enabled again; time and player are told in every update. TellLights also sets
 * the origin from which TellTime counts.
 */
#include "world/atmosphere/CubicRenderPipeline.h"

#include "combatants/health/RagdollController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Light.h"
#include "engine/picture/Material.h"
#include "foundation/start/Device.h"

DESCRIBE(CubicRenderPipeline_Settings, Asset) {
  FIELD(defaultLightColor);
  FIELD(defaultLightIntensity);
  FIELD(defaultLightDirection);
  FIELD(probesAsShadows);
  FIELD(aoCapsuleRadius);
  FIELD(aoCapsuleIntensity);
  FIELD(aoHeightShrinking);
}

DESCRIBE(CubicRenderPipeline, Component) {
  FIELD(dirLight);
  FIELD(secondDirLight);
  FIELD(settings).Required();
  FIELD(ggx_lut);
  FIELD(skin_lut);
}

namespace {

constexpr float longestClock = 240;  // seconds: beyond that movements would jerk

Vector4 Wide(Vector3 v) { return {v.x, v.y, v.z, 0}; }
Vector4 Shining(const Color& color, float intensity) {
  return {color.r * intensity, color.g * intensity, color.b * intensity, color.a * intensity};
}

struct Body {
  Vector3 bottom, top;
};

/// Where the local player is, or lies.
Body BodyOfPlayer() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me) return {};
  // A dead player is measured by the ragdoll, since that is where the body lies; from device index
  // 2 on, his own object and head are used instead.
  if (const Ref<RagdollController> doll = me->myRagdoll; doll && me->isDead() && Device::indexWeakDevice() < 2)
    return {doll->ragdollBottom->Position(), doll->ragdollHead->Position()};
  return {me->object.Position(), me->headTransform->Position()};
}

}  // namespace

void CubicRenderPipeline::Wake() {
  if (!dirLight) dirLight = Light::Sun();
}

void CubicRenderPipeline::Update() {
  TellTime();
  TellPlayer();
}

void CubicRenderPipeline::TellLights() {
  currentTime = Clock::RealTime();
  if (dirLight) {
    dirLightcolColor = Shining(dirLight->color, dirLight->intensity);
    // Negated, because a light shines along its forward axis while the materials get the direction
    // towards it. The default direction below points there already.
    dirLightcolDirection = Wide(-dirLight->object.Forward());
  } else {
    dirLightcolColor = Shining(settings->defaultLightColor, settings->defaultLightIntensity);
    dirLightcolDirection = Wide(settings->defaultLightDirection.Normalized());
  }
  Material& all = Material::ForAll();
  all.vectors["_DirectionalLightPos"] = dirLightcolDirection;
  all.vectors["_DirectionalLightCol"] = dirLightcolColor;
  if (secondDirLight) {
    all.vectors["_SecondDirectionalLightPos"] = Wide(-secondDirLight->object.Forward());
    all.vectors["_SecondDirectionalLightCol"] = Shining(secondDirLight->color, secondDirLight->intensity);
  }
  all.floats["_ProbesAsShadows"] = settings->probesAsShadows ? 1 : 0;
  all.textures["_GGX_lut"] = ggx_lut;
  all.textures["_Skin_lut"] = skin_lut;
}

void CubicRenderPipeline::TellTime() {
  static const std::string time = "_CubicTime", sine = "_CubicSinTime", cosine = "_CubicCosTime";
  const auto t = static_cast<float>(Clock::RealTime() - currentTime);
  // Past 240 seconds the origin moves to now, but t keeps its old value for this frame; the next
  // one counts from near 0.
  if (t > longestClock) currentTime = Clock::RealTime();
  auto& vectors = Material::ForAll().vectors;
  // The same time at four speeds: t = 40 gives 2, 40, 80 and 120.
  vectors[time] = {t / 20, t, 2 * t, 3 * t};
  vectors[sine] = {std::sin(t / 8), std::sin(t / 4), std::sin(t / 2), std::sin(t)};
  vectors[cosine] = {std::cos(t / 8), std::cos(t / 4), std::cos(t / 2), std::cos(t)};
}

void CubicRenderPipeline::TellPlayer() const {
  static const std::string player = "_PlayerPosition", foot = "_CubicAOCapsule_p1", axis = "_CubicAOCapsule_p2top1",
                           packed = "_CubicAOCapsule_packed";
  const auto [bottom, top] = BodyOfPlayer();
  // For a body 2 high and a share of 0.1, each end loses 0.2: the foot moves up by 0.2 and the
  // axis keeps a length of 1.6.
  const Vector3 leftOut = (top - bottom) * settings->aoHeightShrinking;
  const Vector3 between = top - bottom - 2 * leftOut;
  auto& vectors = Material::ForAll().vectors;
  vectors[player] = Wide(bottom);
  vectors[foot] = Wide(bottom + leftOut);
  vectors[axis] = Wide(between);
  // First comes one over the squared length of the axis, 1 / 2.56 or about 0.39 for a length of
  // 1.6.
  vectors[packed] = {1 / Dot(between, between), settings->aoCapsuleRadius, settings->aoCapsuleIntensity, 0};
}
