#pragma once

/// How fine the picture is.
// STAND-IN: only the device's level; the player has no choice
class QualityController {
 public:
  /// As the device allows it.
  static void SetCurrentQuality();
};
