#pragma once

#include <span>

#include "engine/core/SceneObject.h"

/// Brings components in line with the switches of their object and their own.
class Activation {
 public:
  /// Of a whole tree: first disables what went off; then wakes, and then enables, what came on.
  static void Update(SceneObject& root);
  /// Of several trees as one batch.
  static void Update(std::span<SceneObject* const> roots);
  /// The same for one component.
  static void Update(Component& component);
  /// Only the enabling or disabling that is due.
  static void Settle(Component& component);
  /// Starts what waits for it: before a physics step, a frame and the late callbacks.
  static void RunStarts();

 private:
  static void Wake(Component& component);
  static void WakeAndEnable(std::vector<Component*>& batch);
};
