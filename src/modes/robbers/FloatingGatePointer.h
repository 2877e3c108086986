#pragma once

#include <string>

#include "engine/core/Component.h"

class Label;
class Sprite;

/// Floats over the gate that is to be broken next. From nearby it shows how much is left, from afar a message.
class FloatingGatePointer : public Component {
 public:
  Ref<Label> gateName, message;
  Ref<Sprite> healthSprite, gateSprite, hitImage;

  /// For another gate.
  void Init(const std::string& gateName);
  void SetHealth(int health, int maxHealth);
  void ShowHit();
  void ShowMessage();
  void ShowHealth();

  void Start() override;
  void Update() override;

 private:
  int _initialWidth = -1;  // until it has started
};
