#pragma once

#include "combatants/looks/PlayerSoundsConfig.h"
#include "engine/core/Component.h"

/// Looks up the sounds of the character that it sits on.
class SfxManager : public Component {
 public:
  /// None where that type has no such sound, here and below.
  const SfxSounds* GetSfx(SfxPlayerType playerType, SfxId needId) const;
  Ref<AudioClip> GetSoundSfx(SfxPlayerType playerType, SfxId needId) const;
  float GetVolume(SfxPlayerType playerType, SfxId needId) const;
};
