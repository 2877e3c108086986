#include "services/web/WebService.h"

#include <httplib.h>

#include <chrono>
#include <semaphore>
#include <stdexcept>

#include "engine/core/Log.h"
#include "services/backend/Backend.h"
#include "services/web/ServedFiles.h"

namespace {

constexpr std::size_t largestPost = 64 << 10;
constexpr int mostPerSecond = 200;  // from one address

/// While it is full nobody else is let in: the system holds some back and refuses the rest.
class BoundedQueue : public httplib::TaskQueue {
 public:
  void enqueue(std::function<void()> task) override {
    _places.acquire();
    _threads.enqueue([this, task = std::move(task)] {
      task();
      _places.release();
    });
  }
  void shutdown() override { _threads.shutdown(); }

 private:
  std::counting_semaphore<> _places{200};
  httplib::ThreadPool _threads{8};
};

/// Counts the requests of each address in the second that runs.
class RateLimit {
 public:
  bool Allows(const std::string& address) {
    const std::lock_guard lock(_mutex);
    const auto now = std::chrono::floor<std::chrono::seconds>(std::chrono::steady_clock::now());
    if (std::exchange(_second, now) != now) _counts.clear();
    return ++_counts[address] <= mostPerSecond;
  }

 private:
  std::mutex _mutex;
  std::chrono::time_point<std::chrono::steady_clock, std::chrono::seconds> _second;
  std::map<std::string, int> _counts;
};

WebService::Reply ReplyWith(std::optional<std::string> content, int statusWithout) {
  return {content ? 200 : statusWithout, std::move(content).value_or("")};
}

}  // namespace

WebService::Reply WebService::Answer(const Request& request, Backend& backend, ServedFiles& files) {
  if (!request.post) return ReplyWith(files.Read(request.path), 404);
  if (request.path == "/get_files_info.php") return ReplyWith(files.List(*request.post), 400);
  if (request.path != "/ravlo/action.php" && request.path != "/tessergrad/action.php") return {404};
  Backend::Answer answer = backend.Act(*request.post, request.authorization);
  return {answer.status, std::move(answer.text)};
}

struct WebService::Host {
  Host(Backend& backend, ServedFiles& files) {
    server.new_task_queue = [] { return new BoundedQueue; };
    server.set_payload_max_length(largestPost);
    server.set_keep_alive_max_count(1);  // a kept connection would hold a thread
    // The default would share the port with another server.
    server.set_socket_options([](int socket) {
      const int yes = 1;
      setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    server.set_pre_routing_handler([this](const httplib::Request& request, httplib::Response& response) {
      if (limit.Allows(request.remote_addr)) return httplib::Server::HandlerResponse::Unhandled;
      response.status = 429;
      return httplib::Server::HandlerResponse::Handled;
    });

    // The default tells the caller what failed, with the names of files.
    server.set_exception_handler([](const httplib::Request&, httplib::Response& response, std::exception_ptr failure) {
      response.status = 500;
      try {
        std::rethrow_exception(failure);
      } catch (const std::exception& what) {
        Log::Error("A file could not be served: ", what.what());
      }
    });

    const auto answer = [&backend, &files](const httplib::Request& request, httplib::Response& response) {
      const auto post = request.method == "POST" ? std::optional(request.body) : std::nullopt;
      Reply reply = Answer({request.path, post, request.get_header_value("Authorization")}, backend, files);
      response.status = reply.status;
      response.set_content(std::move(reply.body), "application/octet-stream");
    };
    server.Get("/.*", answer);
    server.Post("/.*", answer);
  }

  httplib::Server server;
  RateLimit limit;
  std::thread thread;
};

WebService::WebService(const std::string& host, uint16_t port, Backend& backend, ServedFiles& files)
    : _host(std::make_unique<Host>(backend, files)) {
  if (!_host->server.bind_to_port(host.c_str(), port))
    throw std::runtime_error(Join("port ", port, " of ", host, " is taken"));
  _host->thread = std::thread([host = _host.get()] { host->server.listen_after_bind(); });
  while (!_host->server.is_running()) std::this_thread::yield();
}

WebService::~WebService() {
  _host->server.stop();
  _host->thread.join();
}
