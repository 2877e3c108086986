#pragma once

#include "engine/core/Component.h"

class Label;
class Sprite;

/// How much is left of a gate that the robbers have to break.
class GateHealthUI : public Component {
 public:
  Ref<Sprite> healthBorder, healthSprite;
  Ref<Sprite> imageAlive, imageDestroyed, hitImage;
  Ref<Label> textOverImage;  // its name

  void Init(float maximum);
  /// Nothing for 0 and less.
  void SetHealthUI(float health);
  void SetGateDestroyedUI();
  void ShowHit();
  void SetGateSemitransparent(bool isFaint);

  void Wake() override;

 private:
  float _maxHealth = 0;
  int _maxWidth = 0;
};
