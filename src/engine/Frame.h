#pragma once

/// The one loop of the game: what happens in a frame, in order.
class Frame {
 public:
  static void Step(float realSeconds);
  /// The application goes to the background: notices, then the store is written. No frame runs until Resume.
  static void Pause();
  static void Resume();
  /// Every component gets its last callbacks, then the store is written.
  static void Quit();
};
