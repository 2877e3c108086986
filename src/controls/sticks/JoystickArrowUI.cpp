/*
 * Reads the stick's distance and position each frame and from them shows, fades in, turns and
 * stretches an arrow that points at the ring.
 */
#include "controls/sticks/JoystickArrowUI.h"

#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Sprite.h"

DESCRIBE(JoystickArrowUI, Component) {
  FIELD(_arrow).Required();
  FIELD(_joystickScript).Required();
  FIELD(_speedOfAppearance);
  FIELD(_distanceToEnableArrow);
  FIELD(_multiForYScale);
}

void JoystickArrowUI::LateUpdate() {
  const ParaboloidJoystickUI& stick = *_joystickScript;
  // A released stick clears its position but keeps its last distance, so distance alone would
  // leave the arrow showing.
  const bool isShown = stick.distance >= _distanceToEnableArrow && stick.position != Vector2{};
  _arrow->object.SetActive(isShown);
  if (!isShown) {
    // The next appearance then fades in from nothing.
    _arrow->color.a = 0;
    return;
  }
  _arrow->color.a = Lerp(_arrow->color.a, 1, Clock::FrameTime() * _speedOfAppearance);
  const Vector3 way = stick.sprRing->object.Position() - _arrow->object.Position();
  // Straight up is 0 degrees; a ring to the right, with a way of (1, 0), gives -90.
  _arrow->object.SetEulerAngles({0, 0, Degrees(std::atan2(-way.x, way.y))});
  const Vector3 scale = _arrow->object.LocalScale();
  _arrow->object.SetLocalScale({scale.x, stick.distance / _multiForYScale, scale.z});
}
