#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class Mixer;
class Slider;

/// Sets the microphone up, once in a run.
class ZAVVoiceChat : public Component {
 public:
  static thread_local Ref<ZAVVoiceChat> instance;

  void Wake() override;
  void Start() override;
};

/// The options' sliders for the microphone and for the voices of the others.
class VoiceChatSensetivityChanger : public Component {
 public:
  static thread_local Event<> OnMicSensitivityChanged;  // also when it was switched
  static thread_local Event<> OnVoiceChatVolumeChanged;

  Ref<Slider> _micSlider, _voiceChatSlider;
  Ref<Mixer> _voiceChatMixer;

  void OnMicSensetivityChange();
  void OnVoiceChatVolumeChange();
  /// After the option was switched.
  void ToggleMicSensetivity();
  void ToggleVoiceChatVolume();

  void Wake() override;
};
