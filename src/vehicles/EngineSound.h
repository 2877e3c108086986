#pragma once

#include "engine/core/Component.h"
#include "engine/core/content/Value.h"

class AudioClip;
class AudioSource;
class CarController;
class EntityBehavior;
class MixerGroup;

/// The engine, the gears and the doors of the car on the same object. The car enables it while somebody is in it.
class EngineSound : public Component {
 public:
  Ref<MixerGroup> mixerGroup;
  Ref<AudioClip> soundEngine;  // without it all is silent
  Ref<AudioClip> soundGearChange;
  Ref<AudioClip> OnGetIn, OnGetOut, EndGetIn, EndGetOut;
  int gearCount = 4;
  float enginePitch = 0.5f;  // how much the revolutions count
  Ref<AudioSource> source;   // made when it wakes

  void Wake() override;
  void Update() override;
  /// Unless somebody sits in the car.
  void Stop();

 private:
  void PlayAtCar(const Ref<AudioClip>& clip) const;
  void HearGetIn(const Ref<Object>&, const ValueList&) { PlayAtCar(OnGetIn); }
  void HearGetOut(const Ref<Object>&, const ValueList&) { PlayAtCar(OnGetOut); }
  void HearEndGetIn(const Ref<Object>&, const ValueList&);
  void HearEndGetOut(const Ref<Object>&, const ValueList&);

  Ref<CarController> behavior;
  Ref<EntityBehavior> carBehavior;
  int cGear = 1;
};
