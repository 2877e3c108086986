#pragma once

#include <httplib.h>

#include <atomic>
#include <condition_variable>
#include <deque>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "engine/network/DropLog.h"

/// A web server that keeps each address and each request within the budgets. Every connection has a thread for itself,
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
  std::shared_ptr<Connection> Accept();
  /// Waits for a place. None gets one whose address has its share already.
  bool Admit(const Connection& connection);
  void AnswerApart(std::shared_ptr<Connection> connection);
  void AnswerOneAfterTheOther();
  void Answer(Connection& connection);
  void Forget(const Connection& connection);
  /// The status that a request is refused with before its body is read, or 0.
  int Refusal(const httplib::Request& request);

  std::atomic<bool> _isStopping = false;
  DropLog _failures;
  std::vector<std::thread> _threads;  // they stay: to begin one takes longer than most answers
  std::mutex _mutex;
  std::condition_variable _hasCome, _hasGone;
  std::map<std::string, std::deque<const Connection*>> _connections;  // of each address, the oldest first
  std::size_t _connectionCount = 0;
  std::deque<std::shared_ptr<Connection>> _unanswered;
  std::size_t _idleThreads = 0;
  std::map<std::string, int> _requests;  // in the second that runs
  int64_t _second = 0;
};
