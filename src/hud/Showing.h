#pragma once

#include <functional>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"

class BasicSprite;
class Tween;

// Small steps that most parts of the HUD take.

/// Switches an object, or that of a component. One that the template leaves out is skipped.
void SetShown(const Ref<SceneObject>& object, bool isShown);
void SetShown(const Ref<Component>& component, bool isShown);

/// For a bar: 0 where there is no maximum.
constexpr float Share(float value, float maximum) { return maximum > 0 ? value / maximum : 0; }

Tween& TweenFill(BasicSprite& sprite, float end, float seconds);

/// A copy of an example in the middle of `parent`, of its own size, switched on.
SceneObject& CopyBelow(const SceneObject& example, SceneObject& parent);
template <std::derived_from<Component> T>
T& CopyBelow(const T& example, SceneObject& parent) {
  return *CopyBelow(example.object, parent).template Find<T>();
}

/// After some game time, or once a condition holds: also while the owner is switched off, but not once it is gone.
RoutineHandle Later(const Ref<Object>& owner, float seconds, std::function<void()> action);
void When(const Ref<Object>& owner, std::function<bool()> condition, std::function<void()> action);
