#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Log.h"
#include "engine/maths/Color.h"

class Texture;

enum class LogType : uint8_t { Error, Assert, Warning, Log, Exception };

/// One line of the console.
struct ZAVDebugMessageLine {
  std::string message;
  std::string stackTrace;
  Color color;
  int count = 0;  // how often it came
  int maxHeight = 0;
  int64_t lastUpdateTime = 0;  // by the device, in its own time zone
  int64_t lastChangeTime = 0;
  LogType type = LogType::Log;

  void RefreshTime();
  void RefreshChangeTime();
  friend bool operator==(const ZAVDebugMessageLine&, const ZAVDebugMessageLine&) = default;
};

/// What the game's code logs goes through here, and in this release no further: players are not to read it. Only errors
/// go on, for developers: `--log debug` shows them, and tests fail on them. What a person can act on goes to the
/// engine's Log. As a component it is the console of debug builds, which sorts lines by group.
class ZAVDebug : public Component {
 public:
  static constexpr bool isDebugBuild = false;

  static void Log(std::string_view, std::string_view = "General", LogType = LogType::Log, int = -1) {}
  static void Log(std::string_view, std::string_view, LogType, int, const Color&) {}
  static void LogWarning(std::string_view, std::string_view = "General", LogType = LogType::Warning, int = -1) {}
  static void LogError(std::string_view message, std::string_view group = "General", LogType = LogType::Error,
                       int = -1);

  // --- The console ---
  static thread_local Ref<ZAVDebug> instance;
  static void Init();
  static void HandleLog(const std::string& text, const std::string& stackTrace, LogType type);

  std::map<std::string, std::vector<ZAVDebugMessageLine>, std::less<>> lineDictionary;  // by group
  Color colorError = Color::Hex(0xff0000);
  Color colorAsert = Color::Hex(0xff00ff);
  Color colorWarning{1, 0.9215686f, 0.0156863f, 1};
  Color colorLog{0.5f, 0.5f, 0.5f, 1};
  Color colorException = Color::Hex(0x00ffff);
  bool enableError = true, enableAssert = true, enableWorning = true, enableLog = true, enableException = true;
  bool maximize = false;  // nothing reads this yet
  float deltaTime = 0, averageDeltaTime = 0;

  void Wake() override;
  void Update() override;

  Color GetColorFromType(LogType type) const;
  bool CompareWisibleStatus(const ZAVDebugMessageLine& line) const;
  /// Whether the line stood there already; it then counts once more.
  bool ChkEquals(const std::string& message, const Color& color, std::string_view group);
  void setMaxWidth(const ZAVDebugMessageLine& line, std::string_view group);
  static void ClearAllLog();
  static void ClearLog(std::string_view group);
  static Ref<Texture> MakeTex(int width, int height, const Color& color);

 private:
  void OnEngineLog(LogLevel level, const std::string& line);
  float _tmpTime = 0;
};

/// An older way in, with a switch for each kind of device.
class MyDebug {
 public:
  static thread_local bool debugForRedactorActive;
  static thread_local bool debugForMobileActive;
  static void Log(std::string_view message);
};
