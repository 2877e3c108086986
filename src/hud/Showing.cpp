/*
 * Shared helpers that switch, fill, copy and delay things for the HUD. Later and When run on
 * CoroutineRunner rather than on the owner, and check just before acting that the owner still
 * lives.
 */
#include "hud/Showing.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Sprite.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CoroutineRunner.h"

void SetShown(const Ref<SceneObject>& object, bool isShown) {
  if (object) object->SetActive(isShown);
}

void SetShown(const Ref<Component>& component, bool isShown) {
  if (component) component->object.SetActive(isShown);
}

Tween& TweenFill(BasicSprite& sprite, float end, float seconds) {
  return Tweens::Value(sprite, &BasicSprite::FillAmount, &BasicSprite::SetFillAmount, end, seconds);
}

SceneObject& CopyBelow(const SceneObject& example, SceneObject& parent) {
  SceneObject& copy = Copy(example, {.name = example.name, .parent = &parent});
  // The example may be offset, scaled or switched off, so all three are reset on the copy.
  copy.SetLocalPosition({});
  copy.SetLocalScale(Vector3::One);
  copy.SetActive(true);
  return copy;
}

RoutineHandle Later(const Ref<Object>& owner, float seconds, std::function<void()> action) {
  // The lambda holds the owner's reference by value, since it runs after this call has returned.
  return CoroutineRunner::Invoke(seconds, [owner, action = std::move(action)] {
    if (owner && !owner->IsDying()) action();
  });
}

void When(const Ref<Object>& owner, std::function<bool()> condition, std::function<void()> action) {
  const auto isGone = [owner] { return !owner || owner->IsDying(); };
  // A lost owner ends the wait, and is tested first so that the condition isn't asked on its
  // behalf.
  CoroutineRunner::WaitUntil([=] { return isGone() || condition(); },
                             [=] {
                               if (!isGone()) action();
                             });
}
