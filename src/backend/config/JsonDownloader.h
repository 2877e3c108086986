#pragma once

#include <functional>
#include <string>

#include "engine/core/Routine.h"

/// Downloads a text once, and may keep a copy of it for the times when that fails.
class JsonDownloader {
 public:
  /// A failed download gives the copy, or an empty text.
  using CallBack = std::function<void(bool hasSucceeded, const std::string& text)>;

  /// Goes on when the caller's scene ends. No attemptTime sets no limit; no jsonKey keeps no copy.
  static void StartDownload(const std::string& serverPath, float attemptTime, const std::string& jsonKey,
                            CallBack callBack);
  /// For the caller to run. A download that takes longer than its limit gives no copy.
  static Routine Download(std::string serverPath, float attemptTime, std::string jsonKey, CallBack callBack,
                          std::function<void(float progress)> onUpdate = nullptr);
};
