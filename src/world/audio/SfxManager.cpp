#include "world/audio/SfxManager.h"

#include <algorithm>

#include "engine/core/content/Describe.h"

DESCRIBE(SfxManager, Component) {}

const SfxSounds* SfxManager::GetSfx(SfxPlayerType playerType, SfxId needId) const {
  const std::vector<SfxSounds>* all = PlayerSoundsConfig::Instance()->GetNeededSoundsList(playerType);
  if (!all) return nullptr;
  const auto found = std::ranges::find(*all, needId, &SfxSounds::id);
  return found == all->end() ? nullptr : &*found;
}

Ref<AudioClip> SfxManager::GetSoundSfx(SfxPlayerType playerType, SfxId needId) const {
  const SfxSounds* sfx = GetSfx(playerType, needId);
  return sfx ? sfx->GetRandom() : nullptr;
}

float SfxManager::GetVolume(SfxPlayerType playerType, SfxId needId) const {
  const SfxSounds* sfx = GetSfx(playerType, needId);
  return sfx ? sfx->volume : 1;
}
