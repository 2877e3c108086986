#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

class Sprite;

/// Shows sprites of an atlas one after the other. Stays off until other code enables it.
class ZAVSpriteAnimation : public Component {
 public:
  std::string namePrefix;
  bool loop = false;
  Ref<Sprite> mySprite;
  float timeForOneFrame = 0.01f;
  bool varLoop = true;  // off once an animation that does not loop has played
  std::vector<std::string> spriteName;

  /// Fills spriteName from the sprite's atlas.
  void TakeAllSpriteWithPrefix();

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  Routine Animate();
  RoutineHandle _animationCorotune;
};
