#pragma once

/// The picture at the end of each frame: every camera draws what it sees, the sun's shadows first.
class Picture {
 public:
  /// Finds out what the cameras see, and draws it where there is a window.
  static void Step();
  /// Draws the scene as it stands, and tells nobody that he was seen.
  static void Draw();

  /// Calls to the graphics library in the last frame.
  static int DrawCalls();
};
