#pragma once

#include <map>
#include <string>

#include "engine/core/Component.h"

class Effect;
class Mortal;

/// The effects that show on a character, such as fire. Each shows once; another call starts its time anew.
class EffectDisplayer : public Component {
 public:
  Ref<Mortal> owner;
  std::map<std::string, Ref<Effect>> currentEffects;  // by id; those whose time is up leave by themselves

  void AddEffect(const std::string& id, SceneObject& point, float duration);
  void RemoveEffect(const std::string& id);
  void RemoveAllEffects();
};
