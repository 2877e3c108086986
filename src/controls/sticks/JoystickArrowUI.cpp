#include "controls/sticks/JoystickArrowUI.h"

#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Sprite.h"

DESCRIBE(JoystickArrowUI, Component) {
  field("_arrow", &JoystickArrowUI::_arrow).Required();
  field("_joystickScript", &JoystickArrowUI::_joystickScript).Required();
  field("_speedOfAppearance", &JoystickArrowUI::_speedOfAppearance);
  field("_distanceToEnableArrow", &JoystickArrowUI::_distanceToEnableArrow);
  field("_multiForYScale", &JoystickArrowUI::_multiForYScale);
}

void JoystickArrowUI::LateUpdate() {
  const ParaboloidJoystickUI& stick = *_joystickScript;
  const bool isShown = stick.distance >= _distanceToEnableArrow && stick.position != Vector2{};
  _arrow->object.SetActive(isShown);
  if (!isShown) {
    _arrow->color.a = 0;
    return;
  }
  _arrow->color.a = Lerp(_arrow->color.a, 1, Clock::FrameTime() * _speedOfAppearance);
  const Vector3 way = stick.sprRing->object.Position() - _arrow->object.Position();
  _arrow->object.SetEulerAngles({0, 0, Degrees(std::atan2(-way.x, way.y))});
  const Vector3 scale = _arrow->object.LocalScale();
  _arrow->object.SetLocalScale({scale.x, stick.distance / _multiForYScale, scale.z});
}
