#pragma once

#include <string>

#include "engine/core/Component.h"

class EffectDisplayer;
class Particles;

/// Something that shows on a character for a while. It comes from the pool that has its id for a name.
class Effect : public Component {
 public:
  std::string id;
  Ref<Particles> particles;
  float timeLeft = 0;
  Ref<EffectDisplayer> currentEffectDisplayer;

  virtual void Set(EffectDisplayer& displayer, SceneObject& point, float duration);
  virtual void Remove();

  void Update() override;
};
