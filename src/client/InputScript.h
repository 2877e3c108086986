#pragma once

#include <istream>
#include <optional>
#include <string>
#include <vector>

#include "engine/maths/Vector.h"

/// Plays the game by hand from outside, for tests and screenshots: one command after the other, each on a line.
class InputScript {
 public:
  /// Throws, naming the line, where a command is not understood.
  explicit InputScript(std::istream& lines);

  /// After every drawn frame. Throws, naming the line, where a command cannot be carried out.
  void Step();
  bool HasEnded() const { return _current == _commands.size(); }

 private:
  struct Command {
    int line;
    std::string verb;
    std::string name;  // of a widget, a key or a file
    std::vector<float> numbers;
  };

  static Command Read(int line, const std::string& text);
  /// Says whether the command is done.
  bool Run(const Command& command, float seconds);
  bool Drag(Vector2 from, Vector2 way, float duration, float seconds);

  std::vector<Command> _commands;
  std::size_t _current = 0;
  std::optional<double> _start;  // of the current command, in real time
  Vector2 _finger;
};
