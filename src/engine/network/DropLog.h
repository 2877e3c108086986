#pragma once

#include <algorithm>

#include "engine/core/Log.h"

/// Tells why messages were dropped, without letting a flood of them fill the log.
class DropLog {
 public:
  template <typename... Parts>
  void Add(double time, const Parts&... parts) {
    if (time >= _end || time < _end - period) {
      if (_count > mostLines) Log::Warning(_count - mostLines, " more messages were dropped");
      _count = 0;
      _end = time + period;
    }
    if (++_count > mostLines) return;
    std::string line = Join(parts...);
    // It may hold words of the sender, who must not be able to begin a line of his own.
    std::ranges::replace_if(line, [](unsigned char c) { return c < ' '; }, '?');
    Log::Warning(line);
  }

 private:
  static constexpr double period = 10;
  static constexpr int mostLines = 20;
  double _end = 0;
  int _count = 0;
};
