#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/text/Text.h"

template <typename... Parameters>
class Event;

enum class LogLevel : uint8_t { Debug, Info, Warning, Error, Off };

/// One line for the person who can act on it. Never put a secret into it.
class Log {
 public:
  template <typename... Parts>
  static void Debug(const Parts&... parts) {
    Write(LogLevel::Debug, parts...);
  }
  template <typename... Parts>
  static void Info(const Parts&... parts) {
    Write(LogLevel::Info, parts...);
  }
  template <typename... Parts>
  static void Warning(const Parts&... parts) {
    Write(LogLevel::Warning, parts...);
  }
  template <typename... Parts>
  static void Error(const Parts&... parts) {
    Write(LogLevel::Error, parts...);
  }

  /// The lowest level that is written, for the whole process.
  static void SetLevel(LogLevel level);
  static bool IsWritten(LogLevel level);
  /// From now on each line begins with date and time, for a log that is read days later.
  static void ShowTimes();
  /// Raised for each line, wherever it goes.
  static Event<LogLevel, const std::string&>& Lines();
  /// Sends this client's lines here instead of the standard error stream; none takes that back.
  static void Redirect(std::function<void(LogLevel, const std::string&)> receiver);

 private:
  template <typename... Parts>
  static void Write(LogLevel level, const Parts&... parts) {
    if (IsWritten(level)) WriteLine(level, Join(parts...));
  }
  static void WriteLine(LogLevel level, const std::string& line);
};
