#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class AudioClip;
class AudioSource;
class EntityBehavior;

/// A vehicle that runs into something or into the water is heard and seen, and felt by the player in it. In the open
/// city it also costs health; elsewhere ramming is a part of the sport.
class CrashEffects : public Component {
 public:
  Ref<AudioSource> sound;
  Ref<AudioClip> bump, crash, splash;
  std::string sparks, spray;  // pools

  void Wake() override;
  void Update() override;
  void OnCollisionEnter(const Collision& collision) override;

 private:
  Routine Show(std::string pool, Vector3 place);
  void Charge(float speed);

  Ref<EntityBehavior> _vehicle;
  double _lastTime = 0;
  bool _wasInWater = false;
};
