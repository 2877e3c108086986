/*
 * Makes the effects of a hit on a body: a burst of small boxes, red or grass-coloured, with a
 * sound. One table drives both groups below, the first adding a template for each row and the
 * second a pool that uses this template, so the names agree.
 */
#include "content/Palette.h"
#include "content/match/Pools.h"
#include "content/world/Audio.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/sound/AudioSource.h"
#include "foundation/runtime/FXPlayer.h"

/// Little cubes that fly from where somebody is hit.

namespace {

struct Splatter {
  const char* pool;
  Color color;
  int count;
};
// Hits on the head throw 14 cubes instead of 6.
constexpr Splatter splatters[] = {{"BloodSplatter", Palette::Red, 6},
                                  {"BloodSplatterHead", Palette::Red, 14},
                                  {"BloodSplatterZombie", Palette::Grass, 6},
                                  {"BloodSplatterHeadZombie", Palette::Grass, 14}};

void BuildSplatter(SceneObject& root, const Splatter& splatter) {
  Particles& drops = root.Add<Particles>();
  drops.materials = {Resources::Load<Material>("Materials/Bright")};
  drops.mesh = Resources::Load<Mesh>("Shapes/Box");
  drops.castsShadow = drops.playsByItself = drops.loops = false;
  drops.duration = 0.1f;
  // Nothing flows steadily; the single burst at time 0 supplies all the cubes.
  drops.rate = 0;
  drops.bursts = {{0, splatter.count}};
  drops.lifetime = {0.25f, 0.45f};
  drops.size = {0.05f, 0.1f};
  drops.sizeAtEnd = 0.3f;
  drops.speed = {1.2f, 3};
  drops.spread = 180;
  drops.gravity = {0, -9, 0};
  drops.color = splatter.color;

  FXPlayer& effect = root.Add<FXPlayer>();
  effect.poolID = splatter.pool;
  // Half a second outlasts the longest life of a cube, 0.45 seconds from the burst at the start.
  effect.FXSettings = {.particleSystem = drops, .duration = 0.5f};
  effect.FXSettings.audioClips = {Resources::Load<AudioClip>("Sounds/Impacts/Body")};
  effect.audioSource = AddWorldSound(root, 40);
  effect.audioSource->nearDistance = 4;
}

}  // namespace

CONTENT_GROUP() {
  // The callback may hold the row by reference because the table is static.
  for (const Splatter& splatter : splatters)
    content.AddTemplate(Join("Effects/", splatter.pool), [&](SceneObject& root) { BuildSplatter(root, splatter); });
}

POOLS() {
  for (const Splatter& splatter : splatters) pools.Add(splatter.pool, Join("Effects/", splatter.pool), 6, true);
}
