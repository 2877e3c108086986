/*
 * Shows a button's state on a target widget by colour and sprite, and runs its actions on a click.
 * Enabling, pressing and dragging choose the state through Show, and Apply turns it into a look,
 * again in each LateUpdate. Apply remembers what it wrote last and compares with that, not with
 * the target.
 */
#include "engine/widgets/controls/Button.h"

#include "engine/widgets/Sprite.h"

DESCRIBE(Button, Component) {
  FIELD(target);
  FIELD(normalColor);
  FIELD(pressedTint);
  FIELD(disabledColor);
  FIELD(normalSprite);
  FIELD(pressedSprite);
  FIELD(disabledSprite);
  FIELD(showsPresses);
  FIELD(staysPressed);
  FIELD(onClick);
  OPERATION(OnPress);
  OPERATION(OnDragOver);
  OPERATION(OnDragOut);
  OPERATION(OnClick);
}

void Button::Wake() {
  if (!target) target = object.Find<Widget>();
  if (!target) return;
  if (!normalColor) normalColor = target->color;
  // Counts as written already, so that a normal colour equal to it causes no write.
  _color = target->color;
  if (!IsEnabled()) Show(State::Disabled);
}

void Button::OnEnable() { Show(State::Normal); }
void Button::OnDisable() { Show(State::Disabled); }

void Button::Show(State state) {
  _state = state;
  Apply();
}

/// Code may have written another look.
void Button::LateUpdate() { Apply(); }

/// Writes only what has changed: others may animate the target meanwhile.
void Button::Apply() {
  if (!target || !normalColor) return;
  const bool isPressed = _state == State::Pressed, isDisabled = _state == State::Disabled;
  const Color color = isDisabled ? disabledColor : isPressed ? *normalColor * pressedTint : *normalColor;
  // A change made to the target by others stays until the button's own colour changes.
  if (color != _color) target->color = _color = color;
  const std::string& sprite = isPressed ? pressedSprite : isDisabled ? disabledSprite : normalSprite;
  if (sprite == _sprite) return;
  _sprite = sprite;
  // A state without a sprite of its own falls back on the normal one. If that is empty as well,
  // the picture stays as it is.
  const std::string& shown = sprite.empty() ? normalSprite : sprite;
  if (auto* picture = dynamic_cast<Sprite*>(target.Get()); picture && !shown.empty()) picture->sprite = shown;
}

void Button::OnPress(bool isPressed) {
  if (IsEnabled() && showsPresses) Show(isPressed ? State::Pressed : State::Normal);
}

void Button::OnDragOver(Ref<SceneObject> pressed) {
  // A press that began on another object does not make this button look pressed.
  if (pressed.Get() == &object) OnPress(true);
}

void Button::OnDragOut(Ref<SceneObject>) {
  if (IsEnabled() && !staysPressed) Show(State::Normal);
}

void Button::OnClick() {
  if (IsEnabled()) onClick.Run();
}
