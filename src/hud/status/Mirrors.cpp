/*
 * Three small components that copy a position, a colour or a text from elsewhere in each frame,
 * without keeping any state between frames.
 */
#include "hud/status/Mirrors.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Widget.h"

DESCRIBE(FloatingGold, Component) {
  FIELD(_target);
  FIELD(worldCamera);
  FIELD(guiCamera);
  FIELD(isFloating);
}

DESCRIBE(CopyColor, Component) { FIELD(copyFrom).Required(); }

DESCRIBE(CopyLabelText, Component) {
  FIELD(baseLabel).Required();
  FIELD(autoCopy);
}

void FloatingGold::LateUpdate() {
  if (!_target || !isFloating) return;
  // The two cameras share only the viewport, so the place goes through it: from the world camera's
  // view to the same spot in the interface camera's.
  const Vector3 place = guiCamera->ViewportToWorld(worldCamera->WorldToViewport(_target->Position()));
  object.SetPosition({place.x, place.y, 0});
}

void CopyColor::Update() {
  Color& color = object.Find<Widget>()->color;
  color = copyFrom->color.WithAlpha(color.a);
}

void CopyLabelText::Wake() { object.Find<Label>()->text = baseLabel->text; }

void CopyLabelText::Update() {
  if (autoCopy) object.Find<Label>()->text = baseLabel->text;
}
