/*
 * Shows sound components on two objects: a clock that carries its own audio source, and planks
 * with a step surface and a music zone.
 */
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/scenes/gallery/Stand.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Resources.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "weapons/effects/TypeSurface.h"
#include "world/audio/BackgroundSoundManager.h"
#include "world/audio/SoundPlayers.h"
#include "world/audio/StepSoundManager.h"

GALLERY_STAND(90, "Sounds") {
  SceneObject& clock = Add(stand, {{0, 1, 0}, {0.8f, 2, 0.8f}, Palette::DarkWood}).object;
  AudioSource& tick = clock.Add<AudioSource>();
  tick.clip = Resources::Load<AudioClip>("Sounds/Interface/Clock");
  tick.maxDistance = 8;
  clock.Add<EnableSoundSource>();
  clock.Add<OptimizeSound>();
  clock.Add<PlayAudioWithDelay>()._audio = tick;

  SceneObject& planks = Add(stand, {{0, 0.05f, -2}, {4, 0.1f, 2}, Palette::Wood}).object;
  // The centre is read once, so it does not follow if the stand moves later. The size matches the
  // planks in x and z, but its height of 1 reaches above their 0.1.
  planks.Add<StepSoundBlockHolder>().block = {
      .center = planks.Position(), .size = {4, 1, 2}, .typeSurface = TypeSurface::Wood};
  planks.Add<ZoneMusic>().idZone = ZoneId::none;
}
