#pragma once

#include "combatants/looks/SfxSounds.h"
#include "engine/core/Component.h"

class AudioClip;

enum class SfxPlayerType : int;

/// Looks up what a character sounds like.
class SfxManager : public Component {
 public:
  /// None where nothing is set.
  const SfxSounds* GetSfx(SfxPlayerType playerType, SfxId needId) const;
  Ref<AudioClip> GetSoundSfx(SfxPlayerType playerType, SfxId needId, int voice = 0) const;
  float GetVolume(SfxPlayerType playerType, SfxId needId) const;
};
