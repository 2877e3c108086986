#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// Lets plain objects take part in the frame: every one of these in the loaded scenes raises the shared events.
class LifecycleMessageSender : public Component {
 public:
  static thread_local Event<> onAwake, onEnable, onStart, onUpdate, onDisable, onDestroy;

  void Wake() override { onAwake(); }
  void OnEnable() override { onEnable(); }
  void Start() override { onStart(); }
  void Update() override { onUpdate(); }
  void OnDisable() override { onDisable(); }
  void OnDestroy() override { onDestroy(); }
};
