#pragma once

#include "engine/core/Component.h"

class Widget;

/// Turns in a corner of the screen, above everything, while the game waits for something. It stays for the whole run.
class ActivityIndicator : public Component {
 public:
  static thread_local Ref<ActivityIndicator> thisScript;
  static thread_local bool activEnabled;
  static thread_local bool canClear;  // no clean-up is under way

  Ref<Widget> texture;
  float rotSpeed = 180;  // degrees a second

  void Start() override;
  void LateUpdate() override;

  /// The device runs out of memory: what nobody uses goes.
  void iOSMemoryWarningReceiver();
  static void IncludeCleareMemory() { canClear = true; }

 private:
  Routine CleanUp();
};
