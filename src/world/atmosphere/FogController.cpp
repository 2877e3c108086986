/*
 * Notes the scene's own fog distances at the start, and from then on eases the current ones
 * towards shares of them that depend on the player's height. Without fog or a local player the
 * switch alone is told, and the distances stay where they are.
 */
#include "world/atmosphere/FogController.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Surroundings.h"

DESCRIBE_RECORD(FogSettings) {
  FIELD(airStartDistanceParam);
  FIELD(airEndDistanceParam);
  FIELD(groundStartDistanceParam);
  FIELD(groundEndDistanceParam);
}

DESCRIBE(FogController, Component) {
  FIELD(enableFog);
  FIELD(maxAltitude);
  FIELD(minAltitude);
  FIELD(lerpParam);
  FIELD(currentFogSettings);
}

void FogController::Start() {
  sceneStartFogDistance = Surroundings::Now().fogStart;
  sceneEndFogDistance = Surroundings::Now().fogEnd;
}

void FogController::Update() {
  Surroundings::Values& air = Surroundings::Now();
  air.hasFog = enableFog;
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!enableFog || !me) return;

  // With limits of 80 and 290 a height of 185 gives 0.5; outside them the share stays at 0 or 1.
  const float share = Clamp01((me->object.Position().y - minAltitude) / (maxAltitude - minAltitude));
  const auto between = [&](float a, float b) { return Lerp(std::min(a, b), std::max(a, b), share); };
  const FogSettings& s = currentFogSettings;
  startDistanceParam = between(s.groundStartDistanceParam, s.airStartDistanceParam);
  endDistanceParam = between(s.groundEndDistanceParam, s.airEndDistanceParam);
  // A share of what is left, so the fog slows down as it nears its goal.
  const float step = Clock::FrameTime() * lerpParam;
  air.fogStart = Lerp(air.fogStart, sceneStartFogDistance * startDistanceParam, step);
  air.fogEnd = Lerp(air.fogEnd, sceneEndFogDistance * endDistanceParam, step);
}
