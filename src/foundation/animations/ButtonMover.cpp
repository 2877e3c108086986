/*
 * Wake hides the sprite until the Mover routine shows it, grows it, sends it to EndPosition and
 * switches the whole object off.
 */
#include "foundation/animations/ButtonMover.h"

#include "engine/core/Clock.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Sprite.h"

DESCRIBE(ButtonMover, Component) {
  FIELD(timeScale);
  FIELD(timeMove);
  FIELD(EndPosition);
  FIELD(sprite);
}

void ButtonMover::Wake() { sprite->object.SetActive(false); }

Routine ButtonMover::Mover() {
  object.SetPosition({});
  sprite->object.SetActive(true);
  float clock = 0;
  // Tested last, so a timeScale of 0 still gets one pass, where a positive clock divided by 0
  // clamps to full size.
  do {
    co_await NextFrame();
    clock += Clock::FrameTime();
    object.SetLocalScale(Vector3::One * Clamp01(clock / timeScale));
  } while (clock < timeScale);
  co_await Seconds(0.2);
  Tweens::Position(object, EndPosition, timeMove);
  co_await Seconds(timeMove);
  object.SetActive(false);
}
