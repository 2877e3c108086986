#pragma once

#include <string>

#include "engine/core/Component.h"

class Label;

/// What the round is about, large, for as long as one needs to read it.
class GoalCard : public Component {
 public:
  static thread_local Ref<GoalCard> instance;

  Ref<Label> label;
  Ref<SceneObject> card;

  void Show(const std::string& text);
  void Hide() { _secondsLeft = 0; }

  void Wake() override { instance = this; }
  void Update() override;

 private:
  float _secondsLeft = 0;  // in view
};
