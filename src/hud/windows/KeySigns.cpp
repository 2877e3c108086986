/*
 * Turns the touch controls into small signs for who plays with keys, and back again.
 * KeySigns::Show goes through all faces on each call and decides for each sign between its own
 * place, the row in the corner, a prompt, or being faded out; Place then does the moving.
 * KeyLetter and OnlyForWay work apart from it: they follow changes of the keyboard layout and of
 * the way of input.
 */
#include "hud/windows/KeySigns.h"

#include "engine/core/content/Describe.h"
#include "engine/device/Keyboard.h"
#include "engine/input/Input.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/touch/KeyFingers.h"
#include "hud/Showing.h"

DESCRIBE_RECORD(KeySign) {
  FIELD(control);
  FIELD(face);
  FIELD(cap);
  FIELD(prompt);
}
DESCRIBE_RECORD(KeyCap) {
  FIELD(control);
  FIELD(name);
}
DESCRIBE(KeySigns, Component) {
  FIELD(keys).Required();
  FIELD(signs);
  FIELD(caps);
  FIELD(forFingers);
  FIELD(triggers);
  FIELD(corner).Required();
}
DESCRIBE(KeyLetter, Component) { FIELD(key); }
DESCRIBE(OnlyForWay, Component) { FIELD(isForKeys); }

thread_local Ref<KeySigns> KeySigns::instance;

namespace {

void SetDrawn(const Ref<Widget>& face, bool isDrawn) {
  constexpr float unseen = 0.001f;  // what is faded out altogether takes no touch, and keys touch
  if (face) face->color.a = isDrawn ? 1 : unseen;
}

/// Most stay where they are, and whatever is put somewhere counts as moved, also for physics.
void Put(SceneObject& face, Vector3 position, Vector3 scale) {
  if (position != face.LocalPosition()) face.SetLocalPosition(position);
  if (scale != face.LocalScale()) face.SetLocalScale(scale);
}

}  // namespace

void KeySigns::Show(bool hasKeys, bool hasPrompts) {
  for (const Ref<Widget>& face : forFingers) SetDrawn(face, !hasKeys);
  // Comes after the loop above, so that a face in both lists ends at 0 and not at 0.001.
  if (hasKeys && !Input::HasMouse())
    for (const Ref<Widget>& face : triggers) face->color.a = 0;
  NameKeys(hasKeys);
  int inRow = 0;
  for (const KeySign& sign : signs) {
    const bool canUse = hasKeys && sign.face && sign.face->IsActive() && sign.face->object.FindBelow<Sprite>() &&
                        keys->IsMeant(*sign.control);
    const bool prompts = canUse && sign.prompt && hasPrompts;
    SetDrawn(sign.face, !hasKeys || (canUse && !prompts));
    SetShown(sign.prompt, prompts);
    // Counts just the faces that go to the corner, so the row has no gaps: the third gets place 2
    // and stands 2 * 62 = 124 to the left.
    Place(sign, canUse && !prompts ? std::optional(inRow++) : std::nullopt);
  }
}

void KeySigns::NameKeys(bool hasKeys) const {
  for (const KeyCap& cap : caps) SetShown(cap.name, hasKeys && cap.control && keys->IsMeant(*cap.control));
}

void KeySigns::Place(const KeySign& sign, std::optional<int> place) const {
  constexpr float size = 46, pitch = 62, capBelow = 27;
  SetShown(sign.cap, place.has_value());
  if (!sign.face) return;
  SceneObject& face = sign.face->object;
  // Without a place in the row the face returns to the origin of its control at full size, also
  // when it is faded or a prompt stands in for it.
  if (!place) return Put(face, {}, Vector3::One);
  const Vector3 inCorner{-pitch * *place, 0, 0};
  const SceneObject& control = *face.Parent();  // the player may have made it larger or smaller for his fingers
  // The face stays a child of its control, so the point in the corner is converted to the
  // control's space and its scale is divided out. A face 92 wide in a control scaled by 2 gets 46
  // / 92 / 2 = 0.25.
  Put(face, control.PointToLocal(corner->PointToWorld(inCorner)),
      Vector3::One * (size / sign.face->width / control.LocalScale().x));
  if (sign.cap) sign.cap->SetPosition(corner->PointToWorld(inCorner - Vector3::Up * capBelow));
}

void KeyLetter::Wake() {
  // The event tells of changes alone, so the first name is set by the direct call.
  Keyboard::OnLayoutChange().Add(this, &KeyLetter::Show);
  Show();
}

void KeyLetter::Show() { object.Find<Label>()->text = Keyboard::Printed(key); }

void OnlyForWay::Wake() {
  Input::OnWayChange().Add(this, &OnlyForWay::Follow);
  Follow();
}

// For fingers both sides are false when the way is not Keys, and false == false switches the
// object on.
void OnlyForWay::Follow() { object.SetActive((Input::Way() == InputWay::Keys) == isForKeys); }
