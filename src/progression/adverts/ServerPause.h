#pragma once

#include <string>

/// A pause by the server's clock, stored under its name. It goes on while the game is closed, and nobody shortens it by
/// setting the device's clock.
class ServerPause {
 public:
  explicit ServerPause(const std::string& name) : _keyDuration(name + "_Duration"), _keyBegin(name + "_SetTime") {}

  void Begin(int seconds) const;
  /// All of it until the server's time is known.
  int SecondsLeft() const;
  bool IsOver() const { return SecondsLeft() < 1; }
  /// It really begins now that the server's time is known, if it was begun without it.
  void GoOn() const;

 private:
  std::string _keyDuration, _keyBegin;
};
