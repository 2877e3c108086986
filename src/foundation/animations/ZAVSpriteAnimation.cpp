/*
 * While enabled, a routine writes the names in spriteName to mySprite one by one, timeForOneFrame
 * apart.
 */
#include "foundation/animations/ZAVSpriteAnimation.h"

#include "engine/widgets/Atlas.h"
#include "engine/widgets/Sprite.h"

DESCRIBE(ZAVSpriteAnimation, Component) {
  FIELD(namePrefix);
  FIELD(loop);
  FIELD(mySprite);
  FIELD(timeForOneFrame);
  FIELD(varLoop);
  FIELD(spriteName);
}

void ZAVSpriteAnimation::Wake() { SetEnabled(false); }

void ZAVSpriteAnimation::OnEnable() {
  if (!_animationCorotune) _animationCorotune = StartRoutine(Animate());
}

void ZAVSpriteAnimation::OnDisable() {
  _animationCorotune.Stop();
  // Cleared, or the next OnEnable would take the stopped routine for a running one.
  _animationCorotune = {};
}

Routine ZAVSpriteAnimation::Animate() {
  // With no names the inner loop would never wait, and a looping animation would hang here.
  while (varLoop && !spriteName.empty()) {
    for (std::size_t i = 0; i < spriteName.size(); ++i) {
      mySprite->sprite = spriteName[i];
      co_await Seconds(timeForOneFrame);
    }
    // Without loop this ends the routine, and enabling again shows nothing until varLoop is set.
    varLoop = loop;
  }
}

void ZAVSpriteAnimation::TakeAllSpriteWithPrefix() {
  spriteName.clear();
  if (!mySprite || !mySprite->atlas) return;
  for (const std::string& name : mySprite->atlas->Names())  // in alphabetical order
    if (name.starts_with(namePrefix)) spriteName.push_back(name);
}
