#pragma once

/// While one lives, Preferences::Flush writes nothing; the last one to end does it.
class HeldFlush {
 public:
  HeldFlush();
  ~HeldFlush();
  HeldFlush(const HeldFlush&) = delete;
  HeldFlush& operator=(const HeldFlush&) = delete;
};
