#pragma once

#include <atomic>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "engine/http/Http.h"

/// One request as the thread beside the game carries it out. The game reads the answer once it is finished.
struct Transfer {
  Transfer(std::string address, std::optional<std::string> post, HttpOptions options)
      : address(std::move(address)), post(std::move(post)), options(std::move(options)) {}
  /// The host, where it is asked without encryption.
  std::string PlainHost() const;
  void Fail(std::string why);

  const std::string address;
  const std::optional<std::string> post;
  const HttpOptions options;

  std::atomic<bool> isAbandoned = false;
  std::atomic<float> progress = 0;
  std::atomic<bool> isFinished = false;
  int status = -1;
  std::string error;
  std::string answer;
};

/// The thread that carries out the requests of one game.
class Transfers {
 public:
  Transfers();
  ~Transfers();
  void Add(std::shared_ptr<Transfer> transfer);

 private:
  struct Handle;

  void Loop();
  void StartNew();
  void FinishDone();

  void* _multi;
  std::vector<std::unique_ptr<Handle>> _handles;  // of the thread alone
  std::mutex _mutex;
  std::vector<std::shared_ptr<Transfer>> _new;
  std::atomic<bool> _isEnding = false;
  std::thread _thread;
};
