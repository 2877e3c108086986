#include "world/audio/SfxManager.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "engine/sound/AudioClip.h"

DESCRIBE(SfxManager, Component) {}

const SfxSounds* SfxManager::GetSfx(SfxPlayerType, SfxId needId) const {
  // STAND-IN: this is PlayerSoundsConfig::Instance()'s GetNeededSoundsList(playerType)
  const std::vector<SfxSounds>* sounds = nullptr;
  if (!sounds) return nullptr;
  const auto found = std::ranges::find(*sounds, needId, &SfxSounds::id);
  return found == sounds->end() ? nullptr : &*found;
}

Ref<AudioClip> SfxManager::GetSoundSfx(SfxPlayerType playerType, SfxId needId) const {
  const SfxSounds* sfx = GetSfx(playerType, needId);
  return sfx ? sfx->GetRandom() : nullptr;
}

float SfxManager::GetVolume(SfxPlayerType playerType, SfxId needId) const {
  const SfxSounds* sfx = GetSfx(playerType, needId);
  return sfx ? sfx->volume : 1;
}
