#pragma once

#include <istream>
#include <optional>
#include <string>
#include <vector>

#include "engine/maths/Vector.h"

/// Plays the game by hand from outside, for tests and screenshots: one command after the other, each on a line.
class InputScript {
 public:
  /// Throws WrongOption where a line is not understood.
  explicit InputScript(std::istream& lines);

  /// After every frame. A command that cannot be carried out throws and ends the game.
  void Step();
  bool HasEnded() const { return _current == _commands.size(); }

 private:
  struct Command {
    std::string text;
    std::string verb;
    std::string name;  // of a widget, a key or a file
    std::vector<float> numbers;
  };

  static Command Read(const std::string& text);
  /// Says whether the command is done.
  bool Run(const Command& command, float seconds);
  void Touch(Vector2 from, Vector2 way, float share);

  std::vector<Command> _commands;
  std::size_t _current = 0;
  std::optional<double> _start;  // of the current command, in real time
  Vector2 _target;
};
