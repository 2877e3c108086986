#pragma once

#include <httplib.h>

#include <atomic>
#include <map>
#include <mutex>
#include <string>

/// A web server that keeps each address and each request within the budgets. Every connection has a thread of its own,
/// so that slow ones hold up nobody.
class BoundedServer : public httplib::Server {
 public:
  BoundedServer();

  /// Also ends the requests that are under way.
  void Stop();

 private:
  class Connection;

  bool process_and_close_socket(socket_t socket) override;
  /// Whether the address stays within its connections with so many more.
  bool CountConnections(const std::string& address, int more);
  /// The status that a request is refused with before its body is read, or 0.
  int Refusal(const httplib::Request& request);

  std::atomic<bool> _isStopping = false;
  std::mutex _mutex;
  std::map<std::string, std::size_t> _connections;
  std::map<std::string, int> _requests;  // in the second that runs
  int64_t _second = 0;
};
