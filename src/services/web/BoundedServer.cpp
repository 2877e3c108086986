/*
 * Accepts web connections and has threads that stay answer them, within limits on bytes, time,
 * connections and requests. Serve runs the loop on the calling thread: Accept takes a socket,
 * Admit enters it under its address and may wait for a place, AnswerApart queues it, and a thread
 * in AnswerOneAfterTheOther answers one request on it and forgets it. _mutex guards the queue, the
 * idle count, the connections by address and the request counts. Waits look at _isStopping about
 * every 100 ms, or are woken by Serve at its end.
 */
#include "services/web/BoundedServer.h"

#include <netdb.h>
#include <poll.h>

#include <algorithm>

#include "engine/core/Clock.h"
#include "services/Budgets.h"

namespace {

constexpr std::size_t mostConnections = 1000;

constexpr std::chrono::milliseconds toNoticeStop(100);

}  // namespace

/// A socket that takes only so many bytes, for only so long.
class BoundedServer::Connection : public httplib::Stream {
 public:
  Connection(socket_t socket, const std::atomic<bool>& isStopping) : _socket(socket), _isStopping(isStopping) {
    sockaddr_storage peer{};
    socklen_t size = sizeof peer;
    char text[NI_MAXHOST] = "";
    // The numeric form needs no name lookup, which could hold up the accept loop. Where this fails
    // the address stays empty, and such connections count as one address.
    if (getpeername(socket, reinterpret_cast<sockaddr*>(&peer), &size) == 0)
      getnameinfo(reinterpret_cast<sockaddr*>(&peer), size, text, sizeof text, nullptr, 0, NI_NUMERICHOST);
    _address = text;
  }
  ~Connection() override { close(_socket); }

  const std::string& Address() const { return _address; }

  ssize_t read(char* into, size_t size) override {
    if (_unread.empty()) {
      // The total is checked before receiving, so it may end up over the limit by as much as one
      // buffer.
      if (_bytesRead > budgets::headOfRequest + budgets::postOfRequest || !is_readable()) return -1;
      const ssize_t count = recv(_socket, _buffer, sizeof _buffer, MSG_DONTWAIT);
      if (count <= 0) return count;
      _bytesRead += count;
      _unread = {_buffer, static_cast<std::size_t>(count)};
    }
    const std::size_t count = _unread.copy(into, size);
    _unread.remove_prefix(count);
    return static_cast<ssize_t>(count);
  }
  ssize_t write(const char* bytes, size_t size) override {
    if (!is_writable()) return -1;
    const ssize_t count = send(_socket, bytes, size, MSG_DONTWAIT | MSG_NOSIGNAL);
    if (count > 0) _bytesWritten += static_cast<double>(count);
    return count;
  }
  bool is_readable() const override { return Await(POLLIN, budgets::secondsToAsk); }
  bool is_writable() const override {
    // Bytes already sent extend the deadline, so a large file has time while a stalled download
    // runs out of it. Were slowestDownload 1000 bytes a second, 50000 bytes sent would add 50
    // seconds.
    return Await(POLLOUT, budgets::secondsToTake + _bytesWritten / budgets::slowestDownload);
  }
  void get_remote_ip_and_port(std::string& address, int& port) const override { address = _address, port = 0; }
  void get_local_ip_and_port(std::string&, int&) const override {}
  socket_t socket() const override { return _socket; }
  /// Whoever waits for it hears that it has ended.
  void End() const { shutdown(_socket, SHUT_RDWR); }

 private:
  // Time counts from the opening, not from the last byte, so a request that trickles in gains
  // none.
  bool Await(short event, double secondsAfterOpening) const {
    pollfd wanted{_socket, event};
    while (!_isStopping && Clock::SteadyTime() < _openedAt + secondsAfterOpening)
      if (poll(&wanted, 1, toNoticeStop.count()) > 0) return true;
    return false;
  }

  socket_t _socket;
  const std::atomic<bool>& _isStopping;
  std::string _address;
  double _openedAt = Clock::SteadyTime();
  char _buffer[4096];
  std::string_view _unread;
  std::size_t _bytesRead = 0;
  double _bytesWritten = 0;
};

BoundedServer::BoundedServer() {
  set_payload_max_length(budgets::postOfRequest);
  set_pre_routing_handler([this](const httplib::Request& request, httplib::Response& response) {
    const int refusal = Refusal(request);
    if (refusal == 0) return HandlerResponse::Unhandled;
    response.status = refusal;
    return HandlerResponse::Handled;
  });
}

void BoundedServer::Serve() {
  ::listen(svr_sock_, SOMAXCONN);  // the library lets no more than five wait
  while (!_isStopping)
    if (std::shared_ptr<Connection> connection = Accept(); connection && Admit(*connection))
      AnswerApart(std::move(connection));
  close(svr_sock_);
  {
    const std::lock_guard lock(_mutex);  // else a thread that is just going to sleep would not hear it
    _hasCome.notify_all();
  }
  // Threads are added on this thread alone, in AnswerApart, so the list can no longer grow here.
  for (std::thread& thread : _threads) thread.join();
}

std::shared_ptr<BoundedServer::Connection> BoundedServer::Accept() {
  pollfd wanted{svr_sock_, POLLIN};
  if (poll(&wanted, 1, toNoticeStop.count()) <= 0) return nullptr;
  const int socket = accept4(svr_sock_, nullptr, nullptr, SOCK_CLOEXEC);
  if (socket >= 0) return std::make_shared<Connection>(socket, _isStopping);
  if (errno != ECONNABORTED && errno != EINTR) {
    // With other errors, such as a lack of descriptors, the connection may go on waiting and poll
    // would return at once; the pause keeps the loop from spinning.
    _failures.Add(Clock::SteadyTime(), "a game cannot connect: ", std::generic_category().message(errno));
    std::this_thread::sleep_for(toNoticeStop);
  }
  return nullptr;
}

bool BoundedServer::Admit(const Connection& connection) {
  std::unique_lock lock(_mutex);
  std::deque<const Connection*>& own = _connections[connection.Address()];
  if (own.size() >= budgets::connectionsOfAddress) return false;
  own.push_back(&connection);
  ++_connectionCount;
  for (; !_isStopping; _hasGone.wait_for(lock, toNoticeStop)) {
    if (_connectionCount <= mostConnections) return true;
    // The newcomer is counted already. With 1001 connections from 4 addresses the share is 250: a
    // newcomer that is the 251st of its address is turned away, otherwise the address with the
    // most loses its oldest.
    const std::size_t share = std::max<std::size_t>(mostConnections / _connections.size(), 1);
    if (own.size() > share) break;
    const auto most = std::ranges::max_element(_connections, {}, [](const auto& entry) { return entry.second.size(); });
    // This only shuts the socket down; the place is free once Forget has run for it, so the loop
    // waits and looks again.
    if (most->second.size() > share) most->second.front()->End();
  }
  lock.unlock();
  Forget(connection);
  return false;
}

void BoundedServer::AnswerApart(std::shared_ptr<Connection> connection) {
  const std::lock_guard lock(_mutex);
  _unanswered.push_back(std::move(connection));
  // A woken thread counts as idle until it takes its connection off the queue, so both numbers
  // match. With two idle threads, a third queued connection starts a new one.
  if (_unanswered.size() <= _idleThreads) return _hasCome.notify_one();
  try {
    _threads.emplace_back([this] { AnswerOneAfterTheOther(); });
  } catch (const std::system_error& failure) {
    // The connection stays queued, and a thread that is done with its answer can still take it.
    _failures.Add(Clock::SteadyTime(), "a game waits until there is a thread for it: ", failure.what());
  }
}

void BoundedServer::AnswerOneAfterTheOther() {
  for (;;) {
    std::unique_lock lock(_mutex);
    ++_idleThreads;
    _hasCome.wait(lock, [this] { return _isStopping || !_unanswered.empty(); });
    --_idleThreads;
    if (_isStopping) return;
    const std::shared_ptr<Connection> connection = std::move(_unanswered.front());
    _unanswered.pop_front();
    lock.unlock();
    Answer(*connection);
  }
}

void BoundedServer::Answer(Connection& connection) {
  // Answers go out whole and as they are: many ranges would multiply them, and packing them costs time.
  const auto simplify = [](httplib::Request& request) {
    request.ranges.clear();
    request.headers.erase("Accept-Encoding");
    request.headers.erase("Content-Type");  // the library refuses forms of more than 8 KB
  };
  bool isClosed = false;
  process_request(connection, true, isClosed, simplify);
  // This has to come before the socket is closed: Admit may call End on whatever is entered, and
  // the number of a closed socket may already belong to another.
  Forget(connection);
}

void BoundedServer::Forget(const Connection& connection) {
  const std::lock_guard lock(_mutex);
  const auto own = _connections.find(connection.Address());
  std::erase(own->second, &connection);
  if (own->second.empty()) _connections.erase(own);
  --_connectionCount;
  _hasGone.notify_one();
}

int BoundedServer::Refusal(const httplib::Request& request) {
  if (request.method != "GET" && request.method != "POST") return 405;
  if (request.has_header("Content-Encoding") || request.has_header("Transfer-Encoding")) return 415;
  if (request.method == "POST" && !request.has_header("Content-Length")) return 411;
  const std::lock_guard lock(_mutex);
  // The first counted request of a new second clears the counts of all addresses. Requests refused
  // above are not counted.
  if (const auto second = static_cast<int64_t>(Clock::SteadyTime()); std::exchange(_second, second) != second)
    _requests.clear();
  return ++_requests[request.remote_addr] > budgets::requestsOfAddress ? 429 : 0;
}
