#pragma once

#include <vector>

#include "engine/core/Component.h"

/// How much the device can do: 0 strong, 1 medium, 2 weak. Found out once; much of the game does less on weaker ones.
class Device {
 public:
  static int indexWeakDevice();
  /// Medium ones too.
  static bool isWeakDevice() { return indexWeakDevice() != 0; }
  static bool isSupportASTC() { return false; }
};

/// Shows some objects on weaker devices and others on strong ones.
class ActivateObjectFromDevicePower : public Component {
 public:
  std::vector<Ref<SceneObject>> _forWeakDevice;
  std::vector<Ref<SceneObject>> _forStrongDevice;

  void OnEnable() override;
};

/// Takes its object away on weaker devices, and only itself on strong ones.
class DestroyOnWeak : public Component {
 public:
  void Wake() override;
};
