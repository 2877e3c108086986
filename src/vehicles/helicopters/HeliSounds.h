#pragma once

#include "engine/core/Component.h"

class AudioSource;
class HeliController;

/// The engine of a helicopter, as loud as it pulls. Off while the rotors stand.
class HeliSounds : public Component {
 public:
  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;
  void Update() override;

 private:
  Ref<HeliController> contrHelic;
  Ref<AudioSource> audioHelic;
};
