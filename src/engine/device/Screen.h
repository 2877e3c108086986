#pragma once

/// The screen of this client, in pixels. Known before the first object is made.
class Screen {
 public:
  static int Width();
  static int Height();
  /// The window, or a test, says how large it is.
  static void SetSize(int width, int height);
};
