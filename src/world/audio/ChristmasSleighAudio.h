#pragma once

#include "engine/core/Component.h"

class AudioSource;
class MixerSnapshot;
class NavigationBySeveralPoints;

/// The bells of the sleigh that travels the city, for a player who walks near it.
class ChristmasSleighAudio : public Component {
 public:
  Ref<AudioSource> oneAudioSource, stopAudioSource;  // while it travels, and while it stands
  Ref<MixerSnapshot> oleninaSnapshot, stopSnapshot, mainSnapshot;
  float distancePlay = 0;
  Ref<NavigationBySeveralPoints> curZeppelin;

  /// It comes to a station, or has left it.
  void ChangeStopState(bool enable);

  void Start() override;

 private:
  Routine Watch();
  void SetNear(bool isNear);

  bool inTrigger = false, _isAtStop = false;
};
