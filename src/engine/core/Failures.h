#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

class Object;

/// Where game code was entered: named in the log when it fails.
struct Place {
  const Object* object = nullptr;
  std::string_view operation;
};

/// The contained failures of this client.
class Failures {
 public:
  static int Count();
  static const std::vector<std::string>& Messages();
  static void Report(const Place& place, std::string_view what);
  /// A mistake that only developers can mend: it stands in the debug log and fails a test; players read nothing.
  static void ReportMistake(const std::string& what);
  /// Inside a catch block: reports what was caught.
  static void ReportCaught(const Place& place);
  /// A test announces that a failure with this text is due; Unannounced leaves it out.
  static void Announce(std::string text);
  /// What failed without being announced, and what was announced without failing.
  static std::vector<std::string> Unexpected();
};

/// Counts how deep handlers call each other, so that a runaway recursion ends as a failure.
class HandlerDepth {
 public:
  HandlerDepth();
  ~HandlerDepth();
};

/// The boundary of every call into game code: a failure ends that call, is logged with its place and goes no further.
template <typename Function>
void Contain(const Place& place, Function&& function) {
  try {
    const HandlerDepth depth;
    function();
  } catch (...) {
    Failures::ReportCaught(place);
  }
}
