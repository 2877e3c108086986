#pragma once

/// Where the graphics driver is missing, X11 would end the game in words of its own. While this is there, a window that
/// cannot be drawn into is none, and the game says so.
class IgnoredErrors {
 public:
  IgnoredErrors();
  ~IgnoredErrors();
  IgnoredErrors(const IgnoredErrors&) = delete;
  IgnoredErrors& operator=(const IgnoredErrors&) = delete;
};
