#pragma once

#include <string>

#include "engine/core/Component.h"

class AudioSource;
class Label;

/// Plays a sound of the library when its object is tapped.
class PlaySoundButton : public Component {
 public:
  std::string keyAudio = "button_02";
  float volume = 1;
  float pitch = 1;

  void OnClick();
};

/// Plays a sound of the library each time it is shown.
class PlaySoundOnEnable : public Component {
 public:
  std::string soundKey;

  void OnEnable() override;
};

/// Counts aloud the seconds that a label shows, and says when it shows no number any more: now it begins.
class CountdownSound : public Component {
 public:
  Ref<Label> figures;

  void Update() override;

 private:
  std::string _shown;
};

/// Plays a source again and again while it is shown.
class PlayAudioWithDelay : public Component {
 public:
  Ref<AudioSource> _audio;
  float _delay = 1;

  void OnEnable() override { StartRoutine(Repeat()); }
  void OnDisable() override { StopAllRoutines(); }

 private:
  Routine Repeat();
};

/// Lets the source on its object play only while the player is within its reach.
class OptimizeSound : public Component {
 public:
  void Wake() override;

 private:
  Routine Check(Ref<AudioSource> source);
};

/// Switches the source on its object as the player's options say, each time it is shown.
class EnableSoundSource : public Component {
 public:
  void OnEnable() override;
};
