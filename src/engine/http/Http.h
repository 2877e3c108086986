#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/network/ServiceAddress.h"

class HttpForm;
struct Transfer;

/// A request on its way, then its answer. It changes only between frames. Whoever lets go of it abandons it.
struct HttpRequest {
  bool isDone = false;
  float progress = 0;  // of the answer's body, 0 to 1
  int status = -1;     // until an answer begins
  std::string error;   // why no whole answer came; says nothing of its status
  std::string body;

  bool HasSucceeded() const { return isDone && error.empty() && status == 200; }
};

struct HttpOptions {
  std::vector<std::pair<std::string, std::string>> headers;
  int silenceLimit = 30;  // seconds without a byte
  int64_t sizeLimit = 64 << 20;
};

/// Asks web servers beside the game; no frame waits for them.
///
///   const auto request = Http::Get(address);
///   co_await request;
///   if (request->HasSucceeded()) Read(request->body);
class Http {
 public:
  static std::shared_ptr<HttpRequest> Get(const std::string& address, HttpOptions options = {});
  /// Sent once: only the caller knows whether it may be repeated.
  static std::shared_ptr<HttpRequest> Post(const std::string& address, const HttpForm& form, HttpOptions options = {});
  static std::shared_ptr<HttpRequest> Post(const std::string& address, std::string body, HttpOptions options = {});

  /// The game's own servers. They and this machine are the only ones that are asked without encryption.
  static void SetServer(ServiceAddress address);
  /// The root of their addresses, with "/" at the end.
  static std::string Server();
  /// For tests: this finishes every transfer in place of the network.
  static void SetCarrier(std::function<void(Transfer&)> carrier);

 private:
  friend class Frame;
  static void Step();
  /// Ends the game with that, and waits a moment until what it still posts has gone out.
  static void Quit(const std::function<void()>& ending);
};
