#pragma once

#include <memory>
#include <string>

#include "engine/maths/Color.h"

class Texture;

/// Where the picture goes. While one is open on this thread, every frame ends with drawing; without one the game runs
/// alike and draws nothing.
class PictureWindow {
 public:
  /// On the desktop, or the whole screen of a phone. Without a size it takes two thirds of the desktop. Throws where
  /// the device has no fitting graphics.
  static std::unique_ptr<PictureWindow> Open(const std::string& title, int width, int height);
  /// In memory alone, for tests and screenshots.
  static std::unique_ptr<PictureWindow> Offscreen(int width, int height);
  /// The one of this thread, or none.
  static PictureWindow* Current();
  /// Counts the windows of this thread: what was drawn with belongs to one of them.
  static int Number();

  virtual ~PictureWindow();
  PictureWindow(const PictureWindow&) = delete;
  PictureWindow& operator=(const PictureWindow&) = delete;

  /// Hands what the player did since the last call to Input and Screen.
  virtual void TakeEvents() {}
  /// Shows the frame that was drawn.
  virtual void Present() {}

  /// Pictures per second that the display can show.
  int RefreshRate() const { return _refreshRate; }
  /// The player has asked to quit.
  bool IsClosed() const { return _isClosed; }
  /// Minimised, or another application has taken the phone's screen: the game pauses.
  bool IsInBackground() const { return _isInBackground; }

  /// Without it a frame is drawn only when it is captured: drawing is nearly all that a run without a display costs.
  bool drawsEveryFrame = true;

  /// The frame that was drawn and not presented yet.
  void Capture(Texture& into) const;
  /// One pixel of it, counted from the lower left.
  Color Pixel(int x, int y) const;
  /// As a PNG file. Throws where it cannot be written.
  void SaveScreenshot(const std::string& file) const;

 protected:
  PictureWindow();

  int _refreshRate = 60;
  bool _isClosed = false;
  bool _isInBackground = false;
};
