#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Component.h"

enum class Callback : uint8_t;

/// The lists of components that want a callback in each step or frame: by wake order, then by age.
class Callbacks {
 public:
  static void Add(Component& component);
  static void Remove(Component& component);
  /// Forgets removed components; due before their memory is freed.
  static void Purge();

  static void PhysicsStep();
  static void Update();
  static void LateUpdate();
  static void Pause(bool isPaused);
  static void SceneLoaded(const std::string& activeScene);

 private:
  template <void (Component::*Function)()>
  static void Run(Callback callback, const char* name);
};
