#pragma once

/// How fine the picture is.
class QualityController {
 public:
  /// As the device allows it.
  static void SetCurrentQuality();
};
