#pragma once

#include "engine/core/Component.h"
#include "engine/sound/Mixer.h"
#include "foundation/storage/ZAVStorage.h"

/// How loud effects and music are, 0 to 1. Levels and switches are stored; the component takes them to the mixers of
/// its scene, through which all sounds play: nobody else multiplies by them.
class VolumeController : public Component {
 public:
  static thread_local Ref<VolumeController> instance;

  static constexpr StoredValue<bool> SoundOn{"SoundOn"};
  static constexpr StoredValue<bool> MusicOn{"MusicOn"};
  /// As last applied.
  static thread_local float volumeSound, volumeMusic;

  /// 0 while switched off.
  static float VolumeSound();
  static float VolumeMusic();
  /// A level of 0 is applied, but the stored one stays for when it is switched on again.
  static void SetVolumeSound(float level);
  static void SetVolumeMusic(float level);
  static bool IsSoundEnable() { return VolumeSound() != 0; }
  /// Decibels: 0 for 1, -80 for 0.
  static float ConvSliderToSound(float level);

  Ref<Mixer> soundMixer;
  Ref<Mixer> musicMixer;
  Ref<MixerGroup> soundGroup;  // also of sounds that name none

  void Wake() override { instance = this; }
  void Start() override;
};
