#include "engine/core/Log.h"

#include <atomic>
#include <cstdio>
#include <ctime>

#include "engine/core/Event.h"

namespace {
std::atomic<LogLevel> lowestLevel = LogLevel::Info;  // one for the process: it is what its user asked for
std::atomic<bool> showsTimes = false;
thread_local std::function<void(LogLevel, const std::string&)> receiver;
constexpr const char* names[] = {"debug", "info", "warning", "error"};
}  // namespace

void Log::SetLevel(LogLevel level) { lowestLevel = level; }

void Log::ShowTimes() { showsTimes = true; }

bool Log::IsWritten(LogLevel level) { return receiver || level >= lowestLevel; }

void Log::Redirect(std::function<void(LogLevel, const std::string&)> to) { receiver = std::move(to); }

Event<LogLevel, const std::string&>& Log::Lines() {
  thread_local Event<LogLevel, const std::string&> lines;
  return lines;
}

void Log::WriteLine(LogLevel level, const std::string& line) {
  Lines()(level, line);
  if (receiver) return receiver(level, line);
  char time[32] = "";
  const std::time_t now = std::time(nullptr);
  if (std::tm parts{}; showsTimes && localtime_r(&now, &parts)) std::strftime(time, sizeof time, "%F %T ", &parts);
  std::fprintf(stderr, "%s%s: %s\n", time, names[static_cast<int>(level)], line.c_str());
}
