#pragma once

#include <httplib.h>

#include <atomic>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <semaphore>
#include <string>

#include "engine/network/DropLog.h"

/// A web server that keeps each address and each request within the budgets. Every connection has a thread of its own,
/// so that slow ones hold up nobody.
class BoundedServer : public httplib::Server {
 public:
  BoundedServer();

  /// Until it is stopped. Whatever the machine runs short of, it waits for that and goes on.
  void Serve();
  /// Also ends the requests that are under way.
  void Stop() { _isStopping = true; }

 private:
  class Connection;

  /// None if nobody comes for a while.
  std::optional<int> Accept();
  void AnswerApart(int socket);
  bool process_and_close_socket(socket_t socket) override;
  /// Whether the address stays within its connections with so many more.
  bool CountConnections(const std::string& address, int more);
  /// The status that a request is refused with before its body is read, or 0.
  int Refusal(const httplib::Request& request);

  std::atomic<bool> _isStopping = false;
  std::shared_ptr<std::counting_semaphore<>> _places;  // the last thread still holds it when all are free
  DropLog _failures;
  std::mutex _mutex;
  std::map<std::string, std::size_t> _connections;
  std::map<std::string, int> _requests;  // in the second that runs
  int64_t _second = 0;
};
