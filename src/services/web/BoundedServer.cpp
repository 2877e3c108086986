#include "services/web/BoundedServer.h"

#include <netdb.h>
#include <poll.h>

#include <thread>

#include "engine/core/Clock.h"
#include "services/Budgets.h"

namespace {

constexpr int mostConnections = 1000;

constexpr std::chrono::milliseconds toNoticeStop(100);

}  // namespace

/// A socket that takes only so many bytes, for only so long.
class BoundedServer::Connection : public httplib::Stream {
 public:
  Connection(socket_t socket, const std::atomic<bool>& isStopping) : _socket(socket), _isStopping(isStopping) {
    sockaddr_storage peer{};
    socklen_t size = sizeof peer;
    char text[NI_MAXHOST] = "";
    if (getpeername(socket, reinterpret_cast<sockaddr*>(&peer), &size) == 0)
      getnameinfo(reinterpret_cast<sockaddr*>(&peer), size, text, sizeof text, nullptr, 0, NI_NUMERICHOST);
    _address = text;
  }
  ~Connection() override { close(_socket); }

  const std::string& Address() const { return _address; }

  ssize_t read(char* into, size_t size) override {
    if (_unread.empty()) {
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
    return Await(POLLOUT, budgets::secondsToTake + _bytesWritten / budgets::slowestDownload);
  }
  void get_remote_ip_and_port(std::string& address, int& port) const override { address = _address, port = 0; }
  void get_local_ip_and_port(std::string&, int&) const override {}
  socket_t socket() const override { return _socket; }

 private:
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

BoundedServer::BoundedServer() : _places(std::make_shared<std::counting_semaphore<>>(mostConnections)) {
  set_payload_max_length(budgets::postOfRequest);
  set_pre_routing_handler([this](const httplib::Request& request, httplib::Response& response) {
    const int refusal = Refusal(request);
    if (refusal == 0) return HandlerResponse::Unhandled;
    response.status = refusal;
    return HandlerResponse::Handled;
  });
}

/// While all places are taken nobody else is let in: the system holds some back and refuses the rest.
void BoundedServer::Serve() {
  ::listen(svr_sock_, SOMAXCONN);  // the library lets no more than five wait
  while (!_isStopping) {
    if (!_places->try_acquire_for(toNoticeStop)) continue;
    if (const std::optional<int> socket = Accept()) AnswerApart(*socket);
    else _places->release();
  }
  close(svr_sock_);
  for (int i = 0; i < mostConnections; ++i) _places->acquire();
}

std::optional<int> BoundedServer::Accept() {
  pollfd wanted{svr_sock_, POLLIN};
  if (poll(&wanted, 1, toNoticeStop.count()) <= 0) return std::nullopt;
  const int socket = accept4(svr_sock_, nullptr, nullptr, SOCK_CLOEXEC);
  if (socket >= 0) return socket;
  if (errno != ECONNABORTED && errno != EINTR) {
    _failures.Add(Clock::SteadyTime(), "a game cannot connect: ", std::generic_category().message(errno));
    std::this_thread::sleep_for(toNoticeStop);
  }
  return std::nullopt;
}

void BoundedServer::AnswerApart(int socket) {
  const auto answer = [this, places = _places, socket] {
    process_and_close_socket(socket);
    places->release();
  };
  while (!_isStopping) {
    try {
      return std::thread(answer).detach();
    } catch (const std::system_error& failure) {
      _failures.Add(Clock::SteadyTime(), "a game waits until there is a thread for it: ", failure.what());
      std::this_thread::sleep_for(toNoticeStop);
    }
  }
  close(socket);
  _places->release();
}

bool BoundedServer::process_and_close_socket(socket_t socket) {
  Connection connection(socket, _isStopping);
  // Answers go out whole and as they are: many ranges would multiply them, and packing them costs time.
  const auto simplify = [](httplib::Request& request) {
    request.ranges.clear();
    request.headers.erase("Accept-Encoding");
    request.headers.erase("Content-Type");  // the library refuses forms of more than 8 KB
  };
  bool isClosed = false;
  const bool isServed =
      CountConnections(connection.Address(), 1) && process_request(connection, true, isClosed, simplify);
  CountConnections(connection.Address(), -1);
  return isServed;
}

bool BoundedServer::CountConnections(const std::string& address, int more) {
  const std::lock_guard lock(_mutex);
  const std::size_t count = _connections[address] += more;
  if (count == 0) _connections.erase(address);
  return count <= budgets::connectionsOfAddress;
}

int BoundedServer::Refusal(const httplib::Request& request) {
  if (request.method != "GET" && request.method != "POST") return 405;
  if (request.has_header("Content-Encoding") || request.has_header("Transfer-Encoding")) return 415;
  if (request.method == "POST" && !request.has_header("Content-Length")) return 411;
  const std::lock_guard lock(_mutex);
  if (const auto second = static_cast<int64_t>(Clock::SteadyTime()); std::exchange(_second, second) != second)
    _requests.clear();
  return ++_requests[request.remote_addr] > budgets::requestsOfAddress ? 429 : 0;
}
