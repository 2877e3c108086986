#include "foundation/animations/ZAVSpriteAnimation.h"

#include "engine/widgets/Atlas.h"
#include "engine/widgets/Sprite.h"

DESCRIBE(ZAVSpriteAnimation, Component) {
  field("namePrefix", &ZAVSpriteAnimation::namePrefix);
  field("loop", &ZAVSpriteAnimation::loop);
  field("mySprite", &ZAVSpriteAnimation::mySprite);
  field("timeForOneFrame", &ZAVSpriteAnimation::timeForOneFrame);
  field("varLoop", &ZAVSpriteAnimation::varLoop);
  field("spriteName", &ZAVSpriteAnimation::spriteName);
}

void ZAVSpriteAnimation::Wake() { SetEnabled(false); }

void ZAVSpriteAnimation::OnEnable() {
  if (!_animationCorotune) _animationCorotune = StartRoutine(Animate());
}

void ZAVSpriteAnimation::OnDisable() {
  _animationCorotune.Stop();
  _animationCorotune = {};
}

Routine ZAVSpriteAnimation::Animate() {
  while (varLoop && !spriteName.empty()) {
    for (std::size_t i = 0; i < spriteName.size(); ++i) {
      mySprite->sprite = spriteName[i];
      co_await Seconds(timeForOneFrame);
    }
    varLoop = loop;
  }
}

void ZAVSpriteAnimation::TakeAllSpriteWithPrefix() {
  spriteName.clear();
  if (!mySprite || !mySprite->atlas) return;
  for (const std::string& name : mySprite->atlas->Names())  // in alphabetical order
    if (name.starts_with(namePrefix)) spriteName.push_back(name);
}
