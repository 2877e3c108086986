/*
 * Finds a character's sound by player type and sound id in the lists of PlayerSoundsConfig; GetSfx
 * does the search, and the other two build on it, giving no clip and a volume of 1 when it finds
 * nothing.
 */
#include "world/audio/SfxManager.h"

#include <algorithm>

#include "combatants/looks/PlayerSoundsConfig.h"
#include "engine/core/content/Describe.h"
#include "engine/sound/AudioClip.h"

DESCRIBE(SfxManager, Component) {}

const SfxSounds* SfxManager::GetSfx(SfxPlayerType playerType, SfxId needId) const {
  const std::vector<SfxSounds>* sounds = PlayerSoundsConfig::Instance()->GetNeededSoundsList(playerType);
  if (!sounds) return nullptr;
  const auto found = std::ranges::find(*sounds, needId, &SfxSounds::id);
  return found == sounds->end() ? nullptr : &*found;
}

Ref<AudioClip> SfxManager::GetSoundSfx(SfxPlayerType playerType, SfxId needId, int voice) const {
  const SfxSounds* sfx = GetSfx(playerType, needId);
  if (!sfx) return nullptr;
  // The voice matters only for sounds marked isVoice; for others it is ignored.
  return sfx->isVoice ? sfx->OfVoice(voice) : sfx->GetRandom();
}

float SfxManager::GetVolume(SfxPlayerType playerType, SfxId needId) const {
  const SfxSounds* sfx = GetSfx(playerType, needId);
  return sfx ? sfx->volume : 1;
}
