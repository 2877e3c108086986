#pragma once

/// The screen of this client, and how the game wants it to be used.
class Screen {
 public:
  /// In pixels; known before the first object is made.
  static int Width();
  static int Height();
  /// The window, or a test, says how large it is.
  static void SetSize(int width, int height);

  /// Frames per second at most.
  static int TargetFrameRate();
  static void SetTargetFrameRate(int framesPerSecond);
  /// 0 is the plainest picture, 2 the finest.
  static int QualityLevel();
  static void SetQualityLevel(int level);
  /// Whether the device may not dim the screen while nobody touches it.
  static bool StaysAwake();
  static void SetStaysAwake(bool staysAwake);
};
