#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// Keeps the server's clock, which all that lasts for hours or days counts by, and local copies of remote files.
class JSONManager : public Component {
 public:
  /// Made at the first call.
  static JSONManager& Instance();

  // --- The server's clock ---
  /// Seconds since 1970; 0 while it is unknown, as after each return from the background.
  int GetServerTime() const;
  bool ServerTimeLoad() const { return _isTimeKnown; }
  /// After a return from the background, until the server has answered.
  bool AwaitsServerTime() const { return !_isTimeKnown && _returns > 0; }
  /// It became known.
  Event<> serverTimeUpdate;
  /// Asks for it anew. For callers that wait for the answer; it comes by itself every ten minutes.
  Routine LoadServerTime();
  /// When the game last went to the background, by that clock; stored.
  static int lastTimeInGameOnline();

  // --- Remote files ---
  /// Addresses of the files that are kept.
  std::vector<std::string> urls;
  /// The copy of such a file; empty where there is none.
  static std::string GetJSON(const std::string& url);
  /// Downloads the file if it has changed.
  void UpdateSignature(const std::string& url) { StartRoutine(RefreshFiles({url})); }

  void Wake() override;
  void OnPause(bool isPaused) override;

 private:
  Routine RefreshTime();
  Routine RefreshFiles(std::vector<std::string> addresses);
  Routine LoadFile(std::string url, std::string hash);

  bool _isTimeKnown = false;
  int _serverTime = 0;
  double _receivedAt = 0;  // in real time
  int _returns = 0;        // from the background
  RoutineHandle _refresh;
};
