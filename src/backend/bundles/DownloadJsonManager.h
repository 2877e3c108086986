#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Routine.h"

/// A text file to be downloaded.
struct JsonSettings {
  std::string url;
  std::string keySave;                                     // what its text is called in the typed store
  std::function<void(bool, const std::string&)> callback;  // success and text
  int numberOfAttempts = 0;                                // requests; none is one
  bool mandatoryForDownload = false;                       // asked for until it comes
};

/// Downloads text files, some at the same time.
class DownloadJsonManager {
 public:
  /// Nothing comes through, though one file at a time is asked for. The product tables say so too.
  static thread_local Event<> OnErrorDownload;
  /// A file has come.
  static thread_local Event<> OnSuccessDownload;

  /// Ends when each has come or was given up.
  static Routine DownloadJsons(std::vector<JsonSettings> files);
};
