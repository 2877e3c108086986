#pragma once

#include <memory>

#include "engine/core/SceneObject.h"

/// Destroys a scene object with all below it, a single component, or a data asset. It leaves searches and child lists
/// at once; its handlers run later in the frame, and then every reference to it reads as none.
/// An object with children gets the message "OnBeforeDestroy" first, and may set some of them free.
/// Destroying twice, or none, does nothing.
void Destroy(const Ref<Object>& target);
/// After some game time.
void Destroy(const Ref<Object>& target, float delay);
/// The handlers run inside the call, and references read as none when it returns.
void DestroyNow(const Ref<Object>& target);

/// Carries out what the calls above ask for.
class Destruction {
 public:
  static void Step();
  /// Gives all that are dying their last callbacks. Their memory stays until Step, for code of theirs that still runs.
  static void FinishAll();

 private:
  friend void Destroy(const Ref<Object>&);
  friend void DestroyNow(const Ref<Object>&);

  static std::unique_ptr<Object> TakeOut(Object& target);
  static void Silence(Component& component);
  static void Finish(Object& target);
  template <typename Function>
  static void ForEach(SceneObject& root, Function function);
};
