/*
 * Passes errors on to Failures and holds the state of a console whose lines are sorted by group.
 * The first ZAVDebug to wake becomes the thread's instance and subscribes to the engine's log,
 * whose lines then go through OnEngineLog and HandleLog to Log. Update measures frame times beside
 * this. The static clearing functions work on that instance and do nothing while there is none.
 */
#include "foundation/ZAVDebug.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/Event.h"
#include "engine/core/Failures.h"
#include "engine/core/content/Describe.h"
#include "engine/device/DeviceFacts.h"
#include "engine/picture/Texture.h"

DESCRIBE(ZAVDebug, Component) {}

thread_local Ref<ZAVDebug> ZAVDebug::instance;

void ZAVDebugMessageLine::RefreshTime() { lastUpdateTime = Clock::LocalDeviceTime(); }
void ZAVDebugMessageLine::RefreshChangeTime() { lastChangeTime = Clock::LocalDeviceTime(); }

void ZAVDebug::Init() {
  if (!instance) SceneObject::Create("ZAVDebug").Add<ZAVDebug>();
}

void ZAVDebug::LogError(std::string_view message, std::string_view group, LogType, int) {
  Failures::ReportMistake(Join(group, ": ", message));
}

void ZAVDebug::Wake() {
  // A second console leaves before it subscribes, so that it neither replaces the instance nor
  // handles each engine line twice.
  if (instance) return Destroy(*this);
  instance = this;
  ::Log::Lines().Add(this, &ZAVDebug::OnEngineLog);
  object.Persist();
}

void ZAVDebug::OnEngineLog(LogLevel level, const std::string& line) {
  HandleLog(line, "",
            level == LogLevel::Error     ? LogType::Error
            : level == LogLevel::Warning ? LogType::Warning
                                         : LogType::Log);
}

void ZAVDebug::HandleLog(const std::string& text, const std::string& stackTrace, LogType type) {
  Log(text + "\n" + stackTrace, "Engine", type);
}

void ZAVDebug::Update() {
  const float frame = Clock::FrameTime();
  // An old value of 0 means there is none yet, so the first time is taken whole. Later ones weigh
  // half: 0.02, 0.04 and 0.05 give 0.02, 0.03 and 0.04.
  const auto average = [](float old, float now) { return old == 0 ? now : (old + now) / 2; };
  _tmpTime = average(_tmpTime, frame);
  if (Clock::FrameNumber() % 15 != 0) return;
  // Closes a window of 15 frames. The reset to 0 lets the next window start from its own first
  // frame and not from this result.
  deltaTime = std::exchange(_tmpTime, 0.0f);
  averageDeltaTime = average(averageDeltaTime, deltaTime);
}

Color ZAVDebug::GetColorFromType(LogType type) const {
  switch (type) {
    case LogType::Error:
      return colorError;
    case LogType::Assert:
      return colorAsert;
    case LogType::Warning:
      return colorWarning;
    case LogType::Exception:
      return colorException;
    default:
      return colorLog;
  }
}

bool ZAVDebug::CompareWisibleStatus(const ZAVDebugMessageLine& line) const {
  switch (line.type) {
    case LogType::Error:
      return enableError;
    case LogType::Assert:
      return enableAssert;
    case LogType::Warning:
      return enableWorning;
    case LogType::Exception:
      return enableException;
    default:
      return enableLog;
  }
}

bool ZAVDebug::ChkEquals(const std::string& message, const Color& color, std::string_view group) {
  const auto lines = lineDictionary.find(group);
  if (lines == lineDictionary.end()) return false;
  // Text and color alone make a line the same; its type, stack trace and times don't matter.
  // lastChangeTime stays as it was.
  const auto same = std::ranges::find_if(
      lines->second, [&](const ZAVDebugMessageLine& line) { return line.message == message && line.color == color; });
  if (same == lines->second.end()) return false;
  ++same->count;
  same->RefreshTime();
  return true;
}

void ZAVDebug::setMaxWidth(const ZAVDebugMessageLine& line, std::string_view group) {
  const auto lines = lineDictionary.find(group);
  if (lines == lineDictionary.end()) return;
  // Compares all fields, count and times included, so a copy taken before ChkEquals counted the
  // line again no longer finds it.
  const auto same = std::ranges::find(lines->second, line);
  if (same == lines->second.end()) return;
  same->RefreshTime();
  // Sets the height in spite of the method's name, and keeps one that is already set.
  if (same->maxHeight == 0) same->maxHeight = 250;
}

void ZAVDebug::ClearAllLog() {
  if (instance) instance->lineDictionary.clear();
}

void ZAVDebug::ClearLog(std::string_view group) {
  if (!instance) return;
  const auto lines = instance->lineDictionary.find(group);
  // Goes through the iterator because erasing by a string_view key needs C++23, while find does
  // not.
  if (lines != instance->lineDictionary.end()) instance->lineDictionary.erase(lines);
}

Ref<Texture> ZAVDebug::MakeTex(int width, int height, const Color& color) {
  Texture& texture = Resources::Create<Texture>();
  texture.Resize(width, height, color);
  texture.Changed();
  return texture;
}

thread_local bool MyDebug::debugForRedactorActive = false;
thread_local bool MyDebug::debugForMobileActive = false;

void MyDebug::Log(std::string_view message) {
  const bool isDesk = DeviceFacts::Mine().platform == Platform::Desktop;
  if (isDesk ? debugForRedactorActive : debugForMobileActive) ZAVDebug::Log(message);
}
