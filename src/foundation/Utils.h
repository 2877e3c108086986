#pragma once

#include <functional>

#include "engine/core/Component.h"

/// Runs actions later for code that sits on no scene object.
class Utils : public Component {
 public:
  /// The first one in the loaded scenes, or none.
  static Ref<Utils> Instance();

  /// In game time, or in real time, which does not wait at all for 0 seconds.
  void SafeInvoke(std::function<void()> action, float seconds, bool timeScaleDependant);
  /// In spite of its name it does the same.
  void CancelSafeInvoke(std::function<void()> action, float seconds, bool timeScaleDependant) {
    SafeInvoke(std::move(action), seconds, timeScaleDependant);
  }
};
