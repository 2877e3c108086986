#pragma once

#include "engine/core/Component.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/Mixer.h"

/// What a tap on its object sounds like. The clip may be exchanged while playing.
class PressSound : public Component {
 public:
  Ref<AudioClip> clip;
  Ref<MixerGroup> output;
  float volume = 1;

  void OnClick();
};
